/** The event bus of one battle. */

interface BattleListener {
  calEvent(event: string, args: object): void;
}

export class battleEvent {
  private readonly listeners = new Map<string, BattleListener[]>();

  /** A listener registered twice is called twice. */
  addEventListener(event: string, listener: BattleListener): void {
    const list = this.listeners.get(event);
    if (list) list.push(listener);
    else this.listeners.set(event, [listener]);
  }

  deleteEventListener(event: string, listener: BattleListener): void {
    const list = this.listeners.get(event);
    if (list) remove(list, listener);
  }

  deleteDeathHero(hero: BattleListener): void {
    for (const list of this.listeners.values()) remove(list, hero);
  }

  /** Strikes out every entry of a hero that leaves the battle. */
  forget(hero: BattleListener): void {
    for (const list of this.listeners.values()) while (list.includes(hero)) remove(list, hero);
  }

  /** Who is added meanwhile hears the next event first. */
  onEventHappend(event: string, args: object): void {
    const list = this.listeners.get(event);
    if (!list) return;
    const count = list.length;
    for (let i = 0; i < count; i++) list[i]?.calEvent(event, args);
  }
}

/** The entry that moves up into a removed one's place is passed over, so of two neighbouring copies one stays. */
function remove(list: BattleListener[], listener: BattleListener): void {
  const count = list.length;
  for (let i = 0; i < count; i++) if (list[i] === listener) list.splice(i, 1);
}
