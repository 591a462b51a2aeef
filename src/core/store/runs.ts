/** The story run and the endless run, whose heroes carry their hit points from battle to battle. */
import { BATTLETYPE } from '../battleKinds';
import { Constant } from '../constants';
import { managers } from '../managers';
import { methodsOf } from '../methods';
import type { HeroRecord, Maybe } from '../records';
import { toolMgr } from '../toolMgr';
import type { DataMgr } from './dataMgr';
import type { EndlessRecord, EndlessRoomNode, Roster, StoryRecord } from './playerData';

const TEN_HOURS = 10 * Constant.A_HOUR_TIME;

/** The last time that it was ten in the morning on the device: then the tower and the story run begin anew. */
export function getLatestReset(): number {
  const reset = toolMgr.dayStart(Date.now()) + TEN_HOURS;
  return Date.now() > reset ? reset : reset - Constant.A_DAAY_TIME;
}

export const runs = methodsOf<DataMgr>()({
  getStoryData(): StoryRecord {
    return this.playerData.storyDungeon;
  },

  setStoryData(record?: StoryRecord): void {
    if (!record) return;
    this.playerData.storyDungeon = record;
    managers.stroyMgr.setEnemyInfo(record.enemyInfo);
  },

  /** Hit-point rate of the hero at a bag position; nothing when it is not on the run's list. */
  getStoryHeroesHp(pos: number): number | undefined {
    const { heroes } = this.playerData.storyDungeon;
    return heroes ? heroes[pos] : warnNoRoster();
  },

  /** Copies of the run's heroes that are not in its line-up, with their rates. The fallen are always among them. */
  getStoryHeroes(): HeroRecord[] {
    return this.getResting(BATTLETYPE.STROY_BATTLE, this.playerData.storyDungeon.heroes, this.heroBag.heroes);
  },

  /** Whether the hero at a bag position is on the run's list. */
  getStoryHeroNoStarUp(pos: number): boolean {
    return pos in (this.playerData.storyDungeon.heroes ?? {});
  },

  /** Whether a new run may begin: none was entered yet, or the last is settled and from before the last reset. */
  getNewEnterStory(): boolean {
    const { lastEnterTime, lastAwardTime } = this.playerData.storyDungeon;
    return !lastEnterTime || (lastEnterTime === lastAwardTime && lastEnterTime < getLatestReset());
  },

  getStoryEnterTime(): number {
    return this.playerData.storyDungeon.lastEnterTime ?? 0;
  },

  getLastRewardTime(): number | undefined {
    return this.playerData.storyDungeon.lastAwardTime;
  },

  setLastRewardTime(time?: number): void {
    if (time) this.playerData.storyDungeon.lastAwardTime = time;
  },

  /** The record of the endless run; it may still be on its way right after entry. */
  getEndlessData(): EndlessRecord | undefined {
    return this.playerData.endlessDungeon;
  },

  setEndlessData(record?: EndlessRecord): void {
    if (!record) return;
    managers.endLessMgr.setNewHeroID(this.juageEndlessGetNewHero(record));
    this.playerData.endlessDungeon = record;
  },

  /** The first hero of an event that the new record has and the stored one lacks. */
  juageEndlessGetNewHero(record: EndlessRecord): string | null {
    const held = this.playerData.endlessDungeon?.eventGetHeroes ?? {};
    return Object.keys(record.eventGetHeroes ?? {}).find((id) => typeof held[id] !== 'number') ?? null;
  },

  getEndLessTech(): EndlessRecord['tech'] {
    return this.playerData.endlessDungeon?.tech ?? {};
  },

  getEndLessBuffs(): EndlessRecord['towerBuffs'] {
    return this.playerData.endlessDungeon?.towerBuffs ?? {};
  },

  getEndLessEventBuffs(): EndlessRecord['towerEventBuffs'] {
    return this.playerData.endlessDungeon?.towerEventBuffs ?? {};
  },

  getEndlessNowLayer(): number {
    return this.playerData.endlessDungeon?.nowLayer ?? 0;
  },

  /** Of all that the run draws. */
  getEndlessSeed(): number | undefined {
    return this.playerData.endlessDungeon?.towerSeed;
  },

  getEndlessMap(): EndlessRoomNode[] {
    return this.playerData.endlessDungeon?.towerMap ?? [];
  },

  getNowRoomIndex(): number | undefined {
    return this.playerData.endlessDungeon?.nowRoomIndex;
  },

  getEndlessNowRoomData(): EndlessRoomNode | undefined {
    return this.getEndlessMap()[this.getNowRoomIndex()!];
  },

  getEndlessHeroesHp(pos: number): number | undefined {
    const { heroes, eventGetHeroes } = this.playerData.endlessDungeon ?? {};
    return heroes ? heroes[pos] || eventGetHeroes?.[pos] : warnNoRoster();
  },

  getEndlessHeroes(): HeroRecord[] {
    const kind = BATTLETYPE.ENDLESS_BATTLE;
    const { heroes, eventGetHeroes } = this.playerData.endlessDungeon ?? {};
    return [
      ...this.getResting(kind, heroes, this.heroBag.heroes),
      ...this.getResting(kind, eventGetHeroes, managers.endLessMgr.getEventHeroesBag()),
    ];
  },

  getResting(
    kind: BATTLETYPE.STROY_BATTLE | BATTLETYPE.ENDLESS_BATTLE,
    roster: Roster = {},
    bag: Record<number, Maybe<HeroRecord>>,
  ): HeroRecord[] {
    const fighting = this.getLineUp(kind, 1)?.heroes ?? [];
    const resting: HeroRecord[] = [];
    for (const [key, hp] of Object.entries(roster)) {
      const hero = bag[Number(key)];
      if (!hero || (hp !== 0 && fighting.some(({ pos }) => pos === Number(key)))) continue;
      resting.push({ ...toolMgr.clone(hero), hp });
    }
    return resting;
  },
});

function warnNoRoster(): 0 {
  console.error('!没有出征名单');
  return 0;
}
