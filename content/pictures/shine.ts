/** Light for whatever is precious, and what flies when there is something to celebrate. All take any colour. */
import { type Picture, picture } from './draw';

export const shine: Record<string, Picture> = {
  /** Turn slowly behind a treasure or a rare card */
  rays: picture(700, 700, rays(350, '#fff', 24, 0.75), { density: 0.6 }),
  /** Runs out from a rare card */
  ring: picture(400, 400, ring(), { density: 1 }),
  ember: picture(
    12,
    12,
    '<circle cx="6" cy="6" r="5.5" fill="#fff" fill-opacity=".7"/><circle cx="6" cy="6" r="3" fill="#fff"/>',
  ),
  confetti: picture(18, 12, '<rect x="1" y="1" width="16" height="10" rx="2" fill="#fff"/>'),
};

/** Beams from the middle of a square, every other one slimmer, that fade towards its edges. */
export function rays(middle: number, colour: string, count: number, opacity: number): string {
  const length = middle - middle / 70;
  const beams = Array.from({ length: count }, (_, i) => {
    const from = (2 * Math.PI * i) / count;
    const to = from + (i % 2 ? 1.68 : 2.88) / count;
    const at = (angle: number) => `${middle + length * Math.cos(angle)} ${middle + length * Math.sin(angle)}`;
    return `M${middle} ${middle}L${at(from)}L${at(to)}Z`;
  });
  return `<radialGradient id="light" gradientUnits="userSpaceOnUse" cx="${middle}" cy="${middle}" r="${length}">
    <stop offset=".3" stop-color="${colour}" stop-opacity="${opacity}"/><stop offset="1" stop-color="${colour}" stop-opacity="0"/></radialGradient>
    <path d="${beams.join('')}" fill="url(#light)"/>`;
}

function ring(): string {
  const stops = [
    [0.7, 0],
    [0.84, 0.5],
    [0.86, 0.95],
    [0.88, 0.35],
    [0.97, 0],
  ].map(([offset, opacity]) => `<stop offset="${offset}" stop-color="#fff" stop-opacity="${opacity}"/>`);
  return `<radialGradient id="ring">${stops.join('')}</radialGradient><circle cx="200" cy="200" r="200" fill="url(#ring)"/>`;
}
