/*
 * Holds the skill tables against each other and against the code that plays them. Heroes must name
 * skills that exist, texts must have a value for each placeholder, and the operations, extras,
 * buffs, handlers and events named in rows must be known. Most checks collect the offending rows
 * and expect an empty list, so that a failure prints which rows are wrong and not just that one
 * is.
 */
import { expect, it } from 'vitest';
import { afterExtras, beforeExtras } from '../src/battle/hitExtras';
import { operations } from '../src/battle/operations';
import { BUFFEVENTS } from '../src/buffs/events';
import { handlers } from '../src/buffs/handlers';
import BSkill from './tables/BSkill';
import Buff from './tables/Buff';
import Heroes from './tables/Heroes';
import NESkill from './tables/NESkill';
import PSkill from './tables/PSkill';

/**
 * Only these rows have a Cal to walk through. Passives work through a handler and events and are
 * checked apart, except for their texts.
 */
const skills = [...Object.values(NESkill), ...Object.values(BSkill)];
const passives = Object.values(PSkill);

it('gives every hero three skills', () => {
  const missing = Object.values(Heroes).filter(
    ({ Nskill, Eskill, Pskill }) => !(Nskill in NESkill && Eskill in NESkill && Pskill in PSkill),
  );
  expect(missing).toEqual([]);
});

it('tells the numbers of a skill as the screens fill them in', () => {
  // Values are filled in by the order of their keys, and replace with a string changes the first
  // match only. A key that the text does not mention, such as a range, does no harm.
  const texts = [...skills, ...passives].map(({ GSID, Intro, Value }) => {
    // Each key takes the first place that reads like it: one that begins another must not steal its place.
    const filled = Object.keys(Value).reduce((text, key) => text.replace(key, '#'), Intro);
    return [GSID, filled];
  });
  // A letter that is left is a placeholder without a value. A digit after # is a stolen place:
  // with calPDa before calPDa1 in the values, a text that names calPDa1 first turns into #1.
  expect(texts.filter(([, text]) => /[A-Za-z]|#\d/.test(text))).toEqual([]);
});

it('has a skill for all that a hit can do, and none that asks for more', () => {
  const used = { operations: new Set<string>(), extras: new Set<string>(), buffs: new Set<string>() };
  // A Cal maps operations to their arguments. Under toSelf lies another Cal, so it is walked the
  // same way; under addBuff the keys are buff ids. Other arguments are lists, in which strings
  // name values and objects carry extras: from ['calPDa1', { addCTR: 'certainProb' }] only addCTR
  // is noted.
  const visit = (cal: Record<string, any>) => {
    for (const [operation, argument] of Object.entries(cal)) {
      used.operations.add(operation);
      if (operation === 'toSelf') visit(argument);
      else if (operation === 'addBuff') for (const id of Object.keys(argument)) used.buffs.add(id);
      else
        for (const entry of argument)
          if (typeof entry === 'object') Object.keys(entry).map((key) => used.extras.add(key));
    }
  };
  for (const { Cal } of skills) visit(Cal);
  // Compared in both directions: an operation that no skill uses fails as well as one that is not
  // implemented. The same holds for the extras below.
  expect([...used.operations].sort()).toEqual(Object.keys(operations).sort());
  expect([...used.extras].sort()).toEqual(Object.keys({ ...beforeExtras, ...afterExtras }).sort());
  // Buffs are checked one way only: those that skills add must exist, but the table may hold
  // others.
  expect([...used.buffs].filter((id) => !(id in Buff))).toEqual([]);
});

it('lets every passive act', () => {
  // Widened to string, so that includes accepts whatever event a row names.
  const events: string[] = Object.values(BUFFEVENTS);
  const idle = passives.filter(
    ({ Handle, OnEvent }) => !handlers[Handle] || !OnEvent!.every((event) => events.includes(event)),
  );
  expect(idle).toEqual([]);
});
