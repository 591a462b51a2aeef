/** What the server says unasked, and what the client tells it of battles that it was given to replay. */
import type { BattleInfo } from '../battle/replay';
import { EventType, eventMgr } from '../core/eventMgr';
import { managers, noticeType, type ReplayReport, warn } from '../core/managers';
import { methodsOf } from '../core/methods';
import { dataMgr } from '../core/store/dataMgr';
import { pomelo } from './pomelo';
import { RouteRule } from './routeRule';
import type { ServerMgr } from './serverMgr';

declare module '../core/eventMgr' {
  interface Events {
    'battleVerify.battleVerify': BattleInfo;
    'contractWar.ContractWar': { warContractInfo: { battleKey: string } };
  }
}

/** News of the game, by the names under which they come */
const news: Record<string, (body: any) => void> = {
  Achive: () => dataMgr.setAchiveDot(true),
  upVigour: (counts) => dataMgr.refreshProps(counts),
  updateUPPool: (pools) => {
    if (Object.keys(pools ?? {}).length > 0) dataMgr.setHotelUPRecords(pools);
  },
  helpCal: ({ battleInfo }) => eventMgr.dispatchEvent(EventType.battleVerify, 'battleVerify', battleInfo),
  notifyWar: (warContractInfo) => eventMgr.dispatchEvent(EventType.ContractWar, 'ContractWar', { warContractInfo }),
  GM_MSG: ({ worldHornData: { inWin, words } }) =>
    managers.noticeMgr.show(inWin ? noticeType.FORCEMSG : noticeType.MSG, words),
  // Written to the log alone
  youCheating: () => {},
  onFavoChange: ({ letterTimes, buffs, letters }) => {
    dataMgr.setLattterTimes(letterTimes);
    dataMgr.setNPCBuff(buffs);
    dataMgr.setLetters(letters);
  },
};

export const pushes = methodsOf<ServerMgr>()({
  /** Listens from the first boot of the login scene to the end of the run. */
  onEvent(): void {
    if (this.isInit) return;
    const lost = (): void => {
      if (this.gameServerIsGame()) this._isConnect2GameServer = false;
    };
    const left = (): void => {
      this._isConnect2GameServer = false;
    };
    const kicked = (): void => {
      if (!this.gameServerIsGame()) return;
      warn('强制下线,请稍后登录');
      this.backLogin();
    };
    const ofTheLine = { disconnect: lost, 'io-error': lost, close: lost, onLeave: left, onKick: kicked };
    const listeners: typeof news = { ...ofTheLine, ...news };
    for (const [name, listener] of Object.entries(listeners)) {
      pomelo.on(name, (body) => {
        console.log('push:', name, body);
        listener(body);
      });
    }
  },

  /** Tells how a replayed battle ended. */
  notifyHelpCal(...report: ReplayReport): void {
    const [gateID, battleID, groupID, battleTeam, result, bEndSeed, battleType, enemyInfo] = report;
    const battleReport = {
      playerId: managers.battleVerifyMgr.getBattleInfoPlayerId(),
      enemyInfo,
      caler: dataMgr.getPlayerID(),
      battleType,
      gateID,
      battleID,
      groupID,
      battleTeam,
      report: { result, bEndSeed },
    };
    this.notifyServer({ route: RouteRule.gameLogic_notifyHelpCal, paramentData: { battleReport } });
  },
});
