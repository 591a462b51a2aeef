import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { enterAs, heroAt } from '../../../tests/support/player';
import { loadTables } from '../../../tests/support/tables';
import { BATTLETYPE } from '../battleKinds';
import { cfgMgr } from '../cfgMgr';
import { equipMgr } from '../models/equipMgr';
import type { EquipRow } from '../models/equipRows';
import { heroMgr } from '../models/heroMgr';
import type { HeroRow } from '../models/heroRows';
import { runeMgr } from '../models/runeMgr';
import type { HeroRecord } from '../records';
import { dataMgr } from './dataMgr';
import type { GridPiece } from './placement';

const { GATE_BATTLE } = BATTLETYPE;

beforeAll(loadTables);
afterEach(() => vi.restoreAllMocks());

const ids = (heroes: (HeroRecord | null)[]) => heroes.map((hero) => hero?.b[0]);

describe('the list of heroes', () => {
  const tagged: Record<string, string[]> = {
    1: ['Human', 'Magic'],
    2: ['Human', 'Tank'],
    3: ['Orc', 'Tank'],
    4: ['Human'],
  };

  beforeEach(() => {
    vi.spyOn(cfgMgr, 'getHeroesInofById').mockImplementation(
      (id) => tagged[id] && ({ Tags: Object.fromEntries(tagged[id].map((tag) => [tag, 1])) } as HeroRow),
    );
    enterAs(({ heroBag, playerData }) => {
      // Places 0 to 5: the first is locked, the fourth away, 5 has no row.
      heroBag.heroes = [heroAt(0, 1), heroAt(1, 2), null, heroAt(3, 3), heroAt(4, 4), heroAt(5, 5)];
      heroBag.heroes[0]!.b[heroMgr.getDataDes().isLocked] = 1;
      playerData.storyDungeon.heroes = { 3: 0 };
      playerData.groups[1].teams[0].heroes = [{ pos: 1, x: 1, y: 1 }];
      playerData.exploreLineUp.heroes = [{ pos: 4, x: 4, y: 2 }];
    });
    dataMgr.setEditTeamsNum(GATE_BATTLE, 1);
  });

  type Query = Parameters<typeof dataMgr.getFliterHeroBag>;
  const queries: [string, Query, number[], Record<string, number>][] = [
    ['without tags, all but the edited line-up', [[]], [1, 3, 4], { Human: 2, Magic: 1, Orc: 1, Tank: 1 }],
    ['without tags, of which one would do', [[], true], [], {}],
    ['with one tag, counting the others', [['Human', ''], false, true], [1, 2, 4], { Magic: 1, Tank: 1 }],
    ['with two tags', [['Human', 'Tank'], false, true], [2], {}],
    ['with either tag', [['Orc', 'Magic'], true], [1, 3], {}],
    ['for exploration', [[], false, false, true], [1, 2, 3], { Human: 2, Magic: 1, Tank: 2, Orc: 1 }],
    ['to be spent', [[], false, true, false, true], [2, 4], { Human: 2, Tank: 1 }],
    [
      'but for two places',
      [[], false, true, false, false, ['0'], [], false, false, [4]],
      [2, 3],
      { Human: 1, Tank: 2, Orc: 1 },
    ],
    ['of given ids', [[], false, true, false, false, [], ['2', 3]], [2, 3], { Human: 1, Tank: 2, Orc: 1 }],
    ['of other ids', [[], false, true, false, false, [], [2, 3], true], [1, 4], { Human: 2, Magic: 1 }],
  ];
  test.each(queries)('%s', (_, query, found, leftTag) => {
    const { list, leftTag: counted } = dataMgr.getFliterHeroBag(...query);
    expect(ids(list)).toEqual(found);
    expect(counted).toEqual(leftTag);
  });
});

describe('fight power', () => {
  const attris = { HP: 1000, PATT: 200, MATT: 100, PDEF: 300, MDEF: 100, SPD: 500, pCTR: 100, pCTD: 1500 };
  const power = (
    kind: 1 | 2 | 3,
    more: { runes?: Record<string, number>; talents?: number[]; workCount?: number } = {},
  ) =>
    dataMgr.countPower(kind, attris, more.runes ?? {}, [1, 1, 1], 0, 0, { Human: 1 }, undefined, more.talents ?? [], [
      { GSID: 'Human', workCount: more.workCount ?? 0, count: 1 },
    ]);

  test('follows the attack that the hero uses', () => {
    // 200 × 1000 × 1.2 × 0.5 × 1.05 × 2.1 / 2 × 1.3 × 1
    expect([power(1), power(2), power(3)]).toEqual([171, 85, 128]);
  });

  test('grows with runes, bonds that work and known talents', () => {
    const { Influence } = cfgMgr.getTagDataByName('Human');
    expect(power(1, { runes: { HP: 1000, ER: 5 } })).toBe(343);
    expect(power(1, { workCount: 1 })).toBe(Math.floor(171.99 * (1 + Influence![0])));
    expect(power(1, { talents: [1015, 999999] })).toBe(Math.floor(171.99 * 1.4));
  });

  const piece = (Space: number, fight: number, hp?: number, leads = false) =>
    ({
      getLineUp: () => ({ pos: 0, x: 1, y: 1, hp }),
      getHeroInof: () => ({ Space }),
      getHeroFight: () => fight,
      isLeaderAndHaveTelent: () => leads,
    }) as GridPiece;

  test('of a team counts only who can fight', () => {
    expect(dataMgr._countWaveCpv([])).toBe(0);
    expect(dataMgr._countWaveCpv([piece(8, 500, 0, true)])).toBe(0);
    const alone = dataMgr._countWaveCpv([piece(8, 500)]);
    expect(alone).toBeGreaterThanOrEqual(499);
    expect(dataMgr._countWaveCpv([piece(8, 500), piece(20, 9999, 0, true)])).toBe(alone);
    expect(dataMgr._countWaveCpv([piece(8, 1000, 40, true)])).toBeCloseTo(1100, -1);
  });
});

describe('equipment', () => {
  const piece = { bPos: 0, hPos: 0, id: 1, locked: 0 };
  let large: HeroRow;

  beforeAll(() => {
    large = Object.values(cfgMgr.getData('Heroes')).find(({ Size }) => Size === 3)!;
  });

  const wear = (effects: Partial<EquipRow>, pow: number): HeroRecord => {
    vi.spyOn(equipMgr, 'findEquipmentById').mockReturnValue(effects as EquipRow);
    return heroAt(0, large.GSID, { e: [null, { ...piece, pow }] });
  };

  test('works fully only when charged to the space of its wearer, its curse always', () => {
    const effects = {
      Special: { changeSize: -2, spacePlus: 0.5, mainAttriPlus: 10, addTag: { Orc: 2 } },
      Curse: { spaceAdd: 3, eSkillCostPlus: 1.01 },
    };
    const rowWith = (pow: number) => dataMgr.getEquipHeroInfo(wear(effects, pow), large.GSID, GATE_BATTLE);
    const { Space, OriAttri } = large;
    expect(rowWith(Space)).toMatchObject({
      Size: 2,
      Space: Math.floor(Space / 2) + 3,
      Tags: { Orc: (large.Tags.Orc ?? 0) + 2 },
    });
    expect(rowWith(Space).OriAttri.HP).toBe(OriAttri.HP + Math.floor(OriAttri.HP / 10));
    expect(rowWith(Space - 1)).toMatchObject({ Size: 3, Space: Space + 3, Tags: large.Tags });
    expect(rowWith(0).OriAttri).toEqual({ ...OriAttri, ESCost: Math.round(OriAttri.ESCost * 1.01) });
    expect(cfgMgr.getHeroesInofById(large.GSID)).toBe(large);
  });

  test('raises damage and healing of energy skills, by its charge where it says so', () => {
    const hero = wear({ Attris: { XEskillDamagePlus: 0.4, AEskillDamagePlus: 0.1, XHP: 5 } }, large.Space / 2);
    const skill = (Type: string) => ({ Type, Value: { calMDa: 100, calPCu1: 10, calTime: 60, x: 1, calPDa: 1 } });
    const raised = dataMgr.getEquipSkillInfo(hero, skill('energy'), GATE_BATTLE).Value;
    expect([raised.calMDa, raised.calPCu1]).toEqual([expect.closeTo(132), expect.closeTo(13.2)]);
    expect([raised.calTime, raised.calPDa]).toEqual([60, 1]);
    expect(dataMgr.getEquipSkillInfo(hero, skill('normal'), GATE_BATTLE)).toEqual(skill('normal'));
  });
});

describe('heroes for hire', () => {
  test("are made from the server's seeds, but for those bought, and cheaper for friends", () => {
    enterAs();
    dataMgr.bugDrawHeroCards(1);
    const offers = dataMgr.getHireHerosData();
    expect(offers.map((offer) => offer?.order)).toEqual([0, undefined, 2, 3, 4, 5]);
    expect(dataMgr.getHireHerosData()).toEqual(offers);

    dataMgr.setNPCBuff({ theocracy: { OB104: 1 } });
    const discount = cfgMgr.getData('OrganizeBuff').OB104.Values[1].prob1!;
    dataMgr.getHireHerosData().forEach((offer, i) => {
      if (!offer) return;
      expect(offer.heroData).toEqual(offers[i]!.heroData);
      expect(offer.heroPrice).toBe(Math.floor(offers[i]!.heroPrice * (1 - discount)));
    });
  });
});

test('runes by set, place and star; locked and worn ones only when wanted', () => {
  const rune = (id: number, direc: number, star: number, change: Record<number, number> = {}) => {
    const record = runeMgr.getRawRuneData(id, direc, star);
    Object.assign(record.b, change);
    return record;
  };
  const { isLocked, heroPos } = runeMgr.getDataDes();
  const runes = [rune(1, 1, 5), rune(1, 2, 5, { [isLocked]: 1 }), null, rune(2, 1, 4, { [heroPos]: 0 }), rune(2, 2, 4)];
  enterAs(({ runeBag }) => (runeBag.runes = runes));
  const find = (...query: Parameters<typeof dataMgr.getFliterRuneBag>) =>
    dataMgr.getFliterRuneBag(...query).map((found) => runes.indexOf(found));
  expect(find()).toEqual([0, 4]);
  expect(find('1', 'all', '5', null, true)).toEqual([0, 1]);
  expect(find(null, 1, 'all', runes[0], true, true)).toEqual([3]);
});

test('talents among the props: balls, then books from the highest grade down', () => {
  enterAs(({ playerData }) => (playerData.PropsBag = { 10: 1, 1011: 2, 1012: 1, 1015: 0, 1021: 1, 1022: 3, 9902: 5 }));
  const idsOf = (...query: Parameters<typeof dataMgr.getTalentBook>) =>
    dataMgr.getTalentBook(...query).map(({ id }) => id);
  expect(idsOf('ALL')).toEqual(['10', '1012', '1022', '1021', '1011']);
  expect(idsOf('T')).toEqual(['10']);
  expect(idsOf('N')).toEqual(['1011', '1021']);
  expect(dataMgr.getTalentBook('N', 'compose', [1011, '1011', 1021, null])).toEqual([]);
  expect(dataMgr.getTalentBook('R', 'compose', [1022])).toEqual([
    { id: '1012', num: 1 },
    { id: '1022', num: 2 },
  ]);
});
