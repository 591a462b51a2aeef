/** Plays runs of battles on the local server, in which heroes go on as hurt as they are. */
import { FLOORS } from '../content/tables/EndlessGates';
import { heroIndex } from '../server/bags';
import { rowOf } from '../server/handlers/GroupsHandler';
import type { Player } from '../server/player';
import { type Fought, fight } from '../src/battle/fight';
import { makeEventHeroes } from '../src/battle/replay';
import { heroMgr } from '../src/core/models/heroMgr';
import type { HeroRecord, LineUpSlot } from '../src/core/records';
import type { Roster } from '../src/core/store/playerData';
import { sum } from '../src/core/sum';
import { STAGES } from '../src/story/chapters';
import { ENDLESS_ROOM_TYPES, endLessMgr } from '../src/story/endLessMgr';
import { isOpen, juageState } from '../src/story/endlessRooms';
import { isAnybodyLeft } from '../src/story/runs';
import { place } from './trials';

const { ELITE, ABAND_CAMP, CHAOS_SOURCE } = ENDLESS_ROOM_TYPES;
/** Whoever has less left fights only when nobody else can. */
const HURT = 35;

const qualities = ['N', 'R', 'SR', 'SSR', 'UR'];
const worthOf = (hero: HeroRecord): number =>
  10 * hero.b[heroIndex.level] + qualities.indexOf(heroMgr.getHeroRow(hero).Quality);

/** The strongest who fit into a space */
export function chooseCompany(heroes: HeroRecord[], space: number): HeroRecord[] {
  let left = space;
  return heroes
    .toSorted((a, b) => worthOf(b) - worthOf(a))
    .filter((hero) => {
      const { Space } = rowOf(hero);
      if (Space > left) return false;
      left -= Space;
      return true;
    });
}

/** Sends the strongest of those who still stand, the unhurt first. */
export function field(heroes: HeroRecord[], rates: Roster, space: number): LineUpSlot[] {
  const rateOf = (hero: HeroRecord) => rates[hero.b[heroIndex.bagPos]] ?? 0;
  const unhurt = chooseCompany(
    heroes.filter((hero) => rateOf(hero) > HURT),
    space,
  );
  const left = space - sum(unhurt.map((hero) => rowOf(hero).Space));
  const hurt = heroes.filter((hero) => rateOf(hero) > 0 && rateOf(hero) <= HURT);
  const team = [...unhurt, ...chooseCompany(hurt, left)];
  return place(team).map((slot) => ({ ...slot, pos: team[slot.pos].b[heroIndex.bagPos] }));
}

/** Fights the battle that the server has opened, and gives what a client tells of it. */
export function fightOn(player: Player) {
  const { battleID, gateID, info } = player.notes.battle!;
  const fought = fight(structuredClone(info!))!;
  const battleReport = {
    battleType: info!.battleType,
    battleID,
    gateID,
    report: { result: fought.isWin ? 1 : -1, bEndSeed: fought.bEndSeed },
  };
  return { fought, battleReport };
}

type Ask = (method: string, request?: object) => any;

/**
 * Goes through the endless run until nobody stands, or all floors are seen. Gives how much life the company had at the start
 * of each floor that it reached.
 */
export function explore(player: Player, ask: Ask, watch: (fought: Fought) => void = () => {}): number[] {
  const heroes = player.heroBag.heroes.slice(0, 100).flatMap((hero) => hero ?? []);
  const company = chooseCompany(heroes, endLessMgr.getExpeditionSpace());
  ask('enterEndlessD', { heroes: Object.fromEntries(company.map((hero) => [hero.b[heroIndex.bagPos], 1])) });
  const run = player.playerData.endlessDungeon!;
  const life: number[] = [];
  while (isAnybodyLeft(run.heroes) && run.awardRecords.length < FLOORS * STAGES) {
    if (run.nowLayer! % STAGES === 0) life.push(sum(Object.values(run.heroes!)) / company.length);
    passRoom(player, ask, watch);
    while (run.newBuffNum > 0) ask('pickAEndlessDBuff', { pickIndex: 0 });
  }
  return life;
}

function passRoom(player: Player, ask: Ask, watch: (fought: Fought) => void): void {
  const run = player.playerData.endlessDungeon!;
  const map = run.towerMap!;
  const open = map.flatMap((room, i) => (isOpen(juageState(map, i)) ? [{ ...room, i }] : []));
  // Who is hurt avoids the strong.
  const { i, t } = open.find((room) => room.t !== ELITE) ?? open[0];
  if (run.nowRoomIndex === undefined) ask('enterEndlessDRoom', { roomIndex: i });
  if (t === ABAND_CAMP) ask('endlessDCampChoose', { choose: 'rest' });
  else if (t === CHAOS_SOURCE) {
    const chooseIndex = 1 + Math.floor(3 * Math.random());
    const chooseEventID = endLessMgr.createRandRoomByType(run.nowLayer!, CHAOS_SOURCE, run.towerSeed, chooseIndex);
    ask('endlessDEventChoose', { chooseIndex, chooseEventID });
  } else for (let isWon = false; !isWon && isAnybodyLeft(run.heroes); ) isWon = fightRoom(player, ask, watch);
}

function fightRoom(player: Player, ask: Ask, watch: (fought: Fought) => void): boolean {
  const run = player.playerData.endlessDungeon!;
  const guests = makeEventHeroes(run.eventGetHeroes ?? {});
  const rates = { ...run.heroes, ...run.eventGetHeroes };
  const heroes = Object.keys(rates).map((pos) => guests[pos] ?? player.heroBag.heroes[Number(pos)]!);
  ask('startEndlessDBattle', { heroes: field(heroes, rates, endLessMgr.getTeamSpace()[0]!) });
  const { fought, battleReport } = fightOn(player);
  ask('reportEndlessDBattle', { battleReport });
  watch(fought);
  return fought.isWin;
}
