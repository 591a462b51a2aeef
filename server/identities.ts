/**
 * Stands in for the outside service that knows whose name belongs to an ID number. It has no register of people: any name
 * will do. The older login binds a card by its number alone, so the name that goes with it is kept here for a while.
 */
import { toolMgr } from '../src/core/toolMgr';

const LASTS = 5 * 60_000;

/** What the game reads of the answer; anything else means that the check failed. */
const RIGHT = 1;
const FAILED = 0;

export class Identities {
  private readonly verified = new Map<string, { name: string; until: number }>();

  verify(id_number = '', name = ''): { state: number } {
    const now = Date.now();
    for (const [number, { until }] of this.verified) if (until <= now) this.verified.delete(number);
    if (!toolMgr.matchIdCard(id_number.trim()) || !name.trim()) return { state: FAILED };
    this.verified.set(numberOf(id_number), { name: name.trim(), until: now + LASTS });
    return { state: RIGHT };
  }

  nameOf(id_number: string): string | undefined {
    const found = this.verified.get(numberOf(id_number));
    return found && found.until > Date.now() ? found.name : undefined;
  }
}

/** It may end in an X of either size. */
const numberOf = (typed: string): string => typed.trim().toUpperCase();
