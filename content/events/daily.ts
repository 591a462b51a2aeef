/** Everyday events of all factions, with their ids. */
import { type Faction, factions } from '../factions';
import * as farlands from './farlands';
import * as lowlands from './lowlands';
import type { DailyEvents, EventSketch } from './sketch';

interface DailyEvent {
  id: number;
  faction: Faction;
  circle: keyof DailyEvents;
  sketch: EventSketch;
}

const told: Record<Faction, DailyEvents> = { ...lowlands, ...farlands };

export const dailyEvents: DailyEvent[] = Object.keys(factions).flatMap((key, index) => {
  const faction = key as Faction;
  const events = Object.entries(told[faction]).flatMap(([circle, sketches]) =>
    sketches.map((sketch) => ({ faction, circle: circle as keyof DailyEvents, sketch })),
  );
  return events.map((event, i) => ({ id: 1000 + 100 * index + 1 + i, ...event }));
});
