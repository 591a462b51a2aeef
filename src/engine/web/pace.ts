import { clamp } from '../geometry';

/** Battles go on by one step a frame: faster screens must not hasten them, nor slower ones hold them up. */
const FRAME = 1000 / 60;
/** What one picture may make up for; a phone that can't keep up even so shows its battles more slowly. */
const MOST_FRAMES = 3;
/** Screens of 60 pictures a second aren't that exact. */
const SLACK = 3;

/** Tells how many frames of the game are due with a picture of the screen, whichever number of those that shows in a second. */
export class Pace {
  constructor(private due: number) {}

  framesAt(now: number): number {
    const frames = clamp(Math.floor((now + SLACK - this.due) / FRAME) + 1, 0, MOST_FRAMES);
    this.due = Math.max(this.due + frames * FRAME, now);
    return frames;
  }
}
