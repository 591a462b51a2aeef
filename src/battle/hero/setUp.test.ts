/*
 * Checks what a hero is once it has joined a team, then how it enters a second wave, how its
 * record is reused and what entry its summons get. A new battle and a small set of tables are made
 * before each test, which then adds rows or mocks of its own. Entries from enemy or own go through
 * join or makeTeam, and the hero is set up on the spot. Battle type, difficulty and mocks are read
 * at that moment, so they have to be in place first.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Field } from '../../../tests/support/field';
import { silence } from '../../../tests/support/silence';
import { loadSmallGame } from '../../../tests/support/smallGame';
import { cfgMgr } from '../../core/cfgMgr';
import { MAP_DIFFCULTY_STATES } from '../../core/constants';
import { managers } from '../../core/managers';
import { heroMgr } from '../../core/models/heroMgr';
import { runeMgr } from '../../core/models/runeMgr';
import type { RuneRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { battleMgr } from '../battleMgr';
import { heroObject } from '../heroObject';
import { BATTLETYPE, HEROSTATE, SUBGROUPNUM, TEAMNAME } from '../vocabulary';
import type { EnemyEntry, HeroEntry, PlayerEntry } from './entry';

const { star, level, runeFix } = heroMgr.getDataDes();

/**
 * The live object that cfgMgr reads, so a row written here is what the next hero is set up from.
 */
const tables: Record<string, any> = cfgMgr.jsonData;
let battle: battleMgr;

beforeEach(silence);
beforeEach(() => {
  const { battle: empty } = new Field();
  battle = empty;
  loadSmallGame();
  // Skills read these lists at level - 1. Each number equals its level, so an expected 3 shows
  // that level 3 was read.
  const levels = [1, 2, 3];
  const skill = { Aim: { func: 'some', seek: 'enemy' }, Handle: {}, Value: { Range: levels, calPDa: [1, 1.5, 2] } };
  tables.NESkill = { '': { ...skill, Type: 'energy' } };
  Object.assign(tables, { Tags: {}, equips: {} });
  Object.assign(dataMgr, { runeBag: { runes: [] }, equipBag: { equips: [] } });
  tables.PSkill = { '': { Handle: '', Value: { calProb: levels } } };
});

/**
 * Later spreads win, so more replaces the defaults. The equal seed gives two default enemies the
 * same rolls, which the comparisons of strength below depend on.
 */
const enemy = (more: Partial<EnemyEntry> = {}): EnemyEntry => ({
  ...{ ID: '10001', isBOSS: false, x: 3, y: 20, starLevel: 1, level: 1, attriRandSeed: 7, talents: [] },
  ...{ skillLevel: [1, 2, 3], runes: {}, ...more },
});

/**
 * hp is a rate in percent and not a number of points.
 */
const own = (more: Partial<PlayerEntry> = {}): PlayerEntry => ({
  ...heroMgr.getRawHeroData('10001', 1, 1),
  ...{ x: 3, y: 11, hp: 100, ...more },
});

/**
 * Reuses the side's team if there is one, so a second call adds a hero, which is then the last in
 * the list.
 */
function join(name: TEAMNAME, entry: HeroEntry): heroObject {
  const team = battle.getTeamByName(name) ?? battle.makeTeam([], name, 0);
  team.initTeam([entry], SUBGROUPNUM, 0, name, false);
  return team.getTeamHeroes().at(-1)!;
}

describe('a hero of the player', () => {
  it('has its own rolls, its skills at their levels, and faces north', () => {
    // A cell is 50 units wide, so 3 and 18 become 150 and 900. The levels in s belong to the
    // normal, energy and passive skill in that order.
    const hero = join(TEAMNAME.PLAYER, own({ s: [1, 2, 3], y: 18 }));
    expect(hero.isFaceNorth()).toBe(true);
    expect(hero.heroVec).toMatchObject({ x: 150, y: 900 });
    expect(hero.NSkill.Value).toEqual({ Range: 1, calPDa: 1 });
    expect(hero.ESkill.Value).toEqual({ Range: 2, calPDa: 1.5 });
    expect(hero.PSkill.Value).toEqual({ calProb: 3 });
    // The first roll counts for HP: 40 there gives half of the first hero's HP.
    const half = join(TEAMNAME.PLAYER, own({ a: [40, 80, 80, 80, 80, 80, 80, 80], x: 6 }));
    expect(half.basicAttris.HP).toBe(Math.floor(hero.basicAttris.HP / 2));
  });

  it('wears what its slots name, and nothing where that is gone', () => {
    // The rune lies at place 1 of the bag, so slot value 1 finds it, while 5 points past the end
    // and becomes null. Equipment slot 0 points into an empty bag and ends as null too.
    const rune = { b: [4001, 0, 0, 0, 1, 1, 0, 0], m: { HP: 100 }, e: {} };
    vi.spyOn(dataMgr, 'getRuneBag').mockReturnValue([null, rune]);
    vi.spyOn(dataMgr, 'getEquipBag').mockReturnValue([]);
    const hero = join(TEAMNAME.PLAYER, own({ r: [1, 5, null, null], e: [0, null] }));
    expect(hero.heroData.r).toEqual([rune, null, null, null]);
    // The hero wears a copy, since a change to a shared rune would reach the player's bag.
    expect(hero.heroData.r[0]).not.toBe(rune);
    expect(hero.heroData.e).toEqual([null, null]);
  });

  it('is dead from the start without hit points', () => {
    expect(join(TEAMNAME.PLAYER, own({ hp: 0 })).heroState).toBe(HEROSTATE.DEAD);
  });
});

describe('an enemy', () => {
  it('rolls by its seed, and faces south', () => {
    // Seeds 0 and 99999 roll alike, and 7 differs from both.
    const [a, b, c, d] = [7, 7, 0, 99999].map((attriRandSeed) => join(TEAMNAME.GATE, enemy({ attriRandSeed })));
    expect(a.heroData.a).toEqual(b.heroData.a);
    expect(c.heroData.a).toEqual(d.heroData.a);
    expect(a.heroData.a).not.toEqual(c.heroData.a);
    expect(a.isFaceNorth()).toBe(false);
    expect(a.heroData.b[runeFix]).toBe(heroMgr.getHeroRuneMaxExp(a.heroData));
  });

  it.each([
    { diff: MAP_DIFFCULTY_STATES.ADVANCED, kind: BATTLETYPE.GATE_BATTLE, factor: Math.sqrt(3) },
    { diff: MAP_DIFFCULTY_STATES.HELL, kind: BATTLETYPE.GATE_BATTLE, factor: Math.sqrt(10) },
    { diff: MAP_DIFFCULTY_STATES.HELL, kind: BATTLETYPE.SNOW_BATTLE, factor: 1 },
  ])('of a gate is $factor times as strong at difficulty $diff in kind $kind', ({ diff, kind, factor }) => {
    const easy = join(TEAMNAME.GATE, enemy()).basicAttris;
    // Type and difficulty are read during set-up, so they change between the two joins, and the
    // first enemy keeps its numbers.
    battle.battleType = kind;
    battle.setDiff(diff);
    const hard = join(TEAMNAME.GATE, enemy()).basicAttris;
    expect(hard.HP).toBe(Math.floor(factor * easy.HP));
    expect(hard.PDEF).toBe(easy.PDEF);
  });

  it('of the union grows to a whole team, and as its boss says', () => {
    vi.spyOn(managers.adUnionMgr, 'getNowBossID').mockReturnValue(1);
    tables.LoopGates = { 1: { buffList: [1] } };
    tables.loopBossBuff = { 1: { Attri: { size: 5, addTag: { Human: 2, Demon: 1 } } } };
    const plain = join(TEAMNAME.GATE, enemy()).basicAttris;
    const boss = join(TEAMNAME.UNION, enemy());
    // With a Space of 8 the factor is 100 / 8 = 12.5.
    expect(boss.basicAttris.HP).toBe(Math.floor((100 / 8) * plain.HP));
    expect(boss.getHeroSize()).toBe(5);
    // Tags add up by name: Human goes from 1 to 1 + 2 = 3, Warrior stays, and Demon starts from 0.
    expect(boss.getTags()).toEqual({ Human: 3, Warrior: 1, Demon: 1 });
    // fitToMode writes size and tags into the row that it is given. Were that the table's own row,
    // later heroes of this id would start from the boss's size and tags.
    expect(cfgMgr.getHeroesInofById('10001').Size).toBe(2);
  });

  // A hero's place in the team is its place in hpList, and the second enemy is the one checked. A
  // list too short for it means 0, but no list at all means 100.
  it.each([
    { what: 'its rate', hpList: [80, 30], hp: 30 },
    { what: 'nothing, when it was beaten', hpList: [80], hp: 0 },
    { what: 'all, in a new vein', hpList: undefined, hp: 100 },
    { what: 'all, in an activity', kind: BATTLETYPE.ACTIVE_BATTLE, hpList: [80, 30], hp: 100 },
  ])('of the vein keeps $what', ({ kind = BATTLETYPE.VEIN_BATTLE, hpList, hp }) => {
    battle.battleType = kind;
    vi.spyOn(managers.veinMgr, 'getHpList').mockReturnValue(hpList && { hpList });
    // The entries say level 1, so the expected 2 shows that the average level replaces it.
    vi.spyOn(managers.veinMgr, 'getAverageHerolevel').mockReturnValue(2);
    const team = battle.makeTeam([enemy(), enemy({ x: 6 })], TEAMNAME.VEIN, 0);
    const hero = team.getTeamHeroes()[1];
    expect([hero.heroData.hp, hero.heroData.b[level]]).toEqual([hp, 2]);
  });

  // Layer 9 takes the first limit, 10 percent; layers 75 and 80 both get the last one, 70 percent.
  it.each([
    { layer: 9, share: 0.1 },
    { layer: 75, share: 0.7 },
    { layer: 80, share: 0.7 },
  ])('of the endless run fights with a share of its runes: $share on layer $layer', ({ layer, share }) => {
    tables.EndlessSettings = { CombatPower: { Settings: { runeLimit: [10, 20, 30, 40, 50, 60, 65, 70] } } };
    vi.spyOn(dataMgr, 'getEndlessNowLayer').mockReturnValue(layer);
    // SPD is the counterexample: it stays 5 while HP and PATT are multiplied by the share.
    const rune = { b: [4001, 0, 0, 0, 1, 1, 0, 0], m: { HP: 7 }, e: { PATT: 10, SPD: 5 } };
    vi.spyOn(runeMgr, 'countRunesList').mockReturnValue([rune]);
    const [worn] = join(TEAMNAME.ENDLESS, enemy()).heroData.r as RuneRecord[];
    // The share is worked out first: 7 × 70 / 100 would be another number.
    expect([worn.m, worn.e]).toEqual([{ HP: 7 * share }, { PATT: 10 * share, SPD: 5 }]);
  });

  it.each([
    { wave: 1, hp: 40 },
    { wave: 2, hp: 100 },
  ])('of the tower keeps its rate only in the wave that was left: $wave', ({ wave, hp }) => {
    vi.spyOn(dataMgr, 'getRoomRecord').mockReturnValue({ wave, hpList: [40] } as any);
    battle.roomConfig = { GSID: 101 } as any;
    // The second enemy is not in the list and still gets 100, unlike in the vein, where a missing
    // entry means beaten.
    const [hurt, unlisted] = battle.makeTeam([enemy(), enemy()], TEAMNAME.TOWER, 0).getTeamHeroes();
    expect([hurt.heroData.hp, unlisted.heroData.hp]).toEqual([hp, 100]);
  });
});

describe('attributes', () => {
  it('never fall below 0, nor does speed pass its cap', () => {
    const hero = join(TEAMNAME.PLAYER, own());
    // The 5 must survive a buff that offers 100, so EV is not recounted from buffs as PDEF and SPD
    // are.
    hero.battleAttris.EV = 5;
    hero.buffMaster.setBuffsAttris(0, 'a', { PDEF: -99999, SPD: 99999, EV: 100, unknown: 1 });
    expect(hero.battleAttris).toMatchObject({ PDEF: 0, SPD: 5000, EV: 5 });
    expect(hero.battleAttris).not.toHaveProperty('unknown');
  });
});

describe('a hero that outgrew its place', () => {
  const grown = '10004';
  const place = (...entries: PlayerEntry[]) => {
    // Taken before the spy replaces it; looked up on dataMgr inside the mock, it would call the
    // mock without end.
    const { getEquipHeroInfo } = dataMgr;
    vi.spyOn(dataMgr, 'getEquipHeroInfo').mockImplementation((hero, id, ...more) => {
      const row = getEquipHeroInfo.call(dataMgr, hero, id, ...more);
      return id === grown ? { ...row, Size: row.Size + 1 } : row;
    });
    return battle.makeTeam(entries, TEAMNAME.PLAYER, 0).getTeamHeroes();
  };
  const large = (x: number, y: number) => own({ ...heroMgr.getRawHeroData(grown, 1, 1), x, y });

  // The grown hero is 3 cells wide. From x 13 it would leave the field, and from 3 it would reach
  // column 5, where the other stands; one step to the left solves both.
  it.each([
    { what: 'outside the field', at: [13, 11], moved: { x: 12, y: 11 } },
    { what: 'on another', at: [3, 11], moved: { x: 2, y: 11 } },
    { what: 'nowhere but on free cells', at: [8, 11], moved: { x: 8, y: 11 } },
  ])('would stand $what', ({ at: [x, y], moved }) => {
    const [hero, other] = place(large(x!, y!), own({ x: 5, y: 11 }));
    expect([hero!.heroPos, other!.heroPos]).toEqual([moved, { x: 5, y: 11 }]);
    expect(battle.getHeroByPos(battleMgr.getStartPosBySize(moved, 3), undefined, true)).toEqual([hero]);
    // Going back reads oriData, so the moved cell must have been stored there and not just on the
    // map.
    battle.setHeroBack();
    expect(hero!.heroPos).toEqual(moved);
  });
});

describe('the next wave', () => {
  it('finds a hero back on its cell, as hurt as before, with fresh buffs', () => {
    const hero = join(TEAMNAME.PLAYER, own());
    hero.initBloodAndEnergy();
    hero.updateHP(null, -hero.battleAttris.HP / 2);
    hero.battleAttris.EV = 77;
    // The buff changes HP before the rate is measured, and setHeroBack likewise saves the rate
    // before it gives up the old buffs.
    hero.buffMaster.setBuffsAttris(0, 'a', { HP: 1000 });
    battle.judgeIsCanPutHero({ x: 9, y: 9 }, 2, hero);
    const rate = hero.getHeroHPRate();

    // Once the count differs from oriWave, initBloodAndEnergy takes the saved rate instead of the
    // entry's 100. getBattleAttris must run before it, so that the rate applies to HP without the
    // old buff.
    battle.curWaveCount = 2;
    battle.setHeroBack();
    hero.getBattleAttris();
    hero.initBloodAndEnergy();
    // A hero of size 2 at 3, 11 also covers 4, 12.
    expect([hero.heroPos, battle.getMapCell(4, 12), battle.getMapCell(9, 9)]).toEqual([{ x: 3, y: 11 }, hero, null]);
    expect(hero.battleAttris).toMatchObject({ HP: hero.basicAttris.HP, EV: 77, actionValue: 0 });
    expect(hero.battleAttris.curHP).toBe((hero.basicAttris.HP * rate) / 100);
  });

  it('has forgotten targets that left with the last one', () => {
    const hero = join(TEAMNAME.PLAYER, own());
    const summon = join(TEAMNAME.GATE, enemy());
    Object.assign(hero.param, { ever: summon, setPriorTarget: summon });
    summon.recoverSelf();
    battle.setHeroBack();
    // This enemy may get the pooled record, which would then belong to the battle again, so the
    // references have to be gone before it joins.
    join(TEAMNAME.GATE, enemy());
    expect([hero.param.ever, hero.param.setPriorTarget]).toEqual([null, null]);
  });
});

describe('a record that is used again', () => {
  it('keeps nothing of the hero that it was, and is pooled once', () => {
    const hero = join(TEAMNAME.GATE, enemy());
    hero.setSuperArmor(null, true);
    Object.assign(hero, { isJumping: true, selectable: false, waveEndHpRate: 40 });
    hero.recoverSelf();
    // recoverSelf has already pooled the record. A second place in the pool would hand one object
    // to two heroes.
    heroObject.collectHeroObject(hero);
    const next = join(TEAMNAME.PLAYER, own());
    expect(next).toBe(hero);
    expect(next).toMatchObject({ superArmor: false, isJumping: false, selectable: true, waveEndHpRate: 0 });
    expect(heroObject.getHeroObject()).not.toBe(hero);
  });
});

describe('the record of a summon', () => {
  it('of the player keeps a share of what its mother knows of runes, and no equipment', () => {
    const rune = { b: [4001, 0, 0, 0, 1, 1, 0, 0], m: {}, e: {} };
    const entry = own({ r: [rune, null, null, null], e: [{ bPos: 0, hPos: 0, id: 1, locked: 0 }], isLeader: true });
    const mother = join(TEAMNAME.PLAYER, entry);
    // Half learnt times a share of 400 / 1000 makes 0.2, applied to the summon's own maximum and
    // not to its mother's.
    mother.heroData.b[runeFix] = heroMgr.getHeroRuneMaxExp(mother.heroData) / 2;
    const bond = { getParam: () => ({ runeFix: 400 }) };
    vi.spyOn(mother.buffMaster, 'getBuff').mockReturnValue(bond as any);
    const summon = mother.getSummonHeroData('10004', true) as PlayerEntry;
    expect(summon).toMatchObject({ isLeader: false, isBOSS: false, r: [rune, null, null, null], e: [] });
    expect(summon.b[0]).toBe('10004');
    expect(summon.b[runeFix]).toBe(Math.floor(0.2 * heroMgr.getHeroRuneMaxExp(summon)));
    expect((mother.getSummonHeroData('10004', false) as PlayerEntry).r).toEqual([]);
  });

  it('of an enemy is the enemy under another id', () => {
    // Star level 2 differs from the default, so finding it on the summon shows that it was
    // inherited, while the boss flag is dropped.
    const mother = join(TEAMNAME.GATE, enemy({ isBOSS: true, starLevel: 2 }));
    const summon = mother.getSummonHeroData('10004', false);
    expect(summon).toMatchObject({ ID: '10004', isBOSS: false, starLevel: 2, runes: {} });
    expect(join(TEAMNAME.GATE, summon).heroData.b[star]).toBe(2);
  });

  it('of a wild hero takes the id too', () => {
    // This entry wraps its record in heroData, so the id has to be replaced one step deeper.
    const mother = join(TEAMNAME.IDLE, { heroData: heroMgr.getRawHeroData('10001', 1, 1), x: 1, y: 1 } as HeroEntry);
    const summon = mother.getSummonHeroData('10004', true);
    expect(join(TEAMNAME.IDLE, summon).getHeroId()).toBe('10004');
  });
});
