/** The player whose weeks are played. The server's handlers answer him, and time passes only by what he does. */
import { countOf, DIAMONDS, GOLD, HERO_EXP, VIGOUR } from '../../server/bags';
import { describeBattle } from '../../server/battles';
import { answer } from '../../server/handlers';
import { beginPlayer, computeFor, type OpenBattle } from '../../server/player';
import { Refusal } from '../../server/refusal';
import { type Fought, fight } from '../../src/battle/fight';
import { cfgMgr } from '../../src/core/cfgMgr';
import { Constant, MAP_GATE_STATES } from '../../src/core/constants';
import type { GateData } from '../../src/core/gateData';
import type { HeroRecord } from '../../src/core/records';
import { toolMgr } from '../../src/core/toolMgr';
import type { ReplyOf, RequestOf, RouteName } from '../../src/net/routes/route';
import { alone } from '../trials';

const { A_SEC_TIME: SECOND, A_HOUR_TIME: HOUR, A_DAAY_TIME: DAY } = Constant;
/** Seconds for what a player asks: many taps go fast, one after the other */
const TAP = 0.5;
/** Seconds that a player takes to look at a battle's enemies, begin it, and read what he has won */
const BETWEEN = 35;
const FRAMES = 60;

const words = process.argv.slice(2);
export const isAsked = (word: string): boolean => words.includes(word);
export const option = (name: string, usual: number): number =>
  Number(words.find((word) => word.startsWith(`${name}=`))?.split('=')[1] ?? usual);

/** It begins with the present month: festivals are those of that time. */
const firstDay = toolMgr.dayStart(new Date().setDate(1));
export const clock = {
  now: firstDay + 8 * HOUR,
  day: 1,
  /** Of the present sitting */
  left: 0,
  /** Begins a sitting of so many minutes. Whoever stayed longer the last time has less. */
  sit(hour: number, minutes: number): void {
    clock.now = Math.max(clock.now, firstDay + (clock.day - 1) * DAY + hour * HOUR);
    clock.left = Math.min(0, clock.left) + minutes * Constant.A_MIN_TIME;
  },
};

export function pass(seconds: number): void {
  clock.now += seconds * SECOND;
  clock.left -= seconds * SECOND;
}

const RealDate = Date;
globalThis.Date = class extends RealDate {
  constructor(...time: [number]) {
    super(...(time.length > 0 ? time : ([clock.now] as const)));
  }
  static override now = () => clock.now;
} as DateConstructor;

/** Chances that come again */
let seed = option('seed', 1) * 7919;
export const random = (): number => (seed = (seed * 48271) % 2147483647) / 2147483647;
Math.random = random;

export const context = alone(Date.now, random);
export const player = beginPlayer('bot', false, clock.now);
export const data = player.playerData;
computeFor(player, clock.now);

/** What is worth a column */
export const goods = {
  gold: GOLD,
  knowledge: HERO_EXP,
  diamonds: DIAMONDS,
  breach: 9120,
  'star stones': 9121,
  letters: 9214,
  vigour: VIGOUR,
};

/** Handler → prop → what the player has earned there, or spent */
export const ledger: Record<'earned' | 'spent', Record<string, Record<string, number>>> = { earned: {}, spent: {} };

/** What the server answers; nothing when it refuses. */
export function ask<Name extends RouteName>(name: Name, request?: RequestOf<Name>): ReplyOf<Name> | null {
  const before = { ...data.PropsBag };
  try {
    const reply = answer(player, `gameLogic.${name}`, request, context);
    pass(TAP);
    const [handler] = name.split('.');
    for (const [id, count] of Object.entries(data.PropsBag)) {
      const change = count - (before[id] ?? 0);
      if (change === 0) continue;
      const book = (ledger[change > 0 ? 'earned' : 'spent'][handler] ??= {});
      book[id] = (book[id] ?? 0) + Math.abs(change);
    }
    return reply as ReplyOf<Name>;
  } catch (error) {
    if (error instanceof Refusal) return null;
    throw error;
  }
}

export const has = (prop: number | string): number => countOf(player, prop);
export const heroes = (): HeroRecord[] => player.heroBag.heroes.flatMap((hero) => hero ?? []);

export function isOpen(feature: string): boolean {
  const [map, gate] = cfgMgr.getData('NewPlayerInit').chapterUnlock.Settings[feature];
  return (data.mapRecords[map]?.[gate - 1] ?? 0) >= MAP_GATE_STATES.PASS;
}

/** Fights the battle that the server has opened, or one of the client's own, as long as it would take to watch. */
export function fightOut(battle = player.notes.battle!, enemies?: GateData): Fought {
  const fought = fight(structuredClone(battle.info ?? describeBattle(player, battle)), enemies)!;
  watch(fought);
  return fought;
}

export function watch({ frames }: Fought): void {
  // Battles change what the store knows of line-ups.
  computeFor(player, clock.now);
  const speeds = Object.entries(cfgMgr.getData('NewPlayerInit').battleSpeed.Settings);
  const isStarred = (map: string) =>
    data.mapRecords[map]?.[cfgMgr.getData('Maps')[map].GateNum - 1] > MAP_GATE_STATES.PASS;
  const speed = Math.max(1, ...speeds.flatMap(([map, [factor]]) => (isStarred(map) ? Number(factor) : [])));
  pass(BETWEEN + frames / FRAMES / speed);
}

/** What a client tells of a battle: the result is 1 for a victory, if a mode doesn't say more. */
export const reportOf = (
  { battleID, kind, gateID }: OpenBattle,
  { isWin, bEndSeed }: Fought,
  result = isWin ? 1 : -1,
) => ({
  playerId: player.playerId,
  caler: player.playerId,
  battleType: kind,
  battleID,
  groupID: 1,
  gateID,
  battleTeam: null,
  heroes: null,
  enemyInfo: null,
  report: { result, bEndSeed },
});
