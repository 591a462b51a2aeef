/** The story run and the endless run. */
import type { HeroRecord, LineUpSlot } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { EndlessRecord, PropCounts, StoryRecord, UserInfo } from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import { takeRewards } from './props';
import type { BattleReport, Id, OpenedBattle, Rewards } from './records';
import { route } from './route';

/** Bag positions of the heroes chosen for a run */
type Expedition = Record<string, 1>;

interface StoryReply {
  storyDungeon: StoryRecord;
}

interface EndlessReply {
  endlessDungeon: EndlessRecord;
}

/** A row of the story ranking. */
export interface StoryRank extends Pick<StoryRecord, 'topPass'> {
  userInfo: Omit<UserInfo, 'reNameTimes'>;
  useHeroes: NonNullable<StoryRecord['myRank']>['useHeroes'];
}

declare module './route' {
  interface Routes {
    storyDungeonHandler: {
      newStoryDungeon(): StoryReply & Rewards;
      enterStoryDungeon(request: { chapter: number; heroes: Expedition }): StoryReply;
      startStoryBattle(request: { selfTeamInfo: { heroes: LineUpSlot[] } }): OpenedBattle;
      reportStoryBattle(request: { battleReport: BattleReport }): StoryReply;
      quitStoryBattle(request: { playerId: string; battleID: number }): StoryReply;
      getStoryDunBuff(request: { chooseIndex: number }): StoryReply;
      refreshStoryDunBuff(): StoryReply & { upProps: PropCounts };
      closeStoryAndAward(): StoryReply & Rewards;
      gainChapterAwards(request: { chapter: number }): StoryReply & {
        report: { upProps?: PropCounts; addHeroes?: HeroRecord[] };
      };
    };
    worldMasterHandler: {
      /** Places count from 0; both are included. */
      getStoryDunRanking(request: { rankStart: number; rankEnd: number }): { rankingList?: StoryRank[] };
    };
    endlessDHandler: {
      initEndlessDungeon(): EndlessReply;
      enterEndlessD(request: { heroes: Expedition }): EndlessReply;
      weekRefreshEndlessD(): EndlessReply;
      gainEndlessD(): EndlessReply & { report: Rewards };
      endlessDBuy(request: { goodID: Id; buyTimes: number }): { report: Rewards };
      upEndLessDTech(request: { techID: Id }): EndlessReply & { upProps: PropCounts };
      resetEndLessDTech(): EndlessReply & { upProps: PropCounts };
      enterEndlessDRoom(request: { roomIndex: number }): EndlessReply;
      startEndlessDBattle(request: { heroes: LineUpSlot[] }): EndlessReply & OpenedBattle;
      quitEndlessDBattle(request: { battleID: number }): EndlessReply;
      reportEndlessDBattle(request: { battleReport: BattleReport }): EndlessReply;
      endlessDEventChoose(request: { chooseIndex: number; chooseEventID: Id }): EndlessReply;
      endlessDCampChoose(request: { choose: 'search' | 'rest' }): EndlessReply;
      refreshEndlessDBuffs(): EndlessReply & { upProps: PropCounts };
      pickAEndlessDBuff(request: { pickIndex: number }): EndlessReply;
      mopUpEndlessD(): EndlessReply & { report: Rewards };
    };
  }
}

export const runs = {
  /** Begins a new day, which settles what was left of the last. */
  newStoryDungeon: route('gameLogic_newStoryDungeon', [], (reply) => takeRewards(takeStory(reply))),
  enterStoryDungeon: route('gameLogic_enterStoryDungeon', ['chapter', 'heroes'], takeStory),
  startStoryBattle: route('gameLogic_startStoryBattle', (heroes: LineUpSlot[]) => ({ selfTeamInfo: { heroes } })),
  reportStoryBattle: route('gameLogic_reportStoryBattle', ['battleReport'], takeStory),
  quitStoryBattle: route('gameLogic_quitStoryBattle', ['playerId', 'battleID'], takeStory),
  getStoryDunBuff: route('gameLogic_getStoryDunBuff', ['chooseIndex'], takeStory),

  refreshStoryDunBuff: route('gameLogic_refreshStoryDunBuff', [], (reply) => {
    dataMgr.refreshProps(takeStory(reply).upProps);
    return reply;
  }),

  closeStoryAndAward: route('gameLogic_closeStoryAndAward', [], (reply) => takeRewards(takeStory(reply))),
  gainChapterAwards: route('gameLogic_gainChapterAwards', ['chapter'], (reply) => takeRewards(takeStory(reply).report)),
  getStoryDunRanking: route('gameWorld_getStoryDunRanking', ['rankStart', 'rankEnd'], ({ rankingList }) => rankingList),

  /** Has the record of the endless run made; whoever asks for it keeps it. */
  initEndlessDungeon: route('gameLogic_initEndlessDungeon', [], (reply) => reply.endlessDungeon),
  enterEndlessD: route('gameLogic_enterEndlessD', ['heroes'], (reply) => takeEndless(reply).endlessDungeon),
  weekRefreshEndlessD: route('gameLogic_weekRefreshEndlessD', [], takeEndless),
  /** Ends the run and pays for it; likewise below for the whole week's. */
  gainEndlessD: route('gameLogic_gainEndlessD', [], takeSettlement),
  mopUpEndlessD: route('gameLogic_mopUpEndlessD', [], takeSettlement),

  endlessDBuy: route('gameLogic_endlessDBuy', 'caller', (reply) => {
    const report = takeRewards(reply.report);
    toolMgr.showReward(report, false, 'shopping');
    return { ...reply, report };
  }),

  upEndLessDTech: route('gameLogic_upEndLessDTech', ['techID'], takeEndlessAndCounts),
  resetEndLessDTech: route('gameLogic_resetEndLessDTech', [], takeEndlessAndCounts),
  enterEndlessDRoom: route('gameLogic_enterEndlessDRoom', ['roomIndex'], takeEndless),
  startEndlessDBattle: route('gameLogic_startEndlessDBattle', ['heroes'], takeEndless),
  quitEndlessDBattle: route('gameLogic_quitEndlessDBattle', ['battleID'], takeEndless),
  reportEndlessDBattle: route('gameLogic_reportEndlessDBattle', ['battleReport'], takeEndless),
  endlessDEventChoose: route('gameLogic_endlessDEventChoose', ['chooseIndex', 'chooseEventID'], takeEndless),
  endlessDCampChoose: route('gameLogic_endlessDCampChoose', ['choose'], takeEndless),
  refreshEndlessDBuffs: route('gameLogic_refreshEndlessDBuffs', [], takeEndlessAndCounts),
  pickAEndlessDBuff: route('gameLogic_pickAEndlessDBuff', ['pickIndex'], takeEndless),
};

function takeStory<R extends StoryReply>(reply: R): R {
  dataMgr.setStoryData(reply.storyDungeon);
  return reply;
}

function takeEndless<R extends EndlessReply>(reply: R): R {
  dataMgr.setEndlessData(reply.endlessDungeon);
  return reply;
}

function takeEndlessAndCounts(reply: EndlessReply & { upProps: PropCounts }) {
  dataMgr.refreshProps(takeEndless(reply).upProps);
  return reply;
}

function takeSettlement(reply: EndlessReply & { report: Rewards }) {
  return { ...takeEndless(reply), report: takeRewards(reply.report) };
}
