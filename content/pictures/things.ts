/** Pictures that the tables ask for by name: props, talents, skills, equipment, rune sets, effects, factions and places. */
import { mapValues } from '../records';
import { glow, hasIcon, icon, mix, type Picture, palette, picture, rect, seedOf, sign } from './draw';
import { home } from './embassy';
import { runeEmblem, runeQuarter } from './goods';
import { floor, horizon, type Land, scenery } from './ground';
import { wideFloor, wideHorizon } from './panoramas';
import { landscape, type ThemeName, themeOf, themes } from './scenes';
import { lookOf } from './words';

type Rows = Record<string, Record<string, any>>;
type Tables = Record<string, unknown>;
type Draw = (name: string, row: Record<string, any>) => Picture;

/** Table, the column that names the picture, the folder that it lies in, and how it is drawn. */
const columns: [table: string, column: string, folder: string, draw: Draw][] = [
  ['Props', 'Icon', 'prop', thing(100)],
  ['Talents', 'IconName', 'talent', thing(64)],
  ['equips', 'Icon', 'equips', thing(100)],
  ['Runes', 'GSID', 'runes', runeSet],
  ['NESkill', 'GSID', 'skill', tile(100)],
  ['PSkill', 'GSID', 'skill', tile(100)],
  ...[
    'Buff',
    'BossBuff',
    'EndlessBuff',
    'EndlessEvent',
    'EndlessTech',
    'storyBuffs',
    'storyTopics',
    'playerBuffs',
    'loopBossBuff',
  ].flatMap((table): typeof columns => [
    [table, 'GSID', 'buffIcon', tile(64)],
    [table, 'Icon', 'buffIcon', tile(64)],
  ]),
  ['Recharge', 'Icon', 'shoppingUI', thing(160)],
  ['RoomBuff', 'iconName', 'UI', plain(64)],
  ['Organize', 'Icon', 'force', crest],
  ['Organize', 'thumbnail', 'force', home],
  ['OrganizeBuff', 'Icon', 'force', tile(64)],
  ['IdleArea', 'Icon', 'UI', place(300, 200)],
  ['IdleRegion', 'Icon', 'UI', place(300, 200)],
  ['Maps', 'Icon', 'UI', place(300, 200)],
  ['RuneGates', 'Icon', 'UI', place(300, 200)],
  ['NewEvent', 'Cover', 'UI/event', eventCover],
];

const floorTables = [
  'IdleArea',
  'LoopGates',
  'Maps',
  'OrganizeBattles',
  'springBattles',
  'storyChapter',
  'towerEquipBattles',
  'TowerTheme',
];

/** `stages` are heroes and places, with the words that tell what land they belong to: pages and talks stand before these too. */
export function thingPictures(
  tables: Tables,
  stages: Record<string, string[]>,
): Record<string, Record<string, Picture>> {
  const talks = Object.keys(themes).map((name) => [`event_${name}`, name as ThemeName]);
  const lands: Record<string, Land> = {
    ...Object.fromEntries(talks),
    ...mapValues(stages, (words, id) => themeOf(id, ...words)),
    ...floorsOf(tables),
  };
  const folders: Record<string, Record<string, Picture>> = {
    floor: mapValues(lands, once(floor)),
    horizon: mapValues(lands, once(horizon)),
    wideFloor: mapValues(lands, once(wideFloor)),
    wideHorizon: mapValues(lands, once(wideHorizon)),
  };
  for (const [table, column, folder, draw] of columns) {
    const pictures = (folders[folder] ??= {});
    for (const [id, row] of Object.entries((tables[table] ?? {}) as Rows)) {
      for (const name of [row?.[column] ?? (column === 'GSID' ? id : [])].flat())
        pictures[name] ??= { ...(folder.startsWith('UI') && { sheet: table }), ...draw(String(name), row) };
    }
  }
  for (const [set, emblem] of Object.entries(folders.runes!)) {
    for (const direction of [1, 2, 3, 4]) folders.runes![`${set}_${direction}`] = runeQuarter(emblem, direction);
  }
  return folders;
}

/** Battlefields that belong to a mode, not to a row: snow, arena, runes, the world tree, and the veins of diamonds and gold. */
const ownFloors: Record<string, Land> = {
  DBT_06: 'snow',
  DBT_13: 'castle',
  DBT_14: 'ruins',
  DBT_15: 'forest',
  DBT_16: 'diamonds',
  DBT_17: 'cave',
};

/** Floors of one theme share its picture. */
function once(draw: (name: Land) => Picture): typeof draw {
  const drawn: Partial<Record<Land, Picture>> = {};
  return (name) => (drawn[name] ??= draw(name));
}

/** The theme of each floor. */
function floorsOf(tables: Tables): Record<string, Land> {
  const named = floorTables.flatMap((table) =>
    Object.values((tables[table] ?? {}) as Rows).flatMap((row) =>
      row?.Floor ? [[row.Floor, themeOf(row.Floor, row.Name)] as const] : [],
    ),
  );
  const endless = (tables.EndlessSettings as any)?.Floor?.Settings ?? {};
  for (const name of Object.values<string>(endless)) named.push([name, themeOf(name)]);
  // Factions receive guests where they are at home.
  for (const [faction, { thumbnail }] of Object.entries((tables.Organize ?? {}) as Rows)) {
    named.push([faction, thumbnail.split('_')[0]]);
  }
  return { ...ownFloors, ...Object.fromEntries(named) };
}

/** A column may name an icon of the set itself; else the row's words tell what to show. */
function look(
  name: string,
  { Name, name: title, Intro, Description }: Record<string, any>,
): [icon: string, colour: string] {
  const [shape, colour] = lookOf(
    name,
    Name ?? title,
    ...[Intro, Description].filter((text) => typeof text === 'string'),
  );
  return [hasIcon(name) ? name : shape, colour];
}

function thing(size: number): Draw {
  return (name, row) => {
    const [shape, colour] = look(name, row);
    return picture(size, size, sign(shape, size, colour));
  };
}

/** White, for pennants */
function plain(size: number): Draw {
  return (name, row) => picture(size, size, icon(look(name, row)[0], size / 2, size / 2, size - 4, '#fff4dc'));
}

/** A small square of its own, for skills and effects. */
function tile(size: number): Draw {
  return (name, row) => {
    const [shape, colour] = look(name, row);
    return picture(
      size,
      size,
      `${glow('g', mix(colour, '#40304a', 0.45), mix(colour, '#18101e', 0.8))}
      ${rect(2, 2, size - 4, size - 4, size * 0.16, `fill="url(#g)" stroke="${palette.ink}" stroke-width="4"`)}
      ${icon(shape, size / 2, size / 2, size * 0.76, mix(colour, '#ffffff', 0.72))}`,
    );
  };
}

function runeSet(name: string, row: Record<string, any>): Picture {
  return runeEmblem(...look(name, row));
}

function crest(name: string, row: Record<string, any>): Picture {
  const [shape, colour] = look(name, row);
  return picture(
    160,
    160,
    `${glow('g', mix(colour, '#402838', 0.5), mix(colour, '#180f18', 0.75))}
    <path d="M14 10Q80 24 146 10V84Q146 130 80 154Q14 130 14 84Z" fill="url(#g)" stroke="#d9a45b" stroke-width="6" stroke-linejoin="round"/>
    ${icon(shape, 80, 76, 96, mix(colour, '#ffffff', 0.65))}`,
  );
}

function place(width: number, height: number): Draw {
  return (name, row) => {
    const theme = themeOf(name, row.Name ?? row.name, row.Floor, row.Intro);
    const isCard = width > height;
    const svg = (isCard ? scenery : landscape)(width, height, theme, seedOf(name));
    return picture(width, height, svg, { density: isCard ? 1.5 : 1 });
  };
}

/** What an event is about, before the place where it happens. It fits the paper that is pinned to the board. */
function eventCover(name: string, { eventBg, ...row }: Record<string, any>): Picture {
  const [shape, colour] = look(name, row);
  return picture(
    200,
    104,
    `${scenery(200, 104, themeOf(eventBg), seedOf(name))}
    <g transform="translate(54 6)">${sign(shape, 92, mix(colour, '#ffffff', 0.2))}</g>`,
    { density: 1.5, sheet: `event-${name}` },
  );
}
