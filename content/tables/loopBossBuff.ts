import type { UnionBossBuffRow } from '../../src/battle/effectRows';
import { table } from '../../src/core/tables';
import { type BossGift, bossGifts } from '../bossGifts';
import { byId } from '../records';

const gifts: Record<number, BossGift> = {
  ...bossGifts,
  // Of all bosses only this one can be given the immunity.
  6016: {
    Handle: 'BossBuff4001',
    name: '不为所动',
    icon: 'breaking-chain',
    text: '以自身的控制免疫率抵抗控制。',
    Skill: {},
    OnEvent: ['beforeControl'],
  },
};

/** What each gift comes with. Where the boss suffers from it, it is the stronger for the rest. */
const more: Record<number, UnionBossBuffRow['Attri']> = {
  6001: { LUCK: 100 },
  6005: { pHP: 0.15, redRa: -50 },
  6006: { pMATT: 0.2 },
  6008: { pHP: 0.25 },
  6013: { pPATT: 0.25, pMATT: 0.25 },
  6015: { pPATT: 0.15, pMATT: 0.15 },
  6016: { imCtr: 500 },
};

const rows = Object.entries(gifts).map(([id, { name, icon, text, ...gift }]): UnionBossBuffRow => {
  const GSID = Number(id);
  return { GSID, Name: name, Intro: text, ...(more[GSID] && { Attri: more[GSID] }), ...gift };
});

export default table('loopBossBuff', byId(rows));
