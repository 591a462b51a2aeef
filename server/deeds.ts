/** What a player has done, as tasks count it. Every answered request comes by here. */
import type { Deed } from '../src/activities/activityRows';
import { MAP_GATE_STATES } from '../src/core/constants';
import type { RouteName } from '../src/net/routes/route';
import type { Player } from './player';
import { beginDay, progress } from './tasks';

type Deeds = Partial<Record<Deed, number>>;

/** The client tells how the battle came out; replays check it. */
const won = ({ battleReport }: any): Deeds => (battleReport.report.result > 0 ? { victories: 1 } : {});

/** Explorers hand over what they have found when it is fetched, and before they move on. */
const harvested = (_request: object, _player: Player, { upProps }: any): Deeds =>
  Object.keys(upProps).length > 0 ? { harvests: 1 } : {};

const deeds: Partial<Record<RouteName, (request: any, player: Player, reply: any) => Deeds>> = {
  'mapGatesHandler.reportGateBattle': ({ battleReport }) =>
    battleReport.report.result >= MAP_GATE_STATES.PASS ? { gates: 1, victories: 1 } : {},
  'TowerHandle.reportTowerBattle': won,
  // Whoever climbs slowly gets there without a star.
  'treeDungeonHandle.treeDungeonBattle': ({ battleReport }) =>
    battleReport.report.result >= 0 ? { victories: 1 } : {},
  'snowDungeonHandler.snowBattleResult': won,
  'runeDungeonHandle.runeDungeonResult': won,
  'storyDungeonHandler.reportStoryBattle': won,
  'endlessDHandler.reportEndlessDBattle': won,
  'taskshandler.getBattleRewards': () => ({ victories: 1 }),
  'veinDungeonHandler.veinGoldChallenge': () => ({ victories: 1 }),
  'veinDungeonHandler.veinDiamondChallenge': () => ({ victories: 1 }),
  'loopDHandler.challengeBOSS': ({ result }) => (result === 'win' ? { victories: 1 } : {}),
  'arenaPlayerHandle.reportArenaBattle': (_request, { playerId }, { arenaBattleRecord }) =>
    arenaBattleRecord.winer === playerId ? { victories: 1 } : {},
  'arenaPlayerHandle.changePlayerWarPoint': (_request, { playerId }, { warData }) =>
    warData.warRecords[0].winer === playerId ? { victories: 1 } : {},
  'idleHandle.gainIdleProfit': harvested,
  'idleHandle.chooseIdleArea': harvested,
  'loopDHandler.compeleLoopMission': () => ({ commissions: 1 }),
  'callHeroesHotel.drawHeroCards': ({ drawTimes }) => ({ recruits: drawTimes }),
  'callHeroesHotel.drawFreeHero': () => ({ recruits: 1 }),
  'callHeroesHotel.buyHireHero': () => ({ recruits: 1 }),
  'runeCultivate.strengthRune': () => ({ runes: 1 }),
  'organizeEventHandle.doEvent': () => ({ events: 1 }),
  'heroCultivate.makeHeroLevelUp': ({ upNum }) => ({ levels: upNum }),
  'heroCultivate.makeHeroBreachUp': () => ({ levels: 1 }),
  'goblinShopHandler.buyStoreGood': () => ({ purchases: 1 }),
  'goblinShopHandler.shopDrawAGood': () => ({ lots: 1 }),
  'heroCultivate.resetHeroSingleAttri': () => ({ washings: 1 }),
  'heroCultivate.resetHeroAllAttris': () => ({ washings: 1 }),
};

export function countDeeds(player: Player, route: string, request: object, reply: object, now: number): void {
  beginDay(player, now);
  const done = deeds[route as RouteName]?.(request, player, reply) ?? {};
  for (const [deed, times] of Object.entries(done)) progress(player, deed as Deed, times, now);
}
