/** What one wave of exploration brings, and what each part of it comes from. */
import type { IdleSettings } from './models/heroRows';

interface Explorer {
  /** Of his exploring team */
  power: number;
  /** How far he has come in the campaign and in the mirror world */
  main: number;
  mirror: number;
}

/** Where something doesn't count its share is missing. */
export interface DropShares {
  main?: number;
  mirror?: number;
  team?: number;
}

export function dropsOfWave(
  { idleExp, idleGold, idleCommond, idleSpecial }: IdleSettings['IdleBaseDrop']['Settings'],
  { power, main, mirror }: Explorer,
): Record<'exp' | 'gold' | 'common' | 'special', DropShares> {
  const strength = Math.floor(0.0004 * power ** 2 + 0.0329 * power + 4.8601);
  return {
    exp: {
      main: idleExp.base + main * idleExp.mainProgress,
      mirror: mirror * idleExp.mirrorProgress,
      team: strength * idleExp.teamPower,
    },
    gold: { main: idleGold.base + main * idleGold.mainProgress, team: strength * idleGold.teamPower },
    common: { mirror: idleCommond.base + mirror * idleCommond.mirrorProgress },
    special: {
      mirror: idleSpecial.base + mirror * idleSpecial.mirrorProgress,
      team: strength * idleSpecial.teamPower,
    },
  };
}

export const sumOf = ({ main = 0, mirror = 0, team = 0 }: DropShares): number => main + mirror + team;
