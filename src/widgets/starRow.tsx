import type { Node, Tags } from '../engine';

const STAR = { width: 51, height: 52 };

/** As many stars as a thing has, side by side. */
export const StarRow = (attributes: Tags['sprite']) => (
  <sprite frame="UI/starSSR" tiled height={STAR.height} {...attributes} />
);

export function showStars(stars: Node, count: number): void {
  stars.width = STAR.width * count;
}
