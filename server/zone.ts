/** What all players of a game server share, such as its ladder: records by name, which change together with a player. */
import { WholeRecord } from './wholeRecord';

/** Tells a player's client something unasked, if he is here. */
export type Tell = (playerId: string, name: string, body: object) => void;

export class Zone {
  private readonly records = new Map<string, WholeRecord<any>>();

  constructor(
    readonly name: string,
    readonly tell: Tell,
  ) {}

  /** The first who asks for a record begins it. */
  bring<T>(name: string, begin: () => T): WholeRecord<T> {
    if (!this.records.has(name)) this.records.set(name, this.make(name, begin));
    return this.records.get(name)!;
  }

  /** What all records hold whose names begin so */
  list<T>(beginning: string): T[] {
    const found: T[] = [];
    for (const [name, { value }] of this.records) if (name.startsWith(beginning)) found.push(value);
    return found;
  }

  hasPlayer(_playerId: string): boolean {
    return false;
  }

  protected make<T>(_name: string, begin: () => T): WholeRecord<T> {
    return new WholeRecord(begin());
  }
}
