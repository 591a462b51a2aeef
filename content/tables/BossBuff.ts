import type { BossBuffRow } from '../../src/battle/effectRows';
import { table } from '../../src/core/tables';
import { bossGifts } from '../bossGifts';

type Side = BossBuffRow['Fun'];

const OURS: Side = 0;
const THEIRS: Side = 1;
const BOTH: Side = 2;

const sides: Record<Side, string> = { [OURS]: '我方', [THEIRS]: '敌方', [BOTH]: '双方' };

/** Only change attributes of the boss and its followers. */
const strengths: Record<number, { name: string; icon: string; text: string; Attri: Record<string, number> }> = {
  4002: { name: '百年老皮', icon: 'hearts', text: '生命提升pHP。', Attri: { pHP: 0.3 } },
  4003: {
    name: '怒气',
    icon: 'enrage',
    text: '武力提升pPATT，魔力提升pMATT。',
    Attri: { pPATT: 0.15, pMATT: 0.15 },
  },
  4004: {
    name: '石墙',
    icon: 'stone-wall',
    text: '物理防御提升pPDEF，魔法防御提升pMDEF。',
    Attri: { pPDEF: 0.4, pMDEF: 0.4 },
  },
  4006: { name: '急性子', icon: 'wingfoot', text: '攻速提升pSPD。', Attri: { pSPD: 0.15 } },
  4007: { name: '重手', icon: 'flat-hammer', text: '造成的伤害提高atkRa。', Attri: { atkRa: 150 } },
  4008: { name: '饥饿', icon: 'fangs', text: '造成伤害的StealHP转为生命。', Attri: { StealHP: 150 } },
  4009: {
    name: '看穿',
    icon: 'eye-target',
    text: '暴击率提升pCTR，暴伤提升pCTD。',
    Attri: { pCTR: 0.15, pCTD: 0.3 },
  },
};

/** Whom the gifts of bosses fall to here: some are worst for those who come to fight them. */
const gifts: Record<number, [handler: string, side: Side]> = {
  4001: ['BossBuff4001', THEIRS],
  4005: ['BossBuff4005', THEIRS],
  4012: ['BossBuff4012', OURS],
  6001: ['boss6001', THEIRS],
  6002: ['boss6002', THEIRS],
  6003: ['boss6003', BOTH],
  6005: ['boss6005', OURS],
  6006: ['boss6006', OURS],
  6008: ['boss6008', OURS],
  6009: ['boss6009', THEIRS],
  6010: ['boss6010', THEIRS],
  6013: ['boss6013', OURS],
  6014: ['boss6014', THEIRS],
  6015: ['boss6015', OURS],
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
  ...Object.entries(gifts).map(([id, [Handle, Fun]]) => {
    const { name, icon, text, Skill, OnEvent } = bossGifts[Handle];
    return { GSID: Number(id), Name: name, Icon: icon, Intro: `${sides[Fun]}：${text}`, Fun, Handle, OnEvent, Skill };
  }),
];

export default table('BossBuff', Object.fromEntries(rows.map((buff) => [buff.GSID, buff])));
