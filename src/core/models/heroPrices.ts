/** What a hero costs. */
import { CURRENCY_ID, DIAMONDS } from '../constants';
import { methodsOf } from '../methods';
import type { HeroRecord } from '../records';
import type { HeroMgr } from './heroMgr';

export const heroPrices = methodsOf<HeroMgr>()({
  calHeroPrice(hero: HeroRecord, currency = DIAMONDS): number {
    const prices = this.settings.HeroPrice.Settings;
    const quality = this.getHeroQuality(hero);
    const base = hero.a.reduce(
      (price, roll) =>
        price + (prices.HeroQualityAdd[quality] / 8) * prices.AttriQualityFix[this.calHeroAttriQuality(roll)],
      prices.HeroQualityBase[quality],
    );
    const count = this.getHeroTanlentNum(hero);
    const talents = this.getTalentRows(hero.t.slice(0, count));
    // The talents' shares add up from 1 before the factor for their number multiplies them: shares
    // of 0.1 and 0.2 with a number factor of 1.5 give 1.3 × 1.5 = 1.95.
    const factor =
      talents.reduce((total, { Quality }) => total + prices.TalentQualityFix[Quality], 1) * prices.TalentNumFix[count];
    // The floor comes before the division: 1003.7 at space 2 gives 1003 / 8 × 2 = 250.75, rounded
    // to 251.
    const price = Math.round((Math.floor(base * factor) / 8) * this.getHeroSpace(hero));
    if (currency === CURRENCY_ID.GOLD) return price * prices.goldMultiple;
    // Any other currency is only logged; the caller still gets the diamond price.
    if (currency !== DIAMONDS) console.error('No hero is sold for prop', currency);
    return price;
  },
});
