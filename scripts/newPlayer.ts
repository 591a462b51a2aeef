/**
 * How a new player fares: `npx tsx scripts/newPlayer.ts`. First each troop that one can begin with, gate by gate through the
 * first map: how often it wins with what the gates before have given, and the level at which it wins most battles. Then the
 * exploration teams that one can pick, against waves of the first area.
 */
import { answer } from '../server/handlers';
import { beginPlayer, computeFor, describePlayer } from '../server/player';
import { battleMgr } from '../src/battle/battleMgr';
import { BATTLESTATES, BATTLETYPE } from '../src/battle/vocabulary';
import { cfgMgr } from '../src/core/cfgMgr';
import { CURRENCY_ID } from '../src/core/constants';
import { type GateData, zipTool } from '../src/core/gateData';
import { heroMgr } from '../src/core/models/heroMgr';
import { dataMgr } from '../src/core/store/dataMgr';
import type { PlacedHero } from '../src/core/store/rows';
import { OnHook } from '../src/exploration/OnHook';
import { alone, fightGate, percent, print } from './trials';

const BATTLES = 20;
const HIGHEST_LEVEL = 20;
const { HERO_EXP } = CURRENCY_ID;

const { initOriTroop, initExploreHeroes } = cfgMgr.getData('NewPlayerInit');
const troops = Object.entries(initOriTroop.Settings);

print('gate', 'foes', ...troops.map(([name]) => `${name}\t`));
let earned = 0;
cfgMgr.getData('Gates5010').forEach((row, index) => {
  const gate = zipTool.fixGateData(row.Enemies)!;
  const cells = troops.map(([, troop]) => {
    const levels = grow(troop, earned);
    const won = tryGate(gate, troop, levels);
    return `${percent(won)} at ${Math.max(...levels)}\t${neededLevel(troop, gate)}`;
  });
  print(index + 1, gate.enemies[1]![0]!.level, ...cells);
  earned += (row.FirstPass[1]![HERO_EXP] ?? 0) + (row.Star2[1]![HERO_EXP] ?? 0);
});

print('\nwaves', 'picked');
for (const picked of threesOf(Object.entries(initExploreHeroes.Settings))) {
  explore(Object.fromEntries(picked.map(([key, { x, y }]) => [key, { x, y }])));
  print(percent(Array.from({ length: BATTLES }, fightWave)), picked.map(([key]) => key).join(' '));
}

/** The lowest is always next. */
function grow(troop: PlacedHero[], exp: number): number[] {
  const levels = troop.map(() => 1);
  for (let left = exp; ; ) {
    const next = levels.indexOf(Math.min(...levels));
    left -= cfgMgr.getHeroesInofById(troop[next]!.GSID).Space * cfgMgr.getData('HeroLevels')[levels[next]! - 1]!.UpExp;
    if (left < 0) return levels;
    levels[next]!++;
  }
}

function neededLevel(troop: PlacedHero[], gate: GateData): number | string {
  for (let level = 1; level <= HIGHEST_LEVEL; level++) {
    const levels = troop.map(() => level);
    if (tryGate(gate, troop, levels).filter(Boolean).length > BATTLES / 2) return level;
  }
  return 'never';
}

function tryGate(gate: GateData, troop: PlacedHero[], levels: number[]): boolean[] {
  const heroes = troop.map((hero, i) => heroMgr.getGivenHero({ ...hero, level: levels[i]! }));
  const slots = troop.map(({ x, y }, pos) => ({ pos, x, y }));
  return fightGate(gate, heroes, slots, BATTLES).map(({ isWin }) => isWin);
}

function explore(pickHeroes: object): void {
  const now = Date.now();
  const player = beginPlayer('explorer', false, now);
  computeFor(player, now);
  answer(player, 'gameLogic.settingHandle.initOriTroop', { oriTroopName: 'human', pickHeroes }, alone());
  dataMgr.setServerData(describePlayer(player, now));
}

function fightWave(): boolean {
  const { idleArea } = dataMgr.getIdleData();
  const { Enemies } = cfgMgr.getData('IdleArea')[idleArea]!;
  dataMgr.getIdleData().heroRandSeeds = Array.from({ length: 90 }, () => Math.floor(Math.random() * 233280));
  OnHook.resetIdleSeed();
  const wave = OnHook.spwanOneWave(Enemies.first, Enemies.totalNum)!;
  const battle = new battleMgr();
  let isOver = false;
  battle.initBattle({ delay() {}, nextWave() {}, showResult: () => void (isOver = true) }, 0, BATTLETYPE.IDLE_BATTLE);
  battle.initIdleBattle(wave, Enemies, 45000);
  battle.showHeroToBatle(1);
  battle.beforeBattleEvent();
  battle.startBattle();
  battle.setBattleMgrState(BATTLESTATES.WORKING);
  while (!isOver) battle.loop();
  const isWin = battle.getIsWin();
  battle.clearBattleObj();
  return isWin;
}

/** All ways to pick three. */
function threesOf<T>(list: T[]): T[][] {
  return list.flatMap((a, i) => list.slice(i + 1).flatMap((b, j) => list.slice(i + j + 2).map((c) => [a, b, c])));
}
