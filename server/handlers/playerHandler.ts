/** Props used from the storehouse. */
import { cfgMgr } from '../../src/core/cfgMgr';
import { heroMgr } from '../../src/core/models/heroMgr';
import type { PropCounts } from '../../src/core/store/playerData';
import { addEquip, addRune, afterCost, GOLD, gain, heroAt, makeRune, roomForRunes, spend, times } from '../bags';
import { pick, pickKey } from '../chances';
import { changeFavour } from '../factions';
import type { Context, Player } from '../player';
import { insist } from '../refusal';
import { entryAt, wholeNumber } from '../requests';
import type { Family } from './family';
import { takeAllTalents } from './heroWashing';

const TALENT_RESET = 9327;
const RESET_SCORE = 75;

/** What a plain prop holds */
const contents: Record<string, PropCounts> = { 835: { [GOLD]: 10000 } };
/** Chances of the stars of a random rune, and of the grades of a random talent book */
const runeStars = { 1: 30, 2: 35, 3: 25, 4: 8, 5: 2 };
const bookGrades = { R: 60, SR: 30, SSR: 9, UR: 1 };
const chosenSetStar = 4;

/** What uses of a prop give, by its kind. */
const uses: Record<string, (player: Player, use: Use, context: Context) => object> = {
  resetFavo(player, { param }, context) {
    const { relations } = player.playerData.NPCaEvents;
    changeFavour(player, { [param]: -entryAt(relations, param) }, context);
    return { relations };
  },

  pickruneSuit(player, { param, num }, context) {
    const { GSID } = entryAt(cfgMgr.getData('Runes'), param);
    insist(roomForRunes(player) >= 4 * num);
    const direcs = Array.from({ length: 4 * num }, (_, i) => 1 + (i % 4));
    return {
      addRunes: direcs.map((direc) => addRune(player, makeRune(chosenSetStar, context, GSID, direc))),
    };
  },

  randTalentBall(player, { num }, { random }) {
    const { talentJZMix } = cfgMgr.getData('ShopSettings').Alchemy.Settings;
    const books: PropCounts = {};
    for (let i = 0; i < num; i++) {
      const book = pickKey(talentJZMix[pickKey(bookGrades, random) as 'R']!, random);
      books[book] = (books[book] ?? 0) + 1;
    }
    return { upProps: gain(player, books) };
  },

  randRune(player, { num }, context) {
    insist(roomForRunes(player) >= num);
    const draw = () => addRune(player, makeRune(Number(pickKey(runeStars, context.random)), context));
    return { addRunes: Array.from({ length: num }, draw) };
  },

  Normal: (player, { id, num }) => ({ upProps: gain(player, times(contents[id] ?? {}, num)) }),

  Draw(player, { num }, { random }) {
    const ids = Object.values(cfgMgr.getData('equips')).map(({ GSID }) => GSID);
    return { addEquips: Array.from({ length: num }, () => addEquip(player, pick(ids, random))) };
  },

  talent2Flower(player, { id, num }) {
    const flower = heroMgr.settings.FetchHeroTalent.Settings.fetchUse[cfgMgr.getTelentByID(id).Quality];
    return { upProps: gain(player, { [flower]: num }) };
  },
};

interface Use {
  id: string;
  num: number;
  param: string;
}

export const playerHandler: Family<'playerHandler'> = {
  useBagProp(player, { propID, useNum, useParam }, context) {
    const id = String(propID);
    const num = wholeNumber(useNum);
    const spent = spend(player, { [id]: num });
    const given =
      Number(id) === TALENT_RESET
        ? resetTalents(player, useParam)
        : use(player, { id, num, param: String(useParam) }, context);
    return { report: afterCost(spent, given) };
  },
};

function use(player: Player, use: Use, context: Context): { upProps?: PropCounts } {
  const kind = cfgMgr.getData('Props')[use.id]?.UseProp;
  insist(kind);
  return uses[kind](player, use, context);
}

function resetTalents(player: Player, heroPos: unknown): { upProps: PropCounts; upHeroes: object[] } {
  const hero = heroAt(player, heroPos);
  insist(heroMgr.getTalentScore(hero) >= RESET_SCORE);
  return { upProps: takeAllTalents(player, hero), upHeroes: [hero] };
}
