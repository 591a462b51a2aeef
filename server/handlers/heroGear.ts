/** What heroes wear: runes and equipment put on, taken off, charged and locked. */
import { equipMgr } from '../../src/core/models/equipMgr';
import { heroMgr } from '../../src/core/models/heroMgr';
import { addUp, equipAt, GOLD, gain, heroAt, heroIndex, runeAt, runeIndex, spend } from '../bags';
import { insist } from '../refusal';
import { wholeNumber } from '../requests';
import type { Family } from './family';

const { bagPos } = heroIndex;

export const heroGear = {
  /** The rune may come from another hero, and another may have to make way. The receiving hero and its rune matter most. */
  heroRunesEquip(player, { heroPos, runePos, runeDirec }) {
    const hero = heroAt(player, heroPos);
    const rune = runeAt(player, runePos);
    insist(rune.b[runeIndex.direc] === runeDirec);
    const slot = runeDirec - 1;
    const { heroes } = player.heroBag;
    const giver = heroes[rune.b[runeIndex.heroPos] ?? -1];
    const old = hero.r[slot];
    if (giver) giver.r[slot] = null;
    hero.r[slot] = runePos;
    const upRunes = [rune];
    if (typeof old === 'number' && old !== runePos) {
      const freed = runeAt(player, old);
      freed.b[runeIndex.heroPos] = null;
      upRunes.push(freed);
    }
    rune.b[runeIndex.heroPos] = heroPos;
    return { upHeroes: giver && giver !== hero ? [giver, hero] : [hero], upRunes };
  },

  heroRunesUnwield(player, { heroPos, runeDirec }) {
    const hero = heroAt(player, heroPos);
    const rune = runeAt(player, hero.r[runeDirec - 1]);
    hero.r[runeDirec - 1] = null;
    rune.b[runeIndex.heroPos] = null;
    return { heroData: hero, runeData: rune };
  },

  heroPutEquip(player, { heroPos, usePos, equipBagPos }) {
    const hero = heroAt(player, heroPos);
    const equip = equipAt(player, equipBagPos);
    insist(usePos === 0 || usePos === 1);
    const copy = { ...equip, equipmentInfo: equipMgr.getEquipInfoById(equip.id) };
    insist(equipMgr.canUpEquip({ heroData: hero, heroInof: heroMgr.getHeroRow(hero) }, copy, true).result);

    const giver = player.heroBag.heroes[equip.hPos ?? -1];
    if (giver) giver.e = giver.e!.map((worn) => (worn === equipBagPos ? null : worn));
    hero.e ??= [null, null];
    const old = hero.e[usePos];
    hero.e[usePos] = equipBagPos;
    const upEquips = [equip];
    if (typeof old === 'number') {
      const freed = equipAt(player, old);
      freed.hPos = null;
      upEquips.push(freed);
    }
    equip.hPos = hero.b[bagPos];
    return { upEquips, upHeroes: giver && giver !== hero ? [giver, hero] : [hero] };
  },

  heroOffEquip(player, { heroPos, usePos }) {
    const hero = heroAt(player, heroPos);
    insist(usePos === 0 || usePos === 1);
    const equip = equipAt(player, hero.e?.[usePos]);
    hero.e![usePos] = null;
    equip.hPos = null;
    return { upEquipData: equip, upHeroData: hero };
  },

  /** Charging costs gold and material; discharging costs less gold and gives the material back. */
  adjustEquipPowLevel(player, { equipBagPos, aimLevel }) {
    const equip = equipAt(player, equipBagPos);
    insist(wholeNumber(aimLevel, 0) <= equipMgr.getchargeMaxLevel());
    const steps = aimLevel - (equip.pow ?? 0);
    const material = equipMgr.getCostProp(equipMgr.findEquipmentById(equip.id)!.Class);
    const amount = { [material]: Math.abs(steps) * equipMgr.getCostPropValueOneLv() };
    const upProps =
      steps > 0
        ? spend(player, addUp(amount, { [GOLD]: steps * equipMgr.getUpEquipCostGold() }))
        : { ...spend(player, { [GOLD]: -steps * equipMgr.getCutEquipCostGold() }), ...gain(player, amount) };
    equip.pow = aimLevel;
    return { upEquipData: equip, upProps };
  },

  lockEquipByBagPos(player, { equipBagPos, isLocked }) {
    const equip = equipAt(player, equipBagPos);
    equip.locked = isLocked ? 1 : 0;
    return { upEquipData: equip };
  },
} satisfies Partial<Family<'heroCultivate'>>;
