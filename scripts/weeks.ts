/**
 * Plays the sample game for weeks on a moved clock and tells, day by day, how far a player comes and what he lacks:
 * `npx tsx scripts/weeks.ts human days=40`. He comes twice a day. The server's handlers answer him, and every battle is
 * really fought. At the end it tells which gates he lost on which days, and what each part of the game has brought.
 *
 * The first word names the troop (`human`, `elf`, `wild`, `goblin`). Then `lazy` plays one sitting a day, marches and only
 * raises levels; `seed=1` is another course of chances, and any setting can be tried: `HeroSettings.…=10`. Nets and roaming
 * heroes aren't played, nor are the festivals.
 */
import { heroIndex } from '../server/bags';
import { cfgMgr } from '../src/core/cfgMgr';
import { Constant, CURRENCY_ID, MAP_GATE_STATES } from '../src/core/constants';
import { zipTool } from '../src/core/gateData';
import { sum } from '../src/core/sum';
import { print } from './trials';
import { catchUp, claim, explore, mayDo, recruit, sell, shop } from './weeks/errands';
import { playEvents } from './weeks/events';
import {
  ask,
  clock,
  data,
  fightOut,
  goods,
  has,
  heroes,
  isOpen,
  ledger,
  option,
  pass,
  player,
  reportOf,
} from './weeks/life';
import { playModes } from './weeks/modes';
import {
  chooseTeam,
  describeTeam,
  isLazy,
  lacking,
  news,
  powerNow,
  rearrange,
  spaceOf,
  team,
  train,
} from './weeks/team';

const { CHALLENGE, PASS } = MAP_GATE_STATES;
const DAYS = option('days', 14);
const HOURS = isLazy ? [21] : [8, 21];
/** Minutes, of which the road has at least its half */
const SITTING = 20;

const maps = Object.values(cfgMgr.getData('Maps'));
const features = Object.keys(cfgMgr.getData('NewPlayerInit').chapterUnlock.Settings);
/** Gate → the days on which it was lost, as often as it was, and the day on which it was passed in the end */
const lost: Record<string, { days: number[]; passed?: number }> = {};
let idleTime = 0;

const words = process.argv.slice(2);
for (const [, path, value] of words.flatMap((word) => [/^([A-Z][\w.]+)=(.+)$/.exec(word) ?? []])) {
  if (!path) continue;
  const [table, ...keys] = path.split('.');
  const holder = keys.slice(0, -1).reduce((part, key) => part[key], cfgMgr.getData(table as 'Props') as any);
  holder[keys.at(-1)!] = JSON.parse(value);
}

begin();
print(
  'day',
  'gate',
  'its power',
  'passed',
  'lost',
  'power',
  'space',
  'levels',
  'skills',
  ...Object.keys(goods),
  'heroes',
  'idle',
  'lacks',
  'opened',
  'new',
);
let known: string[] = [];
for (; clock.day <= DAYS; clock.day++) {
  for (const hour of HOURS) sit(hour);
  tellDay();
}
tellAll();

function begin(): void {
  const { initOriTroop } = cfgMgr.getData('NewPlayerInit');
  const oriTroopName = words.find((word) => Object.hasOwn(initOriTroop.Settings, word)) ?? 'human';
  const pickHeroes = { swordsman: { x: 4, y: 6 }, archer: { x: 4, y: 2 }, mage: { x: 10, y: 2 } };
  if (!ask('settingHandle.initOriTroop', { oriTroopName, pickHeroes })) throw new Error('No troop');
}

function sit(hour: number): void {
  clock.sit(hour, SITTING);
  catchUp();
  explore();
  if (!isLazy || clock.day % 3 === 0) claim();
  if (isOpen('recruit')) recruit();
  chooseTeam();
  train();
  if (isOpen('empireSell')) sell();
  if (mayDo('shop')) shop();
  if (!isLazy) playModes((SITTING / 2) * Constant.A_MIN_TIME);
  settle();
  march(0);
  if (isOpen('recruit')) playEvents();
  settle();
  march(0);
  if (!isLazy) for (const difficulty of [1, 2]) march(difficulty);
  idleTime += Math.max(0, clock.left);
  pass(Math.max(0, clock.left) / Constant.A_SEC_TIME);
  explore();
  train();
}

/** What comes of a step on the road: new space, new props */
function settle(): void {
  if (spaceOf(team) + 4 <= has(CURRENCY_ID.TROOP_Yu_MAX_1)) chooseTeam();
  train();
}

/** Goes on until two battles in a row are lost. */
function march(difficulty: number): void {
  for (let losses = 0; losses < 2 && clock.left > 2 * Constant.A_MIN_TIME; ) {
    const gate = nextGate(difficulty);
    if (!gate) return;
    const name = `${gate[0]}|${gate[1] + 1}`;
    if (lost[name]) rearrange(lost[name].days.length);
    const isWon = tryGate(...gate);
    losses = isWon ? 0 : losses + 1;
    if (!isWon && difficulty === 0) (lost[name] ??= { days: [] }).days.push(clock.day);
    if (isWon) {
      if (lost[name]) lost[name].passed = clock.day;
      settle();
    }
  }
}

function tryGate(mapID: number, gateID: number): boolean {
  if (!ask('mapGatesHandler.startChallengeGate', { groupID: 1, mapID, gateID })) return false;
  const battle = player.notes.battle!;
  const fought = fightOut();
  const result = fought.isWin ? PASS + sum(fought.stars) : -1;
  ask('mapGatesHandler.reportGateBattle', { battleReport: reportOf(battle, fought, result) });
  return fought.isWin;
}

/** The next gate on the road that isn't passed, counted over all difficulties */
function nextGate(difficulty: number): [map: number, index: number] | null {
  for (const { GSID, GateNum } of maps) {
    if (!data.mapRecords[GSID] && !ask('mapGatesHandler.openAMap', { mapID: Number(GSID) })) continue;
    const isNext = (state: number, i: number) => state === CHALLENGE && Math.floor(i / GateNum) === difficulty;
    const index = data.mapRecords[GSID].findIndex(isNext);
    if (index >= 0) return [Number(GSID), index];
  }
  return null;
}

function short(count: number): string {
  if (count >= 1e6) return `${(count / 1e6).toFixed(1)}M`;
  return count >= 1e4 ? `${Math.round(count / 1e3)}k` : `${Math.floor(count)}`;
}

function tellDay(): void {
  const gate = nextGate(0);
  const enemies = gate && zipTool.fixGateData(cfgMgr.getData(`Gates${gate[0]}`)[gate[1]].Enemies);
  const passed = [0, 1, 2].map((difficulty) =>
    sum(
      maps.map(({ GSID, GateNum }) => {
        const chapter = data.mapRecords[GSID]?.slice(difficulty * GateNum, (difficulty + 1) * GateNum) ?? [];
        return chapter.filter((state) => state >= PASS).length;
      }),
    ),
  );
  const opened = features.filter(isOpen);
  const levels = team.map((hero) => hero.b[heroIndex.level]);
  print(
    clock.day,
    gate ? `${gate[0]}|${gate[1] + 1}` : 'end',
    short(enemies?.GCV ?? 0),
    passed.join('/'),
    sum(Object.values(lost).map(({ days }) => days.filter((day) => day === clock.day).length)),
    short(powerNow()),
    spaceOf(team),
    `${Math.min(...levels)}-${Math.max(...levels)}`,
    (sum(team.flatMap((hero) => hero.s)) / team.length).toFixed(1),
    ...Object.values(goods).map((prop) => short(has(prop))),
    heroes().length,
    `${Math.round(idleTime / Constant.A_MIN_TIME)}m`,
    Object.entries(lacking)
      .map(([what, times]) => `${what}:${times}`)
      .join(' '),
    opened.filter((feature) => !known.includes(feature)).join(' '),
    news.splice(0).join(' '),
  );
  known = opened;
  idleTime = 0;
  for (const what of Object.keys(lacking)) delete lacking[what];
}

function tellAll(): void {
  print(`\nteam\t${describeTeam()}`);
  for (const [gate, { days, passed }] of Object.entries(lost))
    print(`lost at ${gate} on day`, days.join(' '), passed ? `passed on day ${passed}` : 'not passed');
  for (const [what, books] of Object.entries(ledger)) {
    print(`\n${what}`, ...Object.keys(goods));
    for (const [handler, book] of Object.entries(books))
      print(handler, ...Object.values(goods).map((prop) => short(book[prop] ?? 0)));
  }
}
