/** What the scripts that try the game's balance have in common: the sample game, silent, its battles and a table of them. */
import { rowOf } from '../server/handlers/GroupsHandler';
import { judge } from '../server/judges';
import type { Context } from '../server/player';
import { Zone } from '../server/zone';
import { fight } from '../src/battle/fight';
import { BATTLETYPE } from '../src/core/battleKinds';
import type { GateData } from '../src/core/gateData';
import { heroMgr } from '../src/core/models/heroMgr';
import type { HeroRecord, LineUpSlot } from '../src/core/records';
import { loadTables } from '../tests/support/tables';

await loadTables();
for (const level of ['log', 'debug', 'warn', 'error'] as const) console[level] = () => {};

export const print = (...cells: (string | number)[]) => process.stdout.write(`${cells.join('\t')}\n`);

export const percent = (wins: boolean[]): string => `${Math.round((100 * wins.filter(Boolean).length) / wins.length)}%`;

/** What a handler of the server has at hand when nobody else plays. */
export function alone(now = Date.now, random = Math.random): Context {
  const zone = new Zone('', () => {});
  return {
    get now() {
      return now();
    },
    random,
    push() {},
    tell() {},
    replay() {},
    judge,
    hasPlayer: () => false,
    share: (name, begin) => zone.bring(name, begin).value,
    list: (beginning) => zone.list(beginning),
  };
}

/** Fights a gate with one team, each time with other chances. */
export function fightGate(gate: GateData, teamHeroBag: HeroRecord[], heroes: LineUpSlot[], times: number) {
  const lineUp = { order: [1], teams: [{ index: 1, heroes }] };
  const selfTeam = { ...lineUp, teamLineUps: lineUp, teamHeroBag, teamRuneBag: [], teamEquipBag: [] };
  return Array.from(
    { length: times },
    (_, seed) => fight({ battleType: BATTLETYPE.GATE_BATTLE, battleID: 1000 * seed + 7, selfTeam }, gate)!,
  );
}

export const isFront = (hero: HeroRecord): boolean =>
  /Warrior|Tank|Knight|Assassin/.test(heroMgr.getHeroRow(hero).Profession);

/** In rows from the front, those who fight hand to hand first; the first of them leads. */
export function place(heroes: HeroRecord[]): LineUpSlot[] {
  const slots: LineUpSlot[] = [];
  let [x, top, height] = [1, 8, 0];
  for (const hero of [...heroes.filter(isFront), ...heroes.filter((hero) => !isFront(hero))]) {
    const { Size } = rowOf(hero);
    if (x + Size > 15) [x, top, height] = [1, top - height, 0];
    if (top - Size < 0) break;
    slots.push({ pos: heroes.indexOf(hero), x, y: top - Size + 1 });
    x += Size;
    height = Math.max(height, Size);
  }
  return slots;
}
