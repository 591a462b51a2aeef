/** What factions think of a player, and what follows from it: acquaintance, buffs, letters and great events. */
import { cfgMgr } from '../src/core/cfgMgr';
import { getFavourState } from '../src/core/store/favour';
import type { FactionRecord } from '../src/core/store/playerData';
import type { Context, Player } from './player';

/** Changes favours, by faction. */
export function changeFavour({ playerData }: Player, changes: Record<string, number>, { push }: Context): void {
  const record = playerData.NPCaEvents;
  for (const [faction, change] of Object.entries(changes)) {
    if (!record.knownedNPC.includes(faction)) record.knownedNPC.push(faction);
    record.relationsFlag[faction] ??= { active: false, native: false };
    record.relations[faction] = (record.relations[faction] ?? 0) + change;
    settleFavour(record, faction);
  }
  const { letterTimes, buffs, letters } = record;
  push('onFavoChange', { letterTimes, buffs, letters });
}

/** Brings all that depends on the favour of a faction in line with it. */
export function settleFavour(record: FactionRecord, faction: string): void {
  const row = cfgMgr.getData('Organize')[faction];
  const state = getFavourState(row, record.relations[faction], record.relationsFlag[faction]);
  record.buffs[faction] = { ...row.Favo[state].buffs };
  record.letters[faction] = lettersOf(faction, state);
  record.letterTimes = {
    ...Object.fromEntries(Object.keys(record.letters[faction]).map((id) => [id, 0])),
    ...record.letterTimes,
  };
  record.twoLevelEvents[faction] = stepOf(record, faction);
}

/** Whoever isn't hostile writes, for the first time at once. The warmer the state, the higher the letters' level. */
function lettersOf(faction: string, state: number): Record<string, number> {
  const level = state - 1;
  const own = Object.entries(cfgMgr.getData('OrganizeLetter')).filter(([, { Organize }]) => Organize === faction);
  return level > 0 ? Object.fromEntries(own.map(([id]) => [id, level])) : {};
}

/** A great event begins once at either end of the favour, and is left when favour changes sides. */
function stepOf({ relations, relationsFlag, twoLevelEvents }: FactionRecord, faction: string): number {
  const { FavoRange, friendlyevent, hostileevent } = cfgMgr.getData('Organize')[faction];
  const { active, native } = relationsFlag[faction];
  const favour = relations[faction];
  const [chain, isOver] = favour > 0 ? [friendlyevent, active] : [hostileevent, native];
  const step = twoLevelEvents[faction];
  if (chain.includes(step)) return step;
  return !isOver && Math.abs(favour) >= FavoRange.FavosValue.at(-1)! ? chain[0] : 0;
}

/** Moves a great event on or back from its present step; the last one leads to alliance or war. */
export function moveGreatEvent({ relationsFlag, twoLevelEvents }: FactionRecord, faction: string, move: number): void {
  const { friendlyevent, hostileevent } = cfgMgr.getData('Organize')[faction];
  const step = twoLevelEvents[faction];
  const [chain, goal] = friendlyevent.includes(step)
    ? ([friendlyevent, 'active'] as const)
    : ([hostileevent, 'native'] as const);
  const next = chain.indexOf(step) + move;
  if (next === chain.length) relationsFlag[faction][goal] = true;
  twoLevelEvents[faction] = chain[next] ?? 0;
}
