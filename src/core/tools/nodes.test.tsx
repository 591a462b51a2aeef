/*
 * Runs the shared node helpers on a headless stage, where the tests step the frames themselves and
 * so can look at a tween halfway. Flights and cards are judged by positions in their parent's
 * space. The stage is shared, and its size is not put back after the tooltip test.
 */
import { expect, it, vi } from 'vitest';
import { all, appears, read, see, show } from '../../../tests/support/headless';
import { Component, instantiate, Node, prefab, type RichText, stage } from '../../engine';
import '../../screens';
import { toolMgr } from '../toolMgr';

it('keeps the tooltip away from the sides, and shows only the last one when its code has come', async () => {
  show(new Node('scene'));
  // The prefab is not loaded yet, so this call merely waits. Closing drops it, and when the load
  // ends just the request held last, Gold, is shown.
  toolMgr.showDetail({ x: 0, y: 0 }, 'Silver', 'Dull');
  toolMgr.closeDetail();
  toolMgr.showDetail({ x: -1000, y: 40 }, 'Gold', 'Shiny');
  await appears('item_detail');
  // The reach is half the width less 100, so -1000 is moved in.
  expect(see('item_detail').worldPosition).toMatchObject({ x: 100 - stage.design.width / 2, y: 40 });
  expect(read('item_detail')).toBe('Gold Shiny');
  // What it says lies on its plate, also where that is moved in from a side.
  const plate = see('item_detail');
  const { x } = plate.toScreen(plate.middle);
  expect(see('item_detail/content').worldPosition.x).toBe(x);
  toolMgr.closeDetail();
  expect(all('item_detail')).toEqual([]);

  // A wide window has room for it right above what is held, but not beyond the upper edge.
  stage.resize(1920, 1080);
  toolMgr.showDetail({ x: 900, y: 660 }, 'Gold', 'Shiny');
  const { worldPosition, height } = see('item_detail');
  expect(worldPosition.x).toBe(900);
  expect(worldPosition.y + height).toBeLessThan(stage.size.height / 2);
});

it('flies a node to another one and then calls back', () => {
  const [layer, target, node] = ['layer', 'target', 'coin'].map((name) => new Node(name));
  for (const each of [layer, target]) each.parent = stage.root;
  layer.x = 50;
  target.position = { x: 200, y: -100 };
  node.angle = 90;
  const onArrival = vi.fn();
  // The way bends at random, but its ends are fixed: in the layer's space, shifted by 50, x runs
  // from -50 to 150.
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
  // The order changes between the two swings, after 0.2 seconds, so halfway through the first one
  // it still stands.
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
  // The break after three characters falls inside the keyword, which is then not found, so the
  // label keeps its text.
  toolMgr.richText(label, '复刻英雄', 3, '刻英雄', 'red', 'white');
  expect([label.text, toolMgr.getExistHighlighting()]).toEqual(['old', false]);
  toolMgr.richText(label, '复刻英雄', 3, '刻英', '#F00', '#FFF');
  expect(label.text).toBe('<color=#FFF>复</color><color=#F00>刻英</color><color=#FFF><br/>雄</color>');
  // With a second keyword the sizes apply too; as d ends the text, an empty part is still painted
  // behind it.
  toolMgr.richText(label, 'abcd', 9, 'b', '#F00', '#FFF', '#000', 'd', 30, 40);
  const part = (color: string, size: number, text: string) => `<color=${color}><size=${size}>${text}</size></color>`;
  const [a, b, c] = [part('#FFF', 30, 'a'), part('#F00', 40, 'b'), part('#FFF', 30, 'c')];
  const painted = a + b + c + part('#F00', 40, 'd') + part('#FFF', 30, '');
  expect(label.text).toBe(`<outline color=#000 width=3>${painted}</outline>`);
});
