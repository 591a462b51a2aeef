import type { UnionGateRow } from '../../src/battle/gateRows';
import { table } from '../../src/core/tables';
import { enemies } from '../gates/enemies';
import { heroId } from '../heroId';
import Heroes from './Heroes';
import LoopSettings from './LoopSettings';

interface Boss {
  name: string;
  floor: string;
  /** `loopBossBuff` ids, one more for each level */
  buffs: number[];
  txt: string;
}

/** In the order in which they take their weeks. */
const bosses: Boss[] = [
  {
    name: '驮岩巨龟',
    floor: 'swamp',
    buffs: [6001, 6005, 6014],
    txt: '它走得很慢，所以工会有一整周的时间。',
  },
  {
    name: '远古巨龙奥索',
    floor: 'lava',
    buffs: [6003, 6008, 6010],
    txt: '它翻了个身，三座村庄改了地址。',
  },
  {
    name: '虫巢之母',
    floor: 'cave',
    buffs: [6002, 6006, 6009],
    txt: '委托书上写着“除虫”，没写有多大。',
  },
  {
    name: '踏云麒麟',
    floor: 'snow',
    buffs: [6015, 6001, 6014],
    txt: '祥瑞不肯走，当地人付不起它的排场。',
  },
];

/** Fight power in battle, by level */
const POWER = [15000, 90000, 500000];

function row({ name, floor, buffs, txt }: Boss, level: number): UnionGateRow {
  const id = heroId(name);
  // The union's boss fights as if it took the space of a whole team: life and attack grow by this factor.
  const growth = 100 / Heroes[id].Space;
  return {
    Enemy: enemies([`!${name}`], { power: POWER[level] / growth ** 2, star: level, skills: 2 + 2 * level }),
    Floor: floor,
    bossID: Number(id),
    buffList: buffs.slice(0, level + 1),
    txt,
  };
}

const weeks = LoopSettings.loopBoss.Settings.BOSS;

export default table(
  'LoopGates',
  Object.fromEntries(weeks.flatMap((ids, week) => ids.map((id, level) => [id, row(bosses[week], level)]))),
);
