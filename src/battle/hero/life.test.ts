/*
 * Checks how a hero loses and regains hit points, takes shields, dies, rises again and is credited
 * in the statistics. Cases put heroes on a field and call their own methods; where events matter,
 * `listen` stands in for the dispatch to the buffs, so a case can read the order of events and
 * also answer one as a buff would. Such an answer runs in the middle of the call under test, which
 * is how a death is prevented or undone. Frames pass only through `doHeroUpdate`, called with
 * numbers three apart.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Field } from '../../../tests/support/field';
import { silence } from '../../../tests/support/silence';
import type { BuffEventArgs, RoutedEvent } from '../../buffs/events';
import type { heroObject } from '../heroObject';
import { HEROSTATE } from '../vocabulary';

beforeEach(silence);

/** Answers events in place of the hero's buffs, and lists them. */
function listen(hero: heroObject, answers: { [E in RoutedEvent]?: (args: BuffEventArgs[E]) => void } = {}) {
  const heard: [event: string, args: any][] = [];
  // Only the dispatch of events is replaced. Shields are still stored and spent by the hero's own
  // `buffMaster`, so a case may listen and count shield points at once.
  vi.spyOn(hero.buffMaster, 'calBuffOnEvent').mockImplementation((event, args) => {
    // Noted before the answer runs, so events that an answer raises in turn come later in the
    // list.
    heard.push([event, args]);
    (answers[event] as ((args: any) => void) | undefined)?.(args);
  });
  return heard;
}

const eventsOf = (heard: [string, unknown][]) => heard.map(([event]) => event);

describe('hit points', () => {
  // Bonus and cut: 3000 per mille counts as 2000, so 1000 becomes 3000, and the cut of 500 per
  // mille leaves 1500. A broken or absent number becomes a heal of 1. Past the maximum: 5000 +
  // 5400 is 400 too many, and 250 per mille of that makes a shield of 100.
  it.each([
    { what: 'a blow', change: -3000, hp: 2000 },
    { what: 'a heal', change: 1000, hp: 6000 },
    { what: 'a heal with bonus and cut', attris: { pHPRecover: 3000, pHPReduction: 500 }, change: 1000, hp: 6500 },
    { what: 'a word', change: 'Miss', hp: 5000 },
    { what: 'a broken number', change: Number.NaN, hp: 5001 },
    { what: 'nothing at all', change: undefined, hp: 5001 },
    { what: 'a heal past the maximum', change: 5400, attris: { pConvert: 250 }, hp: 10000, shield: 100 },
  ])('$what', ({ change, attris = {}, hp, shield = 0 }) => {
    const hero = new Field().hero('ours', 1, 1, attris);
    hero.battleAttris.curHP = 5000;
    expect(hero.updateHP(null, change)).toBe(false);
    expect(hero.battleAttris.curHP).toBe(hp);
    expect(hero.buffMaster.getAllShield()).toBe(shield);
  });

  it('are kept by a shield, and the blow is told all the same', () => {
    const hero = new Field().hero('ours', 1, 1);
    hero.addShield(hero, 500);
    const heard = listen(hero);
    hero.updateHP(null, -200);
    expect(hero.battleAttris.curHP).toBe(10000);
    expect(hero.getShieldRate()).toBe(3);
    // `isHurt` is settled before the shield takes the blow, so it stays true though nothing got
    // through. The rest is negated and may be -0, which `toEqual` tells apart from 0; hence
    // `closeTo`.
    expect(heard).toEqual([['onAfterHurt', { calObject: null, value: expect.closeTo(0), isHurt: true }]]);
  });

  it('are put right when their maximum has changed', () => {
    const hero = new Field().hero('ours', 1, 1);
    hero.battleAttris.HP = 8000;
    expect(hero.getHeroHPRate()).toBe(100);
    expect(hero.battleAttris.curHP).toBe(8000);
    hero.battleAttris.curHP = 1;
    // The rate is rounded up: 1 of 8000 is 0.0125 percent and still reads as 1.
    expect(hero.getHeroHPRate()).toBe(1);
  });
});

it('gathers its attributes anew at every look, and buffs have the last word but for its pace', () => {
  const hero = new Field().hero('ours', 1, 1);
  const own = hero.getBasicAttris();
  // A first look, so that a result kept from it would lack the 321 set next.
  hero.getBattleAttris();
  own.PATT = 321;
  listen(hero, { onGetAttris: ({ heroAttris }) => Object.assign(heroAttris, { MATT: 55, SPD: 9999 }) });
  expect(hero.getBattleAttris()).toMatchObject({ PATT: 321, MATT: 55, SPD: 5000 });
});

describe('shields', () => {
  it('are credited to who gives them, who hears of it before they hold', () => {
    const field = new Field();
    const giver = field.hero('ours', 1, 1);
    const hero = field.hero('ours', 2, 1);
    const heard = listen(giver, { onAddShield: () => expect(hero.buffMaster.getAllShield()).toBe(0) });
    hero.addShield(giver, 300);
    // Not above 0, so this returns early: no event, no credit, no shield.
    hero.addShield(giver, 0);
    expect(heard).toEqual([['onAddShield', { heroObject: hero }]]);
    expect(giver.getHeroStatistics()!.Shield).toBe(300);
    expect(hero.buffMaster.getAllShield()).toBe(300);
  });
});

describe('death', () => {
  it('comes unless a buff prevents it', () => {
    const field = new Field();
    const hero = field.hero('ours', 1, 1);
    const heard = listen(hero, {
      onDeadly() {
        hero.battleAttris.curHP = 1;
        // `faceDeath` reads this flag again right after the event, and goes no further when it is
        // false.
        hero.setIsDie(false);
      },
    });
    expect(hero.updateHP(null, -99999)).toBe(false);
    expect(hero.getIsAlive()).toBe(true);
    expect(eventsOf(heard)).toEqual(['onAfterHurt', 'onDeadly']);
  });

  it('is told to the field first; the body stays for two seconds and counts until then', () => {
    const field = new Field();
    const hero = field.hero('ours', 1, 1, {}, 2);
    const witness = field.hero('theirs', 5, 5);
    const seen = listen(witness);
    // The check sits in the answer because it must run at that moment: by `onDead` the witness has
    // to have heard of the death already.
    const heard = listen(hero, { onDead: () => expect(eventsOf(seen)).toEqual(['onPeopleDead']) });
    field.battle.getBattleEvent().addEventListener('onPeopleDead', witness);
    const addSurvivor = vi.spyOn(hero.team!, 'addSurvivor');

    expect(hero.updateHP(null, -99999)).toBe(true);
    expect(hero.heroState).toBe(HEROSTATE.DEAD);
    // Each update shortens the countdown by the same amount. After 39 the body still holds its
    // cells, (2, 2) among them as the hero has size 2; the 40th, at frame 117, removes it.
    for (let i = 0; i < 39; i++) hero.doHeroUpdate(3 * i);
    expect(field.battle.getMapCell(2, 2)).toBe(hero);
    expect(addSurvivor).not.toHaveBeenCalled();

    hero.doHeroUpdate(117);
    expect(hero.heroState).toBe(HEROSTATE.COLLECTRD);
    expect(field.battle.getMapCell(2, 2)).toBeNull();
    expect(addSurvivor).toHaveBeenCalledExactlyOnceWith(-1);
    expect(eventsOf(heard)).toEqual(['onAfterHurt', 'onDeadly', 'onDead', 'onCollect']);
  });

  it('may pass without a word', () => {
    const hero = new Field().hero('ours', 1, 1);
    const heard = listen(hero);
    hero.dieLogic(false);
    expect([hero.getIsDead(), heard]).toEqual([true, []]);
  });

  it('is undone by a buff: the blow killed, the hero rises for three seconds', () => {
    const hero = new Field().hero('ours', 1, 1, { SPD: 100 });
    listen(hero, {
      onDead() {
        // `dieLogic` has set the hit points to 0 before this event, so they are given here, ahead
        // of `setHeroRise`, which draws the bar from them.
        hero.updateAttri('curHP', 4000);
        hero.setHeroRise();
      },
    });
    // Rising does not take back the flag of death, so the caller still learns that the blow
    // killed.
    expect(hero.updateHP(null, -99999)).toBe(true);
    expect([hero.getIsAlive(), hero.getHeroHPRate()]).toEqual([false, 40]);
    for (let i = 0; i < 59; i++) hero.doHeroUpdate(3 * i);
    expect(hero.getIsRESURRECTING()).toBe(true);
    hero.doHeroUpdate(177);
    expect([hero.heroState, hero.battleAttris.actionValue]).toEqual([HEROSTATE.RELEX, 0]);
  });
});

describe('statistics', () => {
  it('book by kind, a summon on its mother', () => {
    const field = new Field();
    const mother = field.hero('ours', 1, 1);
    const summon = field.hero('ours', 2, 1);
    summon.addMother(mother);
    summon.statisticsDamage(10, 'calPDa');
    summon.statisticsDamage(20, 'calMFDa');
    summon.statisticsDamage(30, 'calRPDa');
    // A kind that the table lacks is dropped, so 99 appears nowhere in the totals.
    summon.statisticsDamage(99, 'calWHDA');
    summon.statisticsInjury(40, 'calMDa');
    summon.statisticsTreatment(50, 'calPCu');
    summon.statisticsTreatment(Number.NaN, 'calPCu');
    expect(mother.getHeroStatistics()).toEqual({
      ...{ PDa: 10, MDa: 20, RDa: 30, PDaGet: 0, MDaGet: 40, RDaGet: 0 },
      ...{ Cure: 50, Shield: 0 },
    });
  });
});
