/** Whoever speaks for a faction or in an event: a whole bust, as wide as a phone. */
import type { HeroRow } from '../../src/core/models/heroRows';
import type { PersonRow } from '../../src/core/store/factionRows';
import { placed } from './brush';
import { creatures } from './creatures';
import { type Picture, picture } from './draw';
import { heroBust } from './heroes';
import { bust, type Person } from './people';

export function speakers(people: Record<string, PersonRow>, heroes: Record<string, HeroRow>): Record<string, Picture> {
  const pictures: Record<string, Picture> = {};
  for (const { GSID, dialogPic } of Object.values(people)) {
    const body =
      GSID in heroes ? heroBust(String(GSID), heroes[GSID]) : (creatures[GSID]?.() ?? bust(strangers[GSID]!));
    // Some have ears or a candle that reach over the edge of a bust.
    const whole = placed(18, 36, 0.955, body);
    pictures[GSID] = pictures[dialogPic] = picture(800, 800, whole, { density: 0.75 });
  }
  return pictures;
}

/** People who never fight and are no creatures */
const strangers: Record<number, Person> = {
  20001: {
    seed: 'Erika',
    clothes: 'tunic',
    colour: '#8a3b3b',
    skin: '#eab48c',
    hair: 'long16',
    hairColour: '#9a4a26',
  },
};
