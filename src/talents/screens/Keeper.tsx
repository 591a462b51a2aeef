import { type Call, Component, type Label, type Node, prefab, stopTweens, tween } from '../../engine';
import { onSheet } from '../../widgets/captions';

const POP = 0.2;
/** Seconds from one character to the next */
const TYPING = 0.06;

/** What the keeper of the altar says, in a bubble. */
export class Keeper extends Component {
  bubble!: Node;
  speech!: Label;
  private typing: Call | null = null;

  /** Says a line, all at once or as he speaks. */
  speak(line: string, isTyped: boolean): void {
    this.hush();
    this.bubble.active = true;
    this.bubble.scale = 0;
    tween(this.bubble).to(POP, { scale: 1 }, 'smooth').start();
    let said = isTyped ? 0 : line.length;
    this.speech.write(line, said);
    if (!isTyped) return;
    this.typing = this.every(TYPING, () => {
      this.speech.write(line, ++said);
      if (said === line.length) this.typing?.cancel();
    });
  }

  hush(): void {
    this.typing?.cancel();
    stopTweens(this.bubble);
    this.bubble.active = false;
  }
}

prefab(
  Keeper,
  <node width={560} height={150}>
    <sprite frame="UI/diban1" width={170} height={170} x={-205}>
      <sprite frame="hero/hero10112" width={170} height={170} />
    </sprite>
    <sprite bindNode="bubble" frame="UI/bubble" width={390} height={112} x={85} y={10} active={false}>
      <label bind="speech" {...onSheet.text} lineHeight={34} align="left" width={350} height={92} overflow="shrink" />
    </sprite>
  </node>,
);
