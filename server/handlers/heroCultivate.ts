/** Everything about single heroes: growth, washing and talents, gear. */
import type { Family } from './family';
import { heroGear } from './heroGear';
import { heroGrowth } from './heroGrowth';
import { heroWashing } from './heroWashing';

export const heroCultivate: Family<'heroCultivate'> = { ...heroGrowth, ...heroWashing, ...heroGear };
