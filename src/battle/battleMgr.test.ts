import { describe, expect, it, vi } from 'vitest';
import { battleEvent } from './battleEvent';
import { battleMgr } from './battleMgr';
import { battleStatistic, heroStatistics } from './battleStatistic';

describe("the battle's generator", () => {
  it.each([
    [0, undefined, undefined, 49297, 49297 / 233280],
    [0, 0, 0, 49297, 49297 / 233280],
    [1, 10, 20, 58598, 10 + (58598 / 233280) * 10],
    // A time in milliseconds: the product is beyond what a double holds exactly.
    [1700000000123, 0, 1, (9301 * 1700000000123 + 49297) % 233280, ((9301 * 1700000000123 + 49297) % 233280) / 233280],
    [0.5, 0, 1, 53947.5, 53947.5 / 233280],
  ])('steps from %d', (seed, min, max, state, drawn) => {
    const battle = new battleMgr();
    battle.setBattleSeed(seed);
    expect(battle.seededRandom('', min, max)).toBe(drawn);
    expect(battle.getBattleSeed()).toBe(state);
  });

  it('refuses a range that is upside down', () => {
    const error = vi.spyOn(console, 'error').mockReturnValue();
    const battle = new battleMgr();
    expect(battle.seededRandom('', 5, 3)).toBeUndefined();
    expect(battle.getBattleSeed()).toBe(0);
    expect(error).toHaveBeenCalledWith('Wrong Method Use! max: %d, min: %d', 3, 5);
  });
});

describe('the events of a battle', () => {
  const listener = () => ({ calEvent: vi.fn() });

  it('reach a listener as often as it is registered, and those who join meanwhile next time', () => {
    const bus = new battleEvent();
    const late = listener();
    const first = { calEvent: vi.fn(() => bus.addEventListener('onPeopleDead', late)) };
    bus.addEventListener('onPeopleDead', first);
    bus.addEventListener('onPeopleDead', first);
    bus.onEventHappend('onPeopleDead', {});
    expect(first.calEvent).toHaveBeenCalledTimes(2);
    expect(late.calEvent).not.toHaveBeenCalled();
  });

  it.each([
    ['AA', 1],
    ['AAA', 1],
    ['ABA', 0],
  ])('from %s, a collected hero A keeps %i registrations', (order, kept) => {
    const bus = new battleEvent();
    const heroes: Record<string, ReturnType<typeof listener>> = { A: listener(), B: listener() };
    for (const name of order) bus.addEventListener('onOtherDoSkill', heroes[name]!);
    bus.deleteDeathHero(heroes.A!);
    bus.onEventHappend('onOtherDoSkill', {});
    expect(heroes.A!.calEvent).toHaveBeenCalledTimes(kept);
  });

  it('forgets a summon that leaves altogether', () => {
    const bus = new battleEvent();
    const summon = listener();
    for (let i = 0; i < 5; i++) bus.addEventListener('onPeopleDead', summon);
    bus.forget(summon);
    bus.onEventHappend('onPeopleDead', {});
    expect(summon.calEvent).not.toHaveBeenCalled();
  });
});

it('finds the best of each statistic over both teams', () => {
  const statistics = new battleStatistic();
  statistics.addHeroStatistic(0, 10001, new heroStatistics());
  statistics.addHeroStatistic(1, 10002, new heroStatistics());
  statistics.recordStatistic(10001, 'PDa', 30);
  statistics.recordStatistic(10001, 'MDa', 20);
  statistics.recordStatistic(10002, 'PDa', 40);
  statistics.recordStatistic(10002, 'PDaGet', 50);
  statistics.recordStatistic(10002, 'Cure', 5);
  statistics.recordStatistic(10002, 'Shield', 7);
  statistics.gameOverCount();
  expect(statistics.getMaxStatistic()).toEqual({ maxDa: 50, maxDaGet: 50, maxCure: 12 });
});
