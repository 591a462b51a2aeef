/** What surrounds a battle on a layer of the snow dungeon. */
import { BATTLETYPE } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { notice } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import { getBattleReport } from '../fights/battleReport';
import type { Fight } from '../fights/fight';
import { serverMgr } from '../net/serverMgr';
import { gameScene } from '../shell/gameScene';

export const TIRED = '已超过最大挑战次数';
export const HUNGRY = '体力补给不足!';

export const snowBattle: Fight = {
  challenge: {
    intoPage: 'snow',
    teams: 'single',
    sweep: {
      isOffered: ({ gateNum = 0 }) => dataMgr.getSnowDungeon().nowLayer > gateNum,
      refusal: () => (isTired() ? TIRED : null),
      ask({ gateNum = 0 }, success, failure) {
        serverMgr.mopUpSnowGate(gateNum, success, (reply) => {
          if (lacksVigour(gateNum)) notice(HUNGRY);
          failure(reply);
        });
      },
    },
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

const settings = () => cfgMgr.getData('dungeonSettings').snowDungeon.Settings;

/** Whether the day's challenges are used up */
export const isTired = (): boolean => dataMgr.getSnowDungeon().todayChallenge >= settings().dailyChallengeTimes;
export const lacksVigour = (layer: number): boolean => !(dataMgr.getPowerNum() >= settings().costVigour[layer]!);
