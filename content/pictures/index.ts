/**
 * Every picture of the game, by bundle and by its path there. A picture is a recipe in SVG and goes by its path: `UI/button`.
 *
 * - What screens are built from stands in `kit.ts`, whose head says what each is for.
 * - Shapes are drawn in two tones with light from the upper left (`brush.ts`): heroes who are no people in `creatures/`, things
 *   that stand on land in `landmarks.ts`, props in `goods.ts`. A hero is a figure (`hero/hero10101`) on a disc (`UI/diban1`), both
 *   with their middles at one place.
 * - What has no drawing of its own takes an icon of the game-icons set: a table's picture column may name one, else the words of
 *   the row's name choose it (`words.ts`). Places and battle floors take the theme that they name (`scenes.ts`, `ground.ts`).
 * - A sheet of pictures is decoded whole, so those that show `together` share one (`draw.ts`), and of what shows one at a time
 *   each has its own. Those in `room/` and `wide…/` load in wide windows alone (`panoramas.ts`).
 */
import type { MapRow } from '../../src/battle/gateRows';
import type { HeroRow } from '../../src/core/models/heroRows';
import type { PersonRow } from '../../src/core/store/factionRows';
import type { Tables } from '../../src/core/tables';
import { heroes as sketches } from '../heroes';
import { mapValues } from '../records';
import { alchemy } from './alchemy';
import { arena } from './arena';
import { books, boons, chapterPictures, covers, endlessScene } from './books';
import { type Picture, together } from './draw';
import { duel } from './duel';
import { embassy, unknownSender } from './embassy';
import { floors, roomSigns, wideFloors } from './floors';
import { gates } from './gates';
import { furniture, goodsPictures } from './goods';
import { errands, guild, guildRooms, papers } from './guild';
import { explored, handbook } from './handbook';
import { heroPictures } from './heroes';
import { kit } from './kit';
import { battleNumbers } from './letters';
import { marks } from './marks';
import { mine } from './mine';
import { motes } from './motes';
import { luckyTree, newYearPictures, newYearRooms, surprises } from './newYear';
import { boards, rooms } from './panoramas';
import { pickaxePicture, shaftPictures, tasks } from './pass';
import { posters } from './posters';
import { regions } from './regions';
import { road } from './road';
import { cover, noise } from './scenes';
import { scribe } from './scribe';
import { shine } from './shine';
import { recharge, shopkeepers, shopRooms, stalls, theatre } from './shop';
import { cards, signs } from './signs';
import { slope } from './slope';
import { speakers } from './speakers';
import { strangerRooms, strangers } from './strangers';
import { textures } from './textures';
import { thingPictures } from './things';
import { jarPictures, thunderPictures } from './thunder';
import { tokens } from './token';
import { mirrorCards, mirrors, tower } from './tower';
import { trial, trialRooms } from './trial';
import { troops } from './troops';
import { airs, lands, views } from './views';
import { deedsHall, gifts, givers, inn, post, welcomeRooms } from './welcome';
import { worldMap } from './worldMap';
import { worldTree } from './worldTree';

type Folders = Record<string, Record<string, Picture>>;

/** Folders that are loaded at the start; `force` lies in `resources` too, with what is loaded on demand. */
const preloaded = ['hero', 'profession', 'talent', 'prop', 'force'];
const onDemand = ['force', 'buffIcon'];

/** What of the kit the login shows, what leads from there into the game, and the camp: each lies on sheets that come before the rest. */
const early = {
  login: [
    ...['panel', 'sheet', 'inset', 'plate', 'shade', 'divider', 'edit', 'editFocus', 'scrollbar'],
    ...['button', 'buttonBrown', 'buttonGreen', 'buttonRed', 'close', 'arrow', 'tick', 'eyeOpen', 'eyeClosed'],
    ...['lampGreen', 'lampGold', 'lampRed', 'lampGrey', 'people', 'languages', 'handbook', 'settings', 'time'],
  ],
  way: ['clouds', 'table', 'beam', 'frameThin', 'panelDark'],
  camp: [
    ...['purse', 'plus', 'cell', 'redDot', 'starLight', 'starUnLight', 'ZJM_07', 'refresh'],
    ...['friends', 'gift', 'mail', 'achievements', 'bag', 'onhook', 'troop', 'recruit', 'shop', 'castle', 'pickaxe'],
    ...['newYear', 'fallBack', 'thunder', 'glow', 'ad', 'track', 'fillGold'],
  ],
};

/** Every picture by bundle, folder and name. */
export function pictures(tables: Record<string, unknown>): Record<string, Record<string, Picture>> {
  const folders = drawFolders(tables);
  for (const [sheet, names] of Object.entries(early)) {
    for (const name of names) folders.UI![name] = { ...folders.UI![name]!, sheet };
  }
  const others = Object.keys(folders).filter((name) => !preloaded.includes(name) && !onDemand.includes(name));
  return {
    // In the order in which they are needed: what the login shows, what leads on from there, what new players choose from,
    // what the main scene shows at once, and what every screen is built from. Screens that ask for one of these find it in
    // its folder.
    login: onSheet(folders, 'login'),
    way: onSheet(folders, 'way'),
    troop: onSheet(folders, 'troop'),
    camp: {
      ...onSheet(folders, 'camp'),
      ...onSheet(folders, 'token'),
      ...pick(folders, ['floor/grass', 'horizon/grass', 'hero/head10101', 'headKuang/1']),
    },
    // What wide windows show of the main scene in place of some of that
    wideCamp: { ...onSheet(folders, 'boards'), ...pick(folders, ['wideFloor/grass', 'wideHorizon/grass']) },
    kit: onSheet(folders, 'kit'),
    // Where everybody goes first: to his team, over the world map to a gate, and through a battle
    journey: {
      ...onSheet(folders, 'troops', 'cards', 'marks', 'gates', 'Maps', 'tray'),
      ...within(folders, ['tag', 'map', 'effect', 'damage']),
    },
    PreloadImages: within(folders, preloaded),
    loadImages: within(folders, others),
    resources: within(folders, onDemand),
  };
}

function drawFolders(tables: Record<string, unknown>): Folders {
  const heroes = tables.Heroes as Record<string, HeroRow>;
  return merge(
    {
      UI: {
        ...together('kit', { ...kit, ...papers }),
        ...together('camp', { ...signs, ...textures }),
        ...together('token', tokens),
        ...together('boards', boards),
        ...together('cards', cards),
        ...together('troops', troops),
        ...together('storehouse', furniture),
        ...together('handbook', handbook),
        ...together('road', road),
        ...together('gates', gates),
        ...floors,
        ...strangers,
        ...scribe,
        ...together('arena', arena),
        ...together('duel', duel),
        ...together('tower', tower),
        ...together('towerGate', mirrorCards),
        ...together('embassy', embassy),
        ...together('books', books),
        ...together('boons', boons),
        ...covers,
        endlessScene,
        ...chapterPictures(tables.storyChapter as Tables['storyChapter']),
        ...together('alchemy', alchemy),
        ...together('worldTree', worldTree),
        ...together('mine', mine),
        ...together('trial', { ...trial, ...trialRooms((tables.RuneGates ?? {}) as Tables['RuneGates']) }),
        ...together('slope', slope),
        ...together('stalls', stalls),
        ...together('theatre', theatre),
        ...together('newYear', surprises),
        pickaxe: pickaxePicture,
        ...together('guild', guild),
        ...together('inn', inn),
        ...together('gifts', gifts),
        ...together('deeds', deedsHall),
        ...together('post', post),
      },
      hero: heroPictures(heroes),
      force: {
        ...speakers((tables.NPC ?? {}) as Record<string, PersonRow>, heroes),
        ...shopkeepers,
        ...givers,
        _1: unknownSender,
      },
    },
    {
      shoppingUI: recharge,
      background: { cover: cover(), ...mirrors },
      effect: { noise: noise(), ...motes, ...together('shine', shine) },
      festival: {
        ...together('tasks', tasks),
        ...together('pass', shaftPictures),
        ...together('thunder', thunderPictures),
        ...together('jar', jarPictures),
        ...together('newYear', newYearPictures),
        ...together('luckyTree', luckyTree),
      },
      prop: goodsPictures,
      quest: errands,
    },
    marks(),
    stories(),
    {
      map: worldMap(tables.Maps as Record<string, MapRow>),
      view: { ...views, ...lands(stages(tables)) },
      room: {
        explored,
        ...rooms,
        ...shopRooms,
        ...guildRooms,
        ...welcomeRooms,
        ...strangerRooms,
        ...newYearRooms,
        ...wideFloors,
      },
      air: airs(stages(tables)),
    },
    { UI: together('posters', posters(tables)) },
    { UI: together('regions', regions((tables.IdleRegion ?? {}) as Tables['IdleRegion'])) },
    thingPictures(tables, stages(tables)),
  );
}

/** Heroes and places, each with the words that tell what land it belongs to. */
function stages({ Heroes, Maps }: Record<string, any>): Record<string, string[]> {
  return {
    ...mapValues(Heroes as Record<string, HeroRow>, ({ Name }, id) => [Name, sketches[id]?.story]),
    ...mapValues(Maps as Record<string, MapRow>, ({ Floor, Name }) => [Floor, Name]),
  };
}

/** The rooms of the endless run, and what battles count. */
function stories(): Folders {
  return {
    endless: together('floors', roomSigns),
    damage: battleNumbers(),
  };
}

/** Earlier folders win: what is drawn by hand is not replaced by what a table's words suggest. */
function merge(...all: Folders[]): Folders {
  const merged: Folders = {};
  for (const folders of all) {
    for (const [name, pictures] of Object.entries(folders)) merged[name] = { ...pictures, ...merged[name] };
  }
  return merged;
}

function onSheet(folders: Folders, ...sheets: string[]): Record<string, Picture> {
  const all = Object.entries(within(folders, Object.keys(folders)));
  return Object.fromEntries(all.filter(([, picture]) => sheets.includes(picture.sheet!)));
}

function pick(folders: Folders, paths: string[]): Record<string, Picture> {
  const all = within(folders, Object.keys(folders));
  return Object.fromEntries(paths.map((path) => [path, all[path]!]));
}

function within(folders: Folders, names: string[]): Record<string, Picture> {
  const entries = names.flatMap((folder) =>
    Object.entries(folders[folder] ?? {}).map(([name, made]) => [`${folder}/${name}`, made]),
  );
  return Object.fromEntries(entries);
}
