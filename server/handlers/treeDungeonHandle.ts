/** The world tree: gates for three teams in turn, whose stars add up to a daily blessing. */
import { BATTLETYPE } from '../../src/core/battleKinds';
import { cfgMgr } from '../../src/core/cfgMgr';
import { Constant } from '../../src/core/constants';
import { sum } from '../../src/core/sum';
import { toolMgr } from '../../src/core/toolMgr';
import { addUp, gain, spend, VIGOUR } from '../bags';
import { closeBattle, openBattle } from '../battles';
import { insist } from '../refusal';
import { wholeNumber } from '../requests';
import type { Family } from './family';
import { insistIsReady } from './GroupsHandler';

const MOST_STARS = 3;
const settings = () => cfgMgr.getData('dungeonSettings').treeDungeon.Settings;

export const treeDungeonHandle: Family<'treeDungeonHandle'> = {
  treeDungeonStartBattle(player, { gateInfo, groupID }, context) {
    const { gateStars } = player.playerData.treeDungeon;
    insist(wholeNumber(gateInfo, 0) <= gateStars.length && cfgMgr.getData('treeDungeon')[gateInfo]);
    insistIsReady(player, groupID, 3);
    const upProps = spend(player, { [VIGOUR]: settings().costVigours });
    const battle = { kind: BATTLETYPE.TREE_BATTLE, gateID: gateInfo, groupID };
    return { battleID: openBattle(player, context, battle).battleID, upProps };
  },

  /** Pays for each star once, and with the first one for the passage. The result is the number of stars. */
  treeDungeonBattle(player, { battleReport }, context) {
    const { treeDungeon } = player.playerData;
    const gate = Number(closeBattle(player, battleReport, BATTLETYPE.TREE_BATTLE, context).gateID);
    const stars = battleReport.report.result;
    const before = treeDungeon.gateStars[gate] ?? -1;
    insist(stars <= MOST_STARS);
    if (stars <= before) return { treeDungeon };
    treeDungeon.gateStars[gate] = stars;
    treeDungeon.totalStars = sum(treeDungeon.gateStars);
    const { FirstPass, Star1, Star2, Star3 } = cfgMgr.getData('treeDungeon')[gate];
    const earned = [addUp(FirstPass, Star1), Star2, Star3].slice(Math.max(before, 0), stars);
    return { treeDungeon, upProps: gain(player, addUp(...earned)) };
  },

  treeDungeonCalStarRewards(player, _record, { now }) {
    const { treeDungeon } = player.playerData;
    const { awardPoint, awards, dailyTime } = settings();
    const next = awardPoint.findIndex((point) => point > treeDungeon.totalStars);
    const tier = next < 0 ? awardPoint.length - 1 : next;
    const today = toolMgr.dayStart(now) + dailyTime * Constant.A_HOUR_TIME;
    const latest = now >= today ? today : today - Constant.A_DAAY_TIME;
    insist(tier > 0 && treeDungeon.lastGainTime < latest);
    treeDungeon.lastGainTime = now;
    return { treeDungeon, upProps: gain(player, awards[tier - 1]) };
  },
};
