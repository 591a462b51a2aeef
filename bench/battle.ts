/** How long battles take that nobody watches. */
import { cfgMgr } from '../src/core/cfgMgr';
import { fight, hero } from '../tests/support/battle';
import { loadTables } from '../tests/support/tables';

await loadTables();
for (const level of ['log', 'debug', 'warn', 'error'] as const) console[level] = () => {};
const print = (line: string) => process.stdout.write(`${line}\n`);

const ids = ['10101', '10102', '10103', '10104', '10123', '10132', '10143', '10233', '10303', '10341'];
const team = ids.map((id) => hero(id, { level: 30 }));

/** Fights once and gives the time it took and the seconds that it lasted. */
function time(seed: number): { ms: number; seconds: number } {
  const start = performance.now();
  const { battle } = fight({ ours: team, theirs: team, seed }).run();
  const seconds = battle.getTotleCalTimes() / 60;
  battle.clearBattleObj();
  return { ms: performance.now() - start, seconds };
}

const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]!;

function measure(name: string, battles: number): void {
  for (let i = 0; i < 10; i++) time(i);
  global.gc?.();
  const heap = process.memoryUsage().heapUsed;
  const times = Array.from({ length: battles }, (_, i) => time(i));
  global.gc?.();
  const grown = Math.round((process.memoryUsage().heapUsed - heap) / 1024);
  const [early, late] = [times.slice(0, battles / 10), times.slice(-battles / 10)].map((part) =>
    median(part.map(({ ms }) => ms)).toFixed(1),
  );
  const seconds = Math.round(median(times.map((one) => one.seconds)));
  print(`${name}, ${seconds} s long: ${early} ms; after ${battles} battles ${late} ms and ${grown} KB more heap`);
}

measure('A gate, ten against ten', 1000);
for (const row of Object.values(cfgMgr.getData('Heroes'))) row.OriAttri.HP *= 1000;
measure('The same with heroes that hardly fall', 100);
