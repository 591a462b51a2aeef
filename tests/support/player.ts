import { newPlayer } from '../../server/newPlayer';
import { cfgMgr } from '../../src/core/cfgMgr';
import { MAP_GATE_STATES } from '../../src/core/constants';
import { EventType, eventMgr } from '../../src/core/eventMgr';
import { heroMgr } from '../../src/core/models/heroMgr';
import type { HeroRecord } from '../../src/core/records';
import { dataMgr } from '../../src/core/store/dataMgr';
import type { EntryReply } from '../../src/core/store/playerData';

/** With whom a beginner may set out: a troop, and three heroes to go exploring */
export const firstTroop = {
  oriTroopName: 'human',
  pickHeroes: { swordsman: { x: 4, y: 6 }, archer: { x: 4, y: 2 }, mage: { x: 10, y: 2 } },
};

const currencyBar = (): void => {};

/** Enters the game as a new player whom the test may change first. The tables must be loaded. */
export function enterAs(change: (player: EntryReply['player']) => void = () => {}): void {
  const reply = newPlayer('p1', '羽毛笔', Date.now());
  change(reply.player);
  eventMgr.addEvent(EventType.Asserts, 'refreshAsserts', currencyBar);
  dataMgr.setServerData(reply);
}

/** The player has passed every map. */
export function passAllMaps({ playerData }: Pick<EntryReply['player'], 'playerData'>): void {
  for (const { GSID, GateNum } of Object.values(cfgMgr.getData('Maps'))) {
    playerData.mapRecords[GSID] = Array(3 * GateNum).fill(MAP_GATE_STATES.STAR_3);
  }
}

/** A plain hero at a place in the bag. */
export function heroAt(bagPos: number, id: number | string, change: Partial<HeroRecord> = {}): HeroRecord {
  const hero = heroMgr.getRawHeroData(id, 0, 1);
  hero.b[heroMgr.getDataDes().bagPos] = bagPos;
  return { ...hero, ...change };
}
