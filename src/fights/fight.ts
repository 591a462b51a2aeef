/** What a room tells of its kind of battle, from the opening to the way back. `src/battles.ts` lists all kinds. */
import type { battleMgr } from '../battle/battleMgr';
import type { BattleEntry } from '../battle/host';
import type { GateData } from '../core/gateData';
import type { Reply } from '../core/managers';
import type { Id } from '../net/routes/records';
import type { page_battleResult } from './screens/page_battleResult';
import type { panel_challenge } from './screens/panel_challenge';

export interface Fight {
  /** Of those that begin in the challenge dialog */
  challenge?: ChallengeRules;
  /** What the player is asked before he gives up, and where that leads, if not where every end does */
  question?: string | (() => string);
  flee?(lost: Lost): void;
  /**
   * The report that is due; none where the server needn't know, or knows already. It is made once, since that also writes
   * down how hurt the heroes of a run are now.
   */
  report?(ended: EndedBattle): Report | undefined;
  result?: Result;
  /** Opens what follows, once the result has closed. */
  leave?(ended: EndedBattle, isWin: boolean): void;
}

/** What the challenge dialog is opened with. */
export interface Challenge {
  intoPage: 'gate' | 'dialog' | 'forge' | 'snow' | 'tree' | 'vein' | 'tower' | 'active_single';
  /**
   * A gate's number from 1, the layer of the snow dungeon from 0 or that of the tower, a room of the rune dungeon, a row of
   * `OrganizeBattles`, or an activity's battle
   */
  gateNum?: number;
  /** The campaign's map, and the gate's enemies */
  mapIDNum?: number | string;
  enemiesInof?: GateData | null;
}

/** Who fights, what it costs, and how the battle opens. */
export interface ChallengeRules {
  intoPage: Challenge['intoPage'];
  /** One team, or three that fight in turn */
  teams: 'single' | 'three';
  /** Copies the chosen teams, for a run in which only the copies are hurt. */
  copyTeams?(): void;
  /** Whether the teams can't be changed any more */
  areTeamsFixed?(): boolean;
  /** Vigour, as the dialog shows it */
  cost?(): number;
  sweep?: Sweep;
  /** What keeps the player from the battle */
  refusal?(challenge: Challenge): string | null;
  /** Has the server open the battle, whose id is its seed; other battles just begin */
  open?(challenge: Challenge, group: number, success: Reply, failure: Reply): void;
  /** What the player hears when the server refuses */
  refused?: string;
  /** What the battle is fought with */
  enter?(challenge: Challenge, battleID: number): BattleEntry;
  /** In place of all that: leads to where the battles begin. */
  goThere?(dialog: panel_challenge): void;
}

/** Passes a battle without fighting it, once its layer was won before. */
interface Sweep {
  isOffered(challenge: Challenge): boolean;
  /** What keeps the player from it now */
  refusal(challenge: Challenge): string | null;
  ask(challenge: Challenge, success: Reply, failure: Reply): void;
}

/** A battle that is over, and where it was fought: a campaign map with the gate's index, or the row of a dungeon's table. */
export interface EndedBattle {
  battleMgrObj: battleMgr;
  mapID?: Id;
  gateNum?: Id;
}

/** A battle that was given up */
export interface Lost {
  battleIsWin: false;
  escape: true;
  battleMgrObj: battleMgr;
}

/** Tells the server, and hears what it answers. */
export type Report = (success: Reply, failure: Reply) => void;

/** How the end shows. */
export interface Result {
  /** Told at once: all that the server needn't know */
  show?(page: page_battleResult): void;
  /** The answer to the report brings rewards. */
  givesRewards?: boolean;
  heard?(page: page_battleResult, reply: any): void;
  /** What the player hears when the report is refused, and what only a winner hears: a loser misses nothing then */
  refused?: string;
  refusedToWinner?: string;
  /** The way on depends on the answer: the player stays until it has come. */
  waits?: boolean;
  /** Whether a tap doesn't close the result, since the run isn't over: it may begin the next battle. */
  goesOn?(page: page_battleResult): boolean;
  /** Begins the next battle of the run. */
  next?(ended: EndedBattle): void;
}
