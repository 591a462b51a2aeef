/** The endless run: three a week through floors of linked rooms. What it earns is paid when it is settled. */
import { endlessRooms } from '../../src/battle/display';
import { makeEventHeroes } from '../../src/battle/replay';
import { BATTLETYPE } from '../../src/core/battleKinds';
import { cfgMgr } from '../../src/core/cfgMgr';
import type { EndlessRecord, EndlessRoomNode } from '../../src/core/store/playerData';
import { sum } from '../../src/core/sum';
import { toolMgr } from '../../src/core/toolMgr';
import { STAGES } from '../../src/story/chapters';
import { BOTH_PICKED, ENDLESS_ROOM_TYPES, endLessMgr, LEAVE, RUNS_A_WEEK } from '../../src/story/endLessMgr';
import { calEndlessDAwards, DUST } from '../../src/story/endlessAwards';
import { isOpen, juageState } from '../../src/story/endlessRooms';
import { isAnybodyLeft } from '../../src/story/runs';
import { DIAMONDS, gain, heroAt, spend } from '../bags';
import { closeRunBattle, fleeRunBattle, openRunBattle, readExpedition } from '../battles';
import { newSeed } from '../chances';
import { deliver, sell } from '../contents';
import { happen } from '../endlessEvents';
import { buildFloor } from '../endlessFloors';
import { addBuff, addExp, hurtOrHeal, offerBuffs, rostersOf, runOf } from '../endlessRun';
import { newEndlessRun, nothingGained } from '../newPlayer';
import type { Context, Player } from '../player';
import { insist } from '../refusal';
import { entryAt, wholeNumber } from '../requests';
import type { Family } from './family';
import { readSlots, rowOf } from './GroupsHandler';

const { NORMAL, ELITE, BOSS, ABAND_CAMP, CHAOS_SOURCE } = ENDLESS_ROOM_TYPES;
const battles = [NORMAL, ELITE, BOSS];
const KIND = BATTLETYPE.ENDLESS_BATTLE;
/** Of what is left to the heroes who flee */
const SHARE_LOST = 0.3;
/** The technique that allows more offers of buffs */
const MORE_OFFERS = 3029;

/** What `once` holds of a layer whose one-time awards are won but not paid */
const WON = 100;

const settings = () => cfgMgr.getData('EndlessSettings');

export const endlessDHandler: Family<'endlessDHandler'> = {
  initEndlessDungeon({ playerData }, _record, { now }) {
    return { endlessDungeon: (playerData.endlessDungeon ??= newEndlessRun(now)) };
  },

  weekRefreshEndlessD(player, _record, { now }) {
    beginWeek(runOf(player), now);
    return { endlessDungeon: runOf(player) };
  },

  enterEndlessD(player, { heroes }, { now, random }) {
    const run = runOf(player);
    const { topPass } = settings().endlessDungeon.Settings;
    insist((player.playerData.storyDungeon.topPass ?? 0) >= topPass[0]);
    useRun(run, now);
    insist(run.nowLayer === undefined);
    Object.assign(run, {
      towerMap: buildFloor(random),
      nowLayer: 0,
      towerSeed: newSeed(random),
      heroes: readExpedition(player, heroes, endLessMgr.getExpeditionSpace()),
      eventGetHeroes: {},
      ...nothingGained(),
    } satisfies Partial<EndlessRecord>);
    player.notes.runLevel = endLessMgr.countLevelData().nowLevel;
    return { endlessDungeon: run };
  },

  /** The enemy of a battle follows from the seed, and waits until he is beaten. */
  enterEndlessDRoom(player, { roomIndex }) {
    const run = runOf(player);
    const { towerMap = [], nowLayer, towerSeed } = run;
    const room = towerMap[wholeNumber(roomIndex, 0)];
    insist(room && nowLayer !== undefined && run.nowRoomIndex === undefined && run.newBuffNum === 0);
    insist(isOpen(juageState(towerMap, roomIndex)) && isAnybodyLeft(run.heroes));
    run.nowRoomIndex = roomIndex;
    if (battles.includes(room.t)) {
      const roomID = endLessMgr.createRandRoomByType(nowLayer, room.t, towerSeed);
      run.enemyInfo = { roomID, info: { hpList: [] } };
    }
    return { endlessDungeon: run };
  },

  startEndlessDBattle(player, { heroes }, context) {
    const run = runOf(player);
    const { tech, towerBuffs, towerEventBuffs, nowLayer, towerSeed, eventGetHeroes = {}, enemyInfo } = run;
    insist(battles.includes(roomOf(run).t) && enemyInfo);
    const guests = makeEventHeroes(eventGetHeroes);
    const find = (_: Player, pos: unknown) => guests[String(pos)] ?? heroAt(player, pos);
    const slots = readSlots(player, heroes, find).map((slot) => ({ ...slot, hp: rateOf(run, slot.pos) }));
    const space = sum(slots.map(({ pos }) => rowOf(find(player, pos)).Space));
    insist(slots.length > 0 && slots.every(({ hp }) => hp > 0) && space <= endLessMgr.getTeamSpace()[0]!);
    const given = { tech, buffs: towerBuffs, eventBuffs: towerEventBuffs, nowLayer, towerSeed, eventGetHeroes };
    const { battleID } = openRunBattle(player, context, { kind: KIND, enemyInfo, heroes: slots, ...given });
    return { endlessDungeon: run, battleID };
  },

  quitEndlessDBattle(player, { battleID }) {
    const run = runOf(player);
    const fielded = fleeRunBattle(player, battleID, KIND);
    hurtOrHeal(
      run,
      (hp) => hp * (1 - SHARE_LOST),
      (pos) => fielded.includes(Number(pos)),
    );
    return { endlessDungeon: run };
  },

  /** The heroes go on as hurt as they are, and so do enemies who weren't beaten. */
  reportEndlessDBattle(player, { battleReport }, context) {
    const run = runOf(player);
    const { isWin, heroes, enemies } = closeRunBattle(player, battleReport, KIND, context);
    for (const [pos, hp] of Object.entries(heroes)) {
      for (const roster of rostersOf(run)) if (pos in roster) roster[pos] = hp;
    }
    if (isWin) leaveRoom(player, context);
    else run.enemyInfo!.info = { hpList: enemies };
    return { endlessDungeon: run };
  },

  endlessDCampChoose(player, { choose }, context) {
    const run = runOf(player);
    insist(roomOf(run).t === ABAND_CAMP);
    insist(choose === 'rest' || (choose === 'search' && !endLessMgr.juageCanFindCamp()));
    if (choose === 'search') run.once[run.nowLayer!] = WON;
    else hurtOrHeal(run, (hp) => hp + settings().camp.Settings.rest);
    leaveRoom(player, context);
    return { endlessDungeon: run };
  },

  endlessDEventChoose(player, { chooseIndex, chooseEventID }, context) {
    const run = runOf(player);
    insist(roomOf(run).t === CHAOS_SOURCE && wholeNumber(chooseIndex) <= LEAVE);
    if (chooseIndex !== LEAVE) {
      const event = endLessMgr.createRandRoomByType(run.nowLayer!, CHAOS_SOURCE, run.towerSeed, chooseIndex);
      insist(event && event === Number(chooseEventID));
      happen(player, event, context);
    }
    leaveRoom(player, context);
    return { endlessDungeon: run };
  },

  /** The technique's offers cost as much as the first. */
  refreshEndlessDBuffs(player, _record, context) {
    const run = runOf(player);
    const costs = settings().endlessDBuff.Settings.refreshBuffCost;
    const cost = costs[Math.max(0, run.reBuffTimes - endLessMgr.getTechBonus(MORE_OFFERS, 'Refresh'))];
    insist(run.newBuffNum > 0 && cost !== undefined);
    const upProps = spend(player, { [DIAMONDS]: cost });
    run.reBuffTimes++;
    offerBuffs(run, context);
    return { endlessDungeon: run, upProps };
  },

  pickAEndlessDBuff(player, { pickIndex }, context) {
    const run = runOf(player);
    const buff = run.pickBuffs[wholeNumber(pickIndex, 0)];
    insist(run.newBuffNum > 0 && buff);
    addBuff(run, buff);
    run.newBuffNum--;
    offerBuffs(run, context);
    return { endlessDungeon: run };
  },

  /** Ends the run and pays for it. The heroes' names stay, as a proposal for the next. */
  gainEndlessD(player, _record, context) {
    const run = runOf(player);
    insist(run.nowLayer !== undefined);
    const report = deliver(player, calEndlessDAwards(run), context);
    for (const [layer, flags] of Object.entries(run.once)) if (flags === WON) run.once[layer] = BOTH_PICKED;
    delete run.nowLayer;
    delete run.nowRoomIndex;
    delete run.enemyInfo;
    if (player.notes.battle?.kind === KIND) delete player.notes.battle;
    Object.assign(run, {
      towerMap: [],
      awardRecords: [],
      newBuffNum: 0,
      pickBuffs: [],
    } satisfies Partial<EndlessRecord>);
    return { endlessDungeon: run, report };
  },

  /** Pays once more for an elite and the boss of every floor that was passed before. */
  mopUpEndlessD(player, _record, context) {
    const run = runOf(player);
    const floors = Math.floor(run.topLayer / STAGES);
    const { endlessDungeon, EliteCommondAwards, BOSSCommondAwards } = settings();
    insist(endLessMgr.getTechLv(endlessDungeon.Settings.lock[0]) && floors > 0);
    useRun(run, context.now);
    const awards = Array.from({ length: floors }, (_, i) => [
      ...EliteCommondAwards.Settings[i + 1]!,
      ...BOSSCommondAwards.Settings[i + 1]!,
    ]);
    return { endlessDungeon: run, report: deliver(player, awards.flat(), context) };
  },

  upEndLessDTech(player, { techID }) {
    const { tech } = runOf(player);
    const { UpExp } = entryAt(cfgMgr.getData('EndlessTech'), techID);
    const level = tech[techID] ?? 0;
    insist(level < UpExp.length);
    const upProps = spend(player, { [DUST]: UpExp[level]! });
    tech[techID] = level + 1;
    return { endlessDungeon: runOf(player), upProps };
  },

  /** Gives back what the techniques have cost. */
  resetEndLessDTech(player) {
    const run = runOf(player);
    const costs = settings().endlessDungeon.Settings.TechnologyReset;
    const paid = Object.entries(run.tech).map(([id, level]) =>
      sum(cfgMgr.getData('EndlessTech')[id]!.UpExp.slice(0, level)),
    );
    insist(run.nowLayer === undefined && paid.length > 0);
    const upProps = {
      ...spend(player, { [DIAMONDS]: costs[run.reTechTimes] ?? costs.at(-1)! }),
      ...gain(player, { [DUST]: sum(paid) }),
    };
    run.reTechTimes++;
    run.tech = {};
    return { endlessDungeon: run, upProps };
  },

  endlessDBuy(player, { goodID, buyTimes }, context) {
    return { report: sell(player, entryAt(cfgMgr.getData('EndlessExchange'), goodID), buyTimes, context) };
  },
};

const isNewWeek = ({ weekTime }: EndlessRecord): boolean => toolMgr.getWeekZeroTime() > weekTime;

function beginWeek(run: EndlessRecord, now: number): void {
  if (isNewWeek(run)) Object.assign(run, { openTimes: 0, weekTime: now });
}

/** Takes one of the week's runs. */
function useRun(run: EndlessRecord, now: number): void {
  beginWeek(run, now);
  insist(run.openTimes < RUNS_A_WEEK);
  run.openTimes++;
}

/** The room that was entered and isn't finished. */
function roomOf({ towerMap = [], nowRoomIndex }: EndlessRecord): EndlessRoomNode {
  const room = towerMap[nowRoomIndex ?? -1];
  insist(room);
  return room;
}

/** The room is done: the run stands before the next row, or on the next floor. */
function leaveRoom(player: Player, context: Context): void {
  const run = runOf(player);
  const room = roomOf(run);
  const floor = Math.floor(run.nowLayer! / STAGES);
  room.r = 1;
  run.awardRecords.push(room.t);
  if (room.t === BOSS && !run.once[run.nowLayer!]) run.once[run.nowLayer!] = WON;
  const gains = settings().dungeonExp.Settings;
  run.nowLayer!++;
  run.topLayer = Math.max(run.topLayer, run.nowLayer!);
  // Behind the last floor comes the same once more.
  if (run.nowLayer === STAGES * gains.Normal.length) run.nowLayer -= STAGES;
  delete run.nowRoomIndex;
  delete run.enemyInfo;
  const kind = endlessRooms[room.t];
  if (kind) addExp(player, gains[kind][floor]!, context);
  if (run.nowLayer! % STAGES === 0) run.towerMap = buildFloor(context.random);
}

const rateOf = (run: EndlessRecord, pos: number): number => sum(rostersOf(run).map((roster) => roster[pos] ?? 0));
