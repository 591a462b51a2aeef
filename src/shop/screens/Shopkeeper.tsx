import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { colors } from '../../widgets/colors';
import { whenWide } from '../../widgets/place';

/** Seconds until the next line, and for which a line is held that answers what the player did */
const PAUSE = 10;
const HELD = 10;
const NOD = 4;

/** Who keeps a shop: now and then he says something, and always when the player has bought or sold. */
export class Shopkeeper extends Component {
  portrait!: Sprite;
  bubble!: Node;
  speech!: Label;
  /** What he may say while nothing happens */
  welcome = (): string[] => [];
  talkChangeTime = PAUSE;
  forceTime = 0;
  /** The last line of each kind, which doesn't come twice in a row */
  private readonly talkIndex: Record<string, number> = {};

  override update(seconds: number): void {
    this.talkChangeTime -= seconds;
    if (this.forceTime > 0) this.forceTime -= seconds;
    if (this.talkChangeTime >= 0) return;
    this.tweenShowTalk('welcome');
    this.talkChangeTime = PAUSE;
  }

  /** Says one of some lines, unless the last one is still held. */
  tweenShowTalk(kind: string, lines = this.welcome(), isHeld = false): void {
    if (this.forceTime > 0) return;
    if (isHeld) this.forceTime = HELD;
    const others = lines.flatMap((_line, i) => (i === this.talkIndex[kind] && lines.length > 1 ? [] : i));
    const index = others[Math.floor(Math.random() * others.length)];
    this.bubble.active = index !== undefined;
    if (index === undefined) return;
    this.talkIndex[kind] = index;
    this.speech.text = lines[index]!;
    stopTweens(this.bubble);
    this.bubble.scale = 0;
    tween(this.bubble).to(0.2, { scale: 1 }, 'smooth').start();
    this.nod();
  }

  private nod(): void {
    const { node } = this.portrait;
    stopTweens(node);
    node.y = 0;
    tween(node).to(0.12, { y: -NOD }, 'quadOut').to(0.18, { y: 0 }, 'quadIn').start();
  }
}

/** His middle is that of his portrait; the bubble hangs at his right, in wide windows over his head. */
prefab(
  Shopkeeper,
  <node width={382} height={382}>
    <sprite bind="portrait" width={382} height={382} />
    <node bind="bubble" x={118} y={92} width={2} height={2} active={false} with={whenWide({ x: -70, y: 215 })}>
      <sprite frame="UI/bubble" width={300} height={112} x={146} y={36}>
        <sprite frame="UI/bubbleTip" x={-112} y={-64} />
        <label
          bind="speech"
          size={25}
          lineHeight={34}
          color={colors.ink}
          align="left"
          width={266}
          height={92}
          overflow="shrink"
        />
      </sprite>
    </node>
  </node>,
);
