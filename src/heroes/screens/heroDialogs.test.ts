import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import { all, appears, enter, open, pass, read, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { BATTLETYPE } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { managers } from '../../core/managers';
import { heroMgr } from '../../core/models/heroMgr';
import type { TagRow } from '../../core/models/heroRows';
import { dataMgr } from '../../core/store/dataMgr';
import type { Text } from '../../engine';
import { attriText, dodgeChance, rollOf } from '../attriTexts';
import { observeHero } from '../heroObserver';
import { describeNextLevel } from '../skillTexts';
import { describeLayer } from '../tagTexts';

const FIRST = 0;

let player: Served;

beforeEach(async () => {
  const restore = silence();
  player = await enter({
    advanced: true,
    change: ({ heroBag, equipBag }) => {
      heroBag.heroes[FIRST]!.e = [null, null];
      equipBag.equips.forEach((equip, pos) => Object.assign(equip!, { id: 61001, hPos: null, pow: 9 - pos }));
      equipBag.equips.length = 3;
    },
  });
  return restore;
});

const hero = () => dataMgr.heroBag.heroes[FIRST]!;

async function comes(screen: string): Promise<void> {
  await appears(screen);
  await pass(0.3);
}

describe('values in words', () => {
  it.each([
    ['pCTR', 155, '16%'],
    ['redRa', 200, '30%'],
    ['atkRa', -50, '0%'],
    ['pDoge', dodgeChance(100), '11%'],
    ['pDoge', dodgeChance(500), '46%'],
    ['PDEFB', 30, '30'],
    ['EV', 3, ''],
  ])('%s of %f is %s', (key, value, text) => expect(attriText(key, value)).toBe(text));

  it('low rolls count as the talent that lifts them says', () => {
    const plain = { ...heroMgr.getRawHeroData(10101, 0, 1), a: [61, 61, 61, 61, 61, 61, 61, 130] };
    const lifted = { ...plain, t: [1214] };
    const least = cfgMgr.getTelentByID(1214).Attri!.fixQuality!;
    expect([plain, lifted].map((each) => rollOf(each, 'HP'))).toEqual([61, least]);
    expect(rollOf(plain, 'ER')).toBe(Math.floor((7 * 61 + 130) / 8));
    expect(rollOf(lifted, 'pCTR')).toBe(130);
    expect(rollOf(lifted, 'stealHP')).toBeUndefined();
  });

  it('a bond tells its numbers in whole ones', () => {
    const row = {
      Intro: { Base: '', 2: 'calPDa、certainProb、calTime、Range' },
      Effect: { 2: { calPDa: 0.125, certainProb: 155, calTime: 150, Range: 3 } },
    } as unknown as TagRow;
    expect(describeLayer(row, 2)).toBe('13%、15%、2、3');
  });

  it.each([
    [{ calPDa: [0.1, 0.125] }, '10.00% (2.50%▲)'],
    [{ calPDa: [0.125, 0.125] }, '12.50%'],
    [{ Range: [3, 4] }, '3(1.00▲)'],
    [{ calProb: [100, 200] }, '5.00% (5.00%▲)'],
    [{ calTime: [60, 90] }, '1.00 (0.50▲)'],
  ])('the next level of %o reads %s', (Value, text) => {
    const skill = { Intro: Object.keys(Value)[0]!, Value } as never;
    expect(describeNextLevel(skill, 1, 0.5).replace(/<[^>]*>/g, '')).toBe(text);
  });
});

it('what the runes add shows in the total and by itself', async () => {
  const heroObserver = observeHero(hero(), BATTLETYPE.GATE_BATTLE);
  heroObserver.runeAttris = { HP: 1000 };
  const { HP } = heroObserver.heroAttri;
  await open('panel_heroTotalAttris', { heroObserver });
  const sections = all('panel_heroTotalAttris/attriSection').map((node) => read(`panel_heroTotalAttris/${node.name}`));
  expect(sections).toHaveLength(5);
  const text = read('panel_heroTotalAttris');
  expect(text).toMatch(
    new RegExp(`总属性 生命 ${HP + 1000} .*命中率 100% .*英雄属性 生命 ${HP} .*符文属性 生命 1000 天赋属性`),
  );
});

it('a piece is put on from the list and taken off again, and the hero dialog follows', async () => {
  await open('panel_hero', { type: 'troop', showtags: [], heroData: hero(), battleType: BATTLETYPE.GATE_BATTLE });
  await tap('panel_hero/heroEquip');
  await tap('panel_hero/emptyNode/showEquipPage');
  await comes('panel_heroEquipment');
  const cells = () => all('panel_heroEquipment/list/item_equipment');
  expect(read('panel_heroEquipment')).toContain('尚 未 装 备');
  expect(cells()).toHaveLength(3);
  await tap(cells()[0]!);
  await comes('panel_equipCompare');
  await tap('panel_equipCompare/heroEquip');
  await until(() => all('panel_equipCompare').length === 0);
  // The one with the least charge came first.
  expect(player.player.equipBag.equips[2]!.hPos).toBe(FIRST);
  expect(cells()).toHaveLength(2);
  await tap('panel_heroEquipment/switchShowEquipped');
  expect(cells()).toHaveLength(3);
  await tap('panel_heroEquipment/closeClick');
  const { Name } = cfgMgr.getData('equips')[61001]!;
  expect(read('panel_hero/item_heroEquipment')).toContain(Name);

  await tap('panel_hero/showEquipPage');
  await comes('panel_heroEquipment');
  await tap('panel_heroEquipment/unEquip');
  await until(() => read('panel_heroEquipment').includes('尚 未 装 备'));
  expect(player.player.equipBag.equips[2]!.hPos).toBeNull();
});

it('only the first story can be read, and a long one goes on over several labels', async () => {
  const notices = vi.spyOn(managers.noticeMgr, 'show');
  const row = Object.values(cfgMgr.getData('Heroes')).find(({ Story }) => Story?.length > 0)!;
  const stories = cfgMgr.getData('heroTxt');
  const [id] = row.Story;
  const before = stories[id!]!;
  onTestFinished(() => {
    stories[id!] = before;
    row.Story = [id!];
  });
  stories[id!] = { txt: '鹅'.repeat(2492) };
  row.Story = [id!, id!];
  await open('panel_heroStory', { heroId: row.GSID, clickNum: '0' });
  const pieces = all('panel_heroStory/storyText').map((node) => (node.display as Text).text.length);
  expect(pieces).toEqual([1117, 1117, 266]);
  await tap(all('panel_heroStory/storyButton')[1]!);
  expect(notices.mock.lastCall![1]).toBe('暂未解锁');
});
