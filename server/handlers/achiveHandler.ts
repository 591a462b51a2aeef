/** Achievements: counters of what the player has reached, and a reward for each stage. */
import { cfgMgr } from '../../src/core/cfgMgr';
import { runeMgr } from '../../src/core/models/runeMgr';
import type { AchievementRow } from '../../src/welcome/achievementRows';
import { addRune, gain } from '../bags';
import { countRecords } from '../gameRecords';
import { insist } from '../refusal';
import { entryAt } from '../requests';
import type { Family } from './family';

const rows = (): Record<string, AchievementRow> => ({
  ...cfgMgr.getData('Achive_main'),
  ...cfgMgr.getData('Achive_adventure'),
});

export const achiveHandler: Family<'achiveHandler'> = {
  /** The client looks through the achievements that it finds in the record: all are there from the first time on. */
  getAchiveData(player) {
    const { achiveRecords } = player.playerData;
    for (const name of Object.keys(rows())) achiveRecords[name] ??= 0;
    return { achiveRecords, gameRecords: countRecords(player) };
  },

  /** Gives what the next stage is worth. A random rune is the one that the achievement has shown: its count is its seed. */
  achiveReward(player, { recordName }) {
    const { achiveRecords } = player.playerData;
    const { Demand, Award } = entryAt(rows(), recordName);
    const stage = achiveRecords[recordName] ?? 0;
    insist(stage < Demand.length && countRecords(player)[recordName] >= Demand[stage]);
    achiveRecords[recordName] = stage + 1;

    const reward = Object.entries(Award[stage]);
    const starOf = (prop: string) => cfgMgr.getData('Props')[prop].GoblinShop?.runeStar;
    const [rune] = reward.flatMap(([prop, seed]) => {
      const star = starOf(prop);
      return star ? [addRune(player, runeMgr.getRandomRuneByStar(star, seed))] : [];
    });
    const upProps = gain(player, Object.fromEntries(reward.filter(([prop]) => !starOf(prop))));
    return { achiveRecords, upProps, addRune: rune };
  },
};
