import { newPlayer } from '../../server/newPlayer';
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

/** A plain hero at a place in the bag. */
export function heroAt(bagPos: number, id: number | string, change: Partial<HeroRecord> = {}): HeroRecord {
  const hero = heroMgr.getRawHeroData(id, 0, 1);
  hero.b[heroMgr.getDataDes().bagPos] = bagPos;
  return { ...hero, ...change };
}
