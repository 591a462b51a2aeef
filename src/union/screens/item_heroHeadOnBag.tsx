import { BATTLETYPE } from '../../core/battleKinds';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { type Label, type Node, prefab, type Sprite } from '../../engine';
import { showTalentPips } from '../../items/screens/item_talentPip';
import { onPicture } from '../../widgets/captions';
import { Choosable } from '../../widgets/choosable';

/** What keeps a hero from being chosen: he is chosen already, or away on another commission. */
export interface HeroState {
  over: boolean;
  overMission: boolean;
}

/** How large the cell is in a grid of heroes */
export const IN_GRID = 0.8;
const STARS = 5;
/** Room for the dots of talents */
const BESIDE_LEVEL = 80;

/** A hero who can be sent on a commission. */
export class item_heroHeadOnBag extends Choosable {
  frame!: Sprite;
  portrait!: Sprite;
  profession!: Sprite;
  stars: Sprite[] = [];
  levelLabel!: Label;
  spaceLabel!: Label;
  talents!: Node;
  overNode!: Node;
  chosenMark!: Node;
  awayMark!: Node;

  heroData!: HeroRecord;
  stateData: HeroState = { over: false, overMission: false };
  isLocked = false;
  private space = 0;
  private callback: (event: unknown, data: unknown) => void = () => {};

  init(hero: HeroRecord, state: HeroState = { over: false, overMission: false }): void {
    this.heroData = hero;
    this.stateData = state;
    const { ID, star, level, isLocked } = heroMgr.getDataDes();
    const { b, t } = hero;
    const row = dataMgr.getEquipHeroInfo(hero, b[ID], BATTLETYPE.GATE_BATTLE);
    this.isLocked = !!b[isLocked];
    this.space = row.Space;
    this.stars.forEach((mark, i) => {
      mark.frame = i < b[star] ? `UI/star${row.Quality}` : 'UI/starUnLight';
    });
    this.levelLabel.text = `${b[level]}`;
    this.spaceLabel.text = `${row.Space}`;
    this.frame.frame = `UI/heroKuang${row.Quality}`;
    this.portrait.frame = resMgr.getHeroSpriteFrame(`hero${row.GSID}`);
    this.profession.frame = resMgr.getProSpriteFrame(row.Profession);
    showTalentPips(this.talents, t, 1);
    this.talents.scale = Math.min(1, BESIDE_LEVEL / this.talents.width);
    this.showOver(state);
  }

  showOver({ over, overMission }: HeroState): void {
    this.overNode.active = over || overMission;
    this.chosenMark.active = over;
    this.awayMark.active = overMission;
  }

  setCallback(callback: (event: unknown, data: unknown) => void): void {
    this.callback = callback;
  }

  click(event: unknown, data: unknown): void {
    this.callback(event, data);
  }

  getSpace(): number {
    return this.space;
  }

  getHeroData(): HeroRecord {
    return this.heroData;
  }
}

prefab(
  item_heroHeadOnBag,
  <button width={164} height={196} scale={IN_GRID} onClick="click">
    <node scale={1.24}>
      <sprite bind="frame" width={132} height={158} />
      <sprite bind="portrait" y={12} scale={0.2} />
      <row gap={1} y={-37}>
        {Array.from({ length: STARS }, () => (
          <sprite bind="stars" width={20} height={20} />
        ))}
      </row>
      <sprite bind="profession" x={-48} y={62} scale={0.66} />
      <label bind="spaceLabel" {...onPicture.count} align="right" x={40} y={62} width={40} height={30} />
      <label bind="levelLabel" {...onPicture.count} align="left" x={-28} y={-62} width={60} height={30} />
      <row bind="talents" gap={1} x={58} y={-62} anchorX={1} />
      <node bind="overNode">
        <sprite frame="UI/shade" opacity={150} width={124} height={150} />
        <sprite bindNode="chosenMark" frame="UI/tick" width={70} height={70} />
        <sprite bindNode="awayMark" frame="UI/GHYX_YD_MX" width={92} height={92} />
      </node>
      <sprite bindNode="nodeKuang" frame="UI/chosen" width={140} height={166} active={false} />
    </node>
  </button>,
);
