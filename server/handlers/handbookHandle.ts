/** The handbook's rewards: for each hero, rune set and talent, and for whole collections. */
import { diamonds } from '../../content/tables/HandbookSettings';
import { cfgMgr } from '../../src/core/cfgMgr';
import { HANDBOOK_STATES } from '../../src/core/constants';
import type { Handbook, PropCounts } from '../../src/core/store/playerData';
import { DIAMONDS, gain } from '../bags';
import type { Player } from '../player';
import { insist } from '../refusal';
import type { Family } from './family';

const { OWN, GAIN } = HANDBOOK_STATES;

export const handbookHandle: Family<'handbookHandle'> = {
  getHandbookData: ({ playerData: { handbook } }) => ({ handbook }),

  gainHeroAward(player, { heroQuality, heroID }) {
    const states = player.playerData.handbook.heroes.heroQua[heroQuality];
    insist(states?.[heroID] === OWN);
    states[heroID] = GAIN;
    return reward(player, diamonds.hero[heroQuality]);
  },

  /** For all heroes of a quality. */
  gainHeroProgressAward(player, { quality }) {
    const { quaPoint, quaProgress } = player.playerData.handbook.heroes;
    const collected = quaPoint[quality] ?? 0;
    const listed = cfgMgr.getData('HandbookSettings').HeroHandbook.Settings.Qualities[quality]?.length;
    insist(listed && collected >= listed && collected > (quaProgress[quality] ?? 0));
    quaProgress[quality] = collected;
    return reward(player, diamonds.hero[quality] * 10);
  },

  gainRuneAward(player, { runeID }) {
    const { runes } = player.playerData.handbook.runes;
    insist(runes[runeID] === Number(String(OWN).repeat(4)));
    runes[runeID] = Number(String(GAIN).repeat(4));
    return reward(player, diamonds.runeSet);
  },

  gainRuneProgressAward(player) {
    const { runes } = player.playerData.handbook;
    const { PointArray } = cfgMgr.getData('HandbookSettings').RuneHandbook.Settings;
    runes.runesProgress = nextMilestone(PointArray, runes.runesPoint, runes.runesProgress);
    return reward(player, diamonds.milestone);
  },

  /** For every grade of a talent that was found since the last time. */
  gainTalentAward(player, { shortID }) {
    const { talents } = player.playerData.handbook.talents;
    const digits = String(talents[shortID] ?? '');
    const found = digits.split(String(OWN)).length - 1;
    insist(found > 0);
    talents[shortID] = Number(digits.replaceAll(String(OWN), String(GAIN)));
    return reward(player, found * diamonds.talent);
  },

  gainTalentProgressAward(player) {
    const { talents } = player.playerData.handbook;
    const { PointArray } = cfgMgr.getData('HandbookSettings').TalentHandbook.Settings;
    talents.talentsProgress = nextMilestone(PointArray, talents.talentsPoint, talents.talentsProgress);
    return reward(player, diamonds.milestone);
  },
};

function reward(player: Player, count: number): { handbook: Handbook; upProps: PropCounts } {
  return { handbook: player.playerData.handbook, upProps: gain(player, { [DIAMONDS]: count }) };
}

/** The milestone after the one claimed last, which starts at -1. */
function nextMilestone(milestones: number[], points = 0, claimed = -1): number {
  insist(points >= milestones[claimed + 1]);
  return claimed + 1;
}
