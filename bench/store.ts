/** How long the player's store takes with full bags: 1,000 heroes and 2,000 runes. */
import { advancedPlayer } from '../server/advancedPlayer';
import { BATTLETYPE, TEAMNAME } from '../src/core/battleKinds';
import { EventType, eventMgr } from '../src/core/eventMgr';
import { heroMgr } from '../src/core/models/heroMgr';
import type { HeroRecord } from '../src/core/records';
import { dataMgr } from '../src/core/store/dataMgr';
import { sortData } from '../src/heroes/heroOrder';
import { loadTables } from '../tests/support/tables';

await loadTables();
eventMgr.addEvent(EventType.Asserts, 'refreshAsserts', () => {});
const reply = JSON.stringify(advancedPlayer('p1', '羽毛笔', Date.now()));

/** A hero's fight power as its piece in the troop editor shows it, worked out anew. */
function rate(hero: HeroRecord): number {
  const { ID, star, level } = heroMgr.getDataDes();
  const { GATE_BATTLE } = BATTLETYPE;
  const { bType, OriAttri, Tags } = dataMgr.getEquipHeroInfo(hero, hero.b[ID], GATE_BATTLE, TEAMNAME.PLAYER);
  heroMgr.correctOriAttri(OriAttri, heroMgr.getLiftedRolls(hero), hero.b[star], hero.b[level]);
  const bag = dataMgr.getRuneBag(GATE_BATTLE, TEAMNAME.PLAYER);
  const worn = hero.r.map((slot) => (typeof slot === 'number' ? bag[slot] : null));
  const { runeAttris, Rune2Fix, Rune4Fix } = heroMgr.getRuneAttri(worn, hero);
  const runeAdd = heroMgr.getHeroRuneAdd({ heroData: hero });
  return dataMgr.countPower(bType, OriAttri, runeAttris, hero.s, Rune2Fix, Rune4Fix, Tags, runeAdd, hero.t, []);
}

function measure(name: string, work: () => unknown): void {
  for (let i = 0; i < 50; i++) work();
  const times = Array.from({ length: 100 }, () => {
    const start = performance.now();
    work();
    return performance.now() - start;
  }).sort((a, b) => a - b);
  console.log(`${name}: ${times[50].toFixed(1)} ms, at worst ${times[99].toFixed(1)} ms`);
}

measure('Enter with full bags', () => dataMgr.setServerData(JSON.parse(reply)));
measure('Filter 1,000 heroes', () => dataMgr.getFliterHeroBag(['Human'], false, true));
measure('Filter 1,000 heroes and rate each', () => dataMgr.getFliterHeroBag([], false, true).list.map(rate));
const heroes = dataMgr.getFliterHeroBag([], false, true).list;
for (const key of ['quality', 'level', 'PATT']) {
  measure(`Sort 1,000 heroes by ${key}`, () => sortData([...heroes], key, true));
}
