/** Heroes sold to the captain. */
import { heroMgr } from '../../src/core/models/heroMgr';
import { addUp, gain, heroAt, insistIsFree, places, removeHeroes, times } from '../bags';
import { insist } from '../refusal';
import type { Family } from './family';

const MOST_HEROES = 10;

export const captainSellHeroHandle: Family<'captainSellHeroHandle'> = {
  sellHeroes(player, { sellHeroes }) {
    const sold = places(sellHeroes, MOST_HEROES).map((pos) => heroAt(player, pos));
    insist(sold.length > 0);
    for (const hero of sold) insistIsFree(player, hero);
    const { exRate } = heroMgr.settings.CaptainSellHero.Settings;
    const paid = sold.map((hero) => times(exRate, heroMgr.calHeroPrice(hero)));
    return { delHeroes: sellHeroes, upProps: gain(player, addUp(...paid)), upRunes: removeHeroes(player, sold) };
  },
};
