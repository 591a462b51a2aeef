/** Every handler of buff rows by name. Each family is one file: a record from `Handle` name to function. */
import type { BuffHandler } from '../handler';
import { damageOverTime } from './damageOverTime';

export const handlers: Record<string, BuffHandler> = { ...damageOverTime };
