import { battleMgr } from '../../src/battle/battleMgr';
import { type BattleEntry, gateDataOf, setUpBattle, setUpNextWave } from '../../src/battle/host';
import { BATTLESTATES } from '../../src/battle/vocabulary';

const MOST_FRAMES = 100_000;

/** Fights a battle of the player himself to its end, as the battle screen does, but at once. */
export function watch(entry: BattleEntry): battleMgr {
  const battle = new battleMgr();
  let [isWaveDue, isOver] = [true, false];
  const host = {
    delay: (_milliseconds: number, then: () => void) => then(),
    nextWave: () => (isWaveDue = true),
    showResult: () => (isOver = true),
  };
  battle.initBattle(host as any, 1, entry.battleType);
  if (!setUpBattle(battle, entry, gateDataOf(entry, false))) throw new Error('There is nobody to fight');
  const firstWave = battle.getStartBattleWaveCount();
  battle.showHeroToBatle(firstWave);
  for (let frames = 0; !isOver; frames++) {
    if (frames > MOST_FRAMES) throw new Error('The battle has no end');
    if (isWaveDue) {
      isWaveDue = false;
      if (battle.getBattleWaveCount() > firstWave) setUpNextWave(battle);
      battle.beforeBattleEvent();
      battle.startBattle();
      battle.setBattleMgrState(BATTLESTATES.WORKING);
    }
    battle.loop();
  }
  return battle;
}
