/** Cards that show several heroes in the land where they are met: first troops, and pools to recruit from. */
import type { HeroRow, HeroSettings } from '../../src/core/models/heroRows';
import type { BeginningSettings } from '../../src/core/store/rows';
import type { Tables } from '../../src/core/tables';
import { type Picture, picture, seedOf } from './draw';
import { heroBust } from './heroes';
import { landscape, themeOf } from './scenes';

type Heroes = Record<string, HeroRow>;

/** Whom one may meet at any time */
const guests = ['10121', '10251', '10743'];

export function posters(tables: Record<string, unknown>): Record<string, Picture> {
  const heroes = tables.Heroes as Heroes;
  const troops = (tables.NoviceTroop as Tables['NoviceTroop'] | undefined)?.noviceTroop.Settings ?? [];
  const members = (tables.NewPlayerInit as BeginningSettings | undefined)?.initOriTroop.Settings ?? {};
  const settings = tables.HeroSettings as HeroSettings | undefined;
  const { UP_1, UP_2 } = settings?.NewUPDrawHeroes.Settings ?? { UP_1: [], UP_2: [] };
  return {
    ...Object.fromEntries(
      troops.map(({ bg, troopName, type }) => {
        const ids = members[type].map(({ GSID }) => GSID);
        return [bg, { ...poster(680, 340, troopName, ids, heroes), sheet: 'troop' }];
      }),
    ),
    ...Object.fromEntries(
      [...UP_1, ...UP_2].map(({ pic, name, upHeroes }) => [pic, poster(560, 400, name, upHeroes, heroes)]),
    ),
    poolInn: poster(560, 400, '城堡', guests, heroes),
  };
}

/** The first hero stands in the middle, in front of all others. */
function poster(width: number, height: number, name: string, ids: string[], heroes: Heroes): Picture {
  const step = width / (ids.length + 0.4);
  const places = ids.map((id, index) => {
    const aside = Math.ceil(index / 2) * (index % 2 ? -1 : 1);
    const scale = (index ? 0.8 : 1) * Math.min(height / 760, (1.7 * step) / 800);
    const middle = width / 2 + (ids.length % 2 ? aside : aside + 0.5) * step;
    return `<g transform="translate(${middle - 400 * scale} ${height - 800 * scale}) scale(${scale})">${heroBust(id, heroes[id])}</g>`;
  });
  return picture(
    width,
    height,
    landscape(width, height, themeOf(name, name), seedOf(name)) + places.reverse().join(''),
    {
      density: 1.5,
    },
  );
}
