/** What a hero's pictures show: people a portrait drawn from a seed, others an icon of the game-icons set. */
import { heroes } from './heroes';

export type HeroLook = { people: string } | { icon: string };

export const heroLooks: Record<string, HeroLook> = Object.fromEntries(
  Object.entries(heroes).map(([id, { icon, name }]) => [id, icon ? { icon } : { people: name }]),
);
