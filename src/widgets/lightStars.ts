import type { Sprite } from '../engine';

/** Of the stars that could be won, those that were are lit. */
export function lightStars(stars: Sprite[], won: number): void {
  stars.forEach((star, i) => {
    star.frame = i < won ? 'UI/starLight' : 'UI/starUnLight';
  });
}
