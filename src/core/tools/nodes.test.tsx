import { expect, it, vi } from 'vitest';
import { all, read, see, show, until } from '../../../tests/support/headless';
import { Component, instantiate, Node, prefab, type RichText, stage } from '../../engine';
import '../../screens';
import { cfgMgr } from '../cfgMgr';
import { managers } from '../managers';
import { dataMgr } from '../store/dataMgr';
import { toolMgr } from '../toolMgr';

it('fits the design into windows of any shape', () => {
  const measure = (width: number, height: number) => {
    stage.resize(width, height);
    const { getRealRessolution, getScreenScale, getdefY } = toolMgr;
    return [getRealRessolution().width, getRealRessolution().height, getScreenScale().width, getdefY()];
  };
  const { width, height } = toolMgr.getDesignRessolution();
  expect(measure(width * 2, height * 2)).toEqual([width, height, 0.5, 0]);
  expect(measure(width, height + 100)).toEqual([width, height + 100, 1, 50]);
  expect(measure(width * 2, height)).toEqual([width * 2, height, 1, (height / 2 - height) / 2]);
  measure(width, height);
});

it('shows what a reply gave, without hidden props', () => {
  const openPanel = vi.spyOn(managers.gameScene, 'openPanel').mockImplementation(() => {});
  const prop = (propID: number, num: number) => ({ propID, num, type: 'prop' });
  toolMgr.showReward({ upProps: [prop(9904, 5), prop(9910, 1)], addHeroes: null });
  toolMgr.showReward(null);
  expect(openPanel).not.toHaveBeenCalled();
  toolMgr.showReward({ upProps: [prop(9904, 5), prop(9902, -10), prop(9903, 8)] }, false, 'shopping');
  expect(openPanel).toHaveBeenLastCalledWith('panel_award', { award: [prop(9904, 5), prop(9903, 8)] });
  toolMgr.showReward({ addHero: { b: [] }, other: [1], upProps: [prop(9902, -10)] });
  expect(openPanel).toHaveBeenLastCalledWith('panel_award', { award: [{ b: [] }, prop(9902, -10)] });
  openPanel.mockRestore();
});

it('knows whether rewards fit into the bags', () => {
  const counts = { getAllHeroNum: 8, getMaxHeroNum: 10, getRuneTotalNum: 0, getRuneBagMax: 8, getEquipTotalNum: 0 };
  for (const [name, count] of Object.entries({ ...counts, getEquipBagMax: 2 })) {
    vi.spyOn(dataMgr, name as 'getAllHeroNum').mockReturnValue(count);
  }
  Object.assign(cfgMgr.jsonData, { Props: { 5: { Type: 10 }, 6: { Type: 0 }, 7: { Type: 3 } } });
  const reward = (type: string, num: number, ID = 0) => ({ type, ID, num });
  expect(toolMgr.juageCanBuyAnnexsNum([reward('drawPool', 2)])).toBe(true);
  expect(toolMgr.juageCanBuyAnnexsNum([reward('drawPool', 2), reward('prop', 9, 7)])).toBe(true);
  expect(toolMgr.juageCanBuyAnnexsNum({ a: reward('drawPool', 2), b: reward('prop', 1, 6) })).toBe(false);
  expect(toolMgr.juageCanBuyAnnexsNum([reward('prop', 3, 5)], 1)).toBe(true);
  expect(toolMgr.juageCanBuyAnnexsNum([reward('prop', 3, 5)], 2)).toBe(false);
  vi.restoreAllMocks();
});

it('keeps the tooltip away from the sides, and shows only the last one when its code has come', async () => {
  show(new Node('scene'));
  toolMgr.showDetail({ x: 0, y: 0 }, 'Silver', 'Dull');
  toolMgr.closeDetail();
  toolMgr.showDetail({ x: -1000, y: 40 }, 'Gold', 'Shiny');
  await until(() => all('item_detail').length > 0);
  expect(see('item_detail').worldPosition).toMatchObject({ x: 100 - stage.design.width / 2, y: 40 });
  expect(read('item_detail')).toBe('Gold Shiny');
  toolMgr.closeDetail();
  expect(read()).toBe('');
});

it('flies a node to another one and then calls back', () => {
  const [layer, target, node] = ['layer', 'target', 'coin'].map((name) => new Node(name));
  for (const each of [layer, target]) each.parent = stage.root;
  layer.x = 50;
  target.position = { x: 200, y: -100 };
  node.angle = 90;
  const onArrival = vi.fn();
  toolMgr.flyTo({ x: 0, y: 0 }, node, layer, 1, target, onArrival);
  expect(node.position).toEqual({ x: -50, y: 0 });
  for (let i = 0; i < 9; i++) stage.frame(0.1);
  expect(onArrival).not.toHaveBeenCalled();
  stage.frame(0.2);
  expect(onArrival).toHaveBeenCalledOnce();
  expect([node.x, node.y, node.angle]).toEqual([150, -100, 0]);
});

it('puts the front card behind the other', () => {
  const hand = new Node('hand');
  hand.parent = stage.scene;
  const [back, front] = ['back', 'front'].map((name) => new Node(name));
  for (const card of [back, front]) card.parent = hand;
  toolMgr.tabCardAni(front, back, 0.2);
  stage.frame(0.1);
  expect(hand.children).toEqual([back, front]);
  for (let i = 0; i < 5; i++) stage.frame(0.1);
  expect(hand.children).toEqual([front, back]);
  expect([front.x, front.angle, back.x, back.angle]).toEqual([0, -3, 0, 0]);
});

it('highlights keywords in a text that is broken into lines', () => {
  class RichCell extends Component {
    label!: RichText;
  }
  const { label } = instantiate(prefab(RichCell, <rich bind="label" text="old" />)).getComponent(RichCell)!;
  toolMgr.richText(label, '复刻英雄', 3, '刻英雄', 'red', 'white');
  expect([label.text, toolMgr.getExistHighlighting()]).toEqual(['old', false]);
  toolMgr.richText(label, '复刻英雄', 3, '刻英', '#F00', '#FFF');
  expect(label.text).toBe('<color=#FFF>复</color><color=#F00>刻英</color><color=#FFF><br/>雄</color>');
  toolMgr.richText(label, 'abcd', 9, 'b', '#F00', '#FFF', '#000', 'd', 30, 40);
  const part = (color: string, size: number, text: string) => `<color=${color}><size=${size}>${text}</size></color>`;
  const [a, b, c] = [part('#FFF', 30, 'a'), part('#F00', 40, 'b'), part('#FFF', 30, 'c')];
  const painted = a + b + c + part('#F00', 40, 'd') + part('#FFF', 30, '');
  expect(label.text).toBe(`<outline color=#000 width=3>${painted}</outline>`);
});
