/** The daily story run: its team, the enemy that waits at the next gate, and the ranking. */
import { Constant } from '../core/constants';
import { managers, type Reply } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import type { BeatenEnemy } from '../core/store/playerData';
import { getLatestReset } from '../core/store/runs';
import { toolMgr } from '../core/toolMgr';
import { clamp } from '../engine';
import type { StoryRank } from '../net/routes/runs';
import { serverMgr } from '../net/serverMgr';
import { readPass } from './chapters';
import { RunTeams } from './RunTeams';

const PAGE = 10;
const PAGES = 5;
/** For how many milliseconds the ranking stays as it was fetched: for the first hundred of the arena, and for all others */
const TOP_HUNDRED = 100;
const FRESH = { top: 10000, others: 300000 };

class StroyMgr extends RunTeams {
  private enemyInfo: BeatenEnemy | undefined = { roomID: 101, info: { hpList: [] } };
  private readonly teamSpace = [100];
  private rankData: Record<number, StoryRank[]> = {};
  private refreshRankTime = 0;
  private loginTime = Number.POSITIVE_INFINITY;

  /** After each login */
  init(): void {
    this.loginTime = Date.now();
    this.initTeams();
    this.enemyInfo = toolMgr.clone(dataMgr.getStoryData().enemyInfo);
  }

  /** Has the server close a run that an earlier day left open, and begin anew. */
  intoStroy(begun: (reply: any) => void, failed: Reply, nothingToDo: () => void): void {
    const entered = dataMgr.getStoryEnterTime();
    if (entered > getLatestReset()) {
      console.log('故事副本 is open');
      nothingToDo();
    } else if (entered !== dataMgr.getLastRewardTime()) serverMgr.newStoryDungeon(begun, failed);
    else nothingToDo();
  }

  /** Nobody goes on in a run of an earlier day. Where a device's clock is days ahead, only the login tells which that is. */
  hasDayEnded(): boolean {
    const reset = getLatestReset();
    const late = reset - dataMgr.getStoryEnterTime();
    return late >= 0 && (late < Constant.A_DAAY_TIME || this.loginTime <= reset);
  }

  getEnemyInfo(): BeatenEnemy | undefined {
    return this.enemyInfo;
  }

  setEnemyInfo(enemyInfo?: BeatenEnemy): void {
    if (enemyInfo) this.enemyInfo = enemyInfo;
  }

  getEnemyInfoID(): number | undefined {
    return this.enemyInfo?.roomID;
  }

  getTeamSpace(): number[] {
    return this.teamSpace;
  }

  getChapter(): number {
    return readPass(dataMgr.getStoryData().todayPass).chapter;
  }

  // The ranking

  /** Hands over a page of ten, from 0. The first request brings further pages too, later ones this page and the next. */
  getRankData(page: number, shown: (rows: StoryRank[]) => void, failed?: () => void): void {
    const isKnown = page in this.rankData;
    if (!isKnown && page >= PAGES) return;
    const first = PAGE * page;
    const asked = isKnown ? 2 : page === PAGES - 1 ? 1 : PAGES;
    const take = (rows: StoryRank[] = []) => {
      const brought = isKnown ? asked : clamp(Math.ceil(rows.length / PAGE), 1, PAGES);
      for (let i = 0; i < brought; i++) this.rankData[page + i] = rows.slice(PAGE * i, PAGE * (i + 1));
      shown(this.rankData[page]!);
    };
    serverMgr.getStoryDunRanking(first, first + PAGE * asked - 1, take, () => failed?.());
  }

  clearRankData(): void {
    const now = dataMgr.getTime();
    if (now <= this.refreshRankTime) return;
    const place = dataMgr.getArenaInfo().nowRankIndex;
    this.refreshRankTime = now + (place !== undefined && place <= TOP_HUNDRED ? FRESH.top : FRESH.others);
    this.rankData = {};
  }
}

export const stroyMgr = new StroyMgr();
managers.stroyMgr = stroyMgr;
