import { EventType, eventMgr } from '../../core/eventMgr';
import { notice } from '../../core/managers';
import type { RewardEntry } from '../../core/records';
import {
  type Children,
  type Color,
  Component,
  clamp,
  Label,
  type Node,
  prefab,
  type Sprite,
  stopTweens,
  tween,
} from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { item_goodsShelf } from '../../items/screens/item_goodsShelf';
import { onPicture } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { whenWide } from '../../widgets/place';
import { type Words, wordsOf } from '../../widgets/words';
import type { PassRow } from '../activityRows';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickReceive.battlePassRaward': item_battlePassRaward;
  }
}

/** Above all levels: the names of the columns */
export interface PassHead {
  index: -1;
  exp: number;
  vip: boolean;
}

/** A level, and how the player stands to it */
export interface PassLevel extends PassRow {
  /** Its place, from 0 */
  index: number;
  exp: number;
  /** He has bought this season's pass. */
  vip: boolean;
  /** 1 once its free rewards are claimed, and the paid ones */
  state1: number;
  state2: number;
  start?: boolean;
  end?: boolean;
}

/** From one level to half of the way to the next */
const HALF = 50;
const HEAD_BAR = 150;
/** Where a level's piece of the ladder begins and ends. It is seen so far from there to a great mark, and to a common one. */
const [HEAD, FOOT] = [87, -85];
const SEEN = { great: 42, common: 55 };
/** Seconds in which the light behind a claimed reward goes out */
const DIMMING = 0.3;
/** The ground of the upper levels, and how it grows darker */
const depths: Color[] = ['#8A5E40', '#7C4F44', '#6A4450', '#584058', '#46385E', '#383060'];

/** A reward of a level */
class PassReward extends Component {
  goods!: item_goodsShelf;
  lock!: Node;
  /** The claimed mark */
  done!: Node;

  /** Nothing shows where the level has no such reward. */
  show(reward: RewardEntry | undefined, isClaimed: boolean, isLocked: boolean): void {
    this.node.active = !!reward;
    if (!reward) return;
    this.goods.init(reward);
    this.goods.node.opacity = isClaimed ? 120 : 255;
    this.done.active = isClaimed;
    this.lock.active = isLocked;
  }

  /** It has just been claimed. */
  tick(): void {
    this.done.scale = 0;
    tween(this.done).to(0.2, { scale: 1.25 }, 'quadOut').to(0.1, { scale: 1 }, 'smooth').start();
  }
}

prefab(
  PassReward,
  <node width={112} height={112}>
    <prefab is={item_goodsShelf} bind="goods" scale={1.1} />
    <sprite bindNode="done" frame="UI/tick" width={64} height={64} />
    <sprite bindNode="lock" frame="UI/lock" width={40} height={40} x={38} y={40} />
  </node>,
);

/** One level of the pass: what it gives to who has paid, how far the player is, and what it gives to everybody. */
export class item_battlePassRaward extends Component {
  firstNode!: Node;
  moveNode!: Node;
  soil!: Node;
  itemNode1!: PassReward;
  itemNode!: PassReward;
  itemNode2!: PassReward;
  itemNode3!: PassReward;
  /** Where they lie, with gold in it while they can be claimed */
  paidHollow!: Sprite;
  freeHollow!: Sprite;
  paidEffect!: Node;
  freeEffect!: Node;
  progress1!: Node;
  progress11!: Node;
  progress2!: Node;
  progress21!: Node;
  progress3!: Node;
  progressNode!: Node;
  progressNode1!: Node;
  progressLabelNode!: Sprite;
  progressLabelNode1!: Sprite;
  progressLabel!: Label;
  needNode!: Node;
  lockNode!: Node;
  /** Of the newer layout: still to come, to be claimed, and claimed */
  backgroundNode?: Node;
  backgroundNode1?: Node;
  backgroundNode2?: Node;

  data!: PassHead | PassLevel;
  /** The level is reached. */
  itemState = false;
  barWidth = 40;

  setData(data: PassHead | PassLevel): void {
    this.init(data);
  }

  getData(): PassHead | PassLevel {
    return this.data;
  }

  init(data: PassHead | PassLevel): void {
    const before = this.data;
    this.data = data;
    const isLevel = 'GSID' in data;
    this.firstNode.active = !isLevel;
    this.moveNode.active = isLevel;
    if (isLevel) this.initLevel(data);
    else this.initFirst();
    if (isLevel && before && 'GSID' in before && before.index === data.index) this.showClaimed(before, data);
  }

  /** Ticks pop up where rewards were claimed, and the light behind them goes out. */
  private showClaimed(before: PassLevel, { state1, state2 }: PassLevel): void {
    if (before.state2 < state2) this.dim(this.paidEffect, this.itemNode1, this.itemNode);
    if (before.state1 < state1) this.dim(this.freeEffect, this.itemNode2, this.itemNode3);
  }

  private dim(light: Node, ...rewards: PassReward[]): void {
    for (const reward of rewards) reward.tick();
    light.active = true;
    tween(light).to(DIMMING, { opacity: 0 }).set({ active: false }).start();
  }

  initFirst(): void {
    const { exp, vip } = this.data;
    setBar(this.progress3, exp > HALF ? HEAD_BAR : (exp / HALF) * HEAD_BAR);
    this.lockNode.active = !vip;
  }

  private initLevel(level: PassLevel): void {
    this.soil.color = depths[Math.min(level.index, depths.length - 1)]!;
    for (const badge of [this.progressLabelNode, this.progressLabelNode1]) numberOf(badge.node, level.index + 1);
    this.progressInit();
    this.giftInit();
    this.showBackground(level);
  }

  /** How far the experience reaches here */
  progressInit(): void {
    const { index, end, exp, progress } = this.data as PassLevel;
    const isGreat = (index + 1) % 5 === 0;
    this.barWidth = isGreat ? 20 : 40;
    this.progressNode.active = isGreat;
    this.progressNode1.active = !isGreat;
    this.progress2.active = this.progress21.active = !end;
    const seen = isGreat ? SEEN.great : SEEN.common;
    this.progress2.y = this.progress21.y = FOOT + seen;
    for (const half of [this.progress1, this.progress11, this.progress2, this.progress21]) {
      half.scaleX = seen / this.barWidth;
    }
    const ahead = exp - progress;
    this.itemState = ahead >= 0;
    const part = (reached: number) => clamp(reached / HALF, 0, 1) * this.barWidth;
    for (const half of [this.progress1, this.progress11]) setBar(half, part(HALF + ahead));
    for (const half of [this.progress2, this.progress21]) setBar(half, part(ahead));
    this.progressLabelNode.frame = this.itemState ? 'festival/markGreat' : 'festival/markGreatGrey';
    this.progressLabelNode1.frame = this.itemState ? 'festival/mark' : 'festival/markGrey';
    this.needNode.active = ahead < 0 && ahead >= -2 * HALF;
    this.progressLabel.text = `${-ahead}`;
  }

  giftInit(): void {
    const { itemState } = this;
    const { RewardVIP = [], RewardFree = [], state1, state2, vip } = this.data as PassLevel;
    for (const [i, cell] of [this.itemNode1, this.itemNode].entries()) cell.show(RewardVIP[i], state2 === 1, !vip);
    for (const [i, cell] of [this.itemNode2, this.itemNode3].entries()) cell.show(RewardFree[i], state1 === 1, false);
    const canTake = (rewards: RewardEntry[], state: number) => rewards.length > 0 && itemState && state !== 1;
    showHollow(this.paidHollow, this.paidEffect, state2 === 1, vip && canTake(RewardVIP, state2));
    showHollow(this.freeHollow, this.freeEffect, state1 === 1, canTake(RewardFree, state1));
  }

  private showBackground({ state1 }: PassLevel): void {
    const { backgroundNode, backgroundNode1, backgroundNode2 } = this;
    if (!backgroundNode || !backgroundNode1 || !backgroundNode2) {
      console.log('含vip战令界面不该背景');
      return;
    }
    backgroundNode2.active = state1 === 1;
    backgroundNode1.active = state1 !== 1 && this.itemState;
    backgroundNode.active = state1 !== 1 && !this.itemState;
  }

  /** The rewards are numbered from the left; the first two are paid for. */
  click(_button: Node | null, number: string): void {
    const { exp, vip, progress, state1, state2 } = this.data as PassLevel;
    if (Number(number) < 3 && !vip) notice('特约冒险家才能领取！');
    else if (exp < progress) notice('经验值不够');
    else if (state1 === 0 || (vip && state2 === 0)) this.btnClick();
    else notice('没有可以领取的奖励！');
  }

  btnClick(): void {
    eventMgr.dispatchEvent(EventType.ClickReceive, 'battlePassRaward', this);
  }
}

/** The same where only the rewards themselves tell whether they can be claimed */
export class item_battlePassRaward_old extends item_battlePassRaward {}

function showHollow(hollow: Sprite, light: Node, isClaimed: boolean, isOpen: boolean): void {
  hollow.frame = `festival/hollow${isClaimed ? 'Done' : isOpen ? 'Open' : ''}`;
  stopTweens(light);
  light.opacity = 255;
  light.active = isOpen;
}

const setBar = (progress: Node, width: number): void => {
  progress.find('bar')!.width = width;
};

const numberOf = (badge: Node, level: number): void => {
  badge.find('Label')!.getComponent(Label)!.text = `${level}`;
};

/** Where the middle of a column lies */
const SIDE = 212;

/** Both hollows of a level */
const Hollows = ({ frame, bind }: { frame: string; bind: string }) => (
  <node bind={bind}>
    {[-1, 1].map((side) => (
      <sprite frame={frame} x={side * SIDE} scaleX={-side} />
    ))}
  </node>
);

/** One half of a level's piece of the ladder: it leads down, and is lit as far as its "bar" is wide. */
const Half = ({ bind }: { bind: string }) => (
  <node bind={bind} y={HEAD} angle={-90}>
    <sprite name="bar" frame="festival/shaftLit" tiled height={56} anchorX={0} />
  </node>
);

/** The same light on its rungs */
const Gleam = ({ bind }: { bind: string }) => (
  <node bind={bind} y={HEAD} angle={-90}>
    <box name="bar" color="#F6A83A" opacity={60} height={30} anchorX={0} />
  </node>
);

const Ladder = ({ y = 0, height }: { y?: number; height: number }) => (
  <sprite frame="festival/shaft" tiled width={height} height={56} angle={-90} y={y} />
);

const Reward = ({ bind, number, x }: { bind: string; number: string; x: number }) => (
  <node name={`reward${number}`} width={112} height={112} reach={28} x={x} onClick="click" data={number}>
    <prefab is={PassReward} bind={bind} />
  </node>
);

const Badge = ({ bind, frame }: { bind: string; frame: string }) => (
  <sprite bind={bind} frame={frame}>
    <label name="Label" {...onPicture.count} size={32} y={frame.includes('Great') ? 0 : 2} />
  </sprite>
);

const Board = ({ text, x, frame, children }: { text: Words; x: number; frame: string; children?: Children }) => (
  <sprite frame={frame} x={x} y={-42}>
    <label {...wordsOf(text)} {...onPicture.title} size={30} y={6} />
    {children}
  </sprite>
);

/** Where the earth is cut open, which phones don't show */
const Edges = ({ y = 0, height }: { y?: number; height: number }) => (
  <node y={y} active={false} with={whenWide({ active: true })}>
    {[-1, 1].map((side) => (
      <box color={colors.rim} width={8} height={height} x={side * 375} />
    ))}
  </node>
);

const layout = (hasBackground: boolean) => (
  <node width={750} height={170}>
    <node bind="firstNode" name={hasBackground ? 'item_battlePassRawardFirst' : 'item_battlePassRawardFirst_old'}>
      <sprite frame="festival/soil" color="#8A5E40" width={750} height={62} y={-56} />
      <sprite frame="festival/turf" y={-37} />
      <Edges y={-54} height={68} />
      <Ladder y={-50} height={72} />
      <node bind="progress3" y={-14} angle={-90} scaleX={72 / HEAD_BAR}>
        <sprite name="bar" frame="festival/shaftLitHead" tiled height={56} anchorX={0} />
      </node>
      <Board text={localized('page_battlePassRaward.special')} x={-SIDE} frame="festival/boardGold">
        <sprite bindNode="lockNode" frame="UI/lock" width={44} height={44} x={106} y={26} />
      </Board>
      <Board text={localized('page_battlePassRaward.common')} x={SIDE} frame="festival/board" />
    </node>
    <node bind="moveNode">
      <sprite bindNode="soil" frame="festival/soil" width={750} height={172} />
      <Edges height={172} />
      <Ladder height={174} />
      <Half bind="progress1" />
      <Half bind="progress2" />
      <Gleam bind="progress11" />
      <Gleam bind="progress21" />
      <sprite bind="paidHollow" frame="festival/hollow" x={-SIDE} />
      <sprite bind="freeHollow" frame="festival/hollow" x={SIDE} scaleX={-1} />
      {hasBackground ? <Hollows bind="backgroundNode" frame="festival/hollow" /> : null}
      {hasBackground ? <Hollows bind="backgroundNode1" frame="festival/hollowOpen" /> : null}
      {hasBackground ? <Hollows bind="backgroundNode2" frame="festival/hollowDone" /> : null}
      <sprite bindNode="paidEffect" frame="festival/hollowOpen" x={-SIDE} />
      <sprite bindNode="freeEffect" frame="festival/hollowOpen" x={SIDE} scaleX={-1} />
      <Reward bind="itemNode1" number="1" x={-SIDE - 60} />
      <Reward bind="itemNode" number="2" x={-SIDE + 60} />
      <Reward bind="itemNode2" number="3" x={SIDE - 60} />
      <Reward bind="itemNode3" number="4" x={SIDE + 60} />
      <node bind="progressNode">
        <Badge bind="progressLabelNode" frame="festival/markGreat" />
      </node>
      <node bind="progressNode1">
        <Badge bind="progressLabelNode1" frame="festival/mark" />
      </node>
      <sprite bindNode="needNode" frame="UI/plaque" width={336} height={46} y={81}>
        <row gap={6}>
          <sprite frame="UI/pickaxe" width={28} height={28} />
          <label with={localized('page_battlePassRaward.need')} size={24} color={colors.cream} />
          <label bind="progressLabel" {...onPicture.count} size={28} color={colors.gold} />
          <label with={localized('page_battlePassRaward.exp')} size={24} color={colors.cream} />
        </row>
      </sprite>
    </node>
  </node>
);

prefab(item_battlePassRaward, layout(true));
prefab(item_battlePassRaward_old, layout(false));
