/** What surrounds the battles of a run through a vein, in which three teams take turns until nobody stands. */
import { LAST_TEAM } from '../battle/replay';
import { BATTLETYPE } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { CURRENCY_ID } from '../core/constants';
import type { LineUpGroup } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import { sum } from '../core/sum';
import { toolMgr } from '../core/toolMgr';
import type { EndedBattle, Fight } from '../fights/fight';
import { gameScene } from '../shell/gameScene';
import { veinMgr } from './veinMgr';

const KIND = BATTLETYPE.VEIN_BATTLE;
const COST = 40;
const LAST_LAYER = 10;

export const veinBattle: Fight = {
  challenge: {
    intoPage: 'vein',
    teams: 'three',
    copyTeams: saveVeinTeam,
    areTeamsFixed: () => veinMgr.getChallengeLayer() !== 0,
    cost: () => COST,
    sweep: {
      isOffered: () => veinMgr.getChallengeLayer() === 0 && bestLayer() > 0,
      refusal() {
        if (veinMgr.getBattleType() === 'diamond' && dataMgr.getVeinDungeon().diamonds <= 0) return '余量不足';
        const costs = cfgMgr.getData('dungeonSettings').goldVein.Settings.costPower!.slice(0, bestLayer() + 1);
        return dataMgr.getPropNumById(CURRENCY_ID.VIGOUR) < sum(costs) ? '体力不足!' : null;
      },
      ask: (_challenge, ...answer) => veinMgr.mopUpVein(...answer),
    },
    refusal: beginRun,
    enter: () => ({ battleType: KIND }),
  },
  question: '是否退出矿脉挑战,进度将不会保存!',
  report: ({ battleMgrObj }) =>
    battleMgrObj.getIsWin() ? (...answer) => veinMgr.veinReportResult(...answer) : undefined,
  result: {
    // After a defeat another team may go on.
    show: (page) => page.showTip(page.isWin || veinMgr.judgeAlive(false) ? 'continue' : 'close'),
    givesRewards: true,
    refused: '网络连接出错',
    waits: true,
    goesOn(page) {
      if (veinMgr.getChallengeLayer() === LAST_LAYER || !veinMgr.judgeAlive(false)) return false;
      page.nextVeinBattle();
      return true;
    },
    next: nextVeinBattle,
  },
  leave: () => gameScene.openPage('page_vein'),
};

/** A vein is fought with copies, whose heroes stay hurt. */
function saveVeinTeam(): void {
  const kind = BATTLETYPE.GATE_BATTLE;
  const group = dataMgr.getEditTeamsNum(kind);
  veinMgr.setGroup({ [group]: toolMgr.clone(dataMgr.getTeam(kind, group)) });
}

/** The best layer of the vein that the player looks at. */
function bestLayer(): number {
  const { goldLayer, diamondLayer } = dataMgr.getVeinDungeon();
  return veinMgr.getBattleType() === 'gold' ? goldLayer : diamondLayer;
}

/** Begins a run against fresh enemies with the first team that can fight; the turns of those before it are over. */
function beginRun(): string | null {
  const { order, teams } = dataMgr.getTeam(KIND, dataMgr.getEditTeamsNum(KIND));
  const lives = (team: number) => dataMgr.judgeLineUpIsAlive(teams.find((each) => each?.index === team));
  const place = order.findIndex(lives);
  if (place < 0) return '请配置阵容!!';
  veinMgr.setHpList();
  veinMgr.resetBatleTeamIndex();
  for (let passed = 0; passed < place; passed++) veinMgr.addBatleTeamIndex();
  dataMgr.setEditOrderNum(KIND, order[place]!);
  return null;
}

/** The same team fights on while one of it stands, then the next that can. */
function nextVeinBattle({ battleMgrObj }: EndedBattle): void {
  const group = dataMgr.getEditTeamsNum(KIND);
  const { order }: LineUpGroup = dataMgr.getTeam(KIND, group);
  const isUpAlive = () => dataMgr.judgeLineUpIsAlive(dataMgr.getLineUp(KIND, group));
  while (!isUpAlive() && veinMgr.getBatleTeamIndex() < LAST_TEAM) {
    veinMgr.addBatleTeamIndex();
    dataMgr.setEditOrderNum(KIND, order[veinMgr.getBatleTeamIndex()]!);
  }
  gameScene.intoBattle({ battleType: KIND, randomSeed: battleMgrObj.getBattleSeed() });
}
