/** The line-ups: five groups of one team, five of three, and the exploration team. */
import { BATTLETYPE } from '../../src/core/battleKinds';
import type { HeroRow } from '../../src/core/models/heroRows';
import type { HeroRecord, LineUpGroup, LineUpSlot, LineUpTeam } from '../../src/core/records';
import { dataMgr } from '../../src/core/store/dataMgr';
import { COLUMNS, ROWS } from '../../src/core/store/placement';
import { sum } from '../../src/core/sum';
import { heroAt, heroIndex } from '../bags';
import type { Player } from '../player';
import { insist } from '../refusal';
import { entryAt, places, wholeNumber } from '../requests';
import type { Family } from './family';

const KIND = BATTLETYPE.GATE_BATTLE;
const MOST_HEROES = 40;

export const GroupsHandler: Family<'GroupsHandler'> = {
  /** A hero can't stand in two teams of one group. */
  setGroupTeams(player, { id, index, heroes }) {
    const group = groupOf(player, id);
    const edited = group.teams.find((team) => team.index === index);
    insist(edited);
    const slots = readSlots(player, heroes);
    const moved = new Set(slots.map(({ pos }) => pos));
    for (const team of group.teams) team.heroes = team.heroes.filter(({ pos }) => !moved.has(pos));
    edited.heroes = slots;
    markLineUps(player);
    return { changeTeams: { [id]: group } };
  },

  setGroupTeamsOrder(player, { id, order }) {
    const group = groupOf(player, id);
    const wanted = places(order, group.order.length);
    insist(wanted.length === group.order.length && wanted.every((index) => group.order.includes(index)));
    group.order = wanted;
    return { upHeroes: [], upLineUp: { [id]: group } };
  },

  setExploreTeams(player, { heroes }, { now }) {
    const { playerData, notes } = player;
    // Time in which nobody explored brings nothing.
    if (playerData.exploreLineUp.heroes.length === 0) notes.waveTime = now;
    playerData.exploreLineUp = { index: 1, heroes: readSlots(player, heroes) };
    playerData.idle.teamPower = teamPower(player, playerData.exploreLineUp);
    return { result: { exploreLineUp: playerData.exploreLineUp, teamPower: playerData.idle.teamPower } };
  },
};

/** The average strength of a team's heroes, by which exploration pays: ten levels are worth a star. */
export function teamPower(player: Player, team: LineUpTeam): number {
  const { level, star } = heroIndex;
  const heroes = team.heroes.map(({ pos }) => heroAt(player, pos));
  const total = sum(heroes.map((hero) => hero.b[level] + 10 * hero.b[star]));
  return heroes.length > 0 ? Math.floor(total / heroes.length) : 0;
}

/** Tells every hero whether it stands in a group. */
export function markLineUps({ heroBag, playerData }: Player): void {
  const teams = Object.values(playerData.groups).flatMap((group) => group.teams);
  const standing = new Set(teams.flatMap((team) => team.heroes.map(({ pos }) => pos)));
  heroBag.heroes.forEach((hero, pos) => {
    if (hero) hero.b[heroIndex.lineUp] = standing.has(pos) ? 1 : 0;
  });
}

export const groupOf = ({ playerData }: Player, id: unknown): LineUpGroup => entryAt(playerData.groups, id);

/** Refuses a group whose first teams lack heroes or take more space than the player's teams have. */
export function insistIsReady(player: Player, id: unknown, teams: number): void {
  const fighting = groupOf(player, id).teams.slice(0, teams);
  insist(fighting.length === teams && fighting.every(({ heroes }) => heroes.length > 0));
  insistHasSpace(player, fighting);
}

export function insistHasSpace(player: Player, teams: LineUpTeam[]): void {
  const most = dataMgr.getTeamSpace()[0];
  for (const { heroes } of teams) insist(sum(heroes.map(({ pos }) => rowOf(heroAt(player, pos)).Space)) <= most);
}

/** A team that the client has placed on the field; its heroes come from the bag, or from where `find` knows them. */
export function readSlots(player: Player, slots: unknown, find = heroAt): LineUpSlot[] {
  insist(Array.isArray(slots));
  const heroes = places(
    slots.map((slot) => slot?.pos),
    MOST_HEROES,
  );
  return heroes.map((pos, i) => ({ pos, ...readCell(slots[i], rowOf(find(player, pos)).Size) }));
}

/** A cell of the board from which nothing of such a size juts out. */
export function readCell({ x, y }: LineUpSlot, size = 1): Pick<LineUpSlot, 'x' | 'y'> {
  insist(wholeNumber(x) + size - 1 <= COLUMNS && wholeNumber(y) + size - 1 <= ROWS);
  return { x, y };
}

/** A hero's row as its equipment makes it: some makes smaller, or lighter. */
export const rowOf = (hero: HeroRecord): HeroRow => dataMgr.getEquipHeroInfo(hero, hero.b[heroIndex.ID], KIND);
