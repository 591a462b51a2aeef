/**
 * The buffs of one hero in battle: runs them at the battle's events in an order that every client repeats, sums what
 * they and the hero's talents, runes and equipment add to its attributes, and holds its shields.
 */
import { nothingAdded } from '../battle/hero/attributes';
import type { heroObject } from '../battle/heroObject';
import { buffObject } from './buffObject';
import { type BuffRow, providerType } from './buffRow';
import { BUFFEVENTS, type BuffEventArgs, type RoutedEvent } from './events';

const providers = [providerType.SKILL, providerType.RUNE, providerType.TALENT, providerType.TAG];

/** Attribute or resistance name to number. */
export type Sums = Record<string, number>;

/** What each source of one provider adds: buffs by their GSID, the hero's own set-up by names that begin with "static". */
interface Family {
  sources: Record<string, Sums>;
  /** The same in their order, in which every client adds them up */
  list: Sums[];
}

/** The buffs registered for one event. As in any object, whole-number ids come first and rise; texts keep their order. */
interface Registered {
  buffs: Record<string, buffObject>;
  /** The same in their order. A new list after every change, so that a pass under way keeps its own */
  list: buffObject[];
}

const routedEvents = Object.values(BUFFEVENTS).filter((event): event is RoutedEvent => event !== BUFFEVENTS.initBuff);

export class buffMaster {
  private static readonly masterPool: buffMaster[] = [];

  private hero!: heroObject;
  private buffsGather: Record<string, buffObject> = {};
  private readonly buffEvents = new Map<string, Registered>();
  /** By provider */
  private attris: Family[] = [];
  private resists: Family[] = [];
  private totleAttris: Sums = {};
  private totleAttrisResist: Sums = {};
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
    for (const event of routedEvents) this.buffEvents.set(event, { buffs: {}, list: [] });
    this.attris = providers.map(newFamily);
    this.resists = providers.map(newFamily);
    this.totleAttris = {};
    this.totleAttrisResist = {};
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
      const registered = this.buffEvents.get(event);
      if (registered) {
        registered.buffs[row.GSID] = buff;
        registered.list = Object.values(registered.buffs);
      } else {
        console.error(`Buff ${row.GSID} listens to an unknown event: ${event}`);
      }
    }
    this.buffsGather[row.GSID] = buff;
  }

  /** The hero's attributes follow when they are next read, its resistances at the next sending. */
  deleteBuff(buff: buffObject): void {
    const id = buff.getID();
    for (const event of buff.getData().OnEvent ?? []) {
      const registered = this.buffEvents.get(event);
      if (!registered) continue;
      delete registered.buffs[id];
      registered.list = Object.values(registered.buffs);
    }
    delete this.buffsGather[id];
    for (const family of [...this.attris, ...this.resists]) drop(family, id);
    this.totleAttris = sum(this.attris, nothingAdded());
    this.totleAttrisResist = sum(this.resists);
  }

  /** Buffs that join during the pass are not run in it; those deleted during it are passed over. */
  calBuffOnEvent<E extends RoutedEvent>(event: E, args: BuffEventArgs[E]): void {
    const registered = this.buffEvents.get(event);
    if (!registered?.list.length) return;
    buffObject.enter();
    try {
      for (const held of registered.list) {
        const buff = held.isGone ? registered.buffs[held.getID()] : held;
        if (buff) buff.calBuff(event, args);
        else console.log(`缺少buffId: ${held.getID()}`);
      }
    } finally {
      buffObject.leave();
    }
  }

  purify(): void {
    for (const buff of Object.values(this.buffsGather)) if (buff.getData().Type === 'BAD') buff.delSelf();
  }

  isHaveBuff(id: number | string): boolean {
    return this.buffsGather[id] !== undefined;
  }

  getBuff(id: number | string): buffObject | undefined {
    return this.buffsGather[id];
  }

  getAllBuff(): Record<string, buffObject> {
    return this.buffsGather;
  }

  // Attributes

  /** Keeps the very record it is given, so that a later change to it counts from the next sending on. */
  setBuffsAttris(provider: providerType, source: number | string, attris: Sums): void {
    put(this.attris[provider], source, attris);
    this.totleAttris = sum(this.attris, nothingAdded());
    this.hero.getBattleAttris();
  }

  /** Runes give no resistance. */
  setBuffsAttrisResist(provider: providerType, source: number | string, resists: Sums): void {
    if (provider !== providerType.RUNE) put(this.resists[provider], source, resists);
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

const newFamily = (): Family => ({ sources: {}, list: [] });

/** Most sources send the same record again and again. */
function put(family: Family, id: number | string, sums: Sums): void {
  if (family.sources[id] === sums) return;
  family.sources[id] = sums;
  family.list = Object.values(family.sources);
}

function drop(family: Family, id: number | string): void {
  if (!family.sources[id]) return;
  delete family.sources[id];
  family.list = Object.values(family.sources);
}

/**
 * The sum of all sources by name. A source that names an attribute without a value spoils that attribute's total, and
 * the sources after it lose theirs; the hero then counts the total as 0.
 */
function sum(families: Family[], totals: Sums = {}): Sums {
  for (const family of families) {
    for (const source of family.list) {
      for (const name in source) {
        totals[name] ??= 0;
        if (Number.isNaN(source[name]) || Number.isNaN(totals[name])) {
          console.error('属性错误u', name);
          source[name] = 0;
        } else {
          totals[name] += source[name];
        }
      }
    }
  }
  return totals;
}
