/** Whoever speaks for a faction or in an event: a whole bust, as wide as a phone. */
import type { HeroRow } from '../../src/core/models/heroRows';
import type { PersonRow } from '../../src/core/store/factionRows';
import { creatures } from './creatures';
import { type Picture, picture, seedOf } from './draw';
import { heroBust } from './heroes';
import { bust } from './people';

export function speakers(people: Record<string, PersonRow>, heroes: Record<string, HeroRow>): Record<string, Picture> {
  const pictures: Record<string, Picture> = {};
  for (const { GSID, Name, dialogPic } of Object.values(people)) {
    const body = GSID in heroes ? heroBust(String(GSID), heroes[GSID]) : (creatures[GSID]?.() ?? stranger(Name));
    pictures[GSID] = pictures[dialogPic] = picture(800, 800, body, { density: 0.75 });
  }
  return pictures;
}

function stranger(name: string): string {
  const kinds = ['robe', 'cloak', 'tunic', 'armour'] as const;
  const seed = seedOf(name);
  const colour = ['#8a3b3b', '#3b5a8a', '#3f7048', '#6a3f8a'][seed % 4];
  return bust({ seed: name, clothes: kinds[seed % kinds.length], colour });
}
