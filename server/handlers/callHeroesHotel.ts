/** The inn: heroes for hire, and heroes drawn from pools. */
import { Constant, CURRENCY_ID, LETTER, SEEDTYPE } from '../../src/core/constants';
import { heroMgr } from '../../src/core/models/heroMgr';
import type { Quality } from '../../src/core/models/heroRows';
import type { HeroRecord } from '../../src/core/records';
import { dataMgr } from '../../src/core/store/dataMgr';
import type { HireRecord, PropCounts, RecruitRecord, UpPoolRecords } from '../../src/core/store/playerData';
import { DRAW_CYCLE } from '../../src/core/store/recruiting';
import { toolMgr } from '../../src/core/toolMgr';
import { CODES } from '../../src/net/codes';
import type { Id } from '../../src/net/routes/records';
import { addHero, addUp, areTwins, DIAMONDS, gain, roomForHeroes, spend } from '../bags';
import { newSeed, pickWeighted } from '../chances';
import { makeSeeds } from '../newPlayer';
import type { Context, Player } from '../player';
import { insist } from '../refusal';
import { wholeNumber } from '../requests';
import type { Family } from './family';

const SIGN = CURRENCY_ID.HIRE_UPDATE_PROP;
const OFFERS = 6;
const CERTAIN = { SR: 10, SSR: 50 };
/** Milestones that bring a hero of some quality */
const randomHeroes: Record<number, Quality> = { 811: 'UR', 812: 'SSR', 813: 'SR', 814: 'R', 815: 'N' };

export const callHeroesHotel: Family<'callHeroesHotel'> = {
  /** Free once a day, then after an ad. */
  refreshHires({ playerData: { drawHeroCards } }, _record, context) {
    const kind = drawHeroCards.todayFreeTimes > 0 ? 'todayFreeTimes' : 'todayAdTimes';
    insist(drawHeroCards[kind] > 0, CODES.NOT_OK);
    drawHeroCards[kind]--;
    return { drawHeroCards: offerHeroes(drawHeroCards, context) };
  },

  refreshHiresByProp(player, _record, context) {
    const upProps = spend(player, { [SIGN]: 1 });
    return { drawHeroCards: offerHeroes(player.playerData.drawHeroCards, context), upProps };
  },

  /** Every midnight the inn has new guests. */
  resetDailyRefreshTimes({ playerData: { drawHeroCards } }, _record, context) {
    if (context.now >= drawHeroCards.nextRefreshTime) {
      const nextRefreshTime = toolMgr.nextDay(context.now);
      Object.assign(drawHeroCards, { todayFreeTimes: 1, todayAdTimes: 6, nextRefreshTime });
      offerHeroes(drawHeroCards, context);
    }
    return { drawHeroCards };
  },

  /** The hero comes from the server's own seeds; who saw another one, or another price, pays nothing. */
  buyHireHero(player, { order, heroData, currency, costNum }) {
    const offer = dataMgr.getHireHerosData()[wholeNumber(order, 0)];
    insist(offer && offer.currency === currency && offer.heroPrice === costNum);
    insist(areTwins(offer.heroData, heroData));
    const upProps = spend(player, { [offer.currency]: offer.heroPrice });
    dataMgr.bugDrawHeroCards(order);
    return { upProps, hireHero: addHero(player, offer.heroData) };
  },

  drawHeroCards(player, { drawTimes, costProp, UpPoolName, poolID }, context) {
    insist(drawTimes === 1 || drawTimes === 5);
    const { aDrawCost, tenDrawCost } = heroMgr.settings.HotelDrawHeroes.Settings;
    const price = Number(costProp) === LETTER ? { [LETTER]: drawTimes } : drawTimes === 1 ? aDrawCost : tenDrawCost;
    const upProps = spend(player, price);
    insist(roomForHeroes(player) >= drawTimes, CODES.ERROR_HEROBAG_NOT_ENOUGH);
    const addHeroes = Array.from({ length: drawTimes }, () => drawHero(player, UpPoolName, poolID, context));
    return { hotelDrawHeroes: player.playerData.hotelDrawHeroes, upProps, addHeroes };
  },

  resetFreeDrawHero(player, _record, { now }) {
    beginDraws(player, now);
    return { hotelDrawHeroes: player.playerData.hotelDrawHeroes };
  },

  /** The first single draw of a cycle is free, the second costs half. */
  drawFreeHero(player, { UpPoolName, poolID }, context) {
    const { hotelDrawHeroes } = player.playerData;
    const { currentDrawTimes } = hotelDrawHeroes;
    insist(currentDrawTimes < 2);
    const half = heroMgr.settings.HotelDrawHeroes.Settings.aDrawCost[DIAMONDS] / 2;
    const upProps = spend(player, { [DIAMONDS]: currentDrawTimes === 0 ? 0 : half });
    if (currentDrawTimes === 0) hotelDrawHeroes.lastFreeTime = context.now;
    hotelDrawHeroes.currentDrawTimes++;
    return { addHero: drawHero(player, UpPoolName, poolID, context), hotelDrawHeroes, upProps };
  },

  /** Claims a milestone, and those before it that are still open. */
  hotelGetExtraAward(player, { awardIndex }, { random }) {
    const { hotelDrawHeroes } = player.playerData;
    const { drawProgress, awards } = heroMgr.settings.NewDrawHeroes.Settings.extraAward;
    const reached = drawProgress[wholeNumber(awardIndex, 0)];
    const claimed = hotelDrawHeroes.drawAwardProgress % DRAW_CYCLE;
    const cycles = hotelDrawHeroes.drawAwardProgress - claimed;
    insist(claimed < reached && reached <= hotelDrawHeroes.drawTimes - cycles);
    const due = awards.filter((_, i) => claimed < drawProgress[i] && drawProgress[i] <= reached);
    hotelDrawHeroes.drawAwardProgress = cycles + reached;
    const heroes = due.filter(({ ID }) => ID in randomHeroes);
    const props = due.filter(({ ID }) => !(ID in randomHeroes)).map(({ ID, num }): PropCounts => ({ [ID]: num }));
    return {
      addHeroes: heroes.map(({ ID }) => addHero(player, heroMgr.getAAchiveHero(randomHeroes[ID], seedDraws(random)))),
      hotelDrawHeroes,
      upProps: gain(player, addUp(...props)),
    };
  },
};

/** Once its time is over the player's next draw is free again: he is told so wherever he enters, not only at the inn. */
export function beginDraws({ playerData: { hotelDrawHeroes } }: Player, now: number): void {
  const gap = heroMgr.settings.NewDrawHeroes.Settings.FreeDrawGapHour * Constant.A_HOUR_TIME;
  if (now > hotelDrawHeroes.lastFreeTime + gap) hotelDrawHeroes.currentDrawTimes = 0;
}

/** The pools with better chances for some heroes: each has its week, from Sunday to Saturday. */
export function getUpPools(now: number): UpPoolRecords {
  const { UP_1, UP_2 } = heroMgr.settings.NewUPDrawHeroes.Settings;
  const today = new Date(now);
  const sunday = Date.UTC(today.getFullYear(), today.getMonth(), today.getDate() - today.getDay());
  const week = Math.floor(sunday / (7 * Constant.A_DAAY_TIME));
  const [first, second] = [UP_1, UP_2].map((pools) => {
    const index = week % pools.length;
    return { ID: pools[index].upHeroes.join(''), index };
  });
  return { UP_1: first, UP_2: second };
}

function offerHeroes(record: HireRecord, { random }: Context): HireRecord {
  record.hireHerosRand = Array.from({ length: OFFERS }, () => makeSeeds(newSeed(random), 4));
  return record;
}

function drawHero(player: Player, pool: string, poolID: Id, { now, random }: Context): HeroRecord {
  const { hotelDrawHeroes } = player.playerData;
  const quality = drawQuality(hotelDrawHeroes, random);
  const { heroes, probs } = heroMgr.settings.NewDrawHeroes.Settings[quality];
  const favoured = getFavoured(pool, poolID, now).filter((id) => heroes.includes(id));
  const { UPChance } = heroMgr.settings.NewUPDrawHeroes.Settings;
  const isFavoured = favoured.length > 0 && 1000 * random() < UPChance;
  const weights = probs.map((weight, i) => (favoured.includes(heroes[i]) === isFavoured ? weight : 0));
  const slot = SEEDTYPE.hero;
  toolMgr.setSeed(slot, seedDraws(random));
  const hero = heroMgr.getRawHeroData(pickWeighted(heroes, weights, random), 0, 1);
  heroMgr.randHeroAttris(hero, heroMgr.settings.HotelDrawInfo.Settings.HireHeroQuality, slot);
  heroMgr.randHeroTalents(hero, heroMgr.settings.HeroTalentsHotel.Settings, slot);
  return addHero(player, hero);
}

/** Friends of the adventurers have better odds, and after enough draws a good hero is certain. */
function drawQuality(record: RecruitRecord, random: Context['random']): Quality {
  const level = dataMgr.getNPCBuff('adventurers')?.OB117 ?? 0;
  const { drawHeroProb, drawHeroQuality } = heroMgr.settings.HotelDrawHeroes.Settings.draw[level];
  let quality = pickWeighted(drawHeroQuality, drawHeroProb, random) as Quality;
  record.drawTimes++;
  record.baodiSR--;
  record.baodiSSR--;
  if (record.baodiSR <= 0 && (quality === 'N' || quality === 'R')) quality = 'SR';
  if (record.baodiSSR <= 0 && quality !== 'UR') quality = 'SSR';
  if (quality !== 'N' && quality !== 'R') record.baodiSR = CERTAIN.SR;
  if (quality === 'SSR' || quality === 'UR') record.baodiSSR = CERTAIN.SSR;
  return quality;
}

/** Whoever is at the inn when a week ends goes on drawing from the pools that he sees there. */
function getFavoured(pool: string, poolID: Id, now: number): string[] {
  if (pool !== 'UP_1' && pool !== 'UP_2') return [];
  const records = [now, now - Constant.A_DAAY_TIME].map((time) => getUpPools(time)[pool]);
  const record = records.find((each) => each?.ID === poolID);
  return record ? heroMgr.settings.NewUPDrawHeroes.Settings[pool][record.index!].upHeroes : [];
}

/** Talents draw from slots of their own, which must not go on from the last hero's. */
function seedDraws(random: Context['random']): number {
  for (const slot of [SEEDTYPE.IDLE_NEW_1, SEEDTYPE.IDLE_NEW_2, SEEDTYPE.IDLE_NEW_3]) {
    toolMgr.setSeed(slot, newSeed(random));
  }
  return newSeed(random);
}
