/** Duels between friends: one opens a room, the other joins it by its number, and both fight the same battle. */
import { Constant } from '../src/core/constants';
import type { Legion } from '../src/core/store/playerData';
import { type Duel, type Duellist, OPEN_ROOM, type Ranked } from '../src/net/routes/arena';
import { countStakes, findOpponent, headOf, isStranger } from './ladder';
import type { Context, Player } from './player';
import {
  FIGHTS_KEPT,
  type FightId,
  findFight,
  judgeFight,
  newFightId,
  readLegion,
  recordFight,
} from './recordedFights';
import { insist } from './refusal';

/** The duel that a player has begun */
export interface DuelNotes extends Pick<Duel, 'attacker' | 'defender' | 'battleKey'> {
  id: FightId;
}

interface Room {
  owner: Duellist;
  legion: Legion;
  /** When it was opened */
  since: number;
  /** Whoever has joined waits in it for the owner. */
  joined?: Pick<DuelNotes, 'id' | 'attacker'>;
}

/** After so long a guest comes by whom nobody has called. A friend must first hear the room's number, and type it. */
const PATIENCE = 3 * Constant.A_MIN_TIME;
const [FIRST_NUMBER, NUMBERS] = [1001, 8999];

/** How the names of their records begin */
export const ROOM = 'room-';

/** What lies behind a number: a room, if one is open there */
const doorOf = ({ share }: Context, number: string): { room?: Room } => share(ROOM + number, () => ({}));

/** Where the player waits. Whoever came so long ago that nobody knows their fight any more has left. */
function roomOf({ playerData }: Player, context: Context): Room | undefined {
  const { warRoom } = playerData.warData!;
  const room = warRoom ? doorOf(context, warRoom).room : undefined;
  if (room?.joined && context.now - room.joined.id.time > FIGHTS_KEPT) delete room.joined;
  return room;
}

export function openRoom(player: Player, context: Context, group: number): void {
  const warData = player.playerData.warData!;
  const legion = readLegion(player, group);
  const isJoined = !!roomOf(player, context)?.joined;
  warData.warRoom ??= inventNumber(context);
  if (!isJoined) doorOf(context, warData.warRoom).room = { owner: describe(player), legion, since: context.now };
  context.tell(player.playerId, 'notifyWar', {}, isJoined ? 0 : PATIENCE + 50);
}

/** A room that somebody has joined stays open: its owner meets him next time. */
export function closeRoom(player: Player, context: Context, number: unknown): void {
  const warData = player.playerData.warData!;
  insist(number && number === warData.warRoom);
  if (roomOf(player, context)?.joined) return;
  delete doorOf(context, warData.warRoom!).room;
  warData.warRoom = null;
}

export function joinRoom(player: Player, context: Context, group: number, number: unknown): Duel {
  const attrackerTeam = readLegion(player, group);
  const attacker = describe(player);
  const id = newFightId(context);
  if (number === OPEN_ROOM) {
    const [defender, defenderTeam] = callStranger(player, context);
    recordFight(context, id, { attrackerTeam, defenderTeam });
    return beginDuel(player, context, { id, attacker, defender });
  }
  insist(/^\d{4,12}$/.test(String(number)));
  const { room } = doorOf(context, String(number));
  insist(room && !room.joined && room.owner.playerId !== player.playerId);
  room.joined = { id, attacker };
  recordFight(context, id, { attrackerTeam, defenderTeam: room.legion });
  context.tell(room.owner.playerId, 'notifyWar', {});
  return beginDuel(player, context, { id, attacker, defender: room.owner });
}

/** The owner meets whoever has joined his room, which closes. */
export function meetGuest(player: Player, context: Context): Duel {
  const warData = player.playerData.warData!;
  const room = roomOf(player, context);
  insist(room);
  if (!room.joined) {
    insist(context.now - room.since >= PATIENCE);
    const [attacker, attrackerTeam] = callStranger(player, context);
    room.joined = { id: newFightId(context), attacker };
    recordFight(context, room.joined.id, { attrackerTeam, defenderTeam: room.legion });
  }
  delete doorOf(context, warData.warRoom!).room;
  warData.warRoom = null;
  return beginDuel(player, context, { ...room.joined, defender: room.owner });
}

function beginDuel(player: Player, context: Context, met: Omit<DuelNotes, 'battleKey'>): Duel {
  forfeitDuel(player, context);
  const { id, attacker, defender } = met;
  const battleKey = [defender.playerId, id.seed, id.time].join('|');
  player.notes.duel = { ...met, battleKey };
  return { attacker, defender, ...findFight(context, id), time: id.seed, battleKey };
}

/** A duel that was left, or never reported, is lost. */
export function forfeitDuel(player: Player, context: Context): void {
  const { duel } = player.notes;
  if (duel) endDuel(player, context, opponentIn(duel, player).playerId);
}

/** Nobody is believed who says that he has won; and each of the two counts his own points, once. */
export function settleDuel(player: Player, context: Context, battleKey: unknown, winerId: unknown): void {
  const { duel } = player.notes;
  insist(duel && duel.battleKey === battleKey);
  const { id, attacker, defender } = duel;
  let winer = winerId;
  if (winerId === player.playerId) {
    const isAttackers =
      judgeFight(context, findFight(context, id), id, attacker.playerId, defender.playerId) === attacker.playerId;
    winer = (isAttackers ? attacker : defender).playerId;
  }
  insist(winer === attacker.playerId || winer === defender.playerId);
  endDuel(player, context, winer);
}

function endDuel(player: Player, { now }: Context, winer: string): void {
  const duel = player.notes.duel!;
  delete player.notes.duel;
  const warData = player.playerData.warData!;
  const other = opponentIn(duel, player);
  const hasWon = winer === player.playerId;
  const { won, lost } = hasWon
    ? countStakes(warData.warPoint, other.warPoint)
    : countStakes(other.warPoint, warData.warPoint);
  warData.warPoint += hasWon ? won : lost;
  const record = { battleKey: duel.battleKey, winer, time: duel.id.time, enemyInfo: other.playerInfo };
  warData.warRecords = [record, ...(warData.warRecords ?? []).filter(({ time }) => now - time <= FIGHTS_KEPT)];
}

const opponentIn = ({ attacker, defender }: DuelNotes, { playerId }: Player): Duellist =>
  attacker.playerId === playerId ? defender : attacker;

const describe = (player: Player): Duellist =>
  asDuellist({ playerId: player.playerId, playerInfo: headOf(player) }, player.playerData.warData!.warPoint);

const asDuellist = (
  { playerId, playerInfo: [name, avatar, avatarFrame] }: Pick<Ranked, 'playerId' | 'playerInfo'>,
  warPoint: number,
): Duellist => ({ playerId, playerInfo: { name, avatar, avatarFrame }, warPoint });

/** Somebody from the ladder near the player has time for a duel. */
function callStranger({ playerId, playerData }: Player, context: Context): [Duellist, Legion] {
  const { newArenaInfo, warData } = playerData;
  const found = findOpponent(context, newArenaInfo.nowPoint, [playerId], isStranger);
  return [asDuellist(found, warData!.warPoint), found.arenaTeam!];
}

/** Where most of them are taken numbers grow longer. */
function inventNumber(context: Context): string {
  for (let numbers = NUMBERS; ; numbers *= 2) {
    const number = `${FIRST_NUMBER + Math.floor(numbers * context.random())}`;
    if (!doorOf(context, number).room) return number;
  }
}
