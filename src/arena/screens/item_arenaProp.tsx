import { cfgMgr } from '../../core/cfgMgr';
import { propType } from '../../core/constants';
import { runeMgr } from '../../core/models/runeMgr';
import { resMgr } from '../../core/resMgr';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { onPicture, onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { StarRow } from '../../widgets/starRow';

export interface ArenaPropEntry {
  propID: number | string;
  num: number;
  /** A note on its chance */
  probData?: { des: string; color: string };
  /** Of a rune: its slot, its stars and the seed of its attributes */
  param?: { direc: 1 | 2 | 3 | 4; star: number; rand: number };
}

/** Where the middle of a set's emblem lies, for the quarter that a stone shows */
const quarters = { 1: { x: 50, y: -50 }, 2: { x: -50, y: -50 }, 3: { x: 50, y: 50 }, 4: { x: -50, y: 50 } };
const PROP_SCALE = 0.75;
const plain = [propType.prop, propType.randomTalent, propType.noShow];

/** Talents and what has to do with them */
const showsQuality = (id: number): boolean => id < 100 || (id > 1000 && id < 5000);

/** One reward of the arena: a prop, a rune, or one that nobody knows yet. */
export class item_arenaProp extends Component {
  icon!: Sprite;
  qualityKuang!: Sprite;
  qualityBadge!: Sprite;
  runeNode!: Node;
  runeKuang!: Sprite;
  runeIcon!: Sprite;
  stars!: Node;
  nameBg!: Node;
  nameLabel!: Label;
  numLabel!: Label;
  probLabel!: Label;

  itemType = '';
  private propID?: number | string;
  private num = 0;

  init(kind: 'prop', entry: ArenaPropEntry): void {
    this.reset();
    const { propID, num } = entry;
    Object.assign(this, { itemType: kind, propID, num });
    const row = cfgMgr.getData('Props')[propID];
    if (!row) return;
    if (plain.includes(row.Type)) {
      this.showIcon(resMgr.getPropSpriteFrame(row.Icon), PROP_SCALE);
      this.showName(row.Name);
      this.numLabel.text = num > 0 ? `x${num}` : '';
      if (showsQuality(Number(propID))) this.qualityBadge.frame = `UI/quality${row.Quality}`;
      this.probLabel.text = entry.probData?.des ?? '';
      if (entry.probData) this.probLabel.node.color = entry.probData.color;
    } else if (row.Type === propType.rune) this.showRune(row.GSID, entry.param);
    else if (row.Type === propType.randomRune) {
      this.showIcon('runes/rune1', 1);
      this.qualityKuang.frame = `UI/shop${row.Quality}`;
      this.showName(languageMgr.getManyStateInfo('item_prop', 'nameLabel')[0]);
      this.numLabel.text = `x${num}`;
      this.stars.active = true;
    }
  }

  private reset(): void {
    stopTweens(this.node);
    Object.assign(this.node, { active: true, scale: 1, opacity: 255 });
    for (const sprite of [this.icon, this.qualityKuang, this.qualityBadge]) sprite.frame = null;
    for (const node of [this.runeNode, this.nameBg, this.stars]) node.active = false;
    for (const label of [this.nameLabel, this.numLabel, this.probLabel]) label.text = '';
  }

  private showIcon(frame: string | undefined, scale: number): void {
    this.icon.frame = frame;
    this.icon.node.scale = scale;
  }

  private showName(name: string): void {
    this.nameBg.active = true;
    this.nameLabel.text = name;
  }

  private showRune(id: number | string, param: ArenaPropEntry['param']): void {
    if (!param) {
      console.error(`The rune ${id} has neither a slot nor stars`);
      return;
    }
    const { direc, star, rand } = param;
    const { GSID } = cfgMgr.getData('Runes')[id]!;
    const set = runeMgr.getRune(GSID, star, direc, 0, rand).b[runeMgr.getDataDes().ID];
    this.propID = set;
    this.runeNode.active = true;
    this.runeKuang.frame = `runes/runeKuang_${direc}_${star}`;
    this.runeIcon.frame = `runes/${set}`;
    this.runeIcon.node.position = quarters[direc];
  }

  /** Drops onto its sheet. */
  heroShow(): void {
    const { node } = this;
    node.siblingIndex = node.parent!.children.length;
    Object.assign(node, { scale: 2, opacity: 0 });
    tween(node).to(0.3, { scale: 1 }).start();
    tween(node).to(0.2, { opacity: 255 }).start();
  }

  getPropID(): number | string | undefined {
    return this.propID;
  }

  getNum(): number {
    return this.num;
  }
}

prefab(
  item_arenaProp,
  <node width={110} height={110}>
    <sprite frame="UI/shopNone" width={106} height={106} />
    <sprite bind="qualityKuang" width={106} height={106} />
    <sprite bind="icon" width={104} height={104} />
    <node bind="runeNode" active={false}>
      <sprite bind="runeKuang" width={100} height={106} />
      <mask width={100} height={100}>
        <sprite bind="runeIcon" width={200} height={200} />
      </mask>
    </node>
    <sprite bind="qualityBadge" scale={0.72} x={-34} y={42} />
    <StarRow bindNode="stars" scale={0.38} y={-34} />
    <label bind="numLabel" {...onPicture.count} align="right" width={98} height={32} overflow="shrink" y={-36} />
    <node bind="nameBg" active={false} y={-72}>
      <label bind="nameLabel" {...onSheet.small} color={colors.ink} width={124} height={32} overflow="shrink" />
    </node>
    <label bind="probLabel" size={20} bold outline={colors.rim} outlineWidth={4} y={-98} />
  </node>,
);
