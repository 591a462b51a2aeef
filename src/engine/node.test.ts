import { beforeEach, describe, expect, test, vi } from 'vitest';
import { pass, show } from '../../tests/support/headless';
import { Camera, Change, Component, changes, faults, Label, Node, Sprite, stage } from '.';

const named = (name: string, parent?: Node) => {
  const node = new Node(name);
  if (parent) node.parent = parent;
  return node;
};

describe('the tree', () => {
  test('orders siblings; an index beyond the end means the front', () => {
    const list = new Node('list');
    const [a, b, c] = ['a', 'b', 'c'].map((name) => named(name, list));
    a!.siblingIndex = 99;
    expect(list.children).toEqual([b, c, a]);
    a!.siblingIndex = -5;
    expect(list.children).toEqual([a, b, c]);
    c!.parent = null;
    expect([list.children, c!.siblingIndex, c!.isValid]).toEqual([[a, b], 0, true]);
  });

  test('finds nodes by path and by name', () => {
    const root = new Node('root');
    const leaf = named('leaf', named('branch', named('trunk', root)));
    expect(root.find('trunk/branch/leaf')).toBe(leaf);
    expect(root.find('branch')).toBeNull();
    expect(root.search('leaf')).toBe(leaf);
  });

  test('refuses a node beneath itself', () => {
    const root = new Node('root');
    expect(() => (root.parent = named('child', root))).toThrow('beneath itself');
  });

  test('destroys what lies beneath, and keeps it from coming back', () => {
    const root = show(new Node('root'));
    const child = named('child', root);
    root.destroy();
    expect([root.isValid, child.isValid, child.activeInHierarchy]).toEqual([false, false, false]);
  });
});

test('points go from a node to the world and back, mirrored and turned', () => {
  const parent = new Node();
  Object.assign(parent, { x: 100, y: 50, scaleX: -2, scaleY: 1, angle: 90 });
  const child = named('child', parent);
  child.position = { x: 10, y: 0 };
  expect(child.worldPosition.x).toBeCloseTo(100);
  expect(child.worldPosition.y).toBeCloseTo(30);
  child.worldPosition = { x: 0, y: 0 };
  const back = parent.toWorld(child.position);
  expect([back.x, back.y]).toEqual([expect.closeTo(0), expect.closeTo(0)]);
});

test('a camera moves what shows, not where things are', () => {
  const world = show(new Node('world'));
  const hero = named('hero', world);
  hero.position = { x: 100, y: 200 };
  const eye = named('camera', stage.scene);
  const camera = eye.addComponent(Camera, { shows: world, height: 333.5 });
  eye.position = { x: 60, y: 180 };
  expect(hero.worldPosition).toEqual({ x: 100, y: 200 });
  expect(hero.toScreen({ x: 0, y: 0 })).toEqual({ x: 80, y: 40 });
  expect(hero.fromScreen({ x: 80, y: 40 })).toEqual({ x: 0, y: 0 });
  camera.shows = null;
  expect(hero.toScreen({ x: 0, y: 0 })).toEqual({ x: 100, y: 200 });
});

describe('a component', () => {
  let calls: string[];
  class Probe extends Component {
    override onLoad() {
      calls.push('load');
    }
    override onEnable() {
      calls.push('enable');
    }
    override start() {
      calls.push('start');
    }
    override update() {
      calls.push('update');
    }
    override onDisable() {
      calls.push('disable');
    }
    override onDestroy() {
      calls.push('destroy');
    }
  }
  const took = () => calls.splice(0).join(' ');

  beforeEach(() => {
    calls = [];
  });

  test('lives through its node', async () => {
    const node = new Node();
    node.active = false;
    node.addComponent(Probe);
    expect(took()).toBe('load');
    show(node);
    await pass();
    expect(took()).toBe('');
    node.active = true;
    expect(took()).toBe('enable');
    await pass();
    expect(took()).toBe('start update');
    node.parent!.active = false;
    await pass();
    expect(took()).toBe('disable');
    node.parent!.active = true;
    await pass();
    expect(took()).toBe('enable update');
    node.getComponent(Probe)!.enabled = false;
    await pass();
    expect(took()).toBe('disable');
    node.destroy();
    expect(took()).toBe('destroy');
  });

  test('hidden before its first frame, starts when it shows again, and once', async () => {
    const node = show(new Node());
    node.addComponent(Probe);
    node.active = false;
    await pass();
    node.active = true;
    node.active = false;
    node.active = true;
    took();
    await pass();
    await pass();
    expect(took()).toBe('start update update');
  });

  test('may destroy others while all are updated', async () => {
    const first = show(new Node());
    const second = named('second', first);
    const updated: string[] = [];
    class Killer extends Component {
      override update() {
        updated.push('killer');
        if (second.isValid) second.destroy();
      }
    }
    class Victim extends Component {
      override update() {
        updated.push('victim');
      }
    }
    first.addComponent(Killer);
    second.addComponent(Victim);
    named('third', first).addComponent(Victim);
    await pass();
    await pass();
    expect(updated).toEqual(['killer', 'victim', 'killer', 'victim']);
  });
});

test('a copy has its own components, which point within the copy', () => {
  class Cell extends Component {
    label: Label | null = null;
    hits = 0;
  }
  const original = new Node('cell');
  Object.assign(original, { x: 5, opacity: 100, width: 80 });
  const label = named('label', original).addComponent(Label, { text: 'A', size: 30 });
  original.addComponent(Cell, { label }).hits = 3;
  label.text = 'B';
  const copy = original.clone();
  const cell = copy.getComponent(Cell)!;
  expect([copy.x, copy.opacity, copy.width, copy.parent, cell.hits]).toEqual([5, 100, 80, null, 0]);
  expect(cell.label).toBe(copy.find('label')!.getComponent(Label));
  expect([cell.label!.text, cell.label!.size]).toEqual(['B', 30]);
  cell.label!.text = 'C';
  expect(label.text).toBe('B');
});

test('the renderer hears once a frame of each node that it shows and that changed', () => {
  const heard = () => {
    const all: [string, number][] = [];
    changes.drain((node, change) => all.push([node.name, change]));
    return all;
  };
  const parent = show(new Node('parent'));
  const child = named('child', parent);
  child.x = 1;
  expect(heard()).toEqual([]);
  parent.view = child.view = {};
  child.x = 2;
  child.y = 3;
  child.opacity = 9;
  named('new', parent);
  expect(heard()).toEqual([
    ['child', Change.Place | Change.Shown],
    ['parent', Change.Children],
  ]);
  child.x = 2;
  expect(heard()).toEqual([]);
  child.addComponent(Sprite);
  child.destroy();
  expect(heard()).toEqual([
    ['child', Change.Look | Change.Gone],
    ['parent', Change.Children],
  ]);
});

test('what breaks while it settles or is drawn stops neither others nor later frames', () => {
  const report = vi.spyOn(faults, 'report').mockImplementation(() => {});
  named('broken', show(new Node('root'))).addComponent(Label, { text: Symbol() as unknown as string });
  stage.frame(0.1);
  stage.frame(0.1);
  expect(report).toHaveBeenCalledTimes(1);

  changes.drain(() => {});
  const [first, second] = [named('first'), named('second')];
  first.view = second.view = {};
  first.x = second.x = 1;
  const drawn: string[] = [];
  changes.drain(({ name }) => {
    if (name === 'first') throw new Error('can not be drawn');
    drawn.push(name);
  });
  changes.drain(({ name }) => drawn.push(name));
  expect([drawn, report.mock.calls.length]).toEqual([['second'], 2]);
  report.mockRestore();
});
