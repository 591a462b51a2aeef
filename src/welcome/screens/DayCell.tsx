import { cfgMgr } from '../../core/cfgMgr';
import { CURRENCY_ID, DIAMONDS } from '../../core/constants';
import type { RewardEntry } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import type { GivenHero } from '../../core/store/rows';
import {
  Animation,
  type Clip,
  Component,
  type Label,
  type Node,
  prefab,
  type Sprite,
  stopTweens,
  tween,
  use,
} from '../../engine';
import { onPicture } from '../../widgets/captions';
import { Ribbon } from '../../widgets/ribbon';
import { Token } from '../../widgets/token';

export interface Day {
  name: string;
  reward: RewardEntry;
  /** Of a day that brings one */
  hero?: GivenHero;
  isClaimed: boolean;
  isDue: boolean;
}

/** These need no explanation. */
const known = [DIAMONDS, CURRENCY_ID.GOLD];
/** Seconds in which a claimed window lights up */
const LIGHTING = 0.3;

/** One of the first seven days: what it brings, and whether that waits, or was taken */
abstract class DayCell extends Component {
  label_day!: Label;
  label_num!: Label;
  icon!: Sprite;
  rarity!: Sprite;
  look!: Node;
  recived!: Node;
  canRecive!: Node;
  waiting!: Animation;
  /** Claims it, and shows what it is */
  claim = (): void => {};
  preview = (): void => {};

  init({ name, reward, hero, isClaimed, isDue }: Day): void {
    this.label_day.text = name;
    if (hero) this.showHero(hero);
    else this.showProp(reward);
    this.recived.active = isClaimed;
    this.canRecive.active = isDue;
    if (isDue) this.waiting.play('breathe');
    else this.waiting.stop();
  }

  private showHero({ GSID }: GivenHero): void {
    const row = cfgMgr.getHeroesInofById(GSID);
    const quality = cfgMgr.getData('Heroes')[GSID]?.Quality;
    this.label_num.text = '';
    this.look.active = true;
    this.icon.frame = resMgr.getHeroSpriteFrame(`hero${row.GSID}`);
    this.showRarity(quality);
  }

  private showProp({ ID, num }: RewardEntry): void {
    this.label_num.text = num > 1 ? `x${num}` : '';
    this.look.active = !known.includes(Number(ID));
    const icon = cfgMgr.getData('Props')[ID]?.Icon;
    this.icon.frame = (icon && resMgr.getPropSpriteFrame(icon)) || null;
    this.showRarity(cfgMgr.getData('Talents')[ID]?.Quality);
  }

  private showRarity(quality?: string): void {
    this.rarity.node.active = !!quality;
    if (quality) this.rarity.frame = `UI/quality${quality}`;
  }
}

/** In a window of the house */
export class WindowDay extends DayCell {
  pane!: Sprite;
  curtains: Node[] = [];
  /** Undefined before the first day shows here */
  private wasClaimed?: boolean;

  override init(day: Day): void {
    super.init(day);
    if (day.isClaimed && this.wasClaimed === false) this.partCurtains();
    this.wasClaimed = day.isClaimed;
    this.pane.frame = day.isClaimed || day.isDue ? 'UI/innWindow' : 'UI/innWindowDark';
    this.icon.node.width = this.icon.node.height = day.hero ? 196 : 108;
    this.icon.node.y = day.hero ? 8 : 14;
    this.icon.node.opacity = day.isClaimed ? 130 : 255;
  }

  /** The room lights up as its gift is taken. */
  private partCurtains(): void {
    const { node } = this.pane;
    stopTweens(node);
    node.color = '#8A84B8';
    tween(node).to(LIGHTING, { color: '#FFFFFF' }).start();
    this.curtains.forEach((curtain, i) => {
      const side = i ? -1 : 1;
      Object.assign(curtain, { active: true, scaleX: side });
      tween(curtain)
        .to(LIGHTING, { scaleX: 0.1 * side }, 'smooth')
        .set({ active: false })
        .start();
    });
  }
}

/** Under the roof: the last day */
export class GableDay extends DayCell {}

const breathe = {
  seconds: 2,
  loop: true,
  tracks: {
    canRecive: {
      scale: [
        [0, 1],
        [1, 1.03],
        [2, 1],
      ],
    },
  },
} satisfies Clip;
const waits = use(Animation, { bind: 'waiting', clips: { breathe } });

const Lens = ({ x, y }: { x: number; y: number }) => (
  <sprite bindNode="look" name="onLook" frame="UI/look" reach={16} x={x} y={y} onClick="preview" />
);

prefab(
  WindowDay,
  <button width={214} height={278} onClick="claim" pressedScale={0.98} with={waits}>
    <node bind="canRecive">
      <sprite frame="UI/halo" glow width={300} height={330} />
      <sprite frame="UI/chosen" width={218} height={256} y={2} />
    </node>
    <sprite bind="pane" frame="UI/innWindow" y={4} />
    <sprite bind="icon" width={108} height={108} />
    {[-1, 1].map((side) => (
      <sprite
        bindNode="curtains"
        frame="UI/innCurtain"
        anchorX={0}
        x={side * 70}
        y={22}
        scaleX={-side}
        active={false}
      />
    ))}
    <sprite bind="rarity" width={60} height={30} x={-44} y={88} />
    <sprite bindNode="recived" frame="UI/tick" width={104} height={104} y={14} />
    <label bind="label_num" {...onPicture.count} size={28} align="right" width={130} height={36} x={12} y={-54} />
    <label bind="label_day" {...onPicture.text} bold width={150} height={34} overflow="shrink" y={-99} />
    <Lens x={48} y={84} />
  </button>,
);

prefab(
  GableDay,
  <button width={290} height={360} onClick="claim" pressedScale={0.98} with={waits}>
    <node bind="canRecive">
      <sprite frame="UI/glow" glow color="#FFD86A" width={560} height={560} y={34} />
    </node>
    <Token bind="icon" size={276} y={34} />
    <sprite bindNode="recived" frame="UI/tick" width={150} height={150} y={34} />
    <sprite bind="rarity" width={96} height={48} x={-104} y={144} />
    <label bind="label_num" {...onPicture.count} />
    <Ribbon text="" bindLabel="label_day" width={256} height={70} y={-116} />
    <Lens x={108} y={142} />
  </button>,
);
