import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Field } from '../../../tests/support/field';
import { silence } from '../../../tests/support/silence';
import type { BuffRow } from '../../buffs/buffRow';
import { cfgMgr } from '../../core/cfgMgr';
import { managers } from '../../core/managers';
import { heroMgr } from '../../core/models/heroMgr';
import type { EquipRecord, RuneRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { heroObject } from '../heroObject';
import { BATTLETYPE } from '../vocabulary';

const basic = { HP: 1005, PATT: 101, MATT: 50, PDEF: 300, SPD: 500, ER: 10, LUCK: 200 };

let field: Field;
let hero: heroObject;
let given: BuffRow[];

beforeEach(silence);
beforeEach(() => {
  field = new Field();
  hero = join('ours');
  given = [];
  vi.spyOn(hero.buffMaster, 'addBuff').mockImplementation((_from, row) => {
    given.push(row);
  });
});

function join(side: 'ours' | 'theirs'): heroObject {
  const joined = field.hero(side, 1, 1, basic);
  joined.heroID = '10001';
  joined.heroData = { b: ['10001', 0, 0, 0, 0, 1, 0, 0], a: [], t: [], s: [1, 1, 1], r: [] };
  return joined;
}

/** Fills tables with rows of which the test names only what matters. */
function tables(rows: Record<string, Record<string, object>>): void {
  for (const [name, byId] of Object.entries(rows)) {
    cfgMgr.jsonData[name] = Object.fromEntries(Object.entries(byId).map(([id, row]) => [id, { GSID: id, ...row }]));
  }
}

/** All that the effects changed, by name. */
function added({ battleAttris, basicAttris, heroAttriResist }: heroObject): Record<string, number> {
  const changes = Object.entries({ ...battleAttris, ...heroAttriResist }).map(([name, value]): [string, number] => [
    name,
    value - ((basicAttris as Record<string, number>)[name] ?? 0),
  ]);
  return Object.fromEntries(changes.filter(([, change]) => change !== 0));
}

const ids = () => given.map((row) => row.GSID);

describe('talents', () => {
  beforeEach(() => {
    tables({
      Heroes: { 10001: { Quality: 'SR' }, 10002: { Quality: 'R' } },
      Talents: {
        11: { Attri: { pHP: 0.1 } },
        12: { Attri: { pPATT: 0.1 } },
        1001: { Attri: { pPATT: 0.045, pMATT: 1 } },
        1002: { Attri: { pPromote: 1.5 } },
        1003: { Attri: { FAR: 200 }, Skill: { calProb: 1 } },
        1004: { Attri: { pCTD: 0.25 } },
        2014: { Attri: { Range: 1 }, Skill: {} },
      },
    });
  });

  it.each([
    { what: 'count their first attribute only, rounded', talents: [1001], gains: { PATT: 5 } },
    { what: 'count the first of several leaders', talents: [11, 12], gains: { HP: 101 } },
    { what: 'raise three attributes at once', talents: [1002], gains: { HP: 502, PATT: 50, MATT: 25 } },
    { what: 'resist, and run as buffs', talents: [1003, 1004], gains: { FAR: 200, pCTD: 250 }, buffs: ['1003'] },
    { what: 'of the humble are lost on others', talents: [2014], gains: {} },
    { what: 'that are unknown or missing change nothing', talents: [999, null], gains: {} },
  ])('$what', ({ talents, gains, buffs = [] }) => {
    hero.initTalentEffect(talents);
    expect([added(hero), ids()]).toEqual([gains, buffs]);
  });

  it('of the humble work on heroes of low quality', () => {
    hero.heroID = '10002';
    hero.initTalentEffect([2014]);
    expect([added(hero), ids()]).toEqual([{ addRange: 1 }, ['2014']]);
  });

  it('of leaders work in the first wave only', () => {
    hero.initTalentEffect([11]);
    hero.buffMaster.initBuff();
    hero.initTalentEffect([11]);
    hero.getBattleAttris();
    expect(added(hero)).toEqual({});
  });
});

describe('runes', () => {
  const rune = (set: number, m = {}, e = {}): RuneRecord => ({ b: [set, 0, 0, 0, 1, 1, 0, 0], m, e });

  beforeEach(() => {
    tables({ Runes: { 4001: {}, 4002: {}, 4003: {} } });
    vi.spyOn(heroMgr, 'getHeroRuneAdd').mockReturnValue(1.5);
  });

  it('work in sets of two and more, and add what the hero has learnt to use', () => {
    const runes = [rune(4002, { HP: 101 }), rune(4001, { SPD: 20 }), rune(4002, { PATT: 10 }, { SPD: 5 }), rune(4002)];
    hero.initRuneEffect([...runes, rune(4001), null]);
    expect(given.map(({ GSID, effectLayer }) => [GSID, effectLayer])).toEqual([
      ['4001', 2],
      ['4002', 3],
    ]);
    expect(added(hero)).toEqual({ HP: 151, PATT: 15, SPD: 25 });
    expect(cfgMgr.getData('Runes')[4001]).toEqual({ GSID: '4001' });
  });

  it('add nothing in the vein but their sets', () => {
    field.battle.battleType = BATTLETYPE.VEIN_BATTLE;
    hero.initRuneEffect([rune(4001, { HP: 100 }), rune(4001)]);
    expect([added(hero), ids()]).toEqual([{}, ['4001']]);
  });
});

describe('equipment', () => {
  const piece = (id: number, pow = 8): EquipRecord => ({ bPos: 0, hPos: 0, id, locked: 0, pow });

  beforeEach(() => {
    tables({
      Heroes: { 10001: { Space: 8 } },
      equips: {
        1: { Attris: { XpHit: 101 }, Special: { pPDEF: 0.1 }, Curse: { predRa: 50 }, Skill: {} },
        2: { Attris: { XpHit: 51 } },
        3: { Attris: { XLUCK: 2 } },
        4: { Special: { imCtr: 200 }, Skill: {} },
        5: { Attris: { XPHYAR: 100, XFAR: 100 } },
      },
    });
  });

  it.each([
    { what: 'counts in full when charged', worn: [piece(1)], gains: { pHit: 101, PDEF: 30, redRa: 50 }, buffs: [1] },
    { what: 'counts in part, its curse in full', worn: [piece(1, 4)], gains: { pHit: 50, redRa: 50 }, buffs: [0.5] },
    // Both ids hold the sum of all pieces.
    {
      what: 'counts once for every id worn',
      worn: [piece(2), piece(2), null, piece(3)],
      gains: { pHit: 204, LUCK: 4, ER: 40 },
    },
    { what: 'brings energy with luck', worn: [piece(3)], gains: { LUCK: 2, ER: 20 } },
    { what: 'resists all but blows', worn: [piece(5)], gains: { FAR: 100 } },
    { what: 'that is unknown changes nothing', worn: [piece(99)], gains: {} },
  ])('$what', ({ worn, gains, buffs = [] }) => {
    hero.initEquipAttri(worn);
    expect([added(hero), given.map((row) => row.ratio)]).toEqual([gains, buffs]);
  });

  it.each([
    { immunity: 0, total: 200, buffs: ['4'] },
    { immunity: 100, total: 200, buffs: [] },
    { immunity: 300, total: 300, buffs: [] },
  ])('fills an immunity of $immunity up to its own', ({ immunity, total, buffs }) => {
    hero.basicAttris.imCtr = immunity;
    hero.initEquipAttri([piece(4)]);
    expect([hero.battleAttris.imCtr, ids()]).toEqual([total, buffs]);
  });
});

describe('the story run', () => {
  const story = (gate: number, buffs: number[]) => {
    field.battle.battleType = BATTLETYPE.STROY_BATTLE;
    vi.spyOn(hero.team!, 'getTeamLeader').mockReturnValue(hero);
    vi.spyOn(dataMgr, 'getStoryData').mockReturnValue({ todayPass: 100 + gate, buffs } as any);
  };

  beforeEach(() => {
    tables({
      storyChapter: { 1: { topic: { topicID: 'st01', buff: 's001' } } },
      storyTopics: { st01: { Trigger: 1, Scope: 0 } },
      storyBuffs: { s001: { Value: { certainProb: [10, 20, 30, 40, 50], calTime: 7 } } },
      playerBuffs: {
        100: { Fun: 1, Attri: { pHP: 0.1, pHPT: 1, hRange: 2 }, Skill: {} },
        200: { Fun: 2, Attri: { FAR: 100, PHYAR: 100, DEFBR: 0.5 } },
      },
    });
  });

  it.each([
    { gate: 3, buffs: [100], gains: { HP: 101, addRange: 2 }, rows: ['st01', '100'] },
    { gate: 6, buffs: [100], gains: {}, rows: ['st01'] },
    {
      gate: 6,
      buffs: [200, 100],
      gains: { HP: 101, addRange: 2, FAR: 100, PDEFBR: 0.5, MDEFBR: 0.5 },
      rows: ['st01', '100'],
    },
  ])('gives the player at gate $gate what was chosen: $buffs', ({ gate, buffs, gains, rows }) => {
    story(gate, buffs);
    hero.initStoryEffect();
    expect([added(hero), ids()]).toEqual([gains, rows]);
  });

  it('gives enemies the buff of the chapter, stronger every two gates', () => {
    story(7, [200]);
    const enemy = join('theirs');
    const addBuff = vi.spyOn(enemy.buffMaster, 'addBuff').mockImplementation(() => {});
    enemy.initStoryEffect();
    expect(addBuff.mock.calls.map(([, row]) => row)).toEqual([
      { GSID: 's001', Value: { certainProb: 40, calTime: 7 } },
    ]);
  });
});

describe('the endless run', () => {
  const run = (nowLayer: number, more = {}) => {
    field.battle.battleType = BATTLETYPE.ENDLESS_BATTLE;
    dataMgr.playerData = { endlessDungeon: { nowLayer, ...more } } as any;
    vi.spyOn(managers.endLessMgr, 'coutNowBuff').mockReturnValue([1, 2]);
  };

  beforeEach(() => {
    tables({
      EndlessTech: { 3001: { Attri: { pHP: [0, 0.1, 0.2] }, Skill: { certainProb: [0, 5, 6], calTime: 7 } } },
      EndlessBuff: { 1: { Attri: { PATT: 10 }, Skill: { calProb: 5 } }, 2: { Attri: { PATT: 1000 } } },
      EndlessEvent: { 1: { Attri: { sureLUCK: 300 } }, 2: { Attri: { atkRaO: 50 } } },
      BossBuff: { 1: { Fun: 1, Attri: { PDEF: 7 } }, 2: { Fun: 2, Attri: { MDEF: 8 }, Skill: {} } },
    });
  });

  it('gives the player techniques at their level, and buffs as often as they are held', () => {
    run(3, { tech: { 3001: 2 }, towerBuffs: { 1: 3, 2: 0 }, towerEventBuffs: { 1: 1, 2: 1 } });
    hero.tags = { Orc: 1 };
    hero.initEndlessALLBuff();
    expect(added(hero)).toEqual({ HP: 201, PATT: 30, atkRa: 50 });
    expect(hero.battleAttris.LUCK).toBe(300);
    expect(given.map((row) => row.Skill)).toEqual([{ certainProb: 6, calTime: 7 }, { calProb: 5 }]);
  });

  it('ends a list at the first buff that is no longer held', () => {
    run(3, { towerBuffs: { 1: 0, 2: 1 } });
    hero.initEndlessALLBuff();
    expect(added(hero)).toEqual({});
  });

  it.each([
    { layer: 19, ours: { MDEF: 8 }, theirs: { PDEF: 7, MDEF: 8 } },
    { layer: 20, ours: {}, theirs: {} },
  ])('has bosses on layer 19, not 20: $layer', ({ layer, ours, theirs }) => {
    run(layer);
    const enemy = join('theirs');
    hero.initEndlessALLBuff();
    enemy.initEndlessALLBuff();
    expect([added(hero), added(enemy)]).toEqual([ours, theirs]);
  });
});
