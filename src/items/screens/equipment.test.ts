import { beforeEach, expect, it, vi } from 'vitest';
import type { Player } from '../../../server/player';
import { all, close, enter, open, opened, pass, read, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { BATTLETYPE } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { managers, noticeType } from '../../core/managers';
import { equipMgr } from '../../core/models/equipMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { type Text, touches } from '../../engine';
import { gameScene } from '../../shell/gameScene';
import { attrisText } from '../equips';

let player: Served;

/** The third hero's two pieces lie in the bag, without charge. */
function undress({ heroBag, equipBag }: Player): void {
  heroBag.heroes[2]!.e = [null, null];
  for (const pos of [4, 5]) Object.assign(equipBag.equips[pos]!, { id: 61001, hPos: null, pow: 0 });
}

beforeEach(async () => {
  const restore = silence();
  player = await enter({ advanced: true, change: undress });
  return restore;
});

const piece = (pos: number) => dataMgr.equipBag.equips[pos]!;
const textOf = (name: string) => (see(name).display as Text).text;

it('charging costs gold and material, and only as far as they go', async () => {
  const equip = piece(4);
  const material = equipMgr.getCostProp(equipMgr.findEquipmentById(equip.id)!.Class);
  dataMgr.playerData.PropsBag[material] = player.player.playerData.PropsBag[material] = 25;
  await open('panel_energyEquipment', equip);
  await tap('panel_energyEquipment/energyBtn');
  for (let i = 0; i < 4; i++) await tap('panel_energyEquipment/addLv');
  expect(['level', 'gold', 'materialTitle', 'material'].map((name) => textOf(`panel_energyEquipment/${name}`))).toEqual(
    ['2', '40', '消耗:', '20'],
  );
  expect(read('panel_energyEquipment')).toContain('▲');
  const gold = player.count(9903);
  await tap('panel_energyEquipment/energyBtn');
  await until(() => piece(4).pow === 2);
  expect([player.count(material), gold - player.count(9903)]).toEqual([5, 40]);

  await tap('panel_energyEquipment/delLv');
  expect(textOf('panel_energyEquipment/materialTitle')).toBe('获取:');
  await tap('panel_energyEquipment/energyBtn');
  await opened('panel_award');
  expect(player.count(material)).toBe(15);
});

it.each([
  [0.5, 0.5, '10%', '#FF0000'],
  [1, 1, '20%', '#0fffff'],
  [0.5, 1, '(10%▲)', '#3FD632'],
  [1, 0.5, '(-10%▼)', '#FF0000'],
  [1 / 3, 1, '(1.33▲)', '#3FD632'],
])('at charge %f, aiming at %f, an attribute is written as %s', (ratio, aim, text, colour) => {
  const row = {
    ...cfgMgr.getData('equips')[61001]!,
    Attris: { XpPATT: 0.2, XaddRange: 2, APATT: 7 },
    AttrisDes: 'XpPATT、XaddRange与APATT。',
  };
  const written = attrisText(row, ratio, aim);
  expect(written).toContain(text);
  expect(written).toContain(colour);
  expect(written).toContain(' 7 ');
});

it('the charge dialog knows a piece by its place in the bag', async () => {
  const { pow, ...old } = piece(4);
  Object.assign(piece(4), { pow: 3 });
  await open('panel_energyEquipment', old);
  expect(textOf('panel_energyEquipment/level')).toBe('3');
});

it('a piece is worn, and taken off again, if the hero may wear it', async () => {
  const equip = piece(4);
  const heroData = dataMgr.heroBag.heroes[2]!;
  const hero = { heroData, heroInof: cfgMgr.getHeroesInofById(heroData.b[0]), index: 0 };
  await open('panel_equipCompare', { hero, equip2: equip });
  expect(read('panel_equipCompare/heroEquip')).toBe('装备');
  await tap('panel_equipCompare/heroEquip');
  await until(() => all('panel_equipCompare').length === 0);
  const worn = piece(4);
  expect(typeof worn.hPos).toBe('number');
  await open('panel_equipCompare', { hero, equip1: worn });
  await tap('panel_equipCompare/unEquip');
  await until(() => all('panel_equipCompare').length === 0);
  expect(piece(4).hPos).toBeNull();

  const told = vi.spyOn(managers.noticeMgr, 'show');
  Object.assign(equipMgr.findEquipmentById(equip.id)!, { Limit: { space: [100, 200] }, LimitDescri: '只限巨人' });
  await open('panel_equipCompare', { hero, equip2: equip });
  await tap('panel_equipCompare/heroEquip');
  await pass();
  expect(all('panel_equipCompare')).toEqual([]);
  expect(told).toHaveBeenCalledWith(noticeType.WARNING, '只限巨人');
});

it('the card of a piece from the storehouse shows the full charge where nobody wears it', async () => {
  await open('panel_equipInfo', piece(5));
  expect(read('panel_equipInfo')).toMatch(/未装备.*该界面显示为完整充盈效果/);
  await tap('panel_equipInfo/clickCharge');
  await opened('panel_energyEquipment');
  expect(all('panel_equipInfo')).toEqual([]);
});

it('from the card of a worn piece the player gets to its wearer, alone and not as one of a list', async () => {
  const equip = dataMgr.equipBag.equips.find((each) => typeof each?.hPos === 'number')!;
  await open('panel_equipInfo', equip);
  const openPanel = vi.spyOn(gameScene, 'openPanel');
  await tap('panel_equipInfo/clickVisit');
  await opened('panel_hero');
  expect(openPanel).toHaveBeenCalledWith('panel_hero', {
    type: 'troop',
    showtags: [],
    heroData: dataMgr.heroBag.heroes[equip.hPos!],
    itemHeroCom: null,
    listIndex: 0,
    showListdata: null,
    teamName: null,
    battleType: BATTLETYPE.GATE_BATTLE,
  });
});

it('the second tap of a hasty finger leaves the card open that the first one has opened', async () => {
  await open('panel_equipInfo', piece(5));
  await close('panel_equipInfo');
  gameScene.openPanel('panel_equipInfo', piece(5));
  const tapBeside = () => {
    touches.start(0, 9, 9);
    touches.end(0, 9, 9);
  };
  await pass(0.1);
  tapBeside();
  expect(all('panel_equipInfo')).toHaveLength(1);
  await pass(0.2);
  tapBeside();
  expect(all('panel_equipInfo')).toEqual([]);
});
