/** What surrounds the battles of a run through a vein, in which three teams take turns until nobody stands. */
import { LAST_TEAM } from '../battle/replay';
import { BATTLETYPE } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { CURRENCY_ID } from '../core/constants';
import { managers } from '../core/managers';
import type { LineUpGroup } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import { toolMgr } from '../core/toolMgr';
import type { EndedBattle, Fight } from '../fights/fight';
import { gameScene } from '../shell/gameScene';

const KIND = BATTLETYPE.VEIN_BATTLE;
const COST = 40;
const LAST_LAYER = 10;

export const veinBattle: Fight = {
  challenge: {
    intoPage: 'vein',
    teams: 'three',
    copyTeams: saveVeinTeam,
    areTeamsFixed: () => managers.veinMgr.getChallengeLayer() !== 0,
    cost: () => COST,
    sweep: {
      isOffered: () => managers.veinMgr.getChallengeLayer() === 0 && bestLayer() > 0,
      refusal() {
        const costs = cfgMgr.getData('dungeonSettings').goldVein.Settings.costPower!.slice(0, bestLayer() + 1);
        const cost = costs.reduce((sum, each) => sum + each, 0);
        return dataMgr.getPropNumById(CURRENCY_ID.VIGOUR) < cost ? '体力不足!' : null;
      },
      ask: (_challenge, ...answer) => managers.veinMgr.mopUpVein(...answer),
    },
    refusal: chooseFirstTeam,
    enter: () => ({ battleType: KIND }),
  },
  question: '是否退出矿脉挑战,进度将不会保存!',
  report: ({ battleMgrObj }) =>
    battleMgrObj.getIsWin() ? (...answer) => managers.veinMgr.veinReportResult(...answer) : undefined,
  result: {
    // After a defeat another team may go on.
    show: (page) => page.showTip(page.isWin || managers.veinMgr.judgeAlive(false) ? 'continue' : 'close'),
    givesRewards: true,
    refused: '网络连接出错',
    waits: true,
    goesOn(ended) {
      const { veinMgr } = managers;
      if (veinMgr.getChallengeLayer() === LAST_LAYER || !veinMgr.judgeAlive(false)) return false;
      nextVeinBattle(ended);
      return true;
    },
  },
  leave: () => gameScene.openPage('page_vein'),
};

/** A vein is fought with copies, whose heroes stay hurt. */
function saveVeinTeam(): void {
  const kind = BATTLETYPE.GATE_BATTLE;
  const group = dataMgr.getEditTeamsNum(kind);
  managers.veinMgr.setGroup({ [group]: toolMgr.clone(dataMgr.getTeam(kind, group)) });
}

/** The best layer of the vein that the player looks at. */
function bestLayer(): number {
  const { goldLayer, diamondLayer } = dataMgr.getVeinDungeon();
  return managers.veinMgr.getBattleType() === 'gold' ? goldLayer : diamondLayer;
}

/** Lets the first team fight that still can; the others' turns are over. */
function chooseFirstTeam(): string | null {
  const { veinMgr } = managers;
  const { order, teams } = dataMgr.getTeam(KIND, dataMgr.getEditTeamsNum(KIND));
  const lives = (team: number) => dataMgr.judgeLineUpIsAlive(teams.find((each) => each?.index === team));
  const place = order.findIndex(lives);
  if (place < 0) return '请配置阵容!!';
  veinMgr.resetBatleTeamIndex();
  for (let passed = 0; passed < place; passed++) veinMgr.addBatleTeamIndex();
  dataMgr.setEditOrderNum(KIND, order[place]!);
  return null;
}

/** The same team fights on while one of it stands, then the next that can. */
function nextVeinBattle({ battleMgrObj }: EndedBattle): void {
  const { veinMgr } = managers;
  const group = dataMgr.getEditTeamsNum(KIND);
  const { order }: LineUpGroup = dataMgr.getTeam(KIND, group);
  const isUpAlive = () => dataMgr.judgeLineUpIsAlive(dataMgr.getLineUp(KIND, group));
  while (!isUpAlive() && veinMgr.getBatleTeamIndex() < LAST_TEAM) {
    veinMgr.addBatleTeamIndex();
    dataMgr.setEditOrderNum(KIND, order[veinMgr.getBatleTeamIndex()]!);
  }
  gameScene.intoBattle({ battleType: KIND, randomSeed: battleMgrObj.getBattleSeed() });
}
