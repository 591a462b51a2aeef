/** What skill rows are made of: numbers by level, and the common shape of a skill. */
import type { HandleRow, PassiveRow, SkillRow } from '../src/battle/skillRows';
import type { HeroActions } from '../src/battle/view';

/** A value for each of the six skill levels, in even steps. */
export function grow(first: number, last: number = first): number[] {
  return Array.from({ length: 6 }, (_, step) => Number((first + ((last - first) * step) / 5).toFixed(3)));
}

type SkillSketch = Pick<SkillRow, 'Name' | 'Intro' | 'Value' | 'Aim' | 'Handle' | 'Cal'> &
  Partial<SkillRow> & {
    /** What the hero's picture does while it casts */
    action: keyof HeroActions;
    /** Frames until it is free again */
    end?: number;
  };

/** Skills are named after their hero: N is its normal attack, E its energy skill. */
export function skills(sketches: Record<string, SkillSketch>): Record<string, SkillRow> {
  return Object.fromEntries(
    Object.entries(sketches).map(([id, { action, end = 30, ...sketch }]) => [
      id,
      {
        GSID: id,
        Type: id.startsWith('E') ? 'energy' : 'normal',
        SkillBehavior: { end },
        HeroBehavior: [{ type: action, delay: 0 }],
        ...sketch,
      },
    ]),
  );
}

/** A strike of its own: a blow lands after some frames, a shot when it arrives. */
export const blow = (more: Partial<HandleRow> = {}): HandleRow => ({ delay: 3, do: 9, endTime: 12, ...more });
export const shot = (more: Partial<HandleRow> = {}): HandleRow => ({
  delay: 6,
  do: 3,
  endTime: 12,
  speed: 12,
  ...more,
});

export function passives(sketches: Record<string, Omit<PassiveRow, 'GSID'>>): Record<string, PassiveRow> {
  return Object.fromEntries(Object.entries(sketches).map(([id, sketch]) => [id, { GSID: id, ...sketch }]));
}
