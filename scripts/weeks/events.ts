/** Plays what factions want of the player, and the story between the gates: by guesses of what comes of each answer. */
import { pickKey } from '../../server/chances';
import { isPassed } from '../../server/handlers/mapGatesHandler';
import { BATTLETYPE } from '../../src/core/battleKinds';
import { cfgMgr } from '../../src/core/cfgMgr';
import { zipTool } from '../../src/core/gateData';
import type { EventAward } from '../../src/core/store/factionRows';
import { sum } from '../../src/core/sum';
import { ask, clock, data, fightOut, goods, has, pass, player, random } from './life';

/** In gold */
const worths: Record<number, number> = {
  [goods.gold]: 1,
  [goods.knowledge]: 1,
  [goods.diamonds]: 100,
  [goods.breach]: 400,
  [goods['star stones']]: 2000,
  [goods.letters]: 20000,
  [goods.vigour]: 200,
};
const USUAL = 300;
const HERO = 5000;
const EQUIPMENT = 8000;
const FAVOUR = 20;
/** Seconds for each line */
const READING = 3;

const worthOf = ({ addProps = {}, addInitHero = [], addEquip = [], favo = {} }: EventAward): number =>
  sum(Object.entries(addProps).map(([id, count]) => (worths[Number(id)] ?? USUAL) * count)) +
  HERO * addInitHero.length +
  EQUIPMENT * addEquip.length +
  FAVOUR * sum(Object.values(favo));

/** As the tables tell it: kinds of steps go by numbers, what follows by its place. */
interface Told {
  Stages: any[][];
  Choices: Record<string, any[]>;
  Event: Record<string, number>;
  Awards: EventAward[];
}
const [ANSWERS, END, CHANCE, BATTLE] = [3, 4, 5, 8];

const chancesOf = (ways: string[]) => ways.map((way) => way.split('*').map(Number));
const answersOf = (event: Told, ids: string[]) => ids.map((id) => event.Choices[id][1] as number);

/** What a step is worth, as one may guess */
function guess(event: Told, step: number): number {
  const [kind, ...more] = event.Stages[step];
  if (kind === END) return worthOf(event.Awards[more[0]] ?? {});
  if (kind === ANSWERS) return Math.max(...answersOf(event, more).map((next) => guess(event, next)));
  if (kind === BATTLE) return (guess(event, event.Event[more[1]]) + guess(event, event.Event[more[2]])) / 2;
  if (kind !== CHANCE) return guess(event, more.at(-1));
  const ways = chancesOf(more);
  return sum(ways.map(([weight, next]) => weight * guess(event, next))) / sum(ways.map(([weight]) => weight));
}

/** Plays an event to its result. */
function play(event: Told): number {
  for (let step = 0; ; pass(READING)) {
    const [kind, ...more] = event.Stages[step];
    if (kind === END) return more[0];
    if (kind === ANSWERS) {
      [step] = answersOf(event, more).sort((a, b) => guess(event, b) - guess(event, a));
    } else if (kind === CHANCE) {
      step = Number(pickKey(Object.fromEntries(chancesOf(more).map(([weight, next]) => [next, weight])), random));
    } else if (kind === BATTLE) {
      const enemies = zipTool.fixGateData(cfgMgr.getData('OrganizeBattles')[more[0]].Enemy)!;
      const battle = { battleID: 1 + Math.floor(1e5 * random()), kind: BATTLETYPE.ORGANIZE_BATTLE, gateID: more[0] };
      step = event.Event[more[fightOut({ ...battle, groupID: 1 }, enemies).isWin ? 1 : 2]];
    } else step = more.at(-1);
  }
}

/** The story first, then whatever comes to the door while there is vigour for it. */
export function playEvents(): void {
  for (const [eventID, event] of Object.entries(cfgMgr.getData('StaticEvents'))) {
    const isDue = Object.entries(event.Timing).every((gate) => isPassed(player, gate));
    if (isDue && !data.NPCaEvents.staticEvents.includes(eventID))
      ask('organizeEventHandle.doStaticEvent', { eventID, resultIndex: play(event as never) });
  }
  ask('organizeEventHandle.dailyResetEvent');
  for (let tries = 0; tries < 12 && clock.left > 120_000; tries++) {
    ask('organizeEventHandle.ask4NewEvent');
    const events = data.NPCaEvents.events.filter((id) => id !== null);
    const eventID = events.find((id) => cfgMgr.getData('NewEvent')[id!].Cost <= has(goods.vigour));
    if (!eventID) return;
    const resultIndex = play(cfgMgr.getData('NewEvent')[eventID] as never);
    ask('organizeEventHandle.doEvent', { eventID, eventIndex: data.NPCaEvents.events.indexOf(eventID), resultIndex });
  }
}
