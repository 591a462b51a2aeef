import { beforeEach, expect, it } from 'vitest';
import { all, enter, open, opened, read, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { BATTLETYPE } from '../../core/battleKinds';
import { heroMgr } from '../../core/models/heroMgr';
import { runeMgr } from '../../core/models/runeMgr';
import type { HeroRecord, RuneRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { type Node, stage } from '../../engine';
import { panel_hero } from '../../heroes/screens/panel_hero';
import { gameScene } from '../../shell/gameScene';
import { item_rune } from './item_rune';
import { item_runeInfo, showRuneCard } from './item_runeInfo';

const des = runeMgr.getDataDes();
let player: Served;
let hero: HeroRecord;

beforeEach(async () => {
  const restore = silence();
  player = await enter({ advanced: true });
  hero = dataMgr.heroBag.heroes.find((each) => each?.r.every((slot) => typeof slot === 'number'))!;
  return restore;
});

const listed = () => all('panel_runeBackpack/list/item_rune').map((node) => node.getComponent(item_rune)!.runeData);
const cards = () => all('panel_runeBackpack/item_runeInfo').map((node) => node.getComponent(item_runeInfo)!);
const slotsOf = ({ b }: HeroRecord) => player.player.heroBag.heroes[b[heroMgr.getDataDes().bagPos]]!.r;

it('the rune bag lists the runes of one slot, worn ones on demand', async () => {
  await open('panel_runeBackpack', { direc: 3, heroData: hero });
  expect(new Set(listed().map(({ b }) => b[des.direc]))).toEqual(new Set([3]));
  expect(listed().some(({ b }) => typeof b[des.heroPos] === 'number')).toBe(false);
  await tap('panel_runeBackpack/switchIsShowPos');
  expect(read('panel_runeBackpack/switchIsShowPos')).toBe('显示已装备');
  expect(listed()[0]!.b[des.level]).toBe(15);
  await tap('panel_runeBackpack/clickSort');
  expect(listed()[0]!.b[des.level]).toBeLessThan(15);
});

it('in a window of 1440 × 900 all that sorts the runes lies above them', async () => {
  stage.resize(1440, 900);
  await open('panel_runeBackpack', { direc: 3, heroData: hero });
  const end = (node: Node) => node.toScreen({ x: (1 - node.anchorX) * node.width, y: 0 }).x;
  expect(end(see('panel_runeBackpack/switchIsShowPos'))).toBeLessThan(end(see('panel_runeBackpack/list')));
});

it('a rune takes the place of another, and is taken off again', async () => {
  await open('panel_runeBackpack', { direc: 2, heroData: hero });
  const [worn, chosen] = [hero.r[1], listed()[4]!];
  await tap(all('panel_runeBackpack/list/item_rune')[4]!);
  expect(cards().map(({ pos }) => pos)).toEqual([worn, chosen.b[des.bagPos]]);
  await tap('item_runeInfo/equip');
  await until(() => cards().length === 0);
  expect(hero.r[1]).toBe(chosen.b[des.bagPos]);
  expect(slotsOf(hero)).toEqual(hero.r);

  await tap(all('panel_runeBackpack/runeSlot')[1]!);
  await tap('item_runeInfo/remove');
  await until(() => cards().length === 0);
  expect(hero.r[1]).toBeNull();
  expect(slotsOf(hero)).toEqual(hero.r);
  await tap(all('panel_runeBackpack/list/item_rune')[0]!);
  expect(cards()).toHaveLength(1);
  expect(read('item_runeInfo/equip')).toBe('装备');
});

it('a card that was handed copies writes into them what the server has changed', async () => {
  await open('panel_runeBackpack', { direc: 2, heroData: hero });
  const [rune, heroData] = [structuredClone(listed()[0]!), structuredClone(hero)];
  await tap(all('panel_runeBackpack/list/item_rune')[0]!);
  const card = cards().at(-1)!;
  card.init(heroMgr.getHeroBagPos(heroData), heroData, rune, true, true, true);
  card.equip();
  await until(() => heroData.r[1] === rune.b[des.bagPos]);
  expect(rune.b[des.heroPos]).toBe(heroMgr.getHeroBagPos(heroData));
});

it('a reply that comes when the rune bag has closed is still written, and the hero dialog shows it', async () => {
  await open('panel_hero', { type: 'troop', heroData: hero, battleType: BATTLETYPE.GATE_BATTLE, showtags: [] });
  const shown = () => see('panel_hero').getComponent(panel_hero)!.runes[1]!.b[des.bagPos];
  await open('panel_runeBackpack', { direc: 2, heroData: hero });
  const chosen = listed()[0]!.b[des.bagPos];
  await tap(all('panel_runeBackpack/list/item_rune')[0]!);
  const release = player.hold('heroCultivate.heroRunesEquip');
  await tap('item_runeInfo/equip');
  see('panel_runeBackpack').getComponent<any>('panel_runeBackpack').closeClick();
  expect(shown()).not.toBe(chosen);
  release();
  await until(() => hero.r[1] === chosen);
  expect(shown()).toBe(chosen);
});

it('four runes of a set, or two pairs, show what they do together', async () => {
  const bag = dataMgr.runeBag.runes;
  const of = (set: number, direction: number) =>
    bag.find((rune) => rune?.b[des.ID] === set && rune.b[des.direc] === direction)!.b[des.bagPos];
  const effects = async (...sets: number[]) => {
    await open('panel_runeBackpack', { direc: 1, heroData: { ...hero, r: sets.map((set, i) => of(set, i + 1)) } });
    const text = all('panel_runeBackpack/effects').map((node) => read(`${node.name}`) && (node.display as any).text);
    see('panel_runeBackpack').getComponent<any>('panel_runeBackpack').closeClick();
    return text.map((line: string) => line.slice(0, 5));
  };
  expect(await effects(4002, 4002, 4002, 4002)).toEqual(['二件套属性', '四件套属性']);
  expect(await effects(4003, 4002, 4003, 4002)).toEqual(['二件套属性', '二件套属性']);
  expect(await effects(4002, 4002, 4002, 4003)).toEqual(['二件套属性', '']);
});

it('a card tells shares in percent, and locks its rune', async () => {
  const rune: RuneRecord = dataMgr.runeBag.runes.find((each) => each && each.b[des.heroPos] === null)!;
  rune.e = { pCTR: 55, HP: 20 };
  await open('panel_runeBackpack', { direc: rune.b[des.direc], heroData: hero });
  see('panel_runeBackpack').getComponent<any>('panel_runeBackpack').openEquipRune(rune);
  const card = cards().at(-1)!;
  expect(card.extraAttris.children.map(({ display }) => (display as any).text)).toEqual(['暴击率+6%', '生命+20']);
  card.setRuneLock();
  await until(() => rune.b[des.isLocked]);
  expect(card.lockIcon.frame).toBe('UI/lock');

  // Another dialog has strengthened it meanwhile.
  dataMgr.addRunes([{ ...rune, b: rune.b.with(des.level, 7) }]);
  gameScene.refreshFront();
  expect(cards().at(-1)!.level.text).toBe('+7');
});

it('a rune that was fed to the one it was compared with has no card any more', async () => {
  await open('panel_runeBackpack', { direc: 2, heroData: hero });
  await tap(all('panel_runeBackpack/list/item_rune')[0]!);
  const [worn, eaten] = cards().map(({ pos }) => pos);
  dataMgr.delRunes([eaten!]);
  gameScene.refreshFront();
  expect(cards().map(({ pos }) => pos)).toEqual([worn]);
});

it('a card that only tells of a rune has nothing to tap', async () => {
  // Its cell comes from a screen that has been there.
  await open('panel_runeBackpack', { direc: 1, heroData: hero });
  showRuneCard(listed()[0]!);
  await opened('panel_showDetial');
  expect(all('panel_showDetial/setRuneLock')).toEqual([]);
});
