/** The snow dungeon: a few challenges a day for the flowers of the mountain. */
import { BATTLETYPE } from '../../src/core/battleKinds';
import { cfgMgr } from '../../src/core/cfgMgr';
import type { PropCounts, SnowRecord } from '../../src/core/store/playerData';
import { toolMgr } from '../../src/core/toolMgr';
import { gain, spend, VIGOUR } from '../bags';
import { closeBattle, openBattle } from '../battles';
import { pickKey } from '../chances';
import type { Context, Player } from '../player';
import { insist } from '../refusal';
import { wholeNumber } from '../requests';
import type { Family } from './family';
import { insistIsReady } from './GroupsHandler';

const settings = () => cfgMgr.getData('dungeonSettings').snowDungeon.Settings;

export const snowDungeonHandler: Family<'snowDungeonHandler'> = {
  snowDailyUpdate({ playerData: { snowDungeon } }, _record, { now }) {
    beginDay(snowDungeon, now);
    return { snowDungeon, upProps: {} };
  },

  snowChallenge(player, { groupID, layer }, context) {
    insist(cfgMgr.getData('snowDungeon')[wholeNumber(layer, 0)]);
    insistIsReady(player, groupID, 1);
    const upProps = payChallenge(player, layer, context.now);
    const { battleID } = openBattle(player, context, { kind: BATTLETYPE.SNOW_BATTLE, gateID: layer, groupID });
    return { battleID, snowDungeon: player.playerData.snowDungeon, upProps };
  },

  snowBattleResult(player, { battleReport }, context) {
    const { snowDungeon } = player.playerData;
    const layer = Number(closeBattle(player, battleReport, BATTLETYPE.SNOW_BATTLE, context).gateID);
    if (battleReport.report.result < 1) return { snowDungeon, upProps: {} };
    snowDungeon.nowLayer = Math.max(snowDungeon.nowLayer, layer + 1);
    return { snowDungeon, upProps: gain(player, findFlower(layer, context)) };
  },

  /** Sweeps a layer that was passed before. */
  mopUpSnowGate(player, { layer }, context) {
    const { snowDungeon } = player.playerData;
    insist(wholeNumber(layer, 0) < snowDungeon.nowLayer);
    const spent = payChallenge(player, layer, context.now);
    return { snowDungeon, upProps: { ...spent, ...gain(player, findFlower(layer, context)) } };
  },
};

function beginDay(record: SnowRecord, now: number): void {
  const today = toolMgr.dayStart(now);
  if (record.today0Time !== today) Object.assign(record, { today0Time: today, todayChallenge: 0 });
}

function payChallenge(player: Player, layer: number, now: number): PropCounts {
  const { snowDungeon } = player.playerData;
  const { costVigour, dailyChallengeTimes } = settings();
  beginDay(snowDungeon, now);
  insist(layer <= snowDungeon.nowLayer && snowDungeon.todayChallenge < dailyChallengeTimes);
  snowDungeon.todayChallenge++;
  return spend(player, { [VIGOUR]: costVigour[layer] });
}

const findFlower = (layer: number, { random }: Context): PropCounts => ({
  [pickKey(settings().layerAward[layer], random)]: 1,
});
