/** The arena's ladder: players of the zone who have been there, among a hundred others. */
import { cfgMgr } from '../src/core/cfgMgr';
import { heroMgr } from '../src/core/models/heroMgr';
import type { Quality } from '../src/core/models/heroRows';
import { runeMgr } from '../src/core/models/runeMgr';
import type { HeroRecord, LineUpSlot, RuneRecord } from '../src/core/records';
import { ROWS } from '../src/core/store/placement';
import type { Legion } from '../src/core/store/playerData';
import type { ArenaBattleRecord, Head, Opponent, Ranked } from '../src/net/routes/arena';
import { placeHeroes, seedTalents } from './advancedPlayer';
import { heroIndex, runeIndex } from './bags';
import { pick } from './chances';
import { makeSeeds } from './newPlayer';
import type { Context, Player } from './player';
import { meetStranger, names } from './strangers';

/** A player of the zone, by what others need of him */
export interface Climber {
  playerId: string;
  playerInfo: Head;
  points: number;
  /** Somebody defends his place. His legion has a record of its own, since the ladder is read as a whole. */
  hasLegion: boolean;
  /** Fights that others have begun since he was there */
  news: ArenaBattleRecord[];
}

/** How the names of their records begin */
export const CLIMBER = 'climber-';
export const LEGION = 'legion-';

const TEAMS = [1, 2, 3];
/** Points of the first of the others, and how much fewer the next ones have */
const MOST = 2890;
const STEP = 29;
/** Places up and down in which an opponent is looked for */
const NEAR = 4;
/** What a fight between equals is worth, and the bounds for others */
const EVEN = 25;
const [LEAST_STAKE, MOST_STAKE] = [10, 40];
const POINTS_PER_STAKE = 20;
/** Of what the winner gets the loser pays so much. */
const PAID = 0.8;

/** A player's place on the ladder; nobody is seen there without points. */
export const climberOf = ({ share }: Context, playerId: string): Climber =>
  share(CLIMBER + playerId, () => ({ playerId, playerInfo: ['', '', ''], points: 0, hasLegion: false, news: [] }));

/** Who defends a player's place, if anybody does */
export const defendersOf = ({ share }: Context, playerId: string): Legion =>
  share(LEGION + playerId, () => ({}) as Legion);

const asHead = ({ name, avatar = '', avatarFrame = '' }: ReturnType<typeof meetStranger>): Head => [
  name,
  avatar,
  avatarFrame,
];

export const headOf = ({ playerData }: Player): Head => asHead(playerData.userInfo!);

/** What others need of somebody who has a place */
type Placed = Pick<Climber, 'playerId' | 'playerInfo' | 'points' | 'hasLegion'>;

/** Everybody who has points, from the first place. Among equals players come before the others. */
export const rankAll = ({ list }: Context): Placed[] =>
  [...list<Climber>(CLIMBER), ...others()].filter(({ points }) => points > 0).sort((a, b) => b.points - a.points);

export const describePlace = ({ playerId, playerInfo, points }: Placed, arenaRanking: number): Ranked => ({
  playerId,
  playerInfo,
  arenaInfo: { arenaPoint: points, duan: divisionOf(points), arenaRanking },
});

/** No account can have such an id. */
const idOf = (number: number): string => `~${number}`;

export const isStranger = ({ playerId }: Pick<Ranked, 'playerId'>): boolean => playerId.startsWith('~');

/** They were there before all players, and keep their places. */
const others = () =>
  names.map((_, place): Placed => {
    const number = (37 * place) % names.length;
    const playerInfo = asHead(meetStranger(number));
    return { playerId: idOf(number), playerInfo, points: MOST - STEP * place, hasLegion: true };
  });

/** Somebody else of near rank, who has a legion. */
export function findOpponent(
  context: Context,
  points: number,
  excepted: string[],
  isWanted: (placed: Placed) => boolean = ({ hasLegion }) => hasLegion,
): Opponent {
  const all = rankAll(context);
  const ranked = all.filter((placed) => !excepted.includes(placed.playerId) && isWanted(placed));
  const above = ranked.filter((placed) => placed.points > points).length;
  const first = Math.max(0, Math.min(above, ranked.length - NEAR) - NEAR);
  const found = pick(ranked.slice(first, first + 2 * NEAR), context.random);
  const arenaTeam = isStranger(found) ? makeLegion(found) : defendersOf(context, found.playerId);
  return structuredClone({ ...describePlace(found, all.indexOf(found)), arenaTeam });
}

/** The highest division that so many points reach, or 0. */
export function divisionOf(points: number): number {
  const reached = Object.entries(cfgMgr.getData('ArenaSetting').arenaRanking.Settings).filter(
    ([, [needed]]) => points >= needed,
  );
  return Math.max(0, ...reached.map(([division]) => Number(division)));
}

/** How a fight changes the points of both: the stronger the loser was, the more. */
export function countStakes(winner: number, loser: number): { won: number; lost: number } {
  const stake = Math.round(EVEN + (loser - winner) / POINTS_PER_STAKE);
  const won = Math.min(MOST_STAKE, Math.max(LEAST_STAKE, stake));
  return { won, lost: -Math.min(loser, Math.round(won * PAID)) };
}

// Legions of the others

const qualities: Quality[] = ['N', 'R', 'SR', 'SSR', 'UR'];

/** As strong as its points ask: from three beginners to three full teams with the best runes. */
function makeLegion({ playerId, points }: Placed): Legion {
  const strength = points / MOST;
  const grow = (least: number, most: number) => Math.floor(least + (most - least) * strength);
  const seeds = makeSeeds(1 + points + 1000 * Number(playerId.slice(1)), 60);
  seedTalents(seeds[0]);
  const teamRuneBag: RuneRecord[] = [];
  const teamHeroBag = seeds.map((seed, pos) => {
    const hero = heroMgr.getAAchiveHero(qualities[Math.min(grow(0, 5) + (pos % 2), 4)], seed);
    hero.b[heroIndex.bagPos] = pos;
    hero.b[heroIndex.star] = grow(0, 5.5);
    hero.b[heroIndex.level] = grow(1, cfgMgr.getData('HeroLevels').length);
    hero.s = hero.s.map(() => grow(1, 6.5));
    return hero;
  });
  const waiting = [...teamHeroBag];
  const teams = TEAMS.map((index) => ({ index, heroes: scatter(placeHeroes(waiting, grow(8, 100)), teamHeroBag) }));
  const fighting = teamHeroBag.slice(0, teamHeroBag.length - waiting.length);
  if (strength > 0.3) for (const hero of fighting) wearRunes(hero, teamRuneBag, grow(1, 5.5), grow(0, 15));
  return { teamLineUps: { order: TEAMS, teams }, teamHeroBag: fighting, teamRuneBag, teamEquipBag: [] };
}

/** Teams that fit in one row have room to stand at different depths. */
function scatter(slots: LineUpSlot[], bag: HeroRecord[]): LineUpSlot[] {
  if (slots.some(({ y }) => y > 1)) return slots;
  return slots.map((slot, i) => {
    const { Size } = cfgMgr.getHeroesInofById(bag[slot.pos].b[heroIndex.ID]);
    return { ...slot, y: 1 + ((2 + 3 * i) % (ROWS + 1 - Size)) };
  });
}

function wearRunes(hero: HeroRecord, bag: RuneRecord[], star: number, level: number): void {
  const { runeIDs } = runeMgr.RunesCfg;
  const pos = hero.b[heroIndex.bagPos];
  hero.b[heroIndex.runeFix] = heroMgr.getHeroRuneMaxExp(hero);
  hero.r = TEAMS.concat(4).map((direction) => {
    const rune = runeMgr.getRune(runeIDs[pos % runeIDs.length], star, direction, level, 1 + pos);
    rune.b[runeIndex.bagPos] = bag.length;
    rune.b[runeIndex.heroPos] = pos;
    return bag.push(rune) - 1;
  });
}
