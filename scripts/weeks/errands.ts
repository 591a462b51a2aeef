/** What a player does at each sitting before he marches: claims what waits, recruits, sells, buys, and sends explorers. */
import { heroIndex, isAway } from '../../server/bags';
import { getUpPools } from '../../server/handlers/callHeroesHotel';
import { exploreAlone } from '../../server/handlers/idleHandle';
import { computeFor, refillVigour } from '../../server/player';
import { cfgMgr } from '../../src/core/cfgMgr';
import { heroMgr } from '../../src/core/models/heroMgr';
import { dataMgr } from '../../src/core/store/dataMgr';
import { ask, clock, data, goods, has, heroes, isOpen, pass, player } from './life';
import { isLazy, posOf, team } from './team';

const HIRE_ANEW = 9213;
/** Heroes without a place in the team that are kept */
const SPARE = 12;
const MOST_SOLD = 10;
const RECRUITING = 120;
/** Stones that nobody needs more of for now */
const ENOUGH = 800;

/** What has gone on without the player */
export function catchUp(): void {
  refillVigour(player, clock.now);
  exploreAlone(player, clock.now);
  data.hotelDrawHeroes.UPRecords = getUpPools(clock.now);
}

/** The area with the stones that are missed, else with the notes: all pay the same but for their specialities. */
export function explore(): void {
  const rows = cfgMgr.getData('IdleArea');
  const areas = Object.keys(rows).filter((areaID) => ask('idleHandle.unlockIdleArea', { areaID }));
  exploreAlone(player, clock.now);
  const bringing = (prop: number) => areas.findLast((area) => rows[area].Props[prop]);
  const stones = [goods.breach, goods['star stones']].filter((stone) => has(stone) < ENOUGH);
  const wanted = [...stones, ...missedNotes(), goods.breach].map(bringing).find(Boolean) ?? areas.at(-1)!;
  if (Number(wanted) === data.idle.idleArea) ask('idleHandle.gainIdleProfit');
  else ask('idleHandle.chooseIdleArea', { areaID: wanted });
}

/** Of the professions in the team, those first that have the fewest for each of their heroes */
function missedNotes(): number[] {
  const { classProp } = heroMgr.settings.HeroSkills.Settings;
  const notes = team.map((hero) => classProp[heroMgr.getHeroRow(hero).Profession]);
  const share = (prop: number) => has(prop) / notes.filter((other) => other === prop).length;
  return [...new Set(notes)].sort((a, b) => share(a) - share(b));
}

export function claim(): void {
  const { heroes: met, runes, talents } = data.handbook;
  for (const [heroQuality, states] of Object.entries(met.heroQua))
    for (const heroID of Object.keys(states!)) ask('handbookHandle.gainHeroAward', { heroQuality, heroID } as never);
  for (const runeID of Object.keys(runes.runes)) ask('handbookHandle.gainRuneAward', { runeID } as never);
  for (const shortID of Object.keys(talents.talents)) ask('handbookHandle.gainTalentAward', { shortID } as never);
  while (ask('handbookHandle.gainTalentProgressAward'));
  while (ask('handbookHandle.gainRuneProgressAward'));
  ask('achiveHandler.getAchiveData');
  for (const recordName of Object.keys(data.achiveRecords)) while (ask('achiveHandler.achiveReward', { recordName }));
  const mails = ask('mailGiftCodeHandle.getAllMailsInfo')?.mails ?? {};
  for (const mailID of Object.keys(mails)) ask('mailGiftCodeHandle.gainMail', { mailID });
  data.sevenDay.forEach((_, dayIndex) => ask('inviteCodeHandler.gainSevenDayReward', { dayIndex }));
  claimTasks();
  for (const propID of [831, 832, 835])
    if (has(propID) > 0) ask('playerHandler.useBagProp', { propID, useNum: has(propID), useParam: '' });
}

function claimTasks(): void {
  const activity = 'battlePass';
  const tasks = ask('taskshandler.getTasksInfo', { activity })?.tasks;
  if (!tasks) return;
  for (const type of ['day', 'season'] as const)
    for (const id of Object.keys(tasks[type].tasks)) {
      ask('taskshandler.getTasksRewardsWithMutiple', { activity, type, idList: [id] });
    }
  const pass = ask('taskshandler.getActivityBaseInfo', { activity })!.result as { value: number; id: string };
  const [year, month] = pass.id.split('-');
  const levels = cfgMgr.getData(`pass${year.slice(2)}${month.padStart(2, '0')}` as 'pass2701') ?? {};
  const reached = Object.entries(levels).findLast(([, { progress }]) => progress <= pass.value);
  if (reached) ask('taskshandler.getTreeRewards', { activity, id: reached[0] });
}

/** The drawn first, then those for hire. */
export function recruit(): void {
  const free = () => player.heroBag.maxNum - heroes().length;
  ask('callHeroesHotel.resetDailyRefreshTimes');
  ask('callHeroesHotel.resetFreeDrawHero');
  const pool = { UpPoolName: 'UP_1', poolID: data.hotelDrawHeroes.UPRecords?.UP_1?.ID ?? '' };
  while (data.hotelDrawHeroes.currentDrawTimes < 2 && free() > 0 && ask('callHeroesHotel.drawFreeHero', pool));
  while (free() > 0 && ask('callHeroesHotel.drawHeroCards', { drawTimes: 1, costProp: goods.letters, ...pool }));
  while (free() > 4 && ask('callHeroesHotel.drawHeroCards', { drawTimes: 5, costProp: goods.diamonds, ...pool }));
  for (const awardIndex of [5, 4, 3, 2, 1, 0]) ask('callHeroesHotel.hotelGetExtraAward', { awardIndex });
  hire();
  while (ask('callHeroesHotel.refreshHires')) hire();
  while (has(HIRE_ANEW) > 0 && has(goods.gold) > 50_000 && ask('callHeroesHotel.refreshHiresByProp')) hire();
  pass(RECRUITING);
}

/** Who is good, and later also who is only worth breach stones */
function hire(): void {
  computeFor(player, clock.now);
  for (const offer of dataMgr.getHireHerosData()) {
    if (!offer || offer.currency !== goods.gold || offer.heroPrice > 0.5 * has(goods.gold)) continue;
    const isGood = ['SR', 'SSR', 'UR'].includes(heroMgr.getHeroQuality(offer.heroData));
    const isTrade = mayDo('empireSell') && has(goods.gold) > 200_000;
    if (!isGood && !isTrade && heroes().length > 15) continue;
    ask('callHeroesHotel.buyHireHero', { ...offer, costNum: offer.heroPrice });
  }
}

/** Those whom nobody needs, the cheapest first */
export function sell(): void {
  const kinds = new Set(team.map((hero) => String(hero.b[heroIndex.ID])));
  const spare = heroes()
    .filter((hero) => !kinds.has(String(hero.b[heroIndex.ID])) && !isAway(player, posOf(hero)))
    .filter((hero) => heroMgr.getHeroQuality(hero) !== 'UR')
    .sort((a, b) => heroMgr.calHeroPrice(a) - heroMgr.calHeroPrice(b));
  while (spare.length > SPARE) {
    const sellHeroes = spare.splice(0, Math.min(MOST_SOLD, spare.length - SPARE)).map(posOf);
    ask('captainSellHeroHandle.sellHeroes', { sellHeroes });
  }
}

/** What goblins sell for gold, and the lot that costs nothing */
export function shop(): void {
  ask('goblinShopHandler.shopStoreResetDaily');
  data.goblinShop!.store!.goods.forEach((good, buyPos) => {
    if (good?.currency === goods.gold && good.price < 0.1 * has(goods.gold))
      ask('goblinShopHandler.buyStoreGood', { buyPos });
  });
  ask('goblinShopHandler.refreshDrawTimes');
  const dropPos = data.goblinShop!.draws!.drawsShow.indexOf(null);
  if (dropPos >= 0 && dataMgr.getDrawPrice() === 'AD') ask('goblinShopHandler.shopDrawAGood', { dropPos });
}

/** At its door, a mode that is open; a lazy player passes by. */
export const mayDo = (feature: string): boolean => !isLazy && isOpen(feature);
