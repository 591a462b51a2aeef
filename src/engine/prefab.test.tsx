import { expect, test } from 'vitest';
import { Component, instantiate, Label, type Node, prefab, Sprite, use } from '.';

class item_mark extends Component {
  mark: Sprite | null = null;
  colors: string[] = [];
}
prefab(item_mark, <sprite width={20} height={20} bind="mark" />);

class Eye extends Component {
  closed: Node | null = null;
  strength = 1;
}

class item_door extends Component {
  name!: Label;
  stars: Node[] = [];
  eye!: Eye;
  talent!: item_mark;
  pressed: unknown[] = [];

  click(node: Node, data: string): void {
    this.pressed.push([node, data]);
  }
}

const gate = prefab(
  item_door,
  <sprite width={116} height={110} onClick="click" data="first">
    <label bind="name" size={34} text="4" />
    {[0, 1, 2].map((i) => (
      <sprite bindNode="stars" x={(i - 1) * 30} />
    ))}
    <node name="eye" with={use(Eye, { bind: 'eye', strength: 3 })}>
      <node name="closed" bind="eye.closed" />
    </node>
    <prefab is={item_mark} bind="talent" y={-30} />
  </sprite>,
);

test('a prefab binds what its component names', () => {
  const node = instantiate(gate);
  const cell = node.getComponent(item_door)!;
  expect(node.name).toBe('item_door');
  expect(cell.name).toBeInstanceOf(Label);
  expect(cell.name.text).toBe('4');
  expect(cell.stars.map((star) => star.x)).toEqual([-30, 0, 30]);
  expect(cell.eye.strength).toBe(3);
  expect(cell.eye.closed!.name).toBe('closed');
  expect(cell.talent.mark).toBeInstanceOf(Sprite);
  expect(cell.talent.node.y).toBe(-30);
  expect(node.getComponent('item_door')).toBe(cell);
});
