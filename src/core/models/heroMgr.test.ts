/*
 * Checks the hero manager against a small fixed game: attributes, rune totals, talents, seeded
 * heroes, catching and prices. Random results are pinned in two ways, either by real seeds with
 * exact expected heroes, or by a mocked `seededRandom` that shows which slots are drawn from and
 * how often. The exact heroes also pin the order of the draws, so one draw more or less in the
 * generation code changes them even when the odds stay the same. The game is loaded before each
 * test and spies are restored after it, since tests write to settings, the props bag and shared
 * managers.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { loadSmallGame } from '../../../tests/support/smallGame';
import { SEEDTYPE } from '../constants';
import { managers } from '../managers';
import type { HeroRecord, RuneRecord } from '../records';
import { dataMgr } from '../store/dataMgr';
import { toolMgr } from '../toolMgr';
import { heroMgr } from './heroMgr';
import type { Grade } from './heroRows';

beforeEach(loadSmallGame);
afterEach(() => {
  vi.restoreAllMocks();
});

/**
 * `more` replaces whole fields of a fresh record of star 0 and level 1, so a list of rolls given
 * here must hold all eight.
 */
const hero = (id: string, more: Partial<HeroRecord> = {}): HeroRecord => ({
  ...heroMgr.getRawHeroData(id, 0, 1),
  ...more,
});
const all = (roll: number) => Array(8).fill(roll);
const short = ({ b, a, t }: HeroRecord) => [b[0], a, t];

describe('attributes', () => {
  const ori = {
    HP: 1000,
    PATT: 100,
    MATT: 55,
    PDEF: 300,
    MDEF: 200,
    SPD: 500,
    LUCK: 200,
    pCTR: 100,
    pCTD: 1500,
    ER: 90,
    ESCost: 800,
  };

  it('grow with level, star and rolls, and leave the row alone', () => {
    // The rolls stand in record order, HP, PATT, MATT, PDEF, MDEF, SPD, LUCK, pCTR, as
    // `getDataDes` indexes them. pCTD and ESCost have no roll.
    const rolls = [100, 110, 90, 120, 100, 95, 105, 79];
    expect(heroMgr.countBasicAttri(ori, 2, 10, rolls)).toMatchObject({
      HP: 2375, // 1000 × 1.9 × 1.25
      PATT: 261, // 100 × 1.9 × 1.25 × 1.1 = 261.25
      MATT: 117, // 55 × 1.9 × 1.25 × 0.9 = 117.56
      PDEF: 492, // (300 × 1.2 + 50) × 1.2
      MDEF: 290,
      SPD: 475,
      LUCK: 210,
      pCTR: 79,
      pCTD: 1500,
      ER: 89, // The rolls sum to 799: a mean of 99
      ESCost: 48000,
      curHP: 2375,
      pHit: 1000,
    });
    // `correctOriAttri` writes in place, so `countBasicAttri` must copy first; otherwise a shared
    // table row would grow with each battle.
    expect(ori.HP).toBe(1000);
  });

  it('gain defence with every ten levels', () => {
    // The bonus is looked up by `Math.floor(level / 10)`: levels 1 and 9 share entry 0, level 10
    // adds 50 and level 20 adds 100. It is added before the roll is applied.
    expect([1, 9, 10, 20].map((level) => heroMgr.countBasicAttri(ori, 0, level, all(100)).PDEF)).toEqual([
      300, 300, 350, 400,
    ]);
  });

  it('take low rolls as the first roll talent lifts them', () => {
    const rolls = [60, 95, 100, 120, 80, 80, 80, 80];
    const lifted = (t: number[]) => heroMgr.getLiftedRolls(hero('10001', { a: rolls, t }));
    // The first roll talent in the hero's own order counts, here 1214, not the 1212 behind it. Its
    // floor of 100 leaves the 120 alone.
    expect(lifted([1011, 1214, 1212])).toEqual([100, 100, 100, 120, 100, 100, 100, 100]);
    expect(lifted([1011])).toEqual(rolls);
  });

  // The grade shown falls back to the last grade that ends exactly at the roll, so 130 is still
  // SSS. Price ranges exclude their upper end, so 130 matches none and counts as D.
  it.each<[roll: number, shown: Grade | undefined, priced: Grade]>([
    [59, 'D', 'D'],
    [69, 'D', 'D'],
    [70, 'C', 'C'],
    [129, 'SSS', 'SSS'],
    [130, 'SSS', 'D'],
    [131, undefined, 'D'],
  ])('grade a roll of %i', (roll, shown, priced) => {
    // `calHeroAttriQuality` logs an error for 130 and 131, which is expected here and kept out of
    // the output.
    vi.spyOn(console, 'error').mockReturnValue();
    expect(heroMgr.countQuality(roll)).toBe(shown);
    expect(heroMgr.calHeroAttriQuality(roll)).toBe(priced);
  });
});

describe('runes of a hero', () => {
  const rune = (set: number, m = {}, e = {}): RuneRecord => ({ b: [set, null, null, 0, 1, 1, 1, 0], m, e });

  it('count more the more it knows of them', () => {
    const heroData = hero('10001');
    heroData.b[7] = 4000; // Half of (100 × 8) × 2 × 5
    const top = Math.sqrt(1.139 * 8 ** 1.661) / 6;
    expect(heroMgr.getHeroRuneMaxExp(heroData)).toBe(8000);
    expect(heroMgr.getHeroRuneAdd({ heroData })).toBeCloseTo((0.3 + top) / 2, 12);
    // A `nowExp` of 0 is falsy, so the record's own 4000 is used and the result stays half way.
    expect(heroMgr.getHeroRuneAdd({ heroData, nowExp: 0 })).toBeCloseTo((0.3 + top) / 2, 12);
    // The share of 9000 / 8000 is capped at 1.
    expect(heroMgr.getHeroRuneAdd({ heroData, nowExp: 9000 })).toBeCloseTo(top, 12);
    // `y` raises only the top value. The maximum of 8000 still comes from the hero's space without
    // equipment.
    expect(heroMgr.getHeroRuneAdd({ heroData, nowExp: 9000, y: 16 })).toBeCloseTo(
      Math.sqrt(1.139 * 16 ** 1.661) / 6,
      12,
    );
    // A hero of space 1 has a maximum below 0
    expect(heroMgr.getHeroRuneAdd({ heroData: hero('10006'), nowExp: 5 })).toBe(0.3);
  });

  it('sum up, life and attack by its proficiency', () => {
    const runes = [rune(1, { HP: 101, '': 9 }), null, rune(2, { pCTR: 50 }, { HP: 10, SPD: 5 }), rune(3, { SPD: 7 })];
    // The hero has no rune experience, so the factor is 0.3: (101 + 10) × 0.3 = 33.3, rounded to
    // 33. pCTR and SPD are summed unscaled, and the empty key and the empty slot are skipped.
    expect(heroMgr.getRuneAttri(runes, hero('10001')).runeAttris).toEqual({ HP: 33, pCTR: 50, SPD: 12 });
  });

  it.each([
    [[7, 7, 7, 7], 0.15, 0.2],
    [[3, 3, 3, 9], 0.15, 0],
    [[3, 9, 3, 9], 0.15, 0.15],
    [[7, 7, 3, 9], 0.15, 0],
    [[1, 2, 3, 4], 0, 0],
  ])('of the sets %j add to its fight power', (sets, Rune2Fix, Rune4Fix) => {
    const totals = heroMgr.getRuneAttri(
      sets.map((set) => rune(set)),
      hero('10001'),
    );
    expect(totals).toMatchObject({ Rune2Fix, Rune4Fix });
  });
});

describe('talents', () => {
  const draw = (wanted: number, list: number[]) => heroMgr.getRandomTalents(hero('10004'), wanted, list);

  it('come from the slot of the number wanted, and from families that the hero lacks', () => {
    const slots = vi.spyOn(toolMgr, 'seededRandom').mockReturnValue(0);
    expect(draw(2, [1012])).toEqual([1012, 1021, 1031]);
    expect(draw(4, [1012]).length).toBe(5);
    // Two draws go to each talent: four for the two wanted first, eight for the four wanted next.
    expect(slots.mock.calls.map(([slot]) => slot)).toEqual([
      ...Array(4).fill(SEEDTYPE.IDLE_NEW_3),
      ...Array(8).fill(SEEDTYPE.IDLE_NEW_2),
    ]);
  });

  it('are six at most, without a draw for more', () => {
    const random = vi.spyOn(toolMgr, 'seededRandom');
    const full = [1011, 1021, 1031, 1041, 1051, 1061];
    expect(draw(3, full)).toEqual(full);
    expect(random).not.toHaveBeenCalled();
  });

  it('stay as they are when a pool has no new family, at the cost of the draws', () => {
    // Leaves one talent in the N pool, of a family that 1015 already covers.
    heroMgr.settings.HeroTalents.Settings.N.splice(1);
    const random = vi.spyOn(toolMgr, 'seededRandom').mockReturnValue(0);
    expect(draw(2, [1015])).toEqual([1015]);
    expect(random).toHaveBeenCalledTimes(4);
  });

  it('are raised from the first low one on until enough are good', () => {
    const raised = hero('10001', { t: [1043, 1052, 1011] });
    heroMgr.adjustHeroTalents(raised, 3, 2, 'SR', heroMgr.settings.HeroTalentsHotel.Settings, SEEDTYPE.hero);
    // 1043 is good enough already, so one more is needed: 1052 is raised and 1011 stays. With
    // three talents the minimum is met and none is added.
    expect(raised.t).toEqual([1043, 1053, 1011]);
  });

  it('score by quality', () => {
    expect(heroMgr.getTalentScore(hero('10001', { t: [1011, null, 1045, 12] }))).toBe(51);
    expect(heroMgr.getTalentScore(null)).toBe(0);
    expect(heroMgr.haveTalent(hero('10001', { t: [1011] }), [1045, 1011])).toBe(true);
  });
});

describe('heroes from seeds', () => {
  it.each([
    [3, '10001', [113, 92, 124, 84, 117, 86, 90, 117], [13, 1062, 1012, 1042]],
    [8, '10003', [114, 85, 97, 83, 107, 81, 75, 70], [16, 2014, 1042, 1051]],
    [9, '10003', [96, 86, 76, 73, 88, 102, 118, 98], [2014, 1032, 1051, 1072, 1013]],
    [13, '10004', [105, 78, 80, 83, 108, 77, 90, 82], [1022, 1084]],
    [19, '10005', [98, 102, 82, 81, 89, 84, 118, 124], [1023, 1011]],
  ])('for hire: seed %i', (seed, id, a, t) => {
    const offer = heroMgr.getAHireHero([seed, 2 * seed, 3 * seed, 4 * seed]);
    expect(offer).toEqual({ b: [id, null, null, 0, 0, 1, 0, 0], a, t, s: [1, 1, 1], r: [null, null, null, null] });
  });

  it('for hire are plain at first, and better for friends of the adventurers', () => {
    const qualityFor = (seed: number) => heroMgr.getHeroQuality(heroMgr.getAHireHero([seed, 1, 2, 3]));
    expect(qualityFor(13)).toBe('SR');
    vi.spyOn(dataMgr, 'getPlayerOBuff').mockImplementation((_, buff) =>
      buff === 'OB127' ? { qArray: { SSR: 9 } } : null,
    );
    // Only SSR has a bonus: 10 × (1 + 9) = 100. The mock answers for OB127 alone, so this also
    // covers the fallback from OB117.
    expect(heroMgr.getHireOdds().hireHeroProb).toEqual([40, 30, 20, 100]);
    expect(qualityFor(13)).toBe('SSR');
    // Progress of 5 or less selects the new player's odds before any buff is read, so the mocked
    // bonus no longer counts.
    dataMgr.playerData.PropsBag[9917] = 5;
    expect(qualityFor(13)).toBe('N');
  });

  it.each([
    [1, '10001', [83, 117, 79, 97, 87, 92, 82, 80], [1021], 9903, 2200],
    [6, '10004', [93, 64, 85, 67, 87, 90, 127, 112], [1041, 1064, 1053], 9903, 49700],
    [7, '10004', [81, 74, 80, 105, 82, 96, 64, 76], [], 9902, 140],
  ])('of the field: seed %i', (seed, id, a, t, currency, cost) => {
    const area = {
      Heroes: { N: { prob: [5000, 5000], heroes: ['10001', '10002'] }, SR: { prob: [10000], heroes: ['10004'] } },
    };
    const found = heroMgr.getAOnlineIdleHero_new(area, 2, [seed, 2 * seed, 3 * seed]);
    expect([short(found.heroData), found.currency, found.cost]).toEqual([[id, a, t], currency, cost]);
  });

  it('of the field are of the lowest quality at home where the drawn one is not', () => {
    const area = { Heroes: { SSR: { prob: [10000], heroes: ['10005'] }, R: { prob: [10000], heroes: ['10003'] } } };
    // After the drawn quality the search runs from N up to SSR, whatever the order of the area's
    // keys, so R is found before SSR.
    expect(heroMgr.getAOnlineIdleHero_new(area, 2, [1, 2, 3]).heroData.b[0]).toBe('10003');
  });

  it('in shops', () => {
    // `getAAchiveHero` seeds only `SEEDTYPE.hero`; fixed seeds here keep draws from these other
    // slots repeatable.
    for (const slot of [5, 6, 7]) toolMgr.setSeed(slot, 1);
    expect(short(heroMgr.getAAchiveHero('SR', 1))).toEqual(['10004', [83, 117, 79, 97, 87, 92, 82, 80], []]);
  });

  it('as enemies have their rolls by name', () => {
    const rolls = { HP: 76, PATT: 105, MATT: 90, SPD: 62, PDEF: 91, MDEF: 82, LUCK: 98, pCTR: 89 };
    // All eight grades are drawn before the first roll, both in the enemies' order, where SPD
    // comes fourth.
    expect(heroMgr.ouputOriAttri(99999)).toEqual(rolls);
  });

  it('of events come trained, with four runes of one recipe', () => {
    const attris = { HP: 101, PATT: 102, MATT: 103, SPD: 106, PDEF: 104, MDEF: 105, LUCK: 107, pCTR: 108 };
    const data = {
      GSID: '10001',
      star: 3,
      level: 9,
      talents: [1011],
      attris,
      runes: { type: 4001, star: 2, level: 3, seed: 7 },
    };
    const guest = heroMgr.getEventHero(heroMgr.getRawHeroData('10001', 3, 9), data);
    expect(guest).toMatchObject({ a: [101, 102, 103, 104, 105, 106, 107, 108], t: [1011], s: [6, 6, 6] });
    expect(guest.b).toEqual(['10001', null, null, 0, 3, 9, 0, 8000]);
    expect(guest.r.map((rune) => (rune as RuneRecord).b.slice(4, 7))).toEqual(
      [1, 2, 3, 4].map((direc) => [direc, 2, 3]),
    );
  });
});

describe('catching', () => {
  const found = (id: string, ...t: number[]) => ({ heroData: hero(id, { t }), seedArry: [1, 2, 3] });

  // One digit of the kind limits the hero's quality and the other that of its talents, where one
  // fitting talent is enough. Kind 41 has no entry for its hero digit and takes nothing.
  it.each([
    [11, '10006', [], true],
    [23, '10004', [1014], true],
    [23, '10004', [1013, 12], false],
    [22, '10004', [1013], true],
    [22, '10004', [1012, 12], false],
    [21, '10006', [1015], false],
    [34, '10005', [1014], false],
    [34, '10005', [1015], true],
    [41, '10005', [], false],
  ])('a net of kind %i takes hero %s with %j: %s', (type, id, talents, taken) => {
    expect(heroMgr.fliterOnHookHero(found(id, ...talents), [{ type, isCatch: false }])).toBe(taken);
  });

  it('springs every net for a hero that was bought before, and takes it with none', () => {
    vi.spyOn(managers.OnHook, 'judgeSaveSeedList').mockReturnValue(false);
    const nets = [11, 34, 21].map((type) => ({ type, isCatch: false }));
    expect(heroMgr.fliterOnHookHero(found('10004'), nets)).toBe(false);
    // Net 34 wants an SSR hero and stays set. The refused hero does not end the loop, so net 21 is
    // sprung after net 11.
    expect(nets.map(({ isCatch }) => isCatch)).toEqual([true, false, true]);
  });
});

it('prices a hero by quality, rolls, talents and space', () => {
  const sold = hero('10004', { a: [...all(85).slice(1), 115], t: [1011, 1022] });
  // (50 + 7 × 5 × 1 + 5 × 3) × (1 + 0.1 + 0.2) × 1.1 = 143, for 12 instead of 8 of the team's space
  expect(heroMgr.calHeroPrice(sold)).toBe(215);
  // 143 × 12 / 8 = 214.5 is rounded to 215 before the currency multiplies it by 100; rounding last
  // would give 21450.
  expect(heroMgr.calHeroPrice(sold, 9903)).toBe(21500);
});
