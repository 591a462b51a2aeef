/** What the next challenge of the day costs: a ticket, or diamonds when the player has none. */
import { BATTLETYPE } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { DIAMONDS } from '../core/constants';
import { dataMgr } from '../core/store/dataMgr';

const TICKET = 9319;

const LAST_PRICE = 9;
/** A challenge without a price is not for nothing. */
const LEAST = 100;

export const settings = () => cfgMgr.getData('ArenaSetting').arenaChallengeCost.Settings;

export function nextChallenge() {
  const { cost } = settings();
  const { challengeTimes, isPaid } = dataMgr.getArenaInfo();
  const hasTicket = dataMgr.getPropNumById(TICKET) > 0;
  return {
    isLeft: challengeTimes < cost.length,
    /** "(7/10)" */
    counter: `(${cost.length - challengeTimes}/${cost.length})`,
    prop: hasTicket ? TICKET : DIAMONDS,
    shown: hasTicket ? 1 : cost[challengeTimes < cost.length ? challengeTimes : LAST_PRICE],
    count: isPaid ? 0 : hasTicket ? 1 : cost[challengeTimes] || LEAST,
  };
}

/** Whether anybody stands in the chosen legion. */
export const hasLegion = (): boolean => {
  const { teams } = dataMgr.getTeam(BATTLETYPE.GATE_BATTLE, dataMgr.getEditTeamsNum(BATTLETYPE.GATE_BATTLE));
  return teams.some((team) => team?.heroes.length > 0);
};
