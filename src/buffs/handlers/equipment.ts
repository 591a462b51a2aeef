/** Pieces of equipment that do more than raise attributes. Some work only when they are fully charged. */

import type { calObject } from '../../battle/calObject';
import { ControlType } from '../../battle/vocabulary';
import type { buffObject } from '../buffObject';
import { answerControl, deal, heals, isLoss, leaveWound, succeeds } from '../deeds';
import type { BuffHandler } from '../handler';
import { passBeat, startBeat, type Timer } from '../timers';
import { storyPlayer } from './storyPlayer';
import { talents } from './talents';

const isCharged = ({ buffData }: buffObject): boolean => buffData.ratio === 1;

// Controls

/** Controls whose time equipment can change; fear and energy bans always last as long as they were meant to. */
const { dizzy, frezze, imprison, isConfusion, canAttack, silent } = ControlType;
const changeable: Partial<Record<string, ControlType>> = { dizzy, frezze, imprison, isConfusion, canAttack, silent };

/** Lengthens or shortens a control by a share of its time for each entry that names its kind; "all" is the last to count. */
function fixControlTime(control: Timer, table: Record<string, number>): void {
  for (const [kind, more] of Object.entries(table)) {
    if (kind !== 'all' && control.controlType !== changeable[kind]) continue;
    control.buffTotalTimes += control.buffTotalTimes * more;
    if (kind === 'all') return;
  }
}

const steadfast: BuffHandler = {
  beforeControl({ rowSkill }, { BuffParam: control }) {
    if (control) fixControlTime(control, rowSkill.debuffTimePlus);
  },
};

// Blows

/** The fuller its charge, the more of the physical damage passes all defence. */
function pierce({ buffData, rowSkill }: buffObject, hit: calObject): void {
  const damage = hit.getDamageValue();
  if (typeof damage.calPDa !== 'number') return;
  const piercing = Math.floor(((rowSkill.certainProb * buffData.ratio!) / 1000) * damage.calPDa);
  damage.calRPDa = piercing;
  damage.calPDa -= piercing;
}

/** Talents that find weak points, too; theirs and the equipment's don't add up. */
const weakPointTalents = [1351, 1352, 1353, 1354, 1355];

const MOST_CHARGES = 3;

export const equipment: Record<string, BuffHandler> = {
  /** Resists controls by the hero's immunity. Also BossBuff4001 */
  E61013: {
    beforeControl: (buff) => answerControl(buff, succeeds(buff, '免疫控制', buff.selfHero.getBattleAttris().imCtr)),
  },

  E61014: steadfast,
  E61021: steadfast,
  E61018: talents.T1480,
  E61019: storyPlayer.s1300,

  /** May call down lightning for each kind of damage in a blow */
  E61020: {
    onBeforeCal(buff, { calObject: hit }) {
      const { certainProb, calMLDa } = buff.rowSkill;
      for (const kind of Object.keys(hit.getDamageValue())) {
        if (!kind.includes('Da') || !succeeds(buff, '神使勋章', certainProb)) continue;
        deal(buff, hit.getAimHero(), { calMLDa: Math.ceil(buff.getAddtion('calMLDa') * calMLDa) });
      }
    },
  },

  E61026: { onBeforeCal: (buff, { calObject: hit }) => pierce(buff, hit) },

  /** Pierces, and leaves wounds that heal badly */
  E61029: {
    onBeforeCal(buff, { calObject: hit }) {
      pierce(buff, hit);
      leaveWound(buff, hit, buff.rowSkill, buff.rowSkill.certainProb1);
    },
  },

  /** Collects charges, and spends one on each heavy blow: that costs its hero a fixed share of hit points, no more */
  E61032: {
    initBuff(buff) {
      startBeat(buff, buff.rowSkill.calTime);
      buff.param.ready = 0;
    },
    onTimeGoes(buff) {
      if (buff.param.ready < MOST_CHARGES && passBeat(buff)) buff.param.ready++;
    },
    onBeHurting(buff, { calObject: hit, damage: [kind, change] }) {
      const { selfHero, param, rowSkill } = buff;
      if (param.ready < 1 || !isCharged(buff) || !isLoss(change)) return;
      const most = Math.floor((selfHero.getBattleAttris().HP * rowSkill.certainProb) / 1000);
      if (-change <= most) return;
      param.ready--;
      hit.setfixValue(kind, 'Invincible');
      selfHero.updateAttri('curHP', -most);
    },
  },

  E61035: {
    onBeforeCal(buff, args) {
      const hasTalent = weakPointTalents.some((id) => buff.buffMaster.isHaveBuff(id));
      if (!hasTalent && isCharged(buff)) talents.T1350.onBeforeCal!(buff, args);
    },
  },

  /** Opens with a strike by what the target has left, then rests. A heal spends it for nothing. */
  E61036: {
    initBuff(buff) {
      startBeat(buff, buff.rowSkill.calTime);
      buff.param.ready = true;
    },
    onBeforeCal(buff, { calObject: hit }) {
      if (!buff.param.ready || !isCharged(buff)) return;
      buff.param.ready = false;
      if (heals(hit)) return;
      const { certainProb, calValue } = buff.rowSkill;
      const target = hit.getAimHero();
      const share = Math.floor((target.battleAttris.curHP * certainProb) / 1000);
      deal(buff, target, { calMDa: Math.min(share, calValue) });
    },
    onTimeGoes(buff) {
      if (!buff.param.ready && passBeat(buff)) buff.param.ready = true;
    },
  },
};
