import { resMgr } from '../../core/resMgr';
import type { PersonRow } from '../../core/store/factionRows';
import {
  type Call,
  Component,
  type Label,
  type Node,
  pictures,
  prefab,
  type Sprite,
  stopTweens,
  tween,
} from '../../engine';
import { onSheet } from '../../widgets/captions';
import { Ribbon } from '../../widgets/ribbon';
import { TalkState, Typing, thinkingTime } from '../typing';

const HOME = -17;
const AWAY = -340;

/** Whoever speaks in a dialogue, larger than life, with his words in a bubble over his head. */
export class Speaker extends Component {
  portrait!: Sprite;
  bubble!: Node;
  nameLabel!: Label;
  label!: Label;
  dots!: Node;

  private readonly typing = new Typing();
  private waiting: Call | null = null;

  get state(): TalkState {
    return this.typing.state;
  }

  clear(): void {
    this.portrait.frame = null;
    this.showText('', true);
    this.hideBubble();
  }

  hideBubble(): void {
    this.stop();
    this.bubble.active = false;
  }

  /** Presents a line. Its speaker may slide in first, and the bubble grow, each for so many seconds. */
  present({ Name, dialogPic, GSID }: PersonRow, text: string, slideTime: number, bubbleTime: number): void {
    this.stop();
    this.portrait.frame = portraitOf(dialogPic, GSID);
    this.nameLabel.text = Name;
    this.showText(text, false);
    const { node } = this.portrait;
    Object.assign(node, { x: HOME, opacity: 255 });
    this.bubble.active = slideTime === 0;
    if (slideTime === 0) {
      this.open(text, bubbleTime);
      return;
    }
    Object.assign(node, { x: AWAY, opacity: 0 });
    tween(node).to(slideTime, { x: HOME, opacity: 255 }, 'quadIn').start();
    this.waiting = this.after(slideTime, () => {
      this.bubble.active = true;
      this.open(text, bubbleTime);
    });
  }

  private open(text: string, seconds: number): void {
    this.bubble.scale = seconds > 0 ? 0 : 1;
    if (seconds > 0) tween(this.bubble).to(seconds, { scale: 1 }, 'smooth').start();
    this.dots.active = true;
    this.waiting = this.after(seconds + thinkingTime(text), () => {
      this.dots.active = false;
      this.typing.state = TalkState.Talking;
    });
  }

  /** Shows the latest words whole, if they are still in the air. */
  showAll(): void {
    if (this.waiting) this.bubble.active = true;
    this.stop();
    this.typing.showAll();
    this.typing.show(this.label);
  }

  /** Puts the speaker and his bubble where they belong, at once. */
  private stop(): void {
    this.waiting?.cancel();
    this.waiting = null;
    for (const node of [this.portrait.node, this.bubble]) stopTweens(node);
    Object.assign(this.portrait.node, { x: HOME, opacity: 255 });
    this.bubble.scale = 1;
    this.dots.active = false;
    this.typing.state = TalkState.TalkOver;
  }

  /** One step of writing. */
  updateParent(seconds: number): void {
    this.typing.step(seconds);
    if (this.typing.isOver) this.typing.state = TalkState.TalkOver;
    this.typing.show(this.label);
  }

  private showText(text: string, isWritten: boolean): void {
    this.typing.begin(text, isWritten);
    this.typing.show(this.label);
  }
}

/** Some are drawn for dialogues; heroes have pictures of their own. */
function portraitOf(dialogPic: string | undefined, id: number): string {
  const drawn = `force/${dialogPic ?? id}`;
  return pictures.find(drawn) ? drawn : (resMgr.getHeroSpriteFrame(`hero${id}`) ?? `force/${id}`);
}

prefab(
  Speaker,
  <node>
    <sprite bind="portrait" width={750} height={750} x={HOME} y={791} />
    <node bind="bubble" width={655} height={172} y={1204} anchorY={0}>
      <sprite frame="UI/bubble" width={655} height={172} y={86} />
      <sprite frame="UI/bubbleTip" width={60} height={50} x={-40} y={-20} />
      <Ribbon text="" bindLabel="nameLabel" width={264} height={58} x={-180} y={180} />
      <label bind="label" {...onSheet.title} lineHeight={50} width={590} height={126} overflow="shrink" y={78} />
      <row bind="dots" gap={14} y={82}>
        {[0, 1, 2].map(() => (
          <sprite frame="UI/knob" width={18} height={18} />
        ))}
      </row>
    </node>
  </node>,
);
