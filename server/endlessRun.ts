/** What changes in an endless run between its battles: experience, buffs, and how hurt the heroes are. */
import { cfgMgr } from '../src/core/cfgMgr';
import type { EndlessRecord, Roster } from '../src/core/store/playerData';
import { endLessMgr } from '../src/story/endLessMgr';
import { pick } from './chances';
import type { Context, Player } from './player';

const OFFERS = 3;

/** The record of a player who has been asked for by `computeFor`. */
export const runOf = ({ playerData }: Player): EndlessRecord => playerData.endlessDungeon!;

/** Each level that the run reaches for the first time gives one buff to choose. Lost experience may take levels back. */
export function addExp(player: Player, exp: number, context: Context): void {
  const run = runOf(player);
  const reached = player.notes.runLevel ?? endLessMgr.countLevelData().nowLevel;
  run.nowExp = Math.max(0, run.nowExp + exp);
  const { nowLevel } = endLessMgr.countLevelData();
  player.notes.runLevel = Math.max(reached, nowLevel);
  run.newBuffNum += player.notes.runLevel - reached;
  if (run.newBuffNum > 0 && run.pickBuffs.length === 0) offerBuffs(run, context);
}

/** Three buffs to choose from, or none while no choice is open. */
export function offerBuffs(run: EndlessRecord, { random }: Context): void {
  const left = getUsefulBuffs(run);
  run.pickBuffs = Array.from({ length: run.newBuffNum > 0 ? OFFERS : 0 }, () => {
    const [id] = left.splice(Math.floor(left.length * random()), 1);
    return id;
  });
}

export function addBuff({ towerBuffs }: EndlessRecord, id: number): void {
  towerBuffs[id] = (towerBuffs[id] ?? 0) + 1;
}

export function addRandomBuff(run: EndlessRecord, { random }: Context): void {
  addBuff(run, pick(getUsefulBuffs(run), random));
}

export function loseRandomBuff({ towerBuffs }: EndlessRecord, { random }: Context): void {
  const held = Object.keys(towerBuffs);
  if (held.length === 0) return;
  const id = pick(held, random);
  towerBuffs[id]--;
  // A battle reads no further than a buff that the run holds no longer.
  if (towerBuffs[id] === 0) delete towerBuffs[id];
}

/** What acts in battle does so once, however many the run holds. */
function getUsefulBuffs({ towerBuffs }: EndlessRecord): number[] {
  const rows = Object.entries(cfgMgr.getData('EndlessBuff'));
  return rows.filter(([id, { Skill }]) => !Skill || !towerBuffs[id]).map(([id]) => Number(id));
}

/** The run's own heroes and its guests. */
export const rostersOf = ({ heroes = {}, eventGetHeroes = {} }: EndlessRecord): Roster[] => [heroes, eventGetHeroes];

/** Changes the hit-point rates of those who stand. Nobody falls by it. */
export function hurtOrHeal(run: EndlessRecord, change: (hp: number) => number, whom = (_pos: string) => true): void {
  for (const roster of rostersOf(run)) {
    for (const [pos, hp] of Object.entries(roster)) {
      if (hp > 0 && whom(pos)) roster[pos] = Math.max(1, Math.min(100, Math.round(change(hp))));
    }
  }
}
