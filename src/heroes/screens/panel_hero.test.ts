import { beforeEach, describe, expect, it, vi } from 'vitest';
import { fight, hero as sketch } from '../../../tests/support/battle';
import { heroAt } from '../../../tests/support/player';
import { all, appears, enter, hold, open, pass, read, see, tap, until } from '../../../tests/support/playing';
import { done } from '../../../tests/support/server';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { BATTLETYPE } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { managers } from '../../core/managers';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { guideMgr } from '../../shell/guideMgr';
import type { HeroState } from '../heroObserver';
import type { HeroAttris } from './HeroAttris';
import type { panel_hero, ShownHero } from './panel_hero';

const SWORDSMAN = '10104';
const SEEDS = 9119;
const STONES = 9120;
const THORN = 9327;
const { bagPos, level, star, isLocked } = heroMgr.getDataDes();

let player: Served;

const onServer = (place = 1): HeroRecord => player.player.heroBag.heroes[place]!;
const dialog = (): panel_hero => see('panel_hero').getComponent<panel_hero>('panel_hero')!;
const counts = () => [player.count(SEEDS), player.count(STONES)];
const known = () => [dataMgr.getPropNumById(SEEDS), dataMgr.getPropNumById(STONES)];
const power = () => dialog().fight.targetNum;
const free = () => until(() => dialog().clickEnable);

/** Opens the dialog as the line-up does, for a hero of the bag. */
const show = (more: Partial<ShownHero> = {}, place = 1) =>
  open('panel_hero', {
    type: 'troop',
    heroData: dataMgr.heroBag.heroes[place]!,
    battleType: BATTLETYPE.GATE_BATTLE,
    showtags: [],
    ...more,
  });

/** The player's first heroes, both at level 1, and what it takes to raise them. */
async function begin(props: Record<number, number> = { [SEEDS]: 20000, [STONES]: 50 }): Promise<void> {
  player = await enter({
    change: ({ heroBag, playerData }) => {
      heroBag.heroes = [null, heroAt(1, SWORDSMAN), heroAt(2, '10101')];
      Object.assign(playerData.PropsBag, props);
      playerData.NEW_PLAYER = false;
    },
  });
}

beforeEach(() => silence());

it('tags keep their places when their row is measured while they grow', async () => {
  await begin();
  await show();
  see('HeroAttris').getComponent<HeroAttris>('HeroAttris')!.showTags(dialog().heroObserver);
  await pass(0.05);
  see('HeroAttris/tags').layout!.invalidate();
  await pass(1);
  const tags = all('HeroAttris/tags/item_HeroTag');
  expect(tags.length).toBeGreaterThan(1);
  tags.slice(1).forEach((tag, i) => {
    expect(tag.x - tags[i]!.x).toBeGreaterThan((tag.width + tags[i]!.width) / 2);
  });
});

describe('a first hero', () => {
  it('rises by a tap, by a hold and by a breach, and gives all of it back', async () => {
    await begin();
    await show();
    const first = power();
    await tap('panel_hero/btn_levelUp');
    await until(() => onServer().b[level] === 2);
    await free();
    expect(counts()).toEqual([20000 - 8 * 5, 50]);
    expect(power()).toBeGreaterThan(first);

    const ask = vi.spyOn(serverMgr, 'makeHeroLevelUp');
    await hold('panel_hero/btn_levelUp', 2);
    await until(() => onServer().b[level] === 10);
    await free();
    // Level 10 is left by a breach, so the hold has ended there by itself.
    expect(ask.mock.calls.map(([, levels]) => levels)).toEqual([8]);
    const afterHold = 20000 - 8 * (5 + 16 + 32 + 53 + 77 + 105 + 137 + 171 + 209);
    expect(counts()).toEqual([afterHold, 50]);
    expect(known()).toEqual(counts());

    expect(read('panel_hero/btn_levelUp')).toBe('突破');
    await hold('panel_hero/btn_levelUp', 1);
    expect(onServer().b[level]).toBe(10);
    await tap('panel_hero/btn_levelUp');
    await until(() => onServer().b[level] === 11);
    await free();
    expect(counts()).toEqual([afterHold - 8 * 251, 50 - 8 * 5]);

    await tap('panel_hero/openHeroReset');
    expect(read('panel_hero/heroReset')).toContain('免费');
    await tap('panel_hero/resetHero');
    await until(() => onServer().b[level] === 1);
    await free();
    expect([counts(), known(), power()]).toEqual([[20000, 50], [20000, 50], first]);
    expect(all('panel_hero/openHeroReset')).toEqual([]);
  });

  it('is locked and unlocked, also in the lists that show his record', async () => {
    await begin();
    const record = dataMgr.heroBag.heroes[1]!;
    await show();
    for (const locked of [1, 0]) {
      await tap('panel_hero/setHeroLock');
      await until(() => onServer().b[isLocked] === locked);
      await free();
      expect(record.b[isLocked]).toBe(locked);
    }
  });

  it.each([
    ['no seeds', { [SEEDS]: 39, [STONES]: 50 }, 1],
    ['no stones', { [SEEDS]: 20000, [STONES]: 39 }, 10],
  ])('stays where he is with %s', async (_what, props, at) => {
    await begin(props);
    onServer().b[level] = dataMgr.heroBag.heroes[1]!.b[level] = at;
    await show();
    await tap('panel_hero/btn_levelUp');
    await hold('panel_hero/btn_levelUp', 1);
    expect([dialog().clickEnable, dialog().heroObserver.heroData.b[level], known()]).toEqual([
      true,
      at,
      Object.values(props),
    ]);
  });
});

describe('a reply', () => {
  it('that refuses the levels of a hold takes them back, with what they cost', async () => {
    await begin();
    await show();
    const ask = vi.spyOn(serverMgr, 'makeHeroLevelUp');
    player.refuse('heroCultivate.makeHeroLevelUp');
    await hold('panel_hero/btn_levelUp', 0.9);
    expect(ask.mock.lastCall![1]).toBeGreaterThan(1);
    await free();
    expect([dialog().heroObserver.heroData.b[level], known()]).toEqual([1, [20000, 50]]);
    expect(read('panel_hero/btn_levelUp')).toBe('升级');
  });

  it('goes to the hero for which it was asked, whoever is shown by then', async () => {
    await begin();
    const heroes = dataMgr.heroBag.heroes.slice(1) as HeroRecord[];
    await show({ showListdata: heroes });
    const release = player.hold('heroCultivate.makeHeroLevelUp');
    await tap('panel_hero/btn_levelUp');
    dialog().nextBtn(dialog().node, 'right');
    release();
    await until(() => heroes[0]!.b[level] === 2);
    await free();
    expect(dialog().heroObserver.heroData).toBe(heroes[1]);
    expect([heroes[1]!.b[level], dialog().level.text]).toEqual([1, '1']);
  });

  it('is written into the very record that the dialog was given, be it a copy', async () => {
    await begin();
    const heroData = structuredClone(dataMgr.heroBag.heroes[1]!);
    await show({ heroData });
    await tap('panel_hero/btn_levelUp');
    await until(() => heroData.b[level] === 2);
    await free();
    await tap('panel_hero/setHeroLock');
    await until(() => !!heroData.b[isLocked]);
  });

  it('to a hold that the closing dialog ends is written all the same', async () => {
    await begin();
    const record = dataMgr.heroBag.heroes[1]!;
    await show();
    const press = hold('panel_hero/btn_levelUp', 1);
    await pass(0.75);
    dialog().closeClick();
    await press;
    await until(() => onServer().b[level] > 1);
    expect([record.b[level], known()]).toEqual([onServer().b[level], counts()]);
  });
});

describe('talents', () => {
  const best = (count: number) =>
    Object.values(cfgMgr.getData('Talents'))
      .filter(({ Quality }) => Quality === 'UR')
      .slice(0, count)
      .map(({ GSID }) => GSID);

  it.each([
    ['too few', 2, 1, '天赋得分不足,无法重置天赋'],
    ['no thorn', 3, 0, '暗雪荆不足!!'],
  ])('stay with %s', async (_what, count, thorns, refusal) => {
    await begin({ [THORN]: thorns });
    dataMgr.heroBag.heroes[1]!.t = best(count);
    await show();
    const notice = vi.spyOn(managers.noticeMgr, 'show');
    await tap('panel_hero/openHeroTalentReset');
    await tap('panel_hero/clearTalent');
    expect(notice.mock.lastCall![1]).toBe(refusal);
    expect([player.count(THORN), dataMgr.heroBag.heroes[1]!.t.length]).toEqual([thorns, count]);
  });

  it('worth 75 points become crystals for a thorn', async () => {
    await begin({ [THORN]: 1 });
    const record = dataMgr.heroBag.heroes[1]!;
    record.t = onServer().t = best(3);
    await show();
    await tap('panel_hero/openHeroTalentReset');
    await tap('panel_hero/clearTalent');
    await appears('panel_award');
    expect([player.count(THORN), record.t, onServer().t]).toEqual([0, [], []]);
  });
});

describe('what is shown', () => {
  const worn = () =>
    dataMgr.heroBag.heroes.findIndex((hero) => hero?.r.every((slot) => typeof slot === 'number') && hero.b[star] > 0);

  it('is what the models count, with the runes', async () => {
    player = await enter({ advanced: true });
    const place = worn();
    await show({}, place);
    const hero = dataMgr.heroBag.heroes[place]!;
    const { ID } = heroMgr.getDataDes();
    const row = dataMgr.getEquipHeroInfo(hero, hero.b[ID], BATTLETYPE.GATE_BATTLE);
    const base = heroMgr.countBasicAttri(row.OriAttri, hero.b[star], hero.b[level], heroMgr.getLiftedRolls(hero));
    const runes = hero.r.map((slot) => dataMgr.runeBag.runes[slot as number]!);
    const { runeAttris } = heroMgr.getRuneAttri(runes, hero, row.Space);
    for (const [key, name] of [
      ['HP', '生命'],
      ['MDEF', '魔法防御'],
    ] as const) {
      expect(read('panel_hero/HeroAttris')).toContain(`${name} ${base[key] + (runeAttris[key] ?? 0)} `);
    }
  });

  it('follows a rune that is taken off', async () => {
    player = await enter({ advanced: true });
    await show({}, worn());
    const before = power();
    await tap('panel_hero/heroRune');
    await tap(all('panel_hero/runeSlot')[0]!);
    await appears('panel_runeBackpack');
    await pass(0.3);
    await tap(all('panel_runeBackpack/runeSlot')[0]!);
    await tap('item_runeInfo/remove');
    await until(() => all('item_runeInfo').length === 0);
    await tap('panel_runeBackpack/closeClick');
    expect(power()).toBeLessThan(before);
    expect(read()).not.toContain('四件套属性 :');
  });

  it('of the next hero lacks the rune that the last one took from it', async () => {
    player = await enter({ advanced: true });
    const heroes = dataMgr.heroBag.heroes.filter((hero) => typeof hero?.r[0] === 'number').slice(0, 2) as HeroRecord[];
    await show({ showListdata: heroes }, heroes[0]!.b[bagPos]);
    await done((...answer) => serverMgr.heroRunesEquip(heroes[0]!.b[bagPos], heroes[1]!.r[0] as number, 1, ...answer));
    dialog().nextBtn(dialog().node, 'right');
    expect(dialog().runes.map(Boolean)).toEqual([false, true, true, true]);
  });

  it('follows a skill that is raised', async () => {
    player = await enter({ advanced: true });
    const place = worn();
    const hero = dataMgr.heroBag.heroes[place]!;
    hero.s = onServer(place).s = [1, 1, 1];
    await show({}, place);
    const before = power();
    await tap('panel_hero/heroSkill');
    await tap(all('panel_hero/skillTiles')[1]!);
    await tap('panel_hero/clickSkillUp');
    await appears('panel_skillLevelUp');
    await pass(0.3);
    await tap('panel_skillLevelUp/clickSkillUp');
    await until(() => hero.s[1] === 2);
    await pass(0.3);
    await tap('panel_skillLevelUp/closeClick');
    expect(read('panel_hero')).toContain('等级: 2');
    expect(power()).toBeGreaterThan(before);
  });

  it('follows equipment that takes more space', async () => {
    player = await enter({ advanced: true });
    const place = worn();
    const hero = dataMgr.heroBag.heroes[place]!;
    hero.e = [null, null];
    await show({}, place);
    const [space, before] = [Number(dialog().space.text), power()];
    const equips = dataMgr.equipBag.equips;
    // It strengthens the hero, and asks for two places more.
    const piece = { ...equips.find(Boolean)!, id: 61023, pow: 50 };
    const at = equips.push(piece) - 1;
    dataMgr.addHeroes([{ ...hero, e: [at, null] }]);
    gameScene.refreshFront();
    expect([Number(dialog().space.text), power() > before]).toEqual([space + 2, true]);
    await tap('panel_hero/heroEquip');
    expect(read('panel_hero/item_heroEquipment')).toMatch(/龙血誓印.*已解锁.*诅咒/);
  });

  it('of a hero in battle is what the battle counts, with his buffs', async () => {
    player = await enter({ advanced: true });
    const [fighter] = fight({ ours: [sketch(SWORDSMAN, { level: 40 })], theirs: [sketch('10101')] }).run(120).ours;
    await show({ type: 'battle', heroData: fighter!.getHeroData(), heroObj: fighter!, teamName: 'player' });
    const attris = fighter!.getBattleAttris();
    for (const key of ['HP', 'PATT', 'PDEF'] as const) {
      expect(read('panel_hero/HeroAttris')).toContain(` ${Math.round(attris[key])} `);
    }
  });

  it.each<[HeroState, boolean]>([
    ['troop', true],
    ['battle', false],
    ['tower', false],
    ['story', false],
    ['novice', false],
    ['endless', false],
    ['arenaBattleAttker', false],
    ['arenaBattleDefender', false],
    ['arenaRank', false],
  ])('in the state "%s" can be changed: %s', async (type, isEditable) => {
    await begin();
    await show({ type });
    const controls = ['btn_levelUp', 'setHeroLock', 'clickStartUp', 'openHeroTalentReset'];
    expect(controls.map((name) => all(`panel_hero/${name}`).length > 0)).toEqual(controls.map(() => isEditable));
    await tap('panel_hero/heroSkill');
    expect(all('panel_hero/clickSkillUp')).toHaveLength(isEditable ? 1 : 0);
  });
});

it('the hero dialog of the line-up starts its tutorial', async () => {
  await begin();
  const start = vi.spyOn(guideMgr, 'startGuideById');
  await show({ type: 'novice' });
  expect(start).not.toHaveBeenCalled();
  await show();
  expect(start).toHaveBeenCalledWith('G09');
});
