import type { BossBuffRow } from '../../src/battle/effectRows';
import { table } from '../../src/core/tables';
import { bossGifts } from '../bossGifts';
import { type Effect, raise } from '../effects';
import { byId } from '../records';

type Side = BossBuffRow['Fun'];

const OURS: Side = 0;
const THEIRS: Side = 1;
const BOTH: Side = 2;

const sides: Record<Side, string> = { [OURS]: '我方', [THEIRS]: '敌方', [BOTH]: '双方' };

/** Only change attributes of the boss and its followers. */
const strengths: Record<number, Effect> = {
  6101: raise('百年老皮', 'hearts', '生命', 'pHP', 0.3),
  6102: {
    name: '怒气',
    icon: 'enrage',
    text: '武力提升pPATT，魔力提升pMATT。',
    Attri: { pPATT: 0.15, pMATT: 0.15 },
  },
  6103: {
    name: '石墙',
    icon: 'stone-wall',
    text: '物理防御提升pPDEF，魔法防御提升pMDEF。',
    Attri: { pPDEF: 0.4, pMDEF: 0.4 },
  },
  6104: raise('急性子', 'wingfoot', '攻速', 'pSPD', 0.15),
  6105: { name: '重手', icon: 'flat-hammer', text: '造成的伤害提高atkRa。', Attri: { atkRa: 150 } },
  6106: { name: '饥饿', icon: 'fangs', text: '造成伤害的StealHP转为生命。', Attri: { StealHP: 150 } },
  6107: {
    name: '看穿',
    icon: 'eye-target',
    text: '暴击率提升pCTR，暴伤提升pCTD。',
    Attri: { pCTR: 0.15, pCTD: 0.3 },
  },
};

/** Some gifts fall to those who come to fight the boss. */
const sideOf = (id: string): Side => {
  if (id === '6003') return BOTH;
  return ['6005', '6006', '6008', '6013', '6015', '6018'].includes(id) ? OURS : THEIRS;
};

const rows: BossBuffRow[] = [
  ...Object.entries(strengths).map(([id, { name, icon, text, Attri }]) => ({
    GSID: Number(id),
    Name: name,
    Icon: icon,
    Intro: `${sides[THEIRS]}：${text}`,
    Fun: THEIRS,
    Attri,
  })),
  ...Object.entries(bossGifts).map(([id, { name, icon, text, ...gift }]) => {
    const Fun = sideOf(id);
    return { GSID: Number(id), Name: name, Icon: icon, Intro: `${sides[Fun]}：${text}`, Fun, ...gift };
  }),
];

export default table('BossBuff', byId(rows));
