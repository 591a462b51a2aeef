/** What talents do for a hero, and what is gathered on a run for the whole team. */
import type { RoutedEvent } from '../src/buffs/events';
import { mapValues } from './records';

/** One number for each key, or a list of them by quality or by level. */
export interface Effect<Numbers = number> {
  name: string;
  icon: string;
  /** Names each key of `Attri` and `Skill` that players are to know, once; a key that begins another comes first */
  text: string;
  Attri?: Record<string, Numbers>;
  Skill?: Record<string, Numbers>;
  OnEvent?: RoutedEvent[];
}

/** Raises a single attribute. */
export const raise = <Numbers>(
  name: string,
  icon: string,
  what: string,
  key: string,
  value: Numbers,
): Effect<Numbers> => ({ name, icon, text: `${what}提升${key}。`, Attri: { [key]: value } });

/** The columns of what it changes and does, with what `pick` takes from its lists. */
export function workings<Picked>(
  { Attri, Skill, OnEvent = [] }: Effect<number[]>,
  Handle: string,
  pick: (values: number[]) => Picked,
) {
  return {
    ...(Attri && { Attri: mapValues(Attri, pick) }),
    ...(Skill && { Skill: mapValues(Skill, pick), Handle, OnEvent }),
  };
}
