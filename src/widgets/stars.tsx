import type { Node, Tags } from '../engine';

const STAR = { width: 51, height: 52 };

/** The stars that a thing has, side by side. */
export const Stars = (attributes: Tags['sprite']) => (
  <sprite frame="UI/starSSR" tiled height={STAR.height} {...attributes} />
);

export function showStars(stars: Node, count: number): void {
  stars.width = STAR.width * count;
}
