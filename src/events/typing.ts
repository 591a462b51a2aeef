/** Texts that are written character by character. */
import { Constant } from '../core/constants';
import type { Label } from '../engine';

export enum TalkState {
  Thinking,
  Talking,
  TalkOver,
}

/** Seconds for which somebody thinks before he says a text */
export const thinkingTime = (text: string): number => 0.02 * text.length;

/** A text on its way to a label. */
export class Typing {
  state = TalkState.TalkOver;
  private text = '';
  private position = 0;
  private time = 0;

  /** Begins to write a text, or shows it as it is when it is written already. */
  begin(text: string, isWritten = false): void {
    this.text = text;
    this.time = 0;
    this.position = isWritten ? text.length : 0;
  }

  showAll(): void {
    this.position = this.text.length;
  }

  show(label: Label): void {
    label.write(this.text, this.position);
  }

  get isOver(): boolean {
    return this.position > this.text.length;
  }

  /** Goes on by one character at most. One step beyond the last of them the text is over. */
  step(seconds: number): void {
    if (this.state !== TalkState.Talking || this.isOver) return;
    this.time += seconds;
    if (this.time < Constant.ShowLabelInteralTime) return;
    this.time -= Constant.ShowLabelInteralTime;
    this.position++;
  }
}
