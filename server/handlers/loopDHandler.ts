/** The adventurers' union: heroes away on commissions, the boss of the week, and a shop for what both bring. */
import { cfgMgr } from '../../src/core/cfgMgr';
import type { PropCounts, UnionRecord } from '../../src/core/store/playerData';
import { CODES } from '../../src/net/codes';
import { adUnionMgr } from '../../src/union/adUnionMgr';
import { UNLIMITED } from '../../src/union/unionRows';
import { addUp, afterCost, DIAMONDS, heroAt, isAway, spend, times } from '../bags';
import { deliver, sell } from '../contents';
import type { Context, Player } from '../player';
import { insist } from '../refusal';
import { entryAt, places, wholeNumber } from '../requests';
import { beginUnionDay, endOf, foundUnion, post, unionOf } from '../union';
import type { Family } from './family';

const TEAM = 6;
/** After so many refreshes the next one brings something good. */
const PATIENCE = 5;

const settings = () => cfgMgr.getData('LoopSettings');

export const loopDHandler: Family<'loopDHandler'> = {
  initPlayerLoopD(player, _request, context) {
    beginUnionDay(player, context.now);
    return { loopD: player.playerData.loopD ?? foundUnion(player, context) };
  },

  startLoopMission(player, { missionIndex, missionID, heroes, doLevel, timePlus }, { now }) {
    const mission = missionAt(openUnion(player, now), missionIndex);
    insist(!mission.startT && mission.ID === missionID);
    insist(wholeNumber(timePlus) <= settings().loopQuestAwards.Settings.Times[mission.Q]!);
    const team = places(heroes, TEAM);
    insist(team.every((pos) => !isAway(player, pos)));
    const sent = team.map((pos) => heroAt(player, pos));
    const met = adUnionMgr.getHeroSatisfyConditions(sent, mission.ASK).filter(({ result }) => result).length;
    insist(met > 0 && met === doLevel);
    Object.assign(mission, { startT: now, costT: mission.costT * timePlus, heroes: team, doL: met, timePlus });
    return { loopD: unionOf(player) };
  },

  /** Whoever asks for more time than is left pays for no more. */
  speedUpLoopMission(player, { missionIndex, speedUpTimes }, { now }) {
    const mission = missionAt(openUnion(player, now), missionIndex);
    const left = endOf(mission) - now;
    insist(mission.startT && left > 0, CODES.NOT_OK);
    const { advance, advanceTime } = settings().loopSettings.Settings;
    const units = Math.min(wholeNumber(speedUpTimes), Math.ceil(left / (1000 * advanceTime)));
    mission.startT -= 1000 * advanceTime * units;
    return { loopD: unionOf(player), upProps: spend(player, { [DIAMONDS]: advance * units }) };
  },

  /** Pays for the conditions that were met, and posts another commission in its place. */
  compeleLoopMission(player, { missionIndex }, context) {
    const loopD = openUnion(player, context.now);
    const mission = missionAt(loopD, missionIndex);
    insist(mission.startT && endOf(mission) <= context.now, CODES.NOT_OK);
    const awards = Object.values(settings().loopQuestAwards.Settings[mission.Q as 'S']).slice(0, mission.doL);
    loopD.dailyDo++;
    post(loopD, missionIndex, context.random);
    return { loopD, ...give(player, times(addUp(...awards), mission.timePlus ?? 1), context) };
  },

  /** Heroes who are away finish what they do. */
  refreshLoopMission(player, _request, { now, random }) {
    const loopD = openUnion(player, now);
    const open = [...loopD.missions.keys()].filter((place) => !loopD.missions[place]!.startT);
    insist(open.length > 0, CODES.NOT_OK);
    const upProps = spend(player, { [DIAMONDS]: settings().loopSettings.Settings.loopRefresh });
    const isLucky = loopD.reTimes % (PATIENCE + 1) === PATIENCE;
    for (const place of open) post(loopD, place, random, isLucky && place === open[0]);
    loopD.reTimes++;
    return { loopD, upProps };
  },

  /** Pays for all marks of the day that are reached and still wait: the record keeps only the highest. */
  gainDailyMissionNumAward(player, _request, context) {
    const loopD = openUnion(player, context.now);
    const reached = Object.entries(settings().loopAwards.Settings).filter(
      ([mark]) => Number(mark) > loopD.dailyGain && Number(mark) <= loopD.dailyDo,
    );
    insist(reached.length > 0, CODES.NOT_OK);
    loopD.dailyGain = Math.max(...reached.map(([mark]) => Number(mark)));
    return { loopD, ...give(player, addUp(...reached.map(([, props]) => props)), context) };
  },

  LoopDShopBuy(player, { goodID, buyNum }, context) {
    const { shopRecord } = openUnion(player, context.now);
    const row = Object.values(cfgMgr.getData('loopExchange')).find(({ GSID }) => GSID === Number(goodID));
    insist(row);
    const { GSID, BundleType, SellLimit } = row;
    const bought = (shopRecord[BundleType]?.[GSID] ?? 0) + wholeNumber(buyNum);
    insist(BundleType === UNLIMITED || bought <= Number(SellLimit), CODES.NOT_OK);
    shopRecord[BundleType] = { ...shopRecord[BundleType], [GSID]: bought };
    return { loopD: unionOf(player), report: sell(player, row, buyNum, context) };
  },

  /** Tickets are spent and taking part is rewarded however the battle ended. */
  challengeBOSS(player, { level, result, plusTimes }, context) {
    const loopD = openUnion(player, context.now);
    const { loopEntrance, loopAward, loopBossAward } = settings().loopBoss.Settings;
    insist(wholeNumber(level) <= loopD.BOSSLevel + 1);
    insist(result === 'win' || result === 'lose');
    const entries = wholeNumber(plusTimes);
    const spent = spend(player, times(entryAt(loopEntrance, level), entries));
    const isWin = result === 'win';
    if (isWin) loopD.BOSSLevel = Math.max(loopD.BOSSLevel, level);
    const won = give(player, times(addUp(loopAward[level]!, isWin ? loopBossAward[level]! : {}), entries), context);
    return { loopD, ...afterCost(spent, won) };
  },
};

function openUnion(player: Player, now: number): UnionRecord {
  beginUnionDay(player, now);
  return unionOf(player);
}

function missionAt({ missions }: UnionRecord, place: unknown) {
  const mission = missions[wholeNumber(place, 0)];
  insist(mission);
  return mission;
}

const give = (player: Player, props: PropCounts, context: Context) =>
  deliver(
    player,
    Object.entries(props).map(([ID, num]) => ({ type: 'prop', ID, num })),
    context,
  );
