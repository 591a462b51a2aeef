/** What surrounds a battle on a layer of the snow dungeon. */
import { BATTLETYPE } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { dataMgr } from '../core/store/dataMgr';
import { getBattleReport } from '../fights/battleReport';
import type { Challenge, Fight } from '../fights/fight';
import { serverMgr } from '../net/serverMgr';
import { gameScene } from '../shell/gameScene';

export const snowBattle: Fight = {
  challenge: {
    intoPage: 'snow',
    teams: 'single',
    sweep: {
      isOffered: ({ gateNum = 0 }) => dataMgr.getSnowDungeon().nowLayer > gateNum,
      refusal: refuseLayer,
      ask: ({ gateNum }, ...answer) => serverMgr.mopUpSnowGate(gateNum!, ...answer),
    },
    refusal: refuseLayer,
    open: ({ gateNum }, group, ...answer) => serverMgr.snowChallenge(group, gateNum!, ...answer),
    refused: '在雪山迷失了方向',
    enter: ({ gateNum }, randomSeed) => ({ battleType: BATTLETYPE.SNOW_BATTLE, randomSeed, gateNum }),
  },
  question: '是否退出雪域挑战,体力将不会返还!',
  report({ battleMgrObj, gateNum }) {
    const report = getBattleReport(battleMgrObj, gateNum!);
    return (...answer) => serverMgr.snowBattleResult(report, ...answer);
  },
  result: { givesRewards: true, refused: '网络连接出错' },
  leave: () => gameScene.openPage('page_snow'),
};

/** What keeps the player from a layer, whether he fights or sweeps. Where a locked one opens, it asks for no vigour. */
export function refuseLayer({ gateNum: layer = 0 }: Pick<Challenge, 'gateNum'>): string | null {
  const { costVigour, dailyChallengeTimes } = cfgMgr.getData('dungeonSettings').snowDungeon.Settings;
  const { nowLayer, todayChallenge } = dataMgr.getSnowDungeon();
  if (todayChallenge >= dailyChallengeTimes) return '已超过最大挑战次数';
  return layer <= nowLayer && dataMgr.getPowerNum() < costVigour[layer]! ? '体力补给不足!' : null;
}
