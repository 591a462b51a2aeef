/** Rows of the table that tells a new player of the first troops. */
import type { Section } from '../core/tables';

export interface NoviceTroop {
  /** Key of the troop's heroes in `NewPlayerInit` */
  type: string;
  troopName: string;
  troopInfo: string;
  troopInfo1: string;
  /** Picture below "UI/" */
  bg: string;
  /** Badge below "force/" */
  icon: string;
  /** The bond that its heroes share, and what is said of it */
  tag: string;
  trammels: string;
  trammelsInfo: string;
}

declare module '../core/tables' {
  interface Tables {
    NoviceTroop: {
      noviceTroop: Section<NoviceTroop[]>;
      /** `system` stands beside the troop, all others beside the exploration team */
      fixedScript: Section<{ system: string; name: string; introduce: string; tips: string[] }>;
    };
  }
}
