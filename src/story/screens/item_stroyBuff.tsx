import { cfgMgr } from '../../core/cfgMgr';
import { EventType, eventMgr } from '../../core/eventMgr';
import { qualities } from '../../core/models/heroRows';
import { dataMgr } from '../../core/store/dataMgr';
import { burn, Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { onPicture, onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { onPress } from '../../widgets/press';
import { StarRow, showStars } from '../../widgets/starRow';
import { readPass } from '../chapters';
import { endLessMgr } from '../endLessMgr';
import { describeGift } from '../runTexts';

declare module '../../core/eventMgr' {
  interface Events {
    /** A card was picked up. */
    'ClickProp.sellect': { sellectIndex: number; movebuffs: Node };
  }
}

/** A buff that the player has, or one of those that the story or the endless run offers */
type BuffState = 'self' | 'sellect' | 'page_endlessMap';

const HOLD_TIME = 0.4;
/** From it on a buff bears a seal. */
const PRECIOUS = 3;
const ENDLESS_QUALITY = 4;
/** Rate per second at which a card burns away */
const BURNING = 1.5;
const RISE = 500;
const nameColors = ['#D7D3CF', '#68D2E2', '#DF57F7', '#FEF861', '#E93D30'];

/** Of a story buff, 1 to 5 */
export const qualityOf = (buff: string): number => Number(buff.at(-1));

/** One that works at a single gate does so at the third, sixth or ninth, by its place. */
export function isInForce(buff: string, place: number): boolean {
  const { won } = readPass(dataMgr.getStoryData().todayPass);
  return cfgMgr.getData('playerBuffs')[buff]?.Fun !== 1 || won === 3 * (place + 1);
}

/** For one gate, or for all of the chapter */
export const typeText = (fun: number): string =>
  languageMgr.getManyStateInfo('total', fun === 1 ? 'chapter1' : 'level1').trim();

/** A run's buff on a card. One that is offered can be picked up. */
export class item_stroyBuff extends Component {
  content!: Node;
  /** What stands on the paper */
  face!: Node;
  rays!: Node;
  chooseFrame!: Node;
  paper!: Sprite;
  window!: Sprite;
  icon!: Sprite;
  nameLabel!: Label;
  describe!: Label;
  typePlate!: Node;
  typeLabel!: Label;
  stars!: Sprite;
  seal!: Sprite;
  workLabel!: Node;

  state: BuffState = 'self';
  buffData: object | null = null;
  sellectIndex = 0;
  /** How far the card has burnt away, 0 to 1 */
  yuzhiLimit = 0;
  isBurnPaper = false;
  private readonly fire = burn('effect/noise');

  override onLoad(): void {
    this.paper.effect = this.window.effect = this.fire;
    onPress(this, {
      holdTime: HOLD_TIME,
      canHold: () => this.state !== 'self',
      hold: () => this.keepTouch(),
      tap() {},
    });
  }

  init(state: BuffState, buff: string | number, place: number, isEntering = false): void {
    const isEndless = state === 'page_endlessMap';
    const row = isEndless ? endLessMgr.getBuffCfgData(buff) : cfgMgr.getData('playerBuffs')[buff];
    Object.assign(this, { state, sellectIndex: place, buffData: row ?? null });
    this.node.active = !!row;
    if (!row) return;
    this.reset();
    const quality = isEndless ? ENDLESS_QUALITY : qualityOf(`${buff}`);
    const letter = qualities[quality - 1]!;
    const fun = 'Fun' in row ? Number(row.Fun) : 0;
    this.nameLabel.text = row.Name ?? '';
    this.nameLabel.node.color = nameColors[quality - 1]!;
    this.describe.text = describeGift(row as Parameters<typeof describeGift>[0]);
    this.typePlate.active = !isEndless;
    this.typeLabel.text = isEndless ? '' : typeText(fun);
    this.paper.frame = `UI/boon${letter}`;
    this.stars.frame = `UI/star${letter}`;
    showStars(this.stars.node, quality);
    const isPrecious = quality >= PRECIOUS;
    this.seal.frame = isPrecious ? `UI/PEXJ_${letter}` : null;
    this.window.frame = isPrecious ? `UI/PEXJBG_${letter}` : 'UI/PEXJBG_39';
    this.icon.frame = `buffIcon/${row.Icon}`;
    this.showForce(state !== 'self' || isInForce(`${buff}`, place));
    if (isEntering) this.enter(place);
  }

  private reset(): void {
    const { content, face, node } = this;
    for (const each of [content, face, node, this.seal.node]) stopTweens(each);
    face.opacity = 255;
    Object.assign(node, { scale: 1, angle: 0 });
    Object.assign(content, { opacity: 255, y: 0 });
    this.chooseFrame.active = this.rays.active = this.isBurnPaper = false;
    this.yuzhiLimit = this.fire.threshold = 0;
  }

  /** The seal of a buff that works breathes. */
  private showForce(isWorking: boolean): void {
    const { node } = this.seal;
    this.workLabel.active = !isWorking;
    node.scale = 0.7;
    if (isWorking && this.seal.frame)
      tween(node).to(0.8, { scale: 0.76 }, 'smooth').to(0.8, { scale: 0.7 }, 'smooth').calm().forever().start();
  }

  private enter(place: number): void {
    const { content } = this;
    content.opacity = 0;
    content.y = RISE;
    this.after(0.1 * place, () => {
      tween(content).to(0.2, { opacity: 255 }).start();
      tween(content).to(0.1, { y: 0 }, 'smooth').start();
    });
  }

  keepTouch(): void {
    stopTweens(this.seal.node);
    this.rays.active = true;
    eventMgr.dispatchEvent(EventType.ClickProp, 'sellect', { sellectIndex: this.sellectIndex, movebuffs: this.node });
  }

  /** The card goes to the player, or burns away. */
  showChoose(isChosen: boolean): void {
    this.chooseFrame.active = isChosen;
    stopTweens(this.seal.node);
    if (isChosen) {
      this.rays.active = false;
      this.seal.frame = null;
    } else this.isBurnPaper = true;
    tween(isChosen ? this.content : this.face)
      .to(isChosen ? 1 : 0.5 / BURNING, { opacity: 0 })
      .start();
  }

  override update(seconds: number): void {
    if (!this.isBurnPaper) return;
    this.yuzhiLimit = Math.min(1, this.yuzhiLimit + BURNING * seconds);
    this.fire.threshold = this.yuzhiLimit;
    if (this.yuzhiLimit === 1) this.isBurnPaper = false;
  }
}

prefab(
  item_stroyBuff,
  <node width={224} height={352}>
    <sprite bindNode="rays" frame="effect/rays" width={620} height={620} color="#FFD060" active={false} />
    <node bind="content" width={224} height={352}>
      <sprite bind="paper" />
      <sprite bind="window" width={210} height={204} y={72} />
      <node bind="face">
        <sprite bind="icon" width={112} height={112} y={86} />
        <label bind="nameLabel" {...onPicture.title} size={31} width={200} height={44} overflow="shrink" y={-2} />
        <label bind="describe" {...onSheet.text} size={23} width={180} height={94} overflow="shrink" y={-82} />
        <StarRow bind="stars" scale={0.56} y={-146} />
        <sprite bindNode="typePlate" frame="UI/plate" width={70} height={34} x={-64} y={148}>
          <label bind="typeLabel" {...onPicture.text} size={21} bold width={64} height={30} overflow="shrink" />
        </sprite>
        <sprite bind="seal" scale={0.7} x={88} y={152} />
        <label
          bindNode="workLabel"
          {...onPicture.title}
          color={colors.gold}
          with={localized('item_stroyBuff.workLabel')}
          angle={12}
          y={60}
        />
      </node>
    </node>
    <sprite bindNode="chooseFrame" frame="UI/chosen" width={240} height={368} active={false} />
  </node>,
);
