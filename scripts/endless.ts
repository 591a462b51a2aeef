/**
 * How far players come in the endless run: `npx tsx scripts/endless.ts 5`. Each of some players sets out so many times, on the
 * server's own floors, and fights until nobody stands: it tells the floors that they reached, and with how much life they
 * came to each.
 */
import { addHero, addRune, heroIndex, makeRune, runeIndex } from '../server/bags';
import { answer } from '../server/handlers';
import { beginPlayer, type Context, computeFor, type Player } from '../server/player';
import { fight } from '../src/battle/fight';
import { makeEventHeroes } from '../src/battle/replay';
import { TEAMNAME } from '../src/core/battleKinds';
import { cfgMgr } from '../src/core/cfgMgr';
import { heroMgr } from '../src/core/models/heroMgr';
import type { Quality } from '../src/core/models/heroRows';
import type { HeroRecord } from '../src/core/records';
import type { EndlessRecord } from '../src/core/store/playerData';
import { sum } from '../src/core/weightedPick';
import { ENDLESS_ROOM_TYPES, endLessMgr } from '../src/story/endLessMgr';
import { isOpen, juageState } from '../src/story/endlessRooms';
import { isAnybodyLeft } from '../src/story/runs';
import { place, print } from './trials';

const { ELITE, ABAND_CAMP, CHAOS_SOURCE } = ENDLESS_ROOM_TYPES;
const RUNS = Number(process.argv[2] ?? 5);
const ROWS = 10;

const context: Context = {
  now: Date.now(),
  random: Math.random,
  push() {},
  tell() {},
  replay() {},
  hasPlayer: () => false,
  share: (_name, begin) => begin(),
};

/** Of each quality so many heroes, as well trained as a player of that time has them */
interface Training {
  heroes: Partial<Record<Quality, number>>;
  skills: number;
  runes?: [star: number, level: number];
  /** Level of all techniques */
  tech: number;
}

const players: Record<string, Training | null> = {
  newcomer: { heroes: { N: 6, R: 8, SR: 3 }, skills: 2, tech: 0 },
  middling: { heroes: { R: 4, SR: 8, SSR: 3 }, skills: 4, runes: [3, 6], tech: 2 },
  strong: { heroes: { SR: 4, SSR: 10, UR: 2 }, skills: 6, runes: [5, 12], tech: 4 },
  'has everything': null,
};

print('player', 'floors reached', 'life at each floor');
for (const [name, training] of Object.entries(players)) {
  const runs = Array.from({ length: RUNS }, () => explore(training ? train(training) : haveEverything()));
  const life = Array.from({ length: 20 }, (_, floor) => runs.flatMap((each) => each[floor] ?? []));
  print(
    name,
    runs.map((each) => each.length).join(' '),
    life.flatMap((rates) => (rates.length > 0 ? `${Math.round(sum(rates) / rates.length)}%` : [])).join(' '),
  );
}

function train({ heroes, skills, runes, tech }: Training): Player {
  const player = beginPlayer('羽毛笔', false, context.now);
  computeFor(player, context.now);
  player.heroBag.maxNum = 100;
  for (const [quality, count] of Object.entries(heroes)) {
    for (let i = 0; i < count; i++) {
      const hero = addHero(player, heroMgr.getAAchiveHero(quality as Quality, 1 + Math.floor(1e5 * Math.random())));
      hero.s = [skills, skills, skills];
      if (!runes) continue;
      const set = Number(Object.keys(cfgMgr.getData('Runes'))[i % 12]);
      hero.r = [1, 2, 3, 4].map((direc) => {
        const rune = addRune(player, makeRune(runes[0], context, set, direc));
        rune.b[runeIndex.level] = runes[1];
        return rune.b[runeIndex.bagPos];
      });
      hero.b[heroIndex.runeFix] = heroMgr.getHeroRuneMaxExp(hero) / 2;
    }
  }
  return learn(player, tech);
}

function haveEverything(): Player {
  const player = beginPlayer('羽毛笔', true, context.now);
  computeFor(player, context.now);
  return learn(player, 4);
}

function learn(player: Player, level: number): Player {
  const techs = Object.entries(cfgMgr.getData('EndlessTech'));
  if (level > 0) {
    runOf(player).tech = Object.fromEntries(techs.map(([id, row]) => [id, Math.min(level, row!.UpExp.length)]));
  }
  player.playerData.storyDungeon.topPass = 400;
  return player;
}

function runOf({ playerData }: Player): EndlessRecord {
  return playerData.endlessDungeon!;
}

function ask(player: Player, method: string, request: object = {}): any {
  return answer(player, `gameLogic.endlessDHandler.${method}`, request, context);
}

/** One run. Gives how much life the company had at the start of each floor that it reached. */
function explore(player: Player): number[] {
  ask(player, 'enterEndlessD', { heroes: Object.fromEntries(chooseCompany(player).map((pos) => [pos, 1])) });
  const run = runOf(player);
  const life: number[] = [];
  while (isAnybodyLeft(run.heroes)) {
    if (run.nowLayer! % ROWS === 0) life.push(sum(Object.values(run.heroes!)) / Object.keys(run.heroes!).length);
    if (!cfgMgr.getData('EndlessRoom')[Math.ceil((run.nowLayer! + 1) / ROWS)]) break;
    passRoom(player);
    while (run.newBuffNum > 0) ask(player, 'pickAEndlessDBuff', { pickIndex: 0 });
  }
  return life;
}

/** The strongest who fit into the list */
function chooseCompany({ heroBag }: Player): number[] {
  let left = endLessMgr.getExpeditionSpace();
  return byStrength(heroBag.heroes.slice(0, 100).flatMap((hero) => hero ?? [])).flatMap((hero) => {
    const { Space } = heroMgr.getHeroRow(hero);
    if (Space > left) return [];
    left -= Space;
    return hero.b[heroIndex.bagPos];
  });
}

function byStrength(heroes: HeroRecord[]): HeroRecord[] {
  const worth = ['N', 'R', 'SR', 'SSR', 'UR'];
  const worthOf = (hero: HeroRecord) => worth.indexOf(heroMgr.getHeroRow(hero).Quality);
  return heroes.sort((a, b) => worthOf(b) - worthOf(a));
}

function passRoom(player: Player): void {
  const run = runOf(player);
  const map = run.towerMap!;
  const open = map.flatMap((room, i) => (isOpen(juageState(map, i)) ? [{ ...room, i }] : []));
  // Who is hurt avoids the strong.
  const { i, t } = open.find((room) => room.t !== ELITE) ?? open[0]!;
  if (run.nowRoomIndex === undefined) ask(player, 'enterEndlessDRoom', { roomIndex: i });
  if (t === ABAND_CAMP) ask(player, 'endlessDCampChoose', { choose: 'rest' });
  else if (t === CHAOS_SOURCE) chooseEvent(player);
  else while (isAnybodyLeft(run.heroes) && !fightOnce(player)) {}
}

function chooseEvent(player: Player): void {
  const { nowLayer, towerSeed } = runOf(player);
  const chooseIndex = 1 + Math.floor(3 * Math.random());
  const chooseEventID = endLessMgr.createRandRoomByType(nowLayer!, CHAOS_SOURCE, towerSeed, chooseIndex);
  ask(player, 'endlessDEventChoose', { chooseIndex, chooseEventID });
}

function fightOnce(player: Player): boolean {
  const run = runOf(player);
  const guests = makeEventHeroes(run.eventGetHeroes ?? {});
  const rates = { ...run.heroes, ...run.eventGetHeroes };
  const ready = Object.keys(rates).filter((pos) => rates[pos]! > 0);
  let left = endLessMgr.getTeamSpace()[0]!;
  // The unhurt first
  const team = byStrength(ready.map((pos) => guests[pos] ?? player.heroBag.heroes[Number(pos)]!))
    .sort((a, b) => Number(rates[b.b[heroIndex.bagPos]]! > 35) - Number(rates[a.b[heroIndex.bagPos]]! > 35))
    .filter((hero) => {
      const { Space } = heroMgr.getHeroRow(hero);
      if (Space > left) return false;
      left -= Space;
      return true;
    });
  const heroes = place(team).map((slot) => ({ ...slot, pos: team[slot.pos]!.b[heroIndex.bagPos] }));
  const { battleID } = ask(player, 'startEndlessDBattle', { heroes });
  const fought = fight(structuredClone(player.notes.battle!.info!))!;
  const isOurs = (hero: { team: TEAMNAME }) => hero.team === TEAMNAME.PLAYER;
  const ours = fought.heroes.filter(isOurs);
  const roomID = run.enemyInfo!.roomID!;
  const battleReport = {
    battleID,
    gateID: roomID,
    heroes: Object.fromEntries(heroes.map(({ pos }, i) => [pos, Math.min(100, ours[i]?.hp ?? 0)])),
    enemyInfo: {
      roomID,
      info: { hpList: fought.heroes.filter((hero) => !isOurs(hero)).map(({ hp }) => Math.min(100, hp)) },
    },
    report: { result: fought.isWin ? 1 : -1, bEndSeed: 1 },
  };
  ask(player, 'reportEndlessDBattle', { battleReport });
  return fought.isWin;
}
