/** The campaign's maps, and the battles of their gates. */
import { BATTLETYPE } from '../../src/core/battleKinds';
import { cfgMgr } from '../../src/core/cfgMgr';
import { MAP_GATE_STATES } from '../../src/core/constants';
import { addUp, gain } from '../bags';
import { closeBattle, openBattle } from '../battles';
import type { Player } from '../player';
import { insist } from '../refusal';
import { entryAt, wholeNumber } from '../requests';
import type { Family } from './family';
import { insistIsReady } from './GroupsHandler';

const { LOCKED, CHALLENGE, PASS, STAR_3 } = MAP_GATE_STATES;

export const mapGatesHandler: Family<'mapGatesHandler'> = {
  openAMap(player, { mapID }) {
    const { mapRecords } = player.playerData;
    const { OpenCondition = {}, GateNum } = entryAt(cfgMgr.getData('Maps'), mapID);
    if (!mapRecords[mapID]) {
      insist(Object.entries(OpenCondition).some((gate) => isPassed(player, gate)));
      mapRecords[mapID] = Array.from({ length: 3 * GateNum }, (_, gate) => (gate === 0 ? CHALLENGE : LOCKED));
    }
    return { upMaps: { [mapID]: mapRecords[mapID] } };
  },

  startChallengeGate(player, { groupID, mapID, gateID }, context) {
    insist((player.playerData.mapRecords[mapID]?.[wholeNumber(gateID, 0)] ?? LOCKED) >= CHALLENGE);
    insistIsReady(player, groupID, 1);
    const battle = { kind: BATTLETYPE.GATE_BATTLE, gateID: `${mapID}|${gateID}`, groupID };
    return { battleID: openBattle(player, context, battle).battleID };
  },

  /** Pays for the first passage and for each star once, and opens the next gate. The result is the state reached. */
  reportGateBattle(player, { battleReport }, context) {
    const { gateID } = closeBattle(player, battleReport, BATTLETYPE.GATE_BATTLE, context);
    const { result } = battleReport.report;
    const [mapID, index] = String(gateID).split('|').map(Number);
    const states = player.playerData.mapRecords[mapID];
    const before = states[index];
    if (result <= before || result < PASS) return { report: {} };
    insist(result <= STAR_3);

    states[index] = result;
    if (states[index + 1] === LOCKED) states[index + 1] = CHALLENGE;
    const { GateNum } = cfgMgr.getData('Maps')[mapID];
    const { FirstPass, Star1, Star2, Star3 } = cfgMgr.getData(`Gates${mapID}`)[index % GateNum];
    const earned = [FirstPass, Star1, Star2, Star3].filter((_, i) => before < PASS + i && PASS + i <= result);
    const difficulty = 1 + Math.floor(index / GateNum);
    const rewards = addUp(...earned.map((props) => props[difficulty] ?? {}));
    return { report: { upProps: gain(player, rewards), upMaps: { [mapID]: states } } };
  },
};

/** Whether the player has passed a gate that a table names by its map and its number there, from 1 on. */
export const isPassed = ({ playerData }: Player, [map, gate]: [map: string, gate: number]): boolean =>
  (playerData.mapRecords[map]?.[gate - 1] ?? LOCKED) >= PASS;
