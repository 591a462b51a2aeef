/** The rune dungeon: rooms fought for a stake of vigour, which runes pay back. */
import { BATTLETYPE } from '../../src/core/battleKinds';
import { cfgMgr } from '../../src/core/cfgMgr';
import { runeMgr } from '../../src/core/models/runeMgr';
import type { RuneRecord } from '../../src/core/records';
import { addRune, makeRune, spend, VIGOUR } from '../bags';
import { closeBattle, openBattle } from '../battles';
import { newSeed, pick, pickWeighted } from '../chances';
import type { Context, Player } from '../player';
import { insist } from '../refusal';
import type { Family } from './family';
import { insistIsReady } from './GroupsHandler';

const settings = () => runeMgr.settings.RuneDungeon.Settings;
const layerOf = (room: string | number): number =>
  1 + settings().towerGates.findIndex((rooms) => rooms.includes(Number(room)));

export const runeDungeonHandle: Family<'runeDungeonHandle'> = {
  goHigherLayer({ playerData: { runeDungeon } }) {
    const { layerMission, towerGates } = settings();
    insist(runeDungeon.layerPass >= layerMission && runeDungeon.nowLayer < towerGates.length);
    Object.assign(runeDungeon, { nowLayer: runeDungeon.nowLayer + 1, layerPass: 0 });
    return { runeDungeon };
  },

  starChallengeRuneGate(player, { groupID, roomID }, context) {
    const layer = layerOf(roomID);
    insist(layer > 0 && layer <= player.playerData.runeDungeon.nowLayer);
    insistIsReady(player, groupID, 1);
    const battle = { kind: BATTLETYPE.FORGE_BATTLE, gateID: Number(roomID), groupID };
    return { battleID: openBattle(player, context, battle).battleID };
  },

  /** A defeat costs nothing. */
  runeDungeonResult(player, { battleReport, costVigour }, context) {
    const { runeDungeon } = player.playerData;
    const { gateID } = closeBattle(player, battleReport, BATTLETYPE.FORGE_BATTLE, context);
    if (battleReport.report.result < 1) return { runeDungeon, addRunes: [], upProps: {} };
    const { vigourCosts, baseCost } = settings();
    insist(costVigour && vigourCosts.includes(costVigour));
    const upProps = spend(player, { [VIGOUR]: costVigour });
    if (layerOf(gateID) === runeDungeon.nowLayer) runeDungeon.layerPass++;
    runeDungeon.roomSeed = newSeed(context.random);
    return { runeDungeon, addRunes: findRunes(player, gateID, Math.floor(costVigour / baseCost), context), upProps };
  },

  refreshRuneRoomSeed(player, _record, { random }) {
    const { runeDungeon } = player.playerData;
    const upProps = spend(player, settings().refreshCost);
    runeDungeon.roomSeed = newSeed(random);
    return { runeDungeon, upProps };
  },
};

/** One search per share of the stake; a room may also hide nothing. */
function findRunes(player: Player, room: string | number, shares: number, context: Context): RuneRecord[] {
  const { runeType, runeStar, starProb } = cfgMgr.getData('RuneGates')[room].Awards;
  return Array.from({ length: shares }, () => Number(pickWeighted(runeStar, starProb, context.random)))
    .filter((star) => star > 0)
    .map((star) => addRune(player, makeRune(star, context, pick(runeType, context.random))));
}
