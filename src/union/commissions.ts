/** The union's commissions as its screens show them. */
import { cfgMgr } from '../core/cfgMgr';
import type { RewardEntry } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import type { PropCounts, UnionMission } from '../core/store/playerData';
import { toolMgr } from '../core/toolMgr';
import type { CommissionRow } from './unionRows';

export enum CommissionState {
  open = 1,
  underWay,
  done,
}

/** A commission of the list: a copy of the server's record, with what it was when the list was built. */
export interface CommissionEntry extends UnionMission {
  /** Its place on the board, twice */
  pos: number;
  index: number;
  info: CommissionRow;
  state: CommissionState;
  /** For one, two and three conditions met */
  awards: Record<number, PropCounts>;
  /** The greatest multiple of time and rewards */
  limitCount: number;
  /** Of the grade's seal */
  lv: number;
  conditionsNum: number;
}

/** The seals in their order; other grades bear the first. */
const grades = ['A', 'B', 'C', 'D', 'S'];
export const sealOf = ({ lv }: CommissionEntry): string => `UI/grade${grades[lv]}`;

export function listCommissions(): CommissionEntry[] {
  const { Times, ...awards } = cfgMgr.getData('LoopSettings').loopQuestAwards.Settings;
  const now = dataMgr.getTime();
  return dataMgr.getLoopDMissions().map((mission, pos) => ({
    ...toolMgr.clone(mission),
    pos,
    index: pos,
    info: cfgMgr.getData('loopQuest')[mission.ID]!,
    state: stateOf(mission, now),
    awards: awards[mission.Q as 'S'],
    limitCount: Times[mission.Q]!,
    lv: Math.max(0, grades.indexOf(mission.Q)),
    conditionsNum: mission.startT ? mission.doL! : 0,
  }));
}

function stateOf(mission: UnionMission, now: number): CommissionState {
  if (!mission.startT) return CommissionState.open;
  return endOf(mission) > now ? CommissionState.underWay : CommissionState.done;
}

const endOf = ({ startT = 0, costT }: UnionMission): number => startT + 1000 * costT;

export const hasDone = (): boolean =>
  dataMgr.getLoopDMissions().some((mission) => stateOf(mission, dataMgr.getTime()) === CommissionState.done);

/** In seconds; never less than none. */
export const timeLeft = (mission: UnionMission): number =>
  Math.max(0, Math.ceil((endOf(mission) - dataMgr.getTime()) / 1000));

/** What a commission pays, many times over. Three rewards show at most. */
export const awardEntries = ({ awards }: CommissionEntry, times = 1): RewardEntry[] =>
  Object.values(awards ?? {})
    .slice(0, 3)
    .flatMap((award) => Object.entries(award).slice(0, 1))
    .map(([ID, num]) => ({ type: 'prop', ID, num: num * times }));
