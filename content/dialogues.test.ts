import { expect, test } from 'vitest';
import type { Stage } from '../src/core/store/factionRows';
import NewEvent from './tables/NewEvent';
import StaticEvents from './tables/StaticEvents';
import Talk from './tables/Talk';

interface Scene {
  Stages: Stage[];
  Choices: Record<string, [text: string, next: number]>;
  Event?: Record<string, number>;
}

/** The steps that may follow a step. */
function next({ Choices, Event = {} }: Scene, [kind, ...rest]: Stage): unknown[] {
  if (kind === 3) return rest.map((answer) => Choices[answer][1]);
  if (kind === 4) return [];
  if (kind === 5) return rest.map((entry) => Number(String(entry).split('*')[1]));
  if (kind === 8) return rest.slice(1).map((outcome) => Event[outcome]);
  return rest.slice(-1);
}

test.each(Object.entries({ NewEvent, StaticEvents, Talk }))(
  'every scene of %s plays to all its ends',
  (_name, rows) => {
    for (const row of Object.values<Scene & { GSID: number; Awards: object }>(rows)) {
      const reached = new Set<unknown>([0]);
      for (const step of reached) for (const following of next(row, row.Stages[step as number])) reached.add(following);
      expect([row.GSID, reached.size]).toEqual([row.GSID, row.Stages.length]);

      const results = row.Stages.flatMap((stage) => (stage[0] === 4 ? stage[1] : []));
      expect(results).toEqual(results.map((_, index) => index));
      if (row.GSID !== 7917) expect(Object.keys(row.Awards)).toHaveLength(results.length);
    }
  },
);
