/** Rows of the adventurers' union. */
import type { UnionMission } from '../core/store/playerData';
import type { ExchangeRow } from '../shop/purchaseGoods';

/** Commissions that hang there at once */
export const BOARD = 6;
/** The `BundleType` of wares that never sell out */
export const UNLIMITED = 5;

/** A commission as the union posts it. */
export interface CommissionRow extends Pick<UnionMission, 'Q' | 'ASK' | 'costT'> {
  Name: string;
  Intro: string;
}

/** What a commission asks: one test (`level`, `tags`, `Quality` or `star`), and how many heroes must pass it. */
export interface ConditionRow {
  Quest: { num: number; [test: string]: number | string };
  Intro: string;
}

declare module '../core/tables' {
  interface Tables {
    loopQuest: Record<string, CommissionRow>;
    QuestGlossary: Record<string, ConditionRow>;
    loopExchange: Record<string, ExchangeRow>;
    /** What the union has to say: rules of commissions and bosses, and the shopkeeper's line */
    loopDungeon: Record<string, { txt: string }>;
  }
}
