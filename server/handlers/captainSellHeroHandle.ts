/** Heroes sold to the captain. */
import { luckySales } from '../../content/tables/HeroSettings';
import { heroMgr } from '../../src/core/models/heroMgr';
import { sum } from '../../src/core/sum';
import { addUp, gain, heroAt, insistIsFree, removeHeroes, times } from '../bags';
import { insist } from '../refusal';
import { places } from '../requests';
import type { Family } from './family';

const MOST_HEROES = 10;

export const captainSellHeroHandle: Family<'captainSellHeroHandle'> = {
  sellHeroes(player, { sellHeroes }, { random }) {
    const sold = places(sellHeroes, MOST_HEROES).map((pos) => heroAt(player, pos));
    insist(sold.length > 0);
    for (const hero of sold) insistIsFree(player, hero);
    const { exRate } = heroMgr.settings.CaptainSellHero.Settings;
    const prices = sold.map((hero) => heroMgr.calHeroPrice(hero));
    const paid = prices.map((price) => times(exRate, price));
    const found = Object.entries(luckySales).filter(([, certain]) => random() * certain < sum(prices));
    const upProps = gain(player, addUp(...paid, Object.fromEntries(found.map(([prop]) => [prop, 1]))));
    return { delHeroes: sellHeroes, upProps, upRunes: removeHeroes(player, sold) };
  },
};
