/**
 * The buffs of one hero in battle: runs them at the battle's events in an order that every client repeats, sums what
 * they and the hero's talents, runes and equipment add to its attributes, and holds its shields.
 */
import { nothingAdded } from '../battle/hero/attributes';
import type { heroObject } from '../battle/heroObject';
import { buffObject } from './buffObject';
import { type BuffRow, providerType } from './buffRow';
import { BUFFEVENTS, type BuffEventArgs, type RoutedEvent } from './events';
import type { BuffReaction } from './handler';

const providers = [providerType.SKILL, providerType.RUNE, providerType.TALENT, providerType.TAG];

/** Attribute or resistance name to number. */
export type Sums = Record<string, number>;

type Id = number | string;

/** What a buff adds, by its GSID, or the hero's own set-up, by names that begin with "static". */
interface Source {
  id: string;
  sums: Sums;
}

/** What a buff does at an event. */
interface Reaction {
  id: string;
  buff: buffObject;
  react: BuffReaction | undefined;
}

type Reactions = Record<RoutedEvent, Reaction[]>;

const routedEvents = Object.values(BUFFEVENTS).filter((event): event is RoutedEvent => event !== BUFFEVENTS.initBuff);
const noReactions = Object.fromEntries(routedEvents.map((event) => [event, [] as Reaction[]])) as Reactions;

export class buffMaster {
  private static readonly masterPool: buffMaster[] = [];

  private hero!: heroObject;
  private buffsGather: Record<string, buffObject> = {};
  private buffEvents = noReactions;
  /** By provider */
  private attris: Source[][] = [];
  private resists: Source[][] = [];
  private totleAttris: Sums = {};
  private totleAttrisResist: Sums = {};
  /** Whether the buffs still give what they gave at the last sending */
  isSummedUp = false;
  /** Newest first */
  private shieldList: { provider: heroObject; value: number }[] = [];

  static getBuffMasterObj(): buffMaster {
    return buffMaster.masterPool.pop() ?? new buffMaster();
  }

  static collectBuffMasterObject(master: buffMaster): void {
    buffMaster.masterPool.push(master);
  }

  initBuffMater(hero: heroObject): void {
    this.hero = hero;
    this.initBuff();
  }

  /** Empties everything but keeps the hero. */
  initBuff(): void {
    this.buffsGather = {};
    this.buffEvents = { ...noReactions };
    this.attris = providers.map(() => []);
    this.resists = providers.map(() => []);
    this.totleAttris = {};
    this.totleAttrisResist = {};
    this.isSummedUp = false;
    this.shieldList = [];
  }

  /** Returns every buff and the container to their pools; what buffs do at their end is left undone. */
  recoverSelf(): void {
    for (const buff of Object.values(this.buffsGather)) buff.recoverSelf();
    this.initBuff();
    this.hero = undefined!;
    buffMaster.collectBuffMasterObject(this);
  }

  getBuffMasterHero(): heroObject {
    return this.hero;
  }

  // Buffs

  /** A row whose GSID is already held goes to the buff that holds it, which keeps its place among the others. */
  addBuff(from: heroObject | null, row: BuffRow): void {
    buffObject.enter();
    try {
      const held = this.buffsGather[row.GSID];
      if (held) {
        held.receiveBuffData(this.hero, row, from);
      } else {
        const buff = buffObject.getBuffObject();
        buff.initBuff(this.hero, row, from);
        if (!buff.isGone) this.register(buff, row);
      }
    } finally {
      buffObject.leave();
    }
  }

  private register(buff: buffObject, row: BuffRow): void {
    for (const event of row.OnEvent ?? []) {
      const reactions = this.buffEvents[event];
      const react = buff.reactionTo(event);
      if (reactions) this.buffEvents[event] = put(reactions, { id: `${row.GSID}`, buff, react });
      else console.error(`Buff ${row.GSID} listens to an unknown event: ${event}`);
    }
    this.buffsGather[row.GSID] = buff;
  }

  /** The hero's attributes follow when they are next read, its resistances at the next sending. */
  deleteBuff(buff: buffObject): void {
    const id = `${buff.getID()}`;
    for (const event of buff.getData().OnEvent ?? []) {
      const reactions = this.buffEvents[event];
      if (reactions) this.buffEvents[event] = drop(reactions, id);
    }
    delete this.buffsGather[id];
    for (const provider of providers) {
      this.attris[provider] = drop(this.attris[provider], id);
      this.resists[provider] = drop(this.resists[provider], id);
    }
    this.totleAttris = sum(this.attris, nothingAdded());
    this.totleAttrisResist = sum(this.resists);
  }

  calBuffOnEvent<E extends RoutedEvent>(event: E, args: BuffEventArgs[E]): void {
    // Time is told of more often than of all else together, and found several times faster by its fixed name.
    const reactions = event === BUFFEVENTS.onTimeGoes ? this.buffEvents.onTimeGoes : this.buffEvents[event];
    if (reactions?.length > 0) this.run(reactions, event, args);
  }

  /** Buffs that join during the pass are not run in it; those deleted during it are passed over. */
  private run(reactions: Reaction[], event: RoutedEvent, args: object): void {
    buffObject.enter();
    try {
      for (const held of reactions) {
        const reaction = held.buff.isGone ? find(this.buffEvents[event], held.id) : held;
        if (reaction) reaction.buff.calBuff(event, args, reaction.react);
        else console.log(`缺少buffId: ${held.id}`);
      }
    } finally {
      buffObject.leave();
    }
  }

  purify(): void {
    for (const buff of Object.values(this.buffsGather)) if (buff.getData().Type === 'BAD') buff.delSelf();
  }

  isHaveBuff(id: Id): boolean {
    return this.buffsGather[id] !== undefined;
  }

  getBuff(id: Id): buffObject | undefined {
    return this.buffsGather[id];
  }

  getAllBuff(): Record<string, buffObject> {
    return this.buffsGather;
  }

  // Attributes

  /** Keeps the very record it is given, so that a later change to it counts from the next sending on. */
  setBuffsAttris(provider: providerType, id: Id, sums: Sums): void {
    this.attris[provider] = put(this.attris[provider], { id: `${id}`, sums });
    this.totleAttris = sum(this.attris, nothingAdded());
    this.isSummedUp = true;
    this.hero.getBattleAttris();
  }

  /** Runes give no resistance. */
  setBuffsAttrisResist(provider: providerType, id: Id, sums: Sums): void {
    if (provider !== providerType.RUNE) {
      this.resists[provider] = put(this.resists[provider], { id: `${id}`, sums });
    }
    this.totleAttrisResist = sum(this.resists);
    this.hero.countBattleResist();
  }

  getTotleAttris(): Sums {
    return this.totleAttris;
  }

  getTotleAttrisResist(): Sums {
    return this.totleAttrisResist;
  }

  /** Attributes and resistances from one provider. */
  getTotleAttrisByType(provider: keyof typeof providerType): Sums {
    return sum([this.attris[providerType[provider]], this.resists[providerType[provider]]]);
  }

  // Shields

  addShield(provider: heroObject, value: number): void {
    this.shieldList.unshift({ provider, value });
  }

  /** Of two shields of the provider that stand side by side only the first goes: the second moves up unexamined. */
  delShield(provider: heroObject): void {
    for (let i = 0; i < this.shieldList.length; i++) {
      if (this.shieldList[i].provider === provider) this.shieldList.splice(i, 1);
    }
  }

  getAllShield(): number {
    return this.shieldList.reduce((total, shield) => total + shield.value, 0);
  }

  clearAllShield(): void {
    this.shieldList = [];
  }

  /**
   * Takes damage from the shields, newest first, and answers what is left of it. The shield that moves up into the place
   * of a spent one is passed over; every client that repeats the battle does so.
   */
  deductionShield(damage: number): number {
    let rest = damage;
    for (let i = 0; i < this.shieldList.length; i++) {
      const shield = this.shieldList[i];
      if (shield.value >= rest) {
        shield.value -= rest;
        return 0;
      }
      rest -= shield.value;
      shield.value = 0;
      this.delShield(shield.provider);
    }
    return rest;
  }
}

// Lists by id, in the order of the names in any object. None is ever changed, so that a pass under way keeps its own

/** Whole numbers come first and rise, texts keep their order. Larger numbers than these count among the texts. */
const rank = (id: string): number => (`${Number(id) >>> 0}` === id ? Number(id) : Number.POSITIVE_INFINITY);

/** The list with one entry more, or with another in the place of the one that bears its id. */
function put<Entry extends { id: string }>(list: Entry[], entry: Entry): Entry[] {
  const held = list.findIndex(({ id }) => id === entry.id);
  let place = held < 0 ? list.length : held;
  while (held < 0 && place > 0 && rank(list[place - 1].id) > rank(entry.id)) place--;
  return list.toSpliced(place, held < 0 ? 0 : 1, entry);
}

function drop<Entry extends { id: string }>(list: Entry[], gone: string): Entry[] {
  return find(list, gone) ? list.filter(({ id }) => id !== gone) : list;
}

const find = <Entry extends { id: string }>(list: Entry[], sought: string): Entry | undefined =>
  list.find(({ id }) => id === sought);

/**
 * The sum of all sources by name. A source that names an attribute without a value spoils that attribute's total, and
 * the sources after it lose theirs; the hero then counts the total as 0.
 */
function sum(families: Source[][], totals: Sums = {}): Sums {
  for (const family of families) {
    for (const { sums } of family) {
      for (const name in sums) {
        const more = sums[name];
        const total = totals[name] ?? 0;
        if (Number.isNaN(more) || Number.isNaN(total)) {
          console.error('属性错误u', name);
          sums[name] = 0;
          totals[name] = total;
        } else {
          totals[name] = total + more;
        }
      }
    }
  }
  return totals;
}
