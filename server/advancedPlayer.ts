/**
 * The entry reply of a player who has everything: large bags, line-ups and every mode open. For trying late screens, for
 * tests and for measuring. The same time gives the same player.
 */
import { cfgMgr } from '../src/core/cfgMgr';
import { Constant, CURRENCY_ID, MAP_GATE_STATES, SEEDTYPE, TOWERROOMSTATE } from '../src/core/constants';
import { heroMgr } from '../src/core/models/heroMgr';
import type { Quality } from '../src/core/models/heroRows';
import { runeMgr } from '../src/core/models/runeMgr';
import type { EquipRecord, HeroRecord, LineUpSlot, RuneRecord } from '../src/core/records';
import { dataMgr } from '../src/core/store/dataMgr';
import type { EntryReply, FactionRecord, PlayerData, PropCounts } from '../src/core/store/playerData';
import { toolMgr } from '../src/core/toolMgr';
import { noteHero, noteRune, noteTalents } from './collected';
import { settleFavour } from './factions';
import { beginMallDay } from './handlers/rechargeHandle';
import { makeSeeds, newPlayer } from './newPlayer';

const HEROES = 1000;
const RUNES = 2000;
const EQUIPS = 200;
/** Places that are still free in each bag */
const ROOM = 100;
/** Heroes at the front of the bag that are fully trained and wear four runes and two pieces of equipment each */
const TRAINED = 100;
const TEAM_SPACE = 100;
/** The bundle by which the mall sells it */
const PAID_PASS = 20501;

export function advancedPlayer(playerId: string, name: string, now: number): EntryReply {
  const reply = newPlayer(playerId, name, now);
  const { player } = reply;
  const heroes = makeHeroes(now);
  player.heroBag = { heroes, maxNum: HEROES + ROOM };
  player.runeBag = { runes: makeRunes(now), maxNum: RUNES + ROOM };
  player.equipBag = { equips: makeEquips(), maxNum: EQUIPS + ROOM };

  const { playerData } = player;
  playerData.NEW_PLAYER = false;
  playerData.createTime = now - 100 * Constant.A_DAAY_TIME;
  playerData.sevenDay = playerData.sevenDay.map(() => 1);
  fillHandbook(player);
  openCampaign(playerData);
  openDungeons(playerData, now);
  befriendFactions(playerData.NPCaEvents);
  playerData.newPlayerGuiding = everythingTold();
  playerData.NPCaEvents.staticEvents = Object.keys(cfgMgr.getData('StaticEvents'));
  playerData.PropsBag = allProps(playerData);
  // The mall's day has begun, else the month's pass would be taken away as that of another.
  beginMallDay(player, { now, random: () => 0.5 });
  playerData.PropsBag[PAID_PASS] = 1;
  fillLineUps(playerData, heroes);
  return reply;
}

function makeHeroes(now: number): HeroRecord[] {
  const { bagPos, star, level, runeFix } = heroMgr.getDataDes();
  const qualities: Quality[] = ['UR', 'SSR', 'SR', 'R', 'N'];
  seedTalents(now);
  return makeSeeds(now, HEROES).map((seed, pos) => {
    const trained = pos < TRAINED;
    const hero = heroMgr.getAAchiveHero(qualities[trained ? pos % 2 : pos % 5], seed);
    hero.b[bagPos] = pos;
    hero.b[star] = trained ? 5 : pos % 4;
    hero.b[level] = trained ? cfgMgr.getData('HeroLevels').length : 1 + (pos % 40);
    if (!trained) return hero;
    hero.b[runeFix] = heroMgr.getHeroRuneMaxExp(hero);
    hero.s = [6, 6, 6];
    hero.r = [0, 1, 2, 3].map((slot) => 4 * pos + slot);
    hero.e = [2 * pos, 2 * pos + 1];
    return hero;
  });
}

/** They draw from slots of their own, and would go on from the last hero whom anybody met. */
export function seedTalents(seed: number): void {
  for (const slot of [SEEDTYPE.IDLE_NEW_1, SEEDTYPE.IDLE_NEW_2, SEEDTYPE.IDLE_NEW_3]) toolMgr.setSeed(slot, seed);
}

/** The four runes of a trained hero are of one set. */
function makeRunes(now: number): RuneRecord[] {
  const { bagPos, heroPos } = runeMgr.getDataDes();
  const sets = Object.keys(cfgMgr.getData('Runes')).map(Number);
  return makeSeeds(now + 1, RUNES).map((seed, pos) => {
    const hero = Math.floor(pos / 4);
    const worn = hero < TRAINED;
    const rune = runeMgr.getRune(
      sets[hero % sets.length],
      worn ? 5 : 1 + (hero % 5),
      1 + (pos % 4),
      worn ? 15 : 0,
      seed,
    );
    rune.b[bagPos] = pos;
    rune.b[heroPos] = worn ? hero : null;
    return rune;
  });
}

/** Only pieces that any hero may wear and that change neither its size nor its space. */
function makeEquips(): EquipRecord[] {
  const rows = Object.values(cfgMgr.getData('equips')).filter((row) => !row.Limit && !row.Special && !row.Curse);
  return Array.from({ length: EQUIPS }, (_, pos) => ({
    bPos: pos,
    hPos: Math.floor(pos / 2),
    id: rows[pos % rows.length].GSID,
    locked: 0,
    pow: 50,
  }));
}

/** Everything that the storehouse shows, and the counts that other things go by. */
function allProps({ mapRecords }: PlayerData): PropCounts {
  const shown = Object.keys(cfgMgr.getData('Props')).filter((id) => !Constant.NoShowProp[id]);
  return {
    ...Object.fromEntries(shown.map((id) => [id, 99])),
    9119: 50000000,
    9120: 100000,
    9901: 100000,
    9902: 1000000,
    9903: 100000000,
    9904: 360,
    9930: 2400,
    9910: 360,
    9911: TEAM_SPACE,
    9932: 50000,
    [Constant.MAIN_PROGRESS]: Object.values(mapRecords).flat().length,
    [CURRENCY_ID.MIRROR_PROGRESS]: Object.keys(cfgMgr.getData('Towers')).length,
  };
}

/** No tutorial starts, and no feature is announced. */
function everythingTold(): PlayerData['newPlayerGuiding'] {
  const features = Object.keys(cfgMgr.getData('NewPlayerInit').chapterUnlock.Settings);
  const told = [...Object.keys(cfgMgr.getData('Guide')), ...features.map((feature) => feature.slice(0, 3))];
  return Object.fromEntries(told.map((key) => [key, 1]));
}

/** Everything is collected, and all rewards for it wait. */
function fillHandbook(player: EntryReply['player']): void {
  for (const id of Object.keys(cfgMgr.getData('Heroes'))) noteHero(player, heroMgr.getRawHeroData(id, 0, 1));
  for (const rune of player.runeBag.runes) noteRune(player, rune!);
  noteTalents(player, { t: Object.keys(cfgMgr.getData('Talents')).map(Number) });
}

/** The whole road is walked, with all stars. */
function openCampaign(playerData: PlayerData): void {
  for (const { GSID, GateNum } of Object.values(cfgMgr.getData('Maps'))) {
    playerData.mapRecords[GSID] = Array(3 * GateNum).fill(MAP_GATE_STATES.STAR_3);
  }
  for (const area of Object.keys(cfgMgr.getData('IdleArea'))) playerData.idle.unlockedIdleArea[area] = 30;
}

function openDungeons(playerData: PlayerData, now: number): void {
  const { tower, treeDungeon, storyDungeon, runeDungeon, veinDungeon, snowDungeon, newArenaInfo } = playerData;
  for (const layer of Object.keys(cfgMgr.getData('Towers'))) {
    tower.layers[layer] = dataMgr.initLayerData(layer, TOWERROOMSTATE.oncePass);
    tower.nowLayer = Number(layer);
  }
  const lastRun = now - 2 * Constant.A_DAAY_TIME;
  Object.assign(storyDungeon, {
    todayPass: 600,
    topPass: 600,
    chapterAwards: [1, 1, 1, 1, 1, 0],
    lastEnterTime: lastRun,
    lastAwardTime: lastRun,
  });
  runeDungeon.nowLayer = cfgMgr.getData('RuneSettings').RuneDungeon.Settings.towerGates.length;
  Object.assign(veinDungeon, { goldLayer: 9, diamondLayer: 9, diamonds: 180 });
  Object.assign(treeDungeon, { gateStars: [3, 3, 2, 3, 1], totalStars: 12 });
  snowDungeon.nowLayer = 6;
  const best = { seasonTopPoint: 2400, seasonTopDuan: 8, topPoint: 2400, topDuan: 8 };
  Object.assign(newArenaInfo, { nowPoint: 2400, nowDuan: 8, ...best });
}

/** Every faction is an ally. */
function befriendFactions(record: FactionRecord): void {
  for (const [faction, { FavoRange }] of Object.entries(cfgMgr.getData('Organize'))) {
    record.knownedNPC.push(faction);
    record.relations[faction] = FavoRange.FavosValue.at(-1)!;
    record.relationsFlag[faction] = { active: true, native: false };
    settleFavour(record, faction);
  }
}

/** Fills every team with trained heroes; those of one group don't share any. */
function fillLineUps(playerData: PlayerData, heroes: HeroRecord[]): void {
  for (const { teams } of Object.values(playerData.groups)) {
    const waiting = heroes.slice(0, TRAINED);
    for (const team of teams) team.heroes = placeHeroes(waiting, TEAM_SPACE);
  }
  playerData.exploreLineUp.heroes = placeHeroes(heroes.slice(TRAINED), TEAM_SPACE, {
    left: 4,
    right: 11,
    low: 2,
    high: 7,
  });
}

interface Area {
  left: number;
  right: number;
  low: number;
  high: number;
}

const WHOLE_BOARD: Area = { left: 1, right: 14, low: 1, high: 8 };

/** Takes heroes from the front of the list and sets them in rows, until the team's space or the area is full. */
export function placeHeroes(
  waiting: HeroRecord[],
  most: number,
  { left, right, low, high } = WHOLE_BOARD,
): LineUpSlot[] {
  const { ID, bagPos, lineUp } = heroMgr.getDataDes();
  const slots: LineUpSlot[] = [];
  let [x, y, rowHeight, space] = [left, low, 0, 0];
  while (waiting.length > 0) {
    const { Size, Space } = cfgMgr.getHeroesInofById(waiting[0].b[ID]);
    if (x + Size - 1 > right) [x, y, rowHeight] = [left, y + rowHeight, 0];
    if (y + Size - 1 > high || space + Space > most) break;
    const hero = waiting.shift()!;
    hero.b[lineUp] = 1;
    slots.push({ pos: hero.b[bagPos], x, y });
    x += Size;
    space += Space;
    rowHeight = Math.max(rowHeight, Size);
  }
  return slots;
}
