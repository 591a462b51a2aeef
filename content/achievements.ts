/** Achievements in short: the counter that each follows, its name, what it asks, and its stages. */
import type { PropCounts } from '../src/core/store/playerData';
import type { AchievementRow } from '../src/welcome/achievementRows';
import { mapValues } from './records';

/** Aim → reward */
type Stages = Record<number, PropCounts>;
type Sketch = [title: string, intro: string, stages: Stages];

export const achievements = (sketches: Record<string, Sketch>): Record<string, AchievementRow> =>
  mapValues(sketches, ([Title, Intro, stages], GSID) => ({
    GSID,
    Title,
    Intro,
    Demand: Object.keys(stages).map(Number),
    Award: Object.values(stages),
  }));

/** Each stage gives what the first gives once more. */
export const grow = (aims: number[], first: PropCounts): Stages =>
  Object.fromEntries(aims.map((aim, stage) => [aim, mapValues(first, (count) => count * (stage + 1))]));
