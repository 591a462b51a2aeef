/** With the test switch the tables are looked through for mistakes whenever the main scene starts. */
import { cfgMgr } from '../../core/cfgMgr';
import { CURRENCY_ID } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import { dataMgr } from '../../core/store/dataMgr';
import type { GameScene } from '../gameScene';

const { MAIN_PROGRESS, TROOP_Yu_MAX_1, TROOP_YU_MAX_2, TROOP_YU_MAX_3 } = CURRENCY_ID;
const WHOLE = 10000;

export const tableChecks = methodsOf<GameScene>()({
  /** Writes what it finds to the console. The scene waits neither for the checks nor for the tables that only they need. */
  async checkTab(): Promise<void> {
    console.log('progressLen:', dataMgr.getPropNumById(MAIN_PROGRESS));
    try {
      const [{ DetectionConfiguration: found }] = await Promise.all([
        import('../../core/DetectionConfiguration'),
        cfgMgr.bring(''),
      ]);
      const heroes = [
        'IdleArea',
        '',
        'Heroes',
        'Heroes',
        'heroes',
        'prob',
        WHOLE,
        '数组',
        '实际数值',
        'Heroes',
      ] as const;
      for (const operation of ['add', 'count', 'rate', 'repeat'] as const) found.qyeryInfo(operation, ...heroes);
      const alchemy = ['Alchemy', 'Settings', 'Talents', '', '', WHOLE, '品级概率', '实际数值', 'talentJZMix'] as const;
      for (const operation of ['add', 'rate'] as const) found.qyeryInfo(operation, 'ShopSettings', ...alchemy);
      for (const prop of [MAIN_PROGRESS, TROOP_Yu_MAX_1, TROOP_YU_MAX_2, TROOP_YU_MAX_3]) found.outPut(prop);
      found.checkOrganize();
      found.checkAchive();
      found.checkMapNull();
      found.checkAllHeroAtArea();
      found.checkAllConfig();
    } catch (error) {
      console.error(error);
    }
  },
});
