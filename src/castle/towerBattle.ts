/** What surrounds a battle in a room of the tower, whose teams don't leave it until all is over. */
import { leftInRoom } from '../battle/outcome';
import { BATTLETYPE, TEAMNAME } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import type { Reply } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import { getBattleReport } from '../fights/battleReport';
import type { EndedBattle, Fight, Report } from '../fights/fight';
import type { panel_challenge } from '../fights/screens/panel_challenge';
import { languageMgr } from '../i18n/languageMgr';
import { serverMgr } from '../net/serverMgr';
import { gameScene } from '../shell/gameScene';
import { nextEscapeBuff } from './towerRules';

/** The kind whose line-ups the challenge dialog edits */
const EDITED = BATTLETYPE.GATE_BATTLE;

export const towerBattle: Fight = {
  challenge: { intoPage: 'tower', teams: 'three', goThere: intoTower },
  question: warnOfShame,
  flee: (lost) => gameScene.openPage('page_challengeLayer', { isRefresh: false, ...lost }),
  report: reportTower,
  result: { refusedToWinner: '网络连接出错' },
  leave: (_, battleIsWin) => gameScene.openPage('page_challengeLayer', { isRefresh: false, battleIsWin }),
};

/** Whoever flees is ashamed, a little more each time. */
function warnOfShame(): string {
  const buff = nextEscapeBuff();
  if (!buff) return '你已经不能更胆怯了，是否逃跑？';
  const share = Math.floor(cfgMgr.getData('RoomBuff')[buff]!.Value!.certainProb! / 10);
  return `逃跑后将获得胆怯效果，场上英雄造成伤害降低${share}％，可叠加`;
}

function intoTower(dialog: panel_challenge): void {
  dialog.saveOrder(
    (isChanged) => {
      if (isChanged) dialog.closeClick();
      if (judgeTeamHaveHero()) intoLayer(dialog);
      else dialog.notice('请配置阵容!!');
    },
    () => dialog.notice('更新阵容失败,请退出重试!'),
  );
}

function judgeTeamHaveHero(): boolean {
  const { teams } = dataMgr.getTeam(EDITED, dataMgr.getEditTeamsNum(EDITED));
  return teams.slice(0, 3).some((team) => !!team?.heroes.length);
}

function intoLayer(dialog: panel_challenge): void {
  const layerNum = dialog.challengeData.gateNum!;
  const enter = (success: Reply, failure: Reply) =>
    serverMgr.enterTower(layerNum, dataMgr.getEditTeamsNum(EDITED), success, failure);
  const open = () => {
    if (dialog.node.active) dialog.closeClick();
    gameScene.openPage('page_challengeLayer', { layerNum, isRefresh: true });
  };
  dialog.showTips(
    languageMgr.getManyStateInfo('tip', 'tip')[0],
    () => dialog.ask(enter, open),
    () => {},
  );
}

/** The heroes go on as hurt as they are, and so do the enemies whom they couldn't beat. */
function reportTower({ battleMgrObj, gateNum }: EndedBattle): Report {
  const team = dataMgr.getOrderNum();
  dataMgr.saveTowerTroopBlood(battleMgrObj, TEAMNAME.PLAYER, team);
  const { heroes } = dataMgr.getLineUp(BATTLETYPE.TOWER_BATTLE, 1, team)!;
  const enemies = battleMgrObj.getIsWin() ? null : leftInRoom(battleMgrObj);
  const report = getBattleReport(battleMgrObj, gateNum!, { battleTeam: team });
  return (...answer) => serverMgr.reportTowerBattle(report, heroes, enemies, ...answer);
}
