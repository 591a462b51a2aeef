/** Talents of leaders: they work only while their hero leads its team. */

import type { buffObject } from '../../buffObject';
import type { BuffApplication } from '../../buffRow';
import { growAll, isLeader } from '../../deeds';
import type { BuffHandler } from '../../handler';
import { status } from '../../ids';
import { passBeat, startBeat } from '../../timers';

const leads = ({ selfHero }: buffObject): boolean => selfHero.getIsAlive() && isLeader(selfHero);

type Gift = (skill: Record<string, number>) => BuffApplication;

/** Gives a status to the whole team, the leader included; the fallen get nothing. */
function giveTeam({ selfHero, rowSkill }: buffObject, id: string, gift: Gift): void {
  for (const hero of selfHero.getTeam()!.getTeamHeroes()) hero.addHeroBuff(selfHero, id, gift(rowSkill));
}

/** The status reads its numbers from the talent. */
const numbers: Gift = (Value) => ({ Value });

const atStart = (id: string, gift = numbers): BuffHandler => ({
  startBattle(buff) {
    if (leads(buff)) giveTeam(buff, id, gift);
  },
});

export const leaders: Record<string, BuffHandler> = {
  T10: atStart(status.leadersMight),
  T11: atStart(status.leadersMagic),
  T12: atStart(status.leadersLife),
  T13: atStart(status.leadersSpeed),
  T14: atStart(status.leadersShield),
  T15: atStart(status.leadersEnergy),

  /** Strong alone */
  T16: {
    startBattle(buff) {
      if (leads(buff)) growAll(buff, buff.rowSkill.certainProb / 1000);
    },
  },

  /** Energy for every kill */
  T17: {
    onKillHero(buff) {
      if (leads(buff)) giveTeam(buff, status.triumph, numbers);
    },
  },

  T18: atStart(status.anyAttribute, ({ certainProb }) => ({ attri: { stealHP: certainProb } })),

  /** Makes the team invincible for a while, once */
  T19: {
    startBattle(buff) {
      if (isLeader(buff.selfHero)) startBeat(buff, buff.rowSkill.time);
    },
    onTimeGoes(buff) {
      const hasBegun = buff.timer.buffIntervalTimes !== undefined;
      if (!hasBegun || !passBeat(buff)) return;
      giveTeam(buff, status.invincibility, ({ totalTime }) => ({ totalTime }));
      buff.delSelf();
    },
  },
};
