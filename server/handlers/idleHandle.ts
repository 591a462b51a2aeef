/** Exploration: areas, what waves bring, and the heroes that roam there, for sale or for the nets. */
import { cfgMgr } from '../../src/core/cfgMgr';
import { Constant, CURRENCY_ID } from '../../src/core/constants';
import { dropsOfWave, sumOf } from '../../src/core/idleDrops';
import { heroMgr } from '../../src/core/models/heroMgr';
import type { FieldType } from '../../src/core/models/heroRows';
import { isCaught, isNet } from '../../src/core/store/catchSlots';
import { dataMgr } from '../../src/core/store/dataMgr';
import { SEEDS_OF_HERO, WAVE_SECONDS } from '../../src/core/store/idle';
import type { CaughtHero, Dispatch, IdleRecord, PropCounts } from '../../src/core/store/playerData';
import type { FactionBuffValue } from '../../src/core/store/rows';
import type { Id } from '../../src/net/routes/records';
import { addHero, addUp, areTwins, countOf, GOLD, gain, HERO_EXP, spend } from '../bags';
import { newSeed } from '../chances';
import { makeSeeds } from '../newPlayer';
import type { Context, Player } from '../player';
import { insist } from '../refusal';
import { entryAt, wholeNumber } from '../requests';
import type { Family } from './family';
import { groupOf, teamPower } from './GroupsHandler';
import { isPassed } from './mapGatesHandler';

const { CATCH_HERO_COST: NET, MIRROR_PROGRESS } = CURRENCY_ID;
const COMMON_FIND = 9301;
const SEEDS = 90;
/** Clients report a wave no sooner than after its seconds, but lines are slow by turns. */
const SHORTEST_WAVE = 20 * Constant.A_SEC_TIME;
const LONGEST_ABSENCE = 20 * Constant.A_HOUR_TIME;
/** How long a team is sent away, and how many waves its finds are worth */
const DISPATCH_TIME = 4 * Constant.A_HOUR_TIME;
const DISPATCH_WAVES = 30;

const settings = () => cfgMgr.getData('IdleSetting');

export const idleHandle: Family<'idleHandle'> = {
  unlockIdleArea(player, { areaID }) {
    const { idle } = player.playerData;
    const { Lock } = entryAt(cfgMgr.getData('IdleArea'), areaID);
    insist(Object.entries(Lock).every((gate) => isPassed(player, gate)));
    idle.unlockedIdleArea[areaID] ??= WAVE_SECONDS;
    return { unlockIdleArea: idle.unlockedIdleArea };
  },

  /** What the old area has brought is paid out first. The heroes whom the team meets there stay until the next wave. */
  chooseIdleArea(player, { areaID }, context) {
    const { idle } = player.playerData;
    insist(Object.hasOwn(idle.unlockedIdleArea, areaID));
    const upProps = collect(player, context);
    idle.leftAreas = [...new Set([...(idle.leftAreas ?? []), idle.idleArea])];
    idle.idleArea = Number(areaID);
    idle.boughtHeroes = [];
    return { idleInfo: idle, upProps };
  },

  gainIdleProfit(player, _record, context) {
    const { idle } = player.playerData;
    const upProps = collect(player, context);
    return { idleInfo: idle, lastGainTime: idle.lastGainTime, upProps };
  },

  /** A fought wave brings all the time since the last, in which its player may have been elsewhere; and new heroes come. */
  addIdleWaveCounts(player, _record, context) {
    const { playerData, notes } = player;
    const { idle } = playerData;
    const pause = Math.abs(context.now - (notes.foughtTime ?? 0));
    if (exploreAlone(player, context.now) === 0 && pause >= SHORTEST_WAVE) idle.doIdleWaves++;
    notes.foughtTime = context.now;
    bringHeroes(idle, context);
    return { idleInfo: idle };
  },

  buyAIdleHeroByType(player, record) {
    const { idle } = player.playerData;
    const { heroData, currency, cost } = findRoamer(player, record);
    const upProps = spend(player, { [currency]: cost });
    idle.boughtHeroes = [...(idle.boughtHeroes ?? []), record.heroSeedIndex];
    return { heroRandSeed: idle.heroRandSeeds, addHero: addHero(player, heroData), upProps };
  },

  addAIdleHero2Catch(player, record) {
    const { idle } = player.playerData;
    const { catchPos } = record;
    const net = idle.catchHeroes![wholeNumber(catchPos, 0)];
    const roamer = findRoamer(player, record);
    insist(isNet(net) && heroMgr.suitsNet(roamer.heroData, net.type));
    idle.catchHeroes![catchPos] = roamer;
    return { idleInfo: idle };
  },

  addCatchSet(player, { pos, catchSet }, { now }) {
    const { idle } = player.playerData;
    const { catchAim, catchSells } = settings().CatchHero.Settings;
    const { cost } = entryAt(catchAim, wholeNumber(catchSet));
    insist(idle.catchHeroes![wholeNumber(pos, 0)] === null);
    insist(countOf(player, Constant.MAIN_PROGRESS) >= catchSells[pos]);
    const upProps = spend(player, { [NET]: cost });
    idle.catchHeroes![pos] = { type: catchSet, time: now };
    return { idleInfo: idle, upProps };
  },

  canCelCatch(player, { pos }) {
    const { idle } = player.playerData;
    const net = idle.catchHeroes![wholeNumber(pos, 0)];
    insist(isNet(net));
    idle.catchHeroes![pos] = null;
    return { idleInfo: idle, upProps: gain(player, { [NET]: settings().CatchHero.Settings.catchAim[net.type].cost }) };
  },

  updateRandHeroSeeds({ playerData: { idle } }, _record, context) {
    bringHeroes(idle, context);
    return { heroRandSeed: idle.heroRandSeeds };
  },

  /** Lets a caught hero go. */
  tidyCatchHero({ playerData: { idle } }, { pos }) {
    insist(isCaught(idle.catchHeroes![wholeNumber(pos, 0)]));
    idle.catchHeroes![pos] = null;
    return { idleInfo: idle };
  },

  buyCatchHero(player, { catchPos }) {
    const { idle } = player.playerData;
    const caught = idle.catchHeroes![wholeNumber(catchPos, 0)];
    insist(isCaught(caught));
    const upProps = spend(player, { [caught.currency]: caught.cost });
    idle.catchHeroes![catchPos] = null;
    return { idleInfo: idle, addHero: addHero(player, caught.heroData), upProps };
  },

  /** Sends the first team of a line-up group to an open area, each to another. */
  chooseDispatch(player, { teamID, missionID }, { now }) {
    const { idle } = player.playerData;
    const { dispatchs = {} } = idle;
    insist(Object.hasOwn(idle.unlockedIdleArea, missionID) && !Object.hasOwn(dispatchs, teamID));
    insist(Object.values(dispatchs).every((mission) => mission.missionID !== Number(missionID)));
    insist(groupOf(player, teamID).teams[0].heroes.length > 0);
    idle.dispatchs = { ...dispatchs, [teamID]: { missionID: Number(missionID), time: now } };
    return { dispatchs: idle.dispatchs };
  },

  receiveDispatchAward(player, { teamID }, { now, random }) {
    const { missionID } = callBack(player, teamID, now - DISPATCH_TIME);
    const power = teamPower(player, groupOf(player, teamID).teams[0]);
    const upProps = gain(player, findsOf(player, missionID, power, DISPATCH_WAVES, random));
    return { dispatchs: player.playerData.idle.dispatchs, upProps };
  },

  /** Calls a team back early, with empty hands. */
  cutDispatchMession(player, { teamID }, { now }) {
    callBack(player, teamID, now);
    return { dispatchs: player.playerData.idle.dispatchs };
  },
};

/** Exploration goes on while its player is away: adds the waves since the last one, and tells how many they are. */
export function exploreAlone({ playerData, notes }: Player, now: number): number {
  const { idle, exploreLineUp } = playerData;
  const wave = Constant.A_SEC_TIME * Math.max(WAVE_SECONDS, idle.unlockedIdleArea[idle.idleArea]);
  // A clock that was put back once left fewer than none.
  idle.doIdleWaves = Math.max(0, idle.doIdleWaves);
  const room = Math.max(0, Math.floor(LONGEST_ABSENCE / wave) - idle.doIdleWaves);
  const passed = exploreLineUp.heroes.length > 0 ? Math.max(0, now - notes.waveTime) : 0;
  const waves = Math.min(room, Math.floor(passed / wave));
  idle.doIdleWaves += waves;
  notes.waveTime = now - (passed % wave);
  return waves;
}

function bringHeroes(idle: IdleRecord, { random }: Context): void {
  idle.heroRandSeeds = makeSeeds(newSeed(random), SEEDS);
  idle.boughtHeroes = [];
  idle.leftAreas = [];
}

/** The hero that the client met, made anew from its seeds. Who was bought has left the field. */
function findRoamer(player: Player, { heroSeedIndex, idleHeroType, heroData_client }: any): CaughtHero {
  const { heroRandSeeds, idleArea, leftAreas = [], boughtHeroes = [] } = player.playerData.idle;
  const first = wholeNumber(heroSeedIndex, 0);
  insist(!boughtHeroes.includes(first));
  insist(idleHeroType === 1 || idleHeroType === 2);
  const seeds = heroRandSeeds.slice(first, first + SEEDS_OF_HERO);
  insist(first % SEEDS_OF_HERO === 0 && seeds.length === SEEDS_OF_HERO);
  const roamer = [idleArea, ...leftAreas]
    .map((area) => heroMgr.getAOnlineIdleHero_new(cfgMgr.getData('IdleArea')[area], idleHeroType as FieldType, seeds))
    .find(({ heroData }) => areTwins(heroData, heroData_client?.heroData));
  insist(roamer);
  return roamer;
}

/** Ends the mission of a team that left by a time. */
function callBack({ playerData: { idle } }: Player, teamID: Id, latest: number): Dispatch {
  const { dispatchs = {} } = idle;
  insist(Object.hasOwn(dispatchs, teamID) && dispatchs[teamID].time <= latest);
  const { [teamID]: mission, ...others } = dispatchs;
  idle.dispatchs = others;
  return mission;
}

/** Pays out the waves since the last time. */
function collect(player: Player, { now, random }: Context): PropCounts {
  const { idle } = player.playerData;
  const found = findsOf(player, idle.idleArea, idle.teamPower, idle.doIdleWaves, random);
  idle.doIdleWaves = 0;
  idle.lastGainTime = now;
  return gain(player, found);
}

/** What waves in an area bring to a team. */
function findsOf(player: Player, area: number, power: number, waves: number, random: Context['random']): PropCounts {
  const progress = { main: countOf(player, Constant.MAIN_PROGRESS), mirror: countOf(player, MIRROR_PROGRESS) };
  const drops = dropsOfWave(settings().IdleBaseDrop.Settings, { power, ...progress });
  const special = sumOf(drops.special);
  const perWave = addUp(
    { [HERO_EXP]: sumOf(drops.exp), [GOLD]: sumOf(drops.gold), [COMMON_FIND]: sumOf(drops.common) },
    Object.fromEntries(
      Object.entries(cfgMgr.getData('IdleArea')[area].Props).map(([id, share]) => [id, special * share]),
    ),
  );
  for (const { propID1, prob1 } of friendlyHelp()) perWave[propID1!] *= 1 + prob1!;
  // What comes rarely may come whole, or not yet.
  const found = Object.entries(perWave).map(([id, count]) => [id, Math.floor(count * waves + random())]);
  return Object.fromEntries(found.filter(([, count]) => count));
}

/** Buffs of factions by which exploration brings more of a prop. */
function friendlyHelp(): FactionBuffValue[] {
  const { onHook } = cfgMgr.getData('OrgEventSettings').buffShow.Settings;
  const held = onHook.map((buff) => dataMgr.getPlayerOBuff(cfgMgr.getData('OrganizeBuff')[buff].Organize, buff));
  return held.filter((value) => value !== null);
}
