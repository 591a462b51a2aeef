/** Bleeding, burning and poison: damage at every interval, summed over all who inflicted it. */
import { calBuffObject } from '../../battle/calBuffObject';
import type { buffObject } from '../buffObject';
import { type BuffHandler, on } from '../handler';
import { passInterval, startIntervals } from '../timers';

const sumOfSources = (buff: buffObject, kind: string): number =>
  buff.getBuffVilues().reduce((sum, source) => sum + source.param.damage![kind], 0);

const intervalDamage = (kind: string): BuffHandler =>
  on({
    initBuff(buff) {
      startIntervals(buff);
      buff.param[kind] = sumOfSources(buff, kind);
    },
    onTimeGoes(buff) {
      if (!passInterval(buff)) return;
      buff.param[kind] = sumOfSources(buff, kind);
      calBuffObject.getCalBuffObject().initCalBuff(buff, buff.selfHero, { damage: { [kind]: buff.param[kind] } });
    },
  });

export const damageOverTime: Record<string, BuffHandler> = {
  Buff2101: intervalDamage('calPDa'),
  Buff2102: intervalDamage('calRMDa'),
  Buff2103: intervalDamage('calMPDa'),
};
