import { expect, it } from 'vitest';
import { cfgMgr } from '../src/core/cfgMgr';
import { fight, type HeroSketch, hero } from './support/battle';
import { loadTables } from './support/tables';

await loadTables();
for (const level of ['log', 'debug', 'error'] as const) console[level] = () => {};

const skills = { ...cfgMgr.getData('NESkill'), ...cfgMgr.getData('PSkill') };
const fighters = Object.values(cfgMgr.getData('Heroes')).filter((row) =>
  [row.Nskill, row.Eskill, row.Pskill].every((id) => id in skills),
);
const talents = Object.values(cfgMgr.getData('Talents')).map(({ GSID }) => GSID);

/** Up to six heroes in two rows, different ones for each number. */
function team(n: number, firstRow: number): HeroSketch[] {
  const pick = <T>(list: T[], i: number): T => list[(n * 31 + i * 17) % list.length]!;
  return Array.from({ length: 1 + (n % 6) }, (_, i) =>
    hero(pick(fighters, i).GSID, {
      level: 1 + ((n * 7) % 80),
      skills: [1, 2, 3].map((skill) => 1 + ((n + skill) % 6)),
      talents: [pick(talents, i)],
      x: 1 + (i % 3) * 5,
      y: firstRow + Math.floor(i / 3) * 4,
    }),
  );
}

it('brings any heroes of the game to a proper end of their battle, the same with and without a watcher', () => {
  for (let n = 0; n < 25; n++) {
    const battles = [false, true].map((isShown) => {
      const scene = fight({ ours: team(n, 1), theirs: team(n * 3 + 1, 21), seed: n + 1 });
      if (isShown) scene.show();
      scene.run();
      const numbers = scene.battle.getAllHeroes().map((hero) => Object.values(hero.battleAttris));
      const end = [scene.isOver, scene.battle.getBattleSeed(), scene.battle.getTotleCalTimes(), numbers];
      scene.battle.clearBattleObj();
      return end;
    });
    const [isOver, ...values] = battles[0]!;
    expect(isOver).toBe(true);
    expect(values.flat(2).every(Number.isFinite), `all numbers of battle ${n}`).toBe(true);
    expect(battles[1]).toEqual(battles[0]);
  }
});

it('lets two who hide from each other find one another before time runs out', () => {
  const scene = fight({ ours: [hero('10143')], theirs: [hero('10143')] }).run();
  expect(scene.battle.getAllHeroes().filter((each) => each.getIsAlive())).toHaveLength(1);
});
