import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { all, pass, read, show } from '../../../tests/support/headless';
import { enterAs, heroAt } from '../../../tests/support/player';
import { loadTables } from '../../../tests/support/tables';
import { eventMgr } from '../../core/eventMgr';
import { managers } from '../../core/managers';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { Node } from '../../engine';
import { guideMgr } from '../../shell/guideMgr';
import { takeCell } from '../../widgets/cells';
import { item_heroHeadUI } from './item_heroHeadUI';

const { star, level, isLocked } = heroMgr.getDataDes();

let cell: item_heroHeadUI;
/** What the cell told: event, key, and whether the hero or the cell itself went along */
let told: string[];

beforeAll(loadTables);
beforeEach(() => {
  enterAs();
  cell = takeCell(item_heroHeadUI, show(new Node('list')));
  told = [];
  vi.spyOn(eventMgr, 'dispatchEvent').mockImplementation((name, key, argument) => {
    told.push([name, key, argument === cell ? 'cell' : argument === cell.heroData ? 'hero' : ''].join(' ').trim());
  });
  vi.spyOn(managers.noticeMgr, 'show').mockImplementation((_, text) => told.push(text));
});

function hero(b: Partial<Record<number, number>> = {}, more: Partial<HeroRecord> = {}): HeroRecord {
  const made = heroAt(0, 10105, more);
  Object.assign(made.b, b);
  return made;
}

it('shows level, space and talents, the best first', () => {
  cell.init(hero({ [level]: 36 }, { t: [1013, null, 1015, 1011] }));
  expect(read('item_heroHeadUI')).toBe('14 36');
  expect(all('item_talentPip').map(({ color }) => color.toString(16))).toEqual(['fd4242', 'a957ff', '58d630']);
});

it.each([
  ['page_result', 130, 100, 'aaf543'],
  ['page_result', 70, 70, 'aaf543'],
  ['page_result', 69, 69, 'd3c147'],
  ['page_result', 30, 30, 'd3c147'],
  ['page_result', 29, 29, 'd44c45'],
  ['page_result', -5, 0, 'd44c45'],
  ['page_endlessresult', 0, 0, 'd44c45'],
])('shows on %s how hurt a hero is: %d', (state, hp, shown, color) => {
  const hurt = hero({}, { hp });
  cell.init(hurt, state);
  expect([hurt.hp, cell.bloodBar.node.color.toString(16), cell.isDead.active]).toEqual([shown, color, shown === 0]);
  cell.init(hero());
  expect(cell.blood.active).toBe(false);
});

it('caps heroes in the story run, and makes all alike in the endless one', () => {
  dataMgr.getStoryData().todayPass = 105;
  const veteran = hero({ [star]: 5, [level]: 80 });
  const beginner = hero({ [star]: 0, [level]: 1 });
  for (const each of [veteran, beginner]) cell.init(each, 'page_stroyHeroTroop');
  const limits = [veteran.b[star], veteran.b[level]];
  expect(limits[0]).toBeLessThan(5);
  expect(limits[1]).toBeLessThan(80);
  expect([beginner.b[star], beginner.b[level]]).toEqual([0, 1]);
  for (const each of [veteran, beginner]) cell.init(each, 'page_endlessHeroTroop');
  expect(veteran.b).toEqual(beginner.b);
  expect(read('item_heroHeadUI')).toContain(`${beginner.b[level]}`);
});

it('says why a hero can’t be spent', () => {
  const places = () => {
    cell.init(hero({ [isLocked]: locked }), 'panel_starUpChooseHero');
    cell.click();
    const marks = ['lock', 'inPare', 'inLoop', 'inLine'] as const;
    return [marks.filter((mark) => cell[mark].active).join(' '), told.splice(0).at(-1)];
  };
  const event = 'AddMoveHero panel_starUpChooseHero hero';
  let locked = 0;
  expect(places()).toEqual(['', event]);
  dataMgr.groups[1]!.teams[0]!.heroes = [{ pos: 0, x: 1, y: 1 }];
  dataMgr.getStoryData().heroes = { 0: 100 };
  expect(places()).toEqual(['inPare inLine', '英雄已在阵容中！！']);
  dataMgr.getStoryData().heroes = {};
  vi.spyOn(dataMgr, 'getLoopDMissionsByHero').mockReturnValueOnce([0]);
  expect(places()).toEqual(['inLoop', event]);
  locked = 1;
  expect(places()).toEqual(['lock', '英雄已上锁！！']);
});

it.each([
  ['troopHero', ['ClickTroopHero listHero cell'], ['AddMoveHero troopHero hero']],
  ['page_empireSell', ['AddMoveHero page_empireSell hero', 'GuideClick click'], []],
  ['page_fallBack', ['ClickTroopHero page_fallBack cell'], []],
  ['expedition', ['ClickTroopHero expedition cell'], ['AddMoveHero expedition cell']],
  ['page_endlessHeroTroop', ['ClickTroopHero endlesslistHero cell'], ['AddMoveHero page_endlessHeroTroop hero']],
  ['page_result', [], []],
  ['', [], []],
])('tells the screen "%s" of taps and long presses', (state, taps, holds) => {
  cell.init(hero({}, { hp: 50 }), state);
  cell.click();
  expect(told.splice(0)).toEqual(taps);
  cell.keepTouch();
  expect(told).toEqual(holds);
});

it('keeps the fallen in the list, and all of them while a tutorial runs', () => {
  cell.init(hero({}, { hp: 0 }), 'page_stroyHeroTroop');
  cell.keepTouch();
  vi.spyOn(guideMgr, 'getIsInGuiding').mockReturnValueOnce(true);
  cell.init(hero(), 'troopHero');
  cell.click();
  expect(told).toEqual([]);
});

it('knows a long press itself where no list watches it', async () => {
  cell.init(hero(), 'page_noviceLineup');
  cell.setKeepTouchTrue();
  cell.setKeepTouchFalse();
  await pass(0.2);
  expect(told).toEqual([]);
  cell.setKeepTouchTrue();
  await pass(0.2);
  expect(told.splice(0)).toEqual(['AddMoveHero page_noviceLineup hero']);
  cell.setKeepTouchTrue();
  cell.node.active = false;
  await pass(0.2);
  expect(told).toEqual([]);
});
