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

export type Listener = (argument: any) => void;

class EventMgr {
  private EventCantainer = new Map<string, Map<string, Listener[]>>();

  /** Drops every listener. */
  init(): void {
    this.EventCantainer.clear();
  }

  addEvent(name: string, key = 'default', listener: Listener): void {
    if (!this.EventCantainer.has(name)) this.EventCantainer.set(name, new Map());
    const keys = this.EventCantainer.get(name)!;
    if (!keys.has(key)) keys.set(key, []);
    const listeners = keys.get(key)!;
    if (!listeners.includes(listener)) listeners.push(listener);
  }

  dispatchEvent(name: string, key = 'default', argument: unknown = null): void {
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
    for (let i = 0; i < listeners.length; i++) listeners[i](argument);
  }

  removeEvent(name: string, key: string, listener: Listener): void {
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

/** The tutorial goes on, if it has waited for what the player has done. */
export const guideClick = (): void => eventMgr.dispatchEvent(EventType.GuideClick, 'click');
