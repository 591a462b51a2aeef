/** The goblins' store and lottery, and gold for diamonds. */
import { discounts, forDiamonds, forGold, prizes, runePrices, type Ware } from '../../content/goblin';
import { cfgMgr } from '../../src/core/cfgMgr';
import { propType } from '../../src/core/constants';
import { runeMgr } from '../../src/core/models/runeMgr';
import { dataMgr } from '../../src/core/store/dataMgr';
import type { GoblinDraws, GoblinStore, GoodsParam, StoreGoods } from '../../src/core/store/playerData';
import { LOTS } from '../../src/core/store/shops';
import { toolMgr } from '../../src/core/toolMgr';
import { CODES } from '../../src/net/codes';
import { getSpring, isWithin, LUCKY_CHARM, POINTS, POINTS_FOR_CHARM } from '../../src/shop/mall';
import { addRune, DIAMONDS, GOLD, gain, roomForRunes, spend } from '../bags';
import { newSeed, pick } from '../chances';
import type { Context, Player } from '../player';
import { insist } from '../refusal';
import { wholeNumber } from '../requests';
import type { Family } from './family';

const FOR_EACH = 3;
const RUNES = 2;
/** How many of the eight lots are first prizes, second ones … */
const lots = [1, 1, 2, 2, 2];
/** Percent from which on an offer is worth a light */
const BARGAIN = 80;

export const goblinShopHandler: Family<'goblinShopHandler'> = {
  shopStoreResetDaily({ playerData }, _record, context) {
    const store = playerData.goblinShop!.store!;
    if (context.now >= store.storeNextResetTime) {
      Object.assign(store, { storeRefreshTimes: 0, adTodayWatch: 0, storeNextResetTime: toolMgr.nextDay(context.now) });
      fillStore(store, context);
    }
    return { storeData: store };
  },

  shopStoreRefresh(player, _record, context) {
    const store = player.playerData.goblinShop!.store!;
    const upProps = spend(player, { [DIAMONDS]: dataMgr.getStoreRefreshPrice() });
    store.storeRefreshTimes++;
    fillStore(store, context);
    return { upProps, storeData: store };
  },

  buyStoreGood(player, { buyPos }) {
    const store = player.playerData.goblinShop!.store!;
    const good = store.goods[wholeNumber(buyPos, 0)];
    insist(good && store.goodsStock[buyPos]! > 0);
    insist(roomForRunes(player) > 0, CODES.ERROR_HEROBAG_NOT_ENOUGH);
    const spent = spend(player, { [good.currency]: good.price });
    store.goodsStock[buyPos]!--;
    const { upProps, addRune } = hand(player, good);
    return { storeData: store, report: { upProps: { ...spent, ...upProps }, addRune } };
  },

  watchDiamondAd(player) {
    const { goblinShop, gameRecords } = player.playerData;
    const { diamonds } = dataMgr.getAdAward();
    insist(diamonds, CODES.NOT_OK);
    goblinShop!.store!.adTodayWatch++;
    gameRecords.watchDiamondAdTimes = (gameRecords.watchDiamondAdTimes ?? 0) + 1;
    return { storeData: goblinShop!.store!, upProps: gain(player, { [DIAMONDS]: diamonds }) };
  },

  refreshDrawTimes({ playerData }, _record, { now }) {
    const draws = playerData.goblinShop!.draws!;
    if (now >= draws.drawNextResetTime) {
      Object.assign(draws, { todayDrawTimes: 0, drawNextResetTime: toolMgr.nextDay(now) });
      layLots(draws);
    }
    return { drawData: draws };
  },

  /** Costs an ad. The price of the next draw stays. */
  shopDrawRefresh({ playerData }) {
    const draws = playerData.goblinShop!.draws!;
    layLots(draws);
    return { upProps: {}, drawData: draws };
  },

  shopDrawAGood(player, { dropPos }, context) {
    const draws = player.playerData.goblinShop!.draws!;
    insist(wholeNumber(dropPos, 0) < LOTS && !draws.drawsShow[dropPos]);
    insist(roomForRunes(player) > 0, CODES.ERROR_HEROBAG_NOT_ENOUGH);
    const price = dataMgr.getDrawPrice();
    const spent = price === 'AD' ? {} : spend(player, { [DIAMONDS]: price });
    draws.todayDrawTimes++;
    const quality = drawQuality(draws, context);
    const prize = pick(prizes[quality - 1]!, context.random);
    draws.drawsShow[dropPos] = { ...prize, quality };
    const charms = prize.propID === POINTS && isWithin(getSpring(), context.now) ? prize.num / POINTS_FOR_CHARM : 0;
    const gained = gain(player, { [prize.propID]: prize.num, ...(charms && { [LUCKY_CHARM]: charms }) });
    return { drawData: draws, report: { upProps: { ...spent, ...gained } } };
  },

  dailyResetDiamondBuy({ playerData }, _record, { now }) {
    const { diamond2Gold } = playerData;
    if (now >= diamond2Gold.nextRefreshTime) {
      Object.assign(diamond2Gold, { todayBuyTimes: 0, nextRefreshTime: toolMgr.nextDay(now) });
    }
    return { diamond2Gold };
  },

  diamondBuyGold(player) {
    const { diamond2Gold } = player.playerData;
    const { price, gold } = dataMgr.getGoldOffer();
    const spent = spend(player, { [DIAMONDS]: price });
    diamond2Gold.todayBuyTimes++;
    return { diamond2Gold, upProps: { ...spent, ...gain(player, { [GOLD]: gold }) } };
  },
};

function fillStore(store: GoblinStore, { random }: Context): void {
  const draw = (wares: Ware[], count: number) => {
    const left = [...wares];
    return Array.from({ length: count }, () => left.splice(Math.floor(left.length * random()), 1)[0]!);
  };
  const runes = Array.from({ length: RUNES }, (): Ware & { param: GoodsParam } => {
    const star = 3 + Math.floor(2.2 * random());
    const param = { star, direc: 1 + Math.floor(4 * random()), rand: newSeed(random) };
    return {
      propID: pick(runeMgr.RunesCfg.runeIDs, random),
      num: 1,
      price: runePrices[star]!,
      currency: DIAMONDS,
      param,
    };
  });
  store.goods = [...draw(forGold, FOR_EACH), ...draw(forDiamonds, FOR_EACH), ...runes].map((ware): StoreGoods => {
    const discount = pick(discounts, random);
    return { ...ware, price: Math.round((ware.price * discount) / 100), discount, up: discount <= BARGAIN ? 1 : 0 };
  });
  store.goodsStock = store.goods.map(() => 1);
}

/** Runes are rolled as the client has shown them. */
function hand(player: Player, { propID, num, param }: StoreGoods) {
  const row = cfgMgr.getData('Props')[propID]!;
  if (row.Type !== propType.rune) return { upProps: gain(player, { [propID]: num }) };
  const { star = 1, direc = 1, rand = 0 } = param ?? {};
  return { addRune: addRune(player, runeMgr.getRune(row.GSID, star, direc, 0, rand)) };
}

function layLots(draws: GoblinDraws): void {
  Object.assign(draws, { drawsShow: Array(LOTS).fill(null), drawQualities: lots });
}

/** One of the prizes that are still covered */
function drawQuality({ drawsShow }: GoblinDraws, { random }: Context): number {
  const covered = lots.flatMap((count, i) => {
    const drawn = drawsShow.filter((lot) => lot?.quality === i + 1).length;
    return Array(count - drawn).fill(i + 1) as number[];
  });
  return pick(covered, random);
}
