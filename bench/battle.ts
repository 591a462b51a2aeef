/** How long battles take that nobody watches. In all of them ten heroes fight their own mirror image. */
import { fight } from '../src/battle/fight';
import type { BattleInfo } from '../src/battle/replay';
import { BATTLETYPE } from '../src/core/battleKinds';
import { cfgMgr } from '../src/core/cfgMgr';
import { battleInfo, hero } from '../tests/support/battle';
import { build, dealer } from '../tests/support/builds';
import { loadTables } from '../tests/support/tables';

await loadTables();
for (const level of ['log', 'debug', 'warn', 'error'] as const) console[level] = () => {};
const print = (line: string) => process.stdout.write(`${line}\n`);

const ids = ['10101', '10102', '10103', '10104', '10123', '10132', '10143', '10233', '10303', '10341'];

const plain = battleInfo(
  { battleType: BATTLETYPE.ENDLESS_BATTLE, battleID: 0 },
  ids.map((id) => hero(id)),
);

/** The same heroes with talents, rune sets and equipment that act by themselves, under the law of a story's chapter. */
function loaded(): BattleInfo {
  const acting = (table: 'Talents' | 'Runes' | 'equips') =>
    dealer(Object.values(cfgMgr.getData(table)).flatMap(({ GSID, Handle }) => (Handle ? Number(GSID) : [])));
  const [talents, sets, pieces] = [acting('Talents'), acting('Runes'), acting('equips')];
  const team = ids.map((id) =>
    hero(id, build({ talents: talents(6), sets: [sets(1)[0], sets(1)[0]], pieces: pieces(2) })),
  );
  const selfTeam = { buffs: ['s1305', 's2505', 's2904'] };
  return battleInfo({ battleType: BATTLETYPE.STROY_BATTLE, battleID: 0, gateID: 503, selfTeam }, team);
}

/** Fights once and gives the time it took and the seconds that it lasted. */
function time(info: BattleInfo, seed: number): { ms: number; seconds: number } {
  const start = performance.now();
  const { frames } = fight({ ...info, battleID: seed + 1 })!;
  return { ms: performance.now() - start, seconds: frames / 60 };
}

const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]!;

function measure(name: string, info: BattleInfo, battles: number): void {
  for (let i = 0; i < 10; i++) time(info, i);
  global.gc?.();
  const heap = process.memoryUsage().heapUsed;
  const times = Array.from({ length: battles }, (_, i) => time(info, i));
  global.gc?.();
  const grown = Math.round((process.memoryUsage().heapUsed - heap) / 1024);
  const [early, late] = [times.slice(0, battles / 10), times.slice(-battles / 10)].map((part) =>
    median(part.map(({ ms }) => ms)).toFixed(1),
  );
  const seconds = Math.round(median(times.map((one) => one.seconds)));
  print(`${name}, ${seconds} s long: ${early} ms; after ${battles} battles ${late} ms and ${grown} KB more heap`);
}

measure('A battle, ten against ten', plain, 1000);
for (const row of Object.values(cfgMgr.getData('Heroes'))) row.OriAttri.HP *= 1000;
measure('The same with heroes that hardly fall', plain, 100);
measure('The same with all that they can carry', loaded(), 100);
