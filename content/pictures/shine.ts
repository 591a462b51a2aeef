/** Light for whatever is precious, and what flies when there is something to celebrate. All take any colour. */
import { type Picture, picture } from './draw';

export const shine: Record<string, Picture> = {
  /** Turn slowly behind a treasure or a rare card */
  rays: picture(700, 700, rays(), { density: 1 }),
  /** Runs out from a rare card */
  ring: picture(400, 400, ring(), { density: 1 }),
  ember: picture(
    12,
    12,
    '<circle cx="6" cy="6" r="5.5" fill="#fff" fill-opacity=".7"/><circle cx="6" cy="6" r="3" fill="#fff"/>',
  ),
  confetti: picture(18, 12, '<rect x="1" y="1" width="16" height="10" rx="2" fill="#fff"/>'),
};

function rays(): string {
  const beams = Array.from({ length: 24 }, (_, i) => {
    const [from, to] = [(i * Math.PI) / 12, (i * Math.PI) / 12 + (i % 2 ? 0.07 : 0.12)];
    const at = (angle: number) => `${350 + 345 * Math.cos(angle)} ${350 + 345 * Math.sin(angle)}`;
    return `M350 350L${at(from)}L${at(to)}Z`;
  });
  return `<radialGradient id="light" gradientUnits="userSpaceOnUse" cx="350" cy="350" r="345">
    <stop offset=".3" stop-color="#fff" stop-opacity=".75"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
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
