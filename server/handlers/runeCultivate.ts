/** Runes locked, strengthened with other runes, and made of fragments. */
import { FREE_PLACES, MOST_FODDER } from '../../src/alchemy/recipes';
import { runeMgr } from '../../src/core/models/runeMgr';
import type { Direction, RuneStar } from '../../src/core/models/runeRows';
import type { RuneRecord } from '../../src/core/records';
import { dataMgr } from '../../src/core/store/dataMgr';
import { sum } from '../../src/core/sum';
import { toolMgr } from '../../src/core/toolMgr';
import { addRune, GOLD, makeRune, roomForRunes, runeAt, runeIndex, spend } from '../bags';
import { newSeed, pickKey } from '../chances';
import type { Context } from '../player';
import { insist } from '../refusal';
import { counts, places } from '../requests';
import type { Family } from './family';

const { bagPos, heroPos, isLocked, direc, star, level, exp } = runeIndex;
const EXTRA_RUNE_CHANCE = 0.1;
const stars: Record<string, number> = { N: 1, R: 2, SR: 3, SSR: 4, UR: 5 };

export const runeCultivate: Family<'runeCultivate'> = {
  makeRuneLocked(player, { runePos, isLocked: locked }) {
    const rune = runeAt(player, runePos);
    rune.b[isLocked] = locked ? 1 : 0;
    return { runeData: rune };
  },

  strengthRune(player, { runePos, costRunes }, { random }) {
    const rune = runeAt(player, runePos);
    const food = places(costRunes, MOST_FODDER).map((pos) => runeAt(player, pos));
    insist(food.length > 0 && rune.b[level] < levelsOf(rune).length);
    for (const eaten of food) insist(eaten !== rune && !eaten.b[isLocked] && eaten.b[heroPos] === null);

    const { expCostGoldRate, ...worth } = runeMgr.settings.runeStarExp.Settings;
    const discount = dataMgr.getPlayerOBuff('subhuman', 'OB114')?.prob1 ?? 0;
    const price = sum(food.map((eaten) => worth[eaten.b[star] as RuneStar])) * expCostGoldRate * (1 - discount);
    const upProps = spend(player, { [GOLD]: Math.round(price) });
    feed(rune, sum(food.map((eaten) => runeMgr.getRuneExp(eaten))), random);
    for (const eaten of food) player.runeBag.runes[eaten.b[bagPos]] = null;
    return { upProps, runeData: rune, deleteRunes: costRunes };
  },

  /** Each fragment adds to the number of runes of each quality that can be expected. */
  createRunes(player, { costProps }, context) {
    const { createRuneProb, maxNum } = runeMgr.settings.MakeRune.Settings;
    const cost = counts(costProps);
    const expected: Record<string, number> = {};
    insist(Object.keys(cost).every((id) => Object.hasOwn(createRuneProb, id)));
    const load = runeMgr.countExpectedRunes(cost);
    for (const [id, count] of Object.entries(cost)) {
      for (const [quality, share] of Object.entries(createRuneProb[Number(id)])) {
        expected[quality] = (expected[quality] ?? 0) + count * share;
      }
    }
    insist(load >= 1 && load < maxNum + 0.58);
    insist(roomForRunes(player) > FREE_PLACES);
    const upProps = spend(player, cost);
    const make = () => addRune(player, makeRune(stars[pickKey(expected, context.random)], context));
    return {
      upProps,
      addRunes: Array.from({ length: Math.floor(load) }, make),
      extraRunes: context.random() < EXTRA_RUNE_CHANCE ? [make()] : [],
    };
  },
};

const levelsOf = (rune: RuneRecord): number[] => runeMgr.settings.runeStrength.Settings[rune.b[star] as RuneStar];

/** Levels rise with experience. Some bring a further attribute, and each raises the main one. */
function feed(rune: RuneRecord, food: number, random: Context['random']): void {
  const levels = levelsOf(rune);
  const first = rune.b[level];
  rune.b[exp] += food;
  while (rune.b[level] < levels.length && rune.b[exp] >= levels[rune.b[level]]) rune.b[exp] -= levels[rune.b[level]++];

  const { addExtraLevel } = runeMgr.settings.addExtra.Settings;
  toolMgr.setSeed(rune.b[direc], newSeed(random));
  runeMgr.addExtraAttris(rune, addExtraLevel.filter((extra) => extra > first && extra <= rune.b[level]).length);
  const main = runeMgr.getRuneMainAttriKey(rune)!;
  const { ori, add } = runeMgr.runePosCfg[rune.b[direc] as Direction][main]!;
  runeMgr.setRuneMainAttri(rune, main, ori[rune.b[star] - 1] + add[rune.b[star] - 1] * rune.b[level]);
}
