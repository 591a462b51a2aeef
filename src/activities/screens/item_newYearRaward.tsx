/*
 * Turns one entry of the lucky tree into a row of the list. The row's init sets numeral, lantern
 * and chance, then fills a TreeGift for each reward that rewardsOf gives; TreeGift lays its own
 * picture and caption over the shared goods plate. The row decides nothing about claiming: taps go
 * out through claim and tell, together with the entry and parentTs, so whoever builds the row has
 * to set these three. The entry's isGet fades and ticks all gifts of the branch together.
 */
import { cfgMgr } from '../../core/cfgMgr';
import type { RewardEntry } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { sum } from '../../core/sum';
import { Component, type Label, type Node, prefab, type Sprite, use } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { item_goodsShelf } from '../../items/screens/item_goodsShelf';
import { onPicture } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Sway } from '../../widgets/sway';
import { ClickSound } from '../../widgets/textButton';
import { rewardsOf, type TreeNodeEntry } from '../newYear';
import type { panel_newYearTree } from './panel_newYearTree';

/** The pool that the last gift is drawn from */
const NEST = 2;

/** A gift that hangs on a branch */
class TreeGift extends Component {
  goods!: item_goodsShelf;
  done!: Node;

  /**
   * Order matters: goods.init fills the plate first, and only then are the values from look
   * written over it. Info or frame that look leaves empty keeps what the plate has.
   */
  init(reward: RewardEntry, isGet: boolean): void {
    const { goods } = this;
    goods.init(reward);
    const { info, frame, text } = this.look(reward);
    if (info) goods.propInof = info;
    if (frame) goods.goodsNode.frame = frame;
    Object.assign(goods.goodsNameLabel, { text, align: 'right' });
    // A claimed gift fades to 110 of 255, about 43 percent, and the tick shows over it.
    goods.node.opacity = isGet ? 110 : 255;
    this.done.active = isGet;
  }

  private look({ type, ID, num }: RewardEntry): {
    info?: { Name: string; Intro?: string };
    frame?: string | null;
    text: string;
  } {
    // For equip and prop this may find no pool or an unrelated one, which does no harm since only
    // the two pool cases read it. A certainHero reward has no pool under its ID, so NEST is used
    // for it.
    const pool = cfgMgr.getData('DrawPools')[type === 'certainHero' ? NEST : ID];
    switch (type) {
      case 'equip':
        // The plate has drawn it already.
        return { info: cfgMgr.getData('equips')[ID], text: '1' };
      case 'prop':
        return { info: cfgMgr.getData('Props')[ID], frame: resMgr.getPropSpriteFrame(ID), text: `${num}` };
      case 'drawPool':
        return { info: pool, frame: `UI/${pool?.Icon}`, text: `${num}` };
      case 'certainHero':
        return { info: pool, frame: `UI/${pool?.Icon}`, text: '1' };
      default:
        return { text: '1' };
    }
  }
}

prefab(
  TreeGift,
  <node width={112} height={150}>
    <box color="#C83C3C" width={4} height={44} y={62} />
    <prefab is={item_goodsShelf} bind="goods" scale={1.08} y={-10} />
    <sprite bindNode="done" frame="UI/tick" width={62} height={62} y={-10} />
  </node>,
);

/** A branch of the lucky tree with its gifts, and its piece of the trunk */
export class item_newYearRaward extends Component {
  labelTile!: Label;
  lantern!: Sprite;
  overMask!: Node;
  nodeGoodInfo!: Node;
  chanceLabel!: Label;
  gifts!: Node;

  data!: TreeNodeEntry;
  parentTs!: panel_newYearTree;
  /**
   * Does nothing until the owner of the row replaces it, so an early tap is harmless; the same
   * goes for tell.
   */
  claim: (cell: item_newYearRaward, entry: TreeNodeEntry, page: panel_newYearTree) => void = () => {};
  tell: (cell: item_newYearRaward, value: string, page: panel_newYearTree) => void = () => {};

  init(entry: TreeNodeEntry, isLast: boolean): void {
    this.data = entry;
    // index counts from 0 and the lantern from 1: index 0 gets the numeral for 1.
    this.labelTile.text = languageMgr.numeral(entry.index + 1);
    this.lantern.frame = `festival/${entry.isGet ? 'dayDone' : 'dayOpen'}`;
    this.overMask.active = entry.isGet;
    this.nodeGoodInfo.active = isLast;
    // Rows other than the last skip the label, as its plate is hidden there. With isOne the draw
    // is shown as certain; otherwise the weight decides.
    if (isLast) this.chanceLabel.text = `${entry.isOne ? 100 : this.chance}%`;
    fill(this.gifts, TreeGift, rewardsOf(entry), (gift, reward) => gift.init(reward, entry.isGet));
  }

  /** Of the first thing in the nest */
  private get chance(): number {
    const { Probs } = cfgMgr.getData('DrawPools')[NEST]!;
    // Probs are weights that need not add up to 100. Weights 1 and 2 give 1 / 3 * 100 = 33.3,
    // shown as 33 since the fraction is dropped.
    return Math.floor((Probs[0]! / sum(Probs)) * 100);
  }

  itemClick(): void {
    this.claim(this, this.data, this.parentTs);
  }

  /**
   * The value is the button's data from the prefab, here "tip".
   */
  buttonClick(_button: Node, value: string): void {
    this.tell(this, value, this.parentTs);
  }
}

prefab(
  item_newYearRaward,
  <node width={750} height={190}>
    <node name="itemClick" width={750} height={190} onClick="itemClick" with={ClickSound}>
      <sprite frame="festival/bole" x={-291} height={192} />
      <sprite frame="festival/bough" y={6} />
      <sprite bind="lantern" frame="festival/dayOpen" x={-291} with={use(Sway, { degrees: 3 })}>
        <label bind="labelTile" bold size={44} color="#7A2018" />
        <node bind="overMask" />
      </sprite>
      <row bind="gifts" gap={38} x={-150} y={-30} anchorX={0} />
    </node>
    <sprite bindNode="nodeGoodInfo" frame="UI/plate" width={190} height={66} x={160} y={-54}>
      <node name="node_tip">
        <label bind="chanceLabel" name="label2" {...onPicture.count} color={colors.gold} size={32} x={-34} />
      </node>
      <button
        name="buttonClick"
        frame="UI/round"
        width={54}
        height={54}
        x={58}
        reach={14}
        onClick="buttonClick"
        data="tip"
        with={ClickSound}
      >
        <sprite frame="UI/question" width={34} height={34} />
      </button>
    </sprite>
  </node>,
);
