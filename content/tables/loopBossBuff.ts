import type { UnionBossBuffRow } from '../../src/battle/effectRows';
import { table } from '../../src/core/tables';
import { bossGifts } from '../bossGifts';

/** What each gift comes with. Where the boss suffers from it, it is the stronger for the rest. */
const more: Record<string, UnionBossBuffRow['Attri']> = {
  boss6001: { LUCK: 100 },
  boss6005: { pHP: 0.15, redRa: -50 },
  boss6006: { pMATT: 0.2 },
  boss6008: { pHP: 0.25 },
  boss6013: { pPATT: 0.25, pMATT: 0.25 },
  boss6015: { pPATT: 0.15, pMATT: 0.15 },
  BossBuff4001: { imCtr: 500 },
};

const rows = Object.entries(bossGifts).map(([Handle, { name, text, Skill, OnEvent }]): UnionBossBuffRow => {
  const Attri = more[Handle];
  return { GSID: Number(Handle.slice(-4)), Name: name, Intro: text, Handle, OnEvent, Skill, ...(Attri && { Attri }) };
});

export default table('loopBossBuff', Object.fromEntries(rows.map((buff) => [buff.GSID, buff])));
