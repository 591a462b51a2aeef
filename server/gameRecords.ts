/** What achievements follow: each counter by its name, worked out from all that the player has reached. */
import { cfgMgr } from '../src/core/cfgMgr';
import { CURRENCY_ID, HANDBOOK_STATES, MAP_GATE_STATES } from '../src/core/constants';
import { sum } from '../src/core/sum';
import { countOf, heroIndex } from './bags';
import type { Player } from './player';

const { PASS } = MAP_GATE_STATES;

/** Counters only rise: who resets a hero keeps what he has earned. */
export function countRecords(player: Player): Record<string, number> {
  const { gameRecords } = player.playerData;
  for (const [name, count] of Object.entries(reached(player)))
    gameRecords[name] = Math.max(gameRecords[name] ?? 0, count);
  return gameRecords;
}

function reached(player: Player): Record<string, number> {
  const { mapRecords, idle, handbook, hotelDrawHeroes, storyDungeon, ...others } = player.playerData;
  const heroes = player.heroBag.heroes.flatMap((hero) => hero ?? []);
  const highest = (value: 'level' | 'star') => Math.max(0, ...heroes.map((hero) => hero.b[heroIndex[value]]));
  const gates = Object.values(mapRecords).flat();
  return {
    gates: countPassed(gates),
    gateStars: sum(gates.map((state) => Math.max(0, state - PASS))),
    ...Object.fromEntries(
      Object.values(cfgMgr.getData('Maps')).map(({ GSID, GateNum }) => [
        `gates${GSID}`,
        countPassed((mapRecords[GSID] ?? []).slice(0, GateNum)),
      ]),
    ),
    teamSpace: countOf(player, CURRENCY_ID.TROOP_Yu_MAX_1),
    heroLevel: highest('level'),
    heroStar: highest('star'),
    idleAreas: Object.keys(idle.unlockedIdleArea).length,
    recruits: hotelDrawHeroes.drawTimes,
    heroesMet: countMet(Object.values(handbook.heroes.heroQua).flatMap((states) => Object.values(states))),
    runesMet: countMet(digits(handbook.runes.runes)),
    talentsMet: countMet(digits(handbook.talents.talents)),
    factionsMet: others.NPCaEvents.knownedNPC.length,
    storyChapters: Math.floor((storyDungeon.topPass ?? 0) / 100),
    endlessLayers: others.endlessDungeon?.topLayer ?? 0,
    arenaPoints: others.newArenaInfo.topPoint,
    guests: Object.keys(others.inviteInfo.inviteOtherUsers).length,
  };
}

const countPassed = (gates: number[]): number => gates.filter((state) => state >= PASS).length;
const countMet = (states: number[]): number => states.filter((state) => state > HANDBOOK_STATES.LOCKED).length;
const digits = (states: Record<string, number>): number[] =>
  Object.values(states).flatMap((all) => [...String(all)].map(Number));
