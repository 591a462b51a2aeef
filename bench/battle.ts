/** How long battles take that nobody watches. In all of them heroes fight their own mirror image. */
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

const mirrored = (team: string[]): BattleInfo =>
  battleInfo(
    { battleType: BATTLETYPE.ENDLESS_BATTLE, battleID: 0 },
    team.map((id) => hero(id)),
  );
const plain = mirrored(ids);
/** Those who take longest: they call others to the field, or look at many of its cells. */
const busy = mirrored(['10102', '10201', '10401', '10802', '10841', '10842', '10851', '11042']);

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

/** Fights battles of several kinds in turn, so that a moment in which the machine is busy slows all of them alike. */
function measure(battles: number, kinds: Record<string, BattleInfo>): void {
  const measured = Object.entries(kinds).map(([name, info]) => ({
    name,
    info,
    times: [] as ReturnType<typeof time>[],
  }));
  const fightEach = (i: number) => {
    for (const { info, times } of measured) times.push(time(info, i));
  };
  for (let i = 0; i < 10; i++) fightEach(i);
  for (const { times } of measured) times.length = 0;
  global.gc?.();
  const heap = process.memoryUsage().heapUsed;
  for (let i = 0; i < battles; i++) fightEach(i);
  global.gc?.();
  for (const { name, times } of measured) {
    const [early, late] = [times.slice(0, battles / 10), times.slice(-battles / 10)].map((part) =>
      median(part.map(({ ms }) => ms)).toFixed(1),
    );
    const seconds = Math.round(median(times.map((one) => one.seconds)));
    print(`${name}, ${seconds} s long: ${early} ms; after ${battles} battles ${late} ms`);
  }
  print(`${Math.round((process.memoryUsage().heapUsed - heap) / 1024)} KB more heap`);
}

measure(1000, { 'A battle, ten against ten': plain });
for (const row of Object.values(cfgMgr.getData('Heroes'))) row.OriAttri.HP *= 1000;
measure(100, {
  'The same with heroes that hardly fall': plain,
  'With all that they can carry': loaded(),
  'Dragons, healers and summoners': busy,
});
