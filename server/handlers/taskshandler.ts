/** Tasks, the pass, and the festivals with their battles, their shop, their pool and their tree. */
import type { PassRow } from '../../src/activities/activityRows';
import { isTaskTime } from '../../src/activities/activityTime';
import { getStage, readChallenges } from '../../src/activities/trial';
import { cfgMgr } from '../../src/core/cfgMgr';
import { DARK_GOLD } from '../../src/core/constants';
import type { RewardEntry } from '../../src/core/records';
import { CODES } from '../../src/net/codes';
import type { Id } from '../../src/net/routes/records';
import {
  countExchanged,
  countOpenDays,
  describe,
  hasPaidPass,
  insistIsOn,
  passOf,
  springOf,
  trialOf,
} from '../activities';
import { afterCost, spend, times } from '../bags';
import { pickKey } from '../chances';
import { deliver, sell } from '../contents';
import type { Context, Player } from '../player';
import { insist } from '../refusal';
import { entryAt, wholeNumber } from '../requests';
import { beginDay, claimTasks, type TaskList } from '../tasks';
import type { Family } from './family';

export const taskshandler: Family<'taskshandler'> = {
  getActivityBaseInfo: (player, { activity }, context) => ({ result: describe(player, activity, context) }),

  // Tasks

  getTasksInfo(player, { activity }, { now }) {
    const { daily, spring, season } = beginDay(player, now);
    const isSpring = insistHasTasks(activity, now) === 'spring';
    return {
      tasks: { day: { tasks: isSpring ? spring : daily }, season: isSpring ? { ...season, tasks: {} } : season },
    };
  },

  getTasksRewardsWithMutiple(player, { activity, type, idList }, context) {
    const { now } = context;
    const owner = insistHasTasks(activity, now);
    insist((type === 'day' || (type === 'season' && owner === 'battlePass')) && Array.isArray(idList));
    const ids = idList.map(String);
    insist(ids.length > 0 && new Set(ids).size === ids.length);
    const list: TaskList = type === 'season' ? 'season' : owner === 'spring' ? 'spring' : 'daily';
    const rows = claimTasks(player, list, ids, now);
    for (const { ExpReward } of rows) passOf(player, now).value += ExpReward;
    const rewards = rows.flatMap(({ Reward = [] }) => Reward);
    return { result: deliver(player, rewards, context) };
  },

  // The pass, and the lucky tree

  getTreeRewards(player, { activity, id }, context) {
    if (activity === 'battlePass') return { result: claimLevels(player, id, context) };
    insist(activity === 'spring');
    return { result: claimNodes(player, id, context) };
  },

  // Festivals

  getSignRewards(player, { activity, id }, context) {
    insist(activity === 'spring');
    const { signed } = springOf(player, context.now);
    const days = Object.values(cfgMgr.getData('springSignInAwards')).slice(0, countOpenDays(context.now));
    insist(days.length > 0, CODES.NOT_OK);
    const day = 1 + days.findIndex(({ GSID }) => String(GSID) === String(id));
    insist(day > 0 && !signed.includes(day));
    signed.push(day);
    return { result: deliver(player, days[day - 1]!.Rewards, context) };
  },

  /** Only the client knows that a challenge was won; that it could be fought is known here too. */
  getBattleRewards(player, { activity, id }, context) {
    const { now } = context;
    const isThunder = activity === 'towerEquip';
    insist(isThunder || activity === 'spring');
    const { battle } = isThunder ? trialOf(player, now) : springOf(player, now);
    insistIsOn(cfgMgr.getData('activeSettings')[activity].Settings.battleTimeRange, now);
    const challenges = readChallenges(cfgMgr.getData(isThunder ? 'towerEquipBattles' : 'springBattles'), battle, now);
    const row = (isThunder ? getStage(challenges) : challenges).find(({ GSID }) => String(GSID) === String(id));
    insist(row && !row.over && !row.lock);
    battle.push(row.GSID);
    const gained = deliver(player, row.Rewards, context);
    return { result: { ...gained, baseInfo: describe(player, activity, context) } };
  },

  getExchangeRewards(player, { activity, goodID, buyTimes }, context) {
    insist(activity === 'towerEquip');
    const trial = trialOf(player, context.now);
    const row = entryAt(cfgMgr.getData('activeExchange'), goodID);
    const count = (countExchanged(trial)[row.GSID] ?? 0) + wholeNumber(buyTimes);
    insist(count <= Number(row.SellLimit));
    trial.bought[row.GSID] = { count, since: context.now };
    return { result: { ...sell(player, row, buyTimes, context), exchange: countExchanged(trial) } };
  },

  getDrawReward(player, { activity, costId, num }, context) {
    insist(activity === 'towerEquip' && (num === 1 || num === 5));
    const trial = trialOf(player, context.now);
    const { drawPoolElements, drawPoolSettings } = cfgMgr.getData('towerEquipSettings');
    const { drawCostPropID, drawPoolGain } = drawPoolSettings.Settings;
    const drawn = drawElements(trial.drawList, num, context);
    const spent = spend(player, { [costId]: num * entryAt(drawCostPropID, costId) });
    trial.drawList.push(...drawn);
    const elements = drawn.map((key) => drawPoolElements.Settings[key] as RewardEntry);
    const gain = { ...drawPoolGain, num: num * drawPoolGain.num };
    const gained = afterCost(spent, deliver(player, [gain, ...elements], context));
    // The last ones are out: the jar is filled again.
    if (trial.drawList.length === Object.keys(drawPoolElements.Settings).length) trial.drawList = [];
    return { result: { ...gained, drawList: trial.drawList } };
  },

  refreshDrawList(player, { activity }, { now }) {
    insist(activity === 'towerEquip');
    const trial = trialOf(player, now);
    const { refreshDrawPoolCost } = cfgMgr.getData('towerEquipSettings').drawPoolSettings.Settings;
    const upProps = spend(player, { [DARK_GOLD]: refreshDrawPoolCost });
    trial.drawList = [];
    return { result: { upProps, drawList: [] } };
  },
};

function insistHasTasks(activity: string, now: number): 'battlePass' | 'spring' {
  insist(activity === 'battlePass' || activity === 'spring');
  insist(isTaskTime(cfgMgr.getData('activeSettings')[activity].Settings.taskTimeRange!, now), CODES.NOT_OK);
  return activity;
}

/** All that is still open up to a level of the month's pass, of the paid rewards only for who has bought them */
function claimLevels(player: Player, id: Id, context: Context) {
  const pass = passOf(player, context.now);
  const [year, month] = pass.id.split('-');
  const table: Record<string, PassRow> =
    cfgMgr.getData(`pass${Number(year!.slice(2) + month!.padStart(2, '0'))}`) ?? {};
  const levels = Object.values(table);
  const level = entryAt(table, id);
  const reached = 1 + levels.indexOf(level);
  const paid = hasPaidPass(player, context) ? reached : 0;
  insist(pass.value >= level.progress && (pass.point1 < reached || pass.point2 < paid));
  const rewards = [
    ...levels.slice(pass.point1, reached).flatMap(({ RewardFree = [] }) => RewardFree),
    ...levels.slice(pass.point2, paid).flatMap(({ RewardVIP = [] }) => RewardVIP),
  ];
  pass.point1 = Math.max(pass.point1, reached);
  pass.point2 = Math.max(pass.point2, paid);
  return { ...deliver(player, rewards, context), battlePass: describe(player, 'battlePass', context) };
}

/** The gifts from the first one that still hangs on the tree up to the chosen one; an empty tree blossoms again. */
function claimNodes(player: Player, id: Id, context: Context) {
  const spring = springOf(player, context.now);
  const { point, pointTime } = spring;
  const nodes = Object.values(cfgMgr.getData('springTreeAwards'));
  const last = nodes.findIndex(({ GSID }) => String(GSID) === String(id));
  insist(last >= point);
  const spent = spend(player, times(nodes[last]!.cost, last - point + 1));
  const gifts = nodes
    .slice(point, last + 1)
    .flatMap((node) => (pointTime === 1 ? node.RewardFirst : node.RewardAfterFirst));
  const isEmpty = last === nodes.length - 1;
  Object.assign(spring, isEmpty ? { point: 0, pointTime: pointTime + 1 } : { point: last + 1 });
  const gained = afterCost(spent, deliver(player, gifts, context));
  return { ...gained, point: spring.point, pointTime: spring.pointTime };
}

/** Takes different elements out of what is left, by their odds. */
function drawElements(gone: string[], count: number, { random }: Context): string[] {
  const left = { ...cfgMgr.getData('towerEquipSettings').drawPoolProbs.Settings };
  for (const key of gone) delete left[key];
  insist(Object.keys(left).length >= count);
  return Array.from({ length: count }, () => {
    const key = pickKey(left, random);
    delete left[key];
    return key;
  });
}
