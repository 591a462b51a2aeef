/** What surrounds a battle at a gate of the campaign. */
import { BATTLETYPE } from '../core/battleKinds';
import { MAP_DIFFCULTY_STATES, MAP_GATE_STATES } from '../core/constants';
import { localStorageMgr } from '../core/localStorageMgr';
import type { Reply } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import { gateIndex, isChapterDone } from '../core/store/mapProgress';
import { getBattleReport } from '../fights/battleReport';
import type { Fight } from '../fights/fight';
import type { page_battleResult } from '../fights/screens/page_battleResult';
import { serverMgr } from '../net/serverMgr';
import { gameScene } from '../shell/gameScene';
import { guideMgr } from '../shell/guideMgr';
import { isWide } from '../widgets/place';

/** Whoever was invited has done his duty once this map is passed; test servers then open their shop of diamonds. */
const INVITED_UNTIL = 5040;
const SHOP_MAP = 5020;
const { EASY } = MAP_DIFFCULTY_STATES;
const OFFLINE = '网络连接断开';

export const gateBattle: Fight = {
  challenge: {
    intoPage: 'gate',
    teams: 'single',
    // Only in wide windows does the team stand beside gates that are still locked.
    refusal({ gateNum = 1, mapIDNum }) {
      const state = dataMgr.getMapeRecordByID(mapIDNum!)[gateIndex(mapIDNum!, gateNum - 1)];
      return isWide() && !state ? '关卡未解锁' : null;
    },
    open: ({ gateNum = 1, mapIDNum }, group, ...answer) =>
      serverMgr.startChallengeGate(group, Number(mapIDNum), gateIndex(mapIDNum!, gateNum - 1), ...answer),
    refused: '关卡怪物异常消失，请退出后重试！',
    enter: ({ gateNum = 1, mapIDNum, enemiesInof }, randomSeed) => ({
      battleType: BATTLETYPE.GATE_BATTLE,
      randomSeed,
      mapID: Number(mapIDNum),
      gateNum: gateNum - 1,
      gateConfig: enemiesInof,
      diff: localStorageMgr.getLocal_mapDiffcultState(),
    }),
  },
  question: '是否放弃挑战',
  flee: () => gameScene.openPage('page_mapGate', { mapIDNum: gameScene.mapID }),
  report({ battleMgrObj, mapID, gateNum }) {
    const report = getBattleReport(battleMgrObj, `${mapID}|${gateIndex(mapID!, Number(gateNum))}`);
    return (success, failure) => {
      const heard: Reply = (rewards) => {
        // The way to the next map may be free now.
        gameScene.askOpenMap();
        success(rewards);
      };
      serverMgr.reportGateBattle(report, heard, failure);
    };
  },
  result: { show: showGate, givesRewards: true, refused: OFFLINE },
  leave: ({ mapID }) => returnToGates(Number(mapID)),
};

function showGate(page: page_battleResult): void {
  const stars = page.showStar();
  const { mapID, gateNum } = page.ended;
  const best = dataMgr.getMapeRecordByID(mapID!)[gateIndex(mapID!, Number(gateNum))]!;
  page.noReward.active = stars + MAP_GATE_STATES.PASS <= best;
  if (page.isWin) page.beImpatient(OFFLINE);
}

/** The campaign goes on at the gates of the map, with everything that the last one has opened. */
function returnToGates(mapIDNum: number): void {
  gameScene.clearFog();
  gameScene.askOpenMap();
  dataMgr.openNoticeData();
  gameScene.openPage('page_mapGate', { mapIDNum }, () => {
    if (gameScene.judgeStaticEventTiming()) return;
    if (!dataMgr.judgeTeamChange()) guideMgr.judgeStartGuide();
  });
  gameScene.clickWorldBanner(undefined, 1);
  if (isChapterDone(INVITED_UNTIL, EASY) && dataMgr.getBeInvite() && !dataMgr.getInviteMissionDone()) {
    serverMgr.completeInviteMission();
  }
  if (serverMgr.getIsTest() && isChapterDone(SHOP_MAP, EASY)) gameScene.sideBanner(undefined, 'left', true, 1);
  gameScene.refreshDifficulty();
}
