import { clock } from './clock';

/** Seconds: what comes, or shows, often asks for more. */
const MOMENT = 0.1;

/** The way to the server, which on phones is narrow: what can wait gives way to what the player waits for. */
export class Line {
  private users = 0;
  private isResting = false;
  private readonly waiting: (() => void)[] = [];

  /** Keeps it for what the player waits for, until the returned function is called. */
  take(): () => void {
    this.users++;
    return once(() => {
      this.users--;
      this.rest();
    });
  }

  /** Resolves when nobody else has needed it for a moment; whoever waits longest goes first. */
  free(): Promise<void> {
    return new Promise((go) => {
      this.waiting.push(go);
      this.rest();
    });
  }

  private rest(): void {
    if (this.users > 0 || this.isResting) return;
    this.isResting = true;
    clock.after(MOMENT, () => {
      this.isResting = false;
      if (this.users > 0) return;
      this.waiting.shift()?.();
      if (this.waiting.length > 0) this.rest();
    });
  }
}

export const line = new Line();

function once(call: () => void): () => void {
  let isOver = false;
  return () => {
    if (!isOver) call();
    isOver = true;
  };
}
