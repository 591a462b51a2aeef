/** A small bus: listeners are kept by event name and key, and a dispatch reaches exactly those of its pair. */
export enum EventType {
  Asserts = 'Asserts',
  ClosePage = 'ClosePage',
  AddMoveHero = 'AddMoveHero',
  GetMoveHero = 'GetMoveHero',
  ClickTeam = 'ClickTeam',
  ClickTroopHero = 'ClickTroopHero',
  ControllFieldHero = 'ControllFieldHero',
  refreshHireHeroPanel = 'refreshHireHeroPanel',
  ClickPackRune = 'ClickPackRune',
  ClickPackEquip = 'ClickPackEquip',
  DelHeroes = 'DelHeroes',
  ClickProp = 'ClickProp',
  ClickGate = 'ClickGate',
  ClickReceive = 'ClickReceive',
  Dialog = 'Dialog',
  ClickMail = 'ClickMail',
  StaticEvent = 'StaticEvent',
  GuideClick = 'GuideClick',
  RefreshDot = 'RefreshDot',
  IdleHerpDead = 'IdleHerpDead',
  battleVerify = 'battleVerify',
  ContractWar = 'contractWar',
  youCheating = 'youCheating',
}

/**
 * What each event hands over, by its name and key; null is nothing. Whoever gives an event its key declares it in the same
 * file: a cell the keys that it knows itself, a screen those under which cells shall tell it of taps.
 *
 *     declare module '../../core/eventMgr' {
 *       interface Events {
 *         'ClickMail.panel_mail': number;
 *       }
 *     }
 */
export interface Events {
  'Asserts.refreshAsserts': null;
  /** What the camp's battle is doing */
  'Asserts.refreshMainBattleLabel': string;
  /** By the screen's name */
  [screen: `ClosePage.${string}`]: null;
  'GuideClick.click': null;
  /** The id of a static event that begins */
  'StaticEvent.StaticEvent': string;
}

type KeyIn<Event, Name extends EventType, Handed> = Event extends `${Name}.${infer Key}`
  ? Events[Event & keyof Events] extends Handed
    ? Key
    : never
  : never;

/** The keys of an event; with a type only those under which it hands over such a thing. */
export type KeyOf<Name extends EventType, Handed = unknown> = KeyIn<keyof Events, Name, Handed>;
type HandedBy<Name extends EventType, Key extends string> = Events[`${Name}.${Key}` & keyof Events];
export type Listener<Name extends EventType, Key extends string> = (argument: HandedBy<Name, Key>) => void;

class EventMgr {
  private EventCantainer = new Map<string, Map<string, ((argument: never) => void)[]>>();

  /** Drops every listener. */
  init(): void {
    this.EventCantainer.clear();
  }

  addEvent<N extends EventType, K extends KeyOf<N>>(name: N, key: K = 'default' as K, listener: Listener<N, K>): void {
    if (!this.EventCantainer.has(name)) this.EventCantainer.set(name, new Map());
    const keys = this.EventCantainer.get(name)!;
    if (!keys.has(key)) keys.set(key, []);
    const listeners = keys.get(key)!;
    if (!listeners.includes(listener)) listeners.push(listener);
  }

  dispatchEvent<N extends EventType, K extends KeyOf<N>>(
    name: N,
    key: K = 'default' as K,
    ...[argument = null]: HandedBy<N, K> extends null ? [nothing?: null] : [argument: HandedBy<N, K>]
  ): void {
    const keys = this.EventCantainer.get(name);
    if (!keys) {
      // Idle heroes die all the time, mostly unseen.
      if (name !== EventType.IdleHerpDead) console.warn(`eventMgr:没有注册此事件: ${name}`);
      return;
    }
    const listeners = keys.get(key);
    if (!listeners) {
      console.warn(`eventMgr:未注册事件类型: ${key}`);
      return;
    }
    // By position, so that a listener may add others to this dispatch.
    for (let i = 0; i < listeners.length; i++) listeners[i](argument as never);
  }

  removeEvent<N extends EventType, K extends KeyOf<N>>(name: N, key: K, listener: Listener<N, K>): void {
    const keys = this.EventCantainer.get(name);
    if (!keys) {
      console.log(`eventMgr:删除事件不存在: ${name}`);
      return;
    }
    const listeners = keys.get(key);
    if (!listeners) {
      console.log(`eventMgr:删除参数错误: ${key}`);
      return;
    }
    const index = listeners.indexOf(listener);
    if (index < 0) return;
    listeners.splice(index, 1);
    console.log(`删除索引: ${index}`);
  }
}

export const eventMgr = new EventMgr();

/** Listens until what this gives is called. */
export function listen<N extends EventType, K extends KeyOf<N>>(name: N, key: K, listener: Listener<N, K>): () => void {
  eventMgr.addEvent(name, key, listener);
  return () => eventMgr.removeEvent(name, key, listener);
}

/** The tutorial goes on, if it has waited for what the player has done. */
export const guideClick = (): void => eventMgr.dispatchEvent(EventType.GuideClick, 'click');
