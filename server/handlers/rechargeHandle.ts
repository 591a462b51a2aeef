/**
 * The dark-gold mall with its marks and month cards, and what real money would buy. This server takes none: it turns such
 * purchases down, unless it was started to give them away for tests.
 */
import { cfgMgr } from '../../src/core/cfgMgr';
import { Constant, DARK_GOLD } from '../../src/core/constants';
import { dataMgr } from '../../src/core/store/dataMgr';
import type { DarkShop, PropCounts, RechargeInfo } from '../../src/core/store/playerData';
import { toolMgr } from '../../src/core/toolMgr';
import { CODES } from '../../src/net/codes';
import type { Id } from '../../src/net/routes/records';
import {
  countLeft,
  FOREVER_CARD,
  getRecommended,
  getSlotBundles,
  getZoneFactor,
  isWithin,
  POINTS,
  priceOf,
  ZONE,
} from '../../src/shop/mall';
import { type BundleRow, BundleType, type RechargeRow } from '../../src/shop/mallRows';
import { addUp, afterCost, countOf, gain, spend } from '../bags';
import { deliver } from '../contents';
import type { Context, Player } from '../player';
import { insist } from '../refusal';
import { entryAt, wholeNumber } from '../requests';
import type { Family } from './family';

const A_DAY = Constant.A_DAAY_TIME;
const CARD_DAYS = 30;
const HERO_BUNDLES = 9;
const { day, week, month, total, once, heroes, pass } = BundleType;

export const rechargeHandle: Family<'rechargeHandle'> = {
  // For real money

  buyDiamonds(player, { rechargeId }, context) {
    const row = buyable(rechargeId, context, 1);
    const gameRecharge = chargeToday(player, context);
    const { buyDiamond } = gameRecharge;
    const upProps = gain(player, buyDiamond[row.GSID] ? row.Props : addUp(row.Props, row.Props));
    buyDiamond[row.GSID] = 1;
    return { upProps, gameRecharge };
  },

  buyGiftPack(player, { giftPackId }, context) {
    const row = buyable(giftPackId, context, 2);
    const gameRecharge = chargeToday(player, context);
    const { todayBuy } = gameRecharge;
    const bought = todayBuy[row.GSID] ?? 0;
    insist(bought < (row.DailyLimit ?? 0));
    todayBuy[row.GSID] = bought + 1;
    return { upProps: gain(player, row.Props), gameRecharge };
  },

  buyVIPCard(player, { VIPCardId }, context) {
    const row = buyable(VIPCardId, context);
    const gameRecharge = chargeToday(player, context);
    if (VIPCardId === 'VIP_month') {
      const { monthCard } = gameRecharge;
      insist((dataMgr.getCardDays(monthCard) ?? 0) <= 0);
      const endTime = context.now + CARD_DAYS * A_DAY;
      gameRecharge.monthCard = { starTime: context.now, endTime, use2Time: monthCard?.use2Time ?? 0 };
    } else insist(VIPCardId === 'VIP_forever' && countOf(player, FOREVER_CARD) === 0);
    return { upProps: gain(player, row.Props), gameRecharge };
  },

  testBuyAnyPack(player, { bundleID }, context) {
    insist(context.paysNothing);
    return { report: handOver(player, bundleAt(bundleID), context) };
  },

  // Month cards

  gainDaiyMonthCard(player, { VIPCardId }, { now }) {
    insist(VIPCardId === 'monthCard' || VIPCardId === 'monthCard_parr');
    const card = rechargeOf(player)[VIPCardId];
    insist(card && dataMgr.isCardGiftDue(card), CODES.NOT_OK);
    card.use2Time = now;
    return { upProps: gain(player, cfgMgr.getData('Recharge').month_daily!.Props) };
  },

  // The mall

  /** Passes end with their month: the client hears how many the player still has. */
  updateDarkGoldShop(player, _record, context) {
    const darkShopInfo = beginMallDay(player, context);
    const { passes } = cfgMgr.getData('MallSettings').bundles.Settings;
    return { darkShopInfo, report: { upProps: Object.fromEntries(passes.map((id) => [id, countOf(player, id)])) } };
  },

  updateRechargeData(player) {
    return { gameRecharge: rechargeOf(player) };
  },

  /** Bundles whose limit runs over a day, a week or a month: in one of the six places, or elsewhere at 0 */
  darkShopBuyVPack(player, { bundlePos, bundleID }, context) {
    const darkShopInfo = beginMallDay(player, context);
    const row = bundleAt(bundleID);
    const { GSID } = row;
    insist([day, week, month].includes(row.BundleType));
    const place = wholeNumber(bundlePos, 0);
    insist(place === 0 ? isListed(GSID) : getSlotBundles()[place - 1] === GSID);
    const spent = pay(player, row, priceOf(row), context);
    const record =
      darkShopInfo[({ [day]: 'dayBuy', [week]: 'weekBuy', [month]: 'monthBuy' } as const)[row.BundleType as 1]];
    record[GSID] = (record[GSID] ?? 0) + 1;
    return { darkShopInfo, report: afterCost(spent, handOver(player, row, context)) };
  },

  darkShopBuyCommonPack(player, { bundleID }, context) {
    const row = bundleAt(bundleID);
    insist(![day, week, month].includes(row.BundleType) && isListed(row.GSID));
    insist(row.BundleType !== heroes || row.limitTime);
    const spent = pay(player, row, priceOf(row), context);
    return { report: afterCost(spent, handOver(player, row, context)) };
  },

  /** Each bundle of a hero zone is sold once a day; those that follow cost less. */
  darkShopBuyHeroPack(player, { heroPos, heroBundleID }, context) {
    const darkShopInfo = beginMallDay(player, context);
    const { heroBuy, heroBuyRecord } = darkShopInfo;
    const place = wholeNumber(heroPos, 0);
    insist(heroBuy[place] === String(heroBundleID) && heroBuyRecord[place] === 0);
    const row = bundleAt(heroBundleID);
    const first = place - (place % ZONE);
    const zone = heroBuyRecord.slice(first, first + ZONE);
    const spent = pay(player, row, Math.floor(Number(row.Price) * getZoneFactor(zone)), context);
    heroBuyRecord[place] = 1 + zone.filter((step) => step > 0).length;
    return { darkShopInfo, report: afterCost(spent, handOver(player, row, context)) };
  },

  /** Claims a mark of the progress points. */
  gainAccrueRecharge(player, { acumPoint }, context) {
    const { acumRecord } = rechargeOf(player);
    const row = cfgMgr.getData('Acum').find(({ point }) => point === acumPoint);
    insist(row && countOf(player, POINTS) >= row.point && !acumRecord.includes(row.point));
    acumRecord.push(row.point);
    return { acumRecordInfo: acumRecord, report: deliver(player, row.Contents, context) };
  },
};

const rechargeOf = ({ playerData }: Pick<Player, 'playerData'>): RechargeInfo => playerData.gameRecharge!;

/** What real money buys, for who needs none */
function buyable(id: Id, { paysNothing }: Context, kind?: number): RechargeRow {
  insist(paysNothing);
  const row = entryAt(cfgMgr.getData('Recharge'), id);
  insist(row.rechargeType === kind);
  return row;
}

/** Notes that something is paid for, and forgets what was bought on another day. */
function chargeToday(player: Player, { now }: Context): RechargeInfo {
  const record = rechargeOf(player);
  if (toolMgr.dayStart(record.lastBuyTime ?? now) !== toolMgr.dayStart(now)) record.todayBuy = {};
  record.lastBuyTime = now;
  return record;
}

const bundleAt = (id: Id): BundleRow => entryAt(cfgMgr.getData('Bundles'), id);

/** Whether a bundle is offered outside of the six places and the hero zones */
function isListed(id: number): boolean {
  const { materialbundle, passes, newSpring } = cfgMgr.getData('MallSettings').bundles.Settings;
  return [...getRecommended(), ...materialbundle, ...passes, ...newSpring].includes(id);
}

/** Takes the price of a bundle that is on sale and that the player may still buy. */
function pay(player: Player, row: BundleRow, price: number, { now }: Context): PropCounts {
  insist(row.Currencies === 'dg' && (!row.limitTime || isWithin(row.limitTime, now)));
  insist(countLeft(row.GSID, row) !== 0, CODES.NOT_OK);
  return spend(player, { [DARK_GOLD]: price });
}

/** Gives what is in a bundle, and where the player's own prop counts it, that too. */
function handOver(player: Player, { GSID, BundleType: type, Content }: BundleRow, context: Context) {
  const report = deliver(player, Content, context);
  const counted = [total, once, pass].includes(type) ? gain(player, { [GSID]: 1 }) : {};
  return { ...report, upProps: { ...report.upProps, ...counted } };
}

/** Brings the mall to today: what was bought in a time that is over no longer counts, and other heroes wait in the zones. */
export function beginMallDay(
  player: Pick<Player, 'playerData'>,
  { now, random }: Pick<Context, 'now' | 'random'>,
): DarkShop {
  const record = rechargeOf(player);
  const today = toolMgr.dayStart(now);
  const before = record.darkShop!;
  if (before.day === today) return before;
  const isOfWeek = before.day >= toolMgr.getWeekZeroTime();
  const isOfMonth = before.day >= toolMgr.getMonthZeroTimen();
  if (!isOfMonth)
    for (const id of cfgMgr.getData('MallSettings').bundles.Settings.passes) delete player.playerData.PropsBag[id];
  return (record.darkShop = {
    day: today,
    dayBuy: {},
    weekBuy: isOfWeek ? before.weekBuy : {},
    monthBuy: isOfMonth ? before.monthBuy : {},
    heroBuy: drawHeroBundles(random),
    heroBuyRecord: Array(HERO_BUNDLES).fill(0),
  });
}

function drawHeroBundles(random: Context['random']): string[] {
  const left = Object.values(cfgMgr.getData('Bundles')).filter((row) => row.BundleType === heroes && !row.limitTime);
  return Array.from({ length: HERO_BUNDLES }, () => {
    const [row] = left.splice(Math.floor(left.length * random()), 1);
    return String(row!.GSID);
  });
}
