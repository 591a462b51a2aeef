/*
 * Exercises the display side of the engine, from text setting and layouts to assets, scenes and
 * bodies, mostly with numbers that can be worked out by hand. Labels and layouts are set when
 * somebody reads them, so many tests need no frame; those that do put their nodes on the stage and
 * wait with `pass` or `until`. The platform and the stage are shared by all tests here, and the
 * character widths set at the top hold throughout: at size 20 a Latin letter takes 10, a Chinese
 * one 20.
 */
import { describe, expect, test, vi } from 'vitest';
import { pass, see, show, until } from '../../tests/support/headless';
import {
  assets,
  Body,
  Component,
  instantiate,
  Label,
  line,
  Node,
  pictures,
  plainText,
  platform,
  prefab,
  RichText,
  Sprite,
  stage,
  type TextBlock,
  Widget,
} from '.';

/** Each line's text. */
function lines({ runs }: TextBlock): string[] {
  // Runs of one line share a baseline, so y serves as the line's key even where styles differ; the
  // map keeps the lines in the order they were set.
  const byLine = new Map<number, string>();
  for (const { text, y } of runs) byLine.set(y, (byLine.get(y) ?? '') + text);
  return [...byLine.values()];
}

// Characters are half as wide as high here, Chinese ones as wide.
platform.measureCharacter = (character) => (character > '\u2e80' ? 100 : 50);

/**
 * Without a width or height the node takes the text's, so a test passes only the sides that should
 * stay fixed.
 */
function label(settings: Partial<Label>, width?: number, height?: number): Label {
  const node = new Node('label');
  if (width !== undefined) node.width = width;
  if (height !== undefined) node.height = height;
  return node.addComponent(Label, { size: 20, lineHeight: 25, ...settings });
}

describe('labels', () => {
  // Four letters of 10 make 40 by one line of 25; the longer line of "ab\ncde" makes 30, and two
  // lines make 50.
  test('give their node their size, but for what it has of its own', () => {
    const free = label({ text: 'abcd' });
    expect([free.node.width, free.node.height]).toEqual([40, 25]);
    free.text = 'ab\ncde';
    expect([free.node.width, free.node.height]).toEqual([30, 50]);
    expect(label({ text: 'abcd' }, 300).node.width).toBe(300);
  });

  test.each([
    ['none', 'one two', ['one two'], 20],
    ['wrap', 'one two three', ['one ', 'two ', 'three'], 20],
    ['wrap', 'one 2\u00a0two', ['one ', '2\u00a0two'], 20],
    ['wrap', '战士，法师。', ['战士，', '法师。'], 20],
    ['wrap', '战（法师）', ['战', '（法', '师）'], 20],
    ['wrap', 'ロビー', ['ロ', 'ビー'], 20],
    ['wrap', '1卷轴·旧', ['1卷', '轴·旧'], 20],
    ['wrap', 'abcdefgh', ['abcde', 'fgh'], 20],
    ['clamp', 'one two three', ['one ', 'two '], 20],
    ['shrink', 'one two', ['one ', 'two'], 20],
    ['shrink', 'one two three', ['one two ', 'three'], 14],
    ['shrink', 'abcdefgh', ['abcdefgh'], 12],
    ['shrink', '战士，法师。', ['战士，', '法师。'], 20],
  ] as const)('%s: "%s"', (overflow, text, broken, size) => {
    // Wrapped text gets no height, so that the node can grow by 25 a line; the others are held to
    // 50, room for two lines.
    const { block, node } = label({ text, overflow }, 50, overflow === 'wrap' ? undefined : 50);
    expect(lines(block)).toEqual(broken);
    expect(block.runs[0]!.style.size).toBeCloseTo(size);
    expect(node.width).toBe(50);
    if (overflow === 'wrap') expect(node.height).toBe(25 * broken.length);
  });

  test('that are being written have all their lines from the first character on', () => {
    const written = label({ overflow: 'wrap' }, 50);
    // "ab c" alone would take 40 and fit on one line. The unwritten "def" still counts, making 70,
    // so "c" stands on the second line from the start and won't jump there later.
    written.write('ab cdef', 4);
    expect([lines(written.block), written.node.height]).toEqual([['ab ', 'c'], 50]);
    written.write('ab cdef', 7);
    expect(lines(written.block)).toEqual(['ab ', 'cdef']);
  });

  test('stand where their alignment puts them', () => {
    // The block is 40 by 25: x is 100 - 40 - 50 = 10, and y, which counts upwards, is 37.5 - 50 =
    // -12.5.
    const { corner } = label({ text: 'abcd', align: 'right', valign: 'bottom' }, 100, 75);
    expect(corner).toEqual({ x: 10, y: -12.5 });
    // Blanks push no line out of the middle.
    const { runs } = label({ text: '  ab\ncd', overflow: 'wrap' }, 100).block;
    // The two blanks take 20, so the first run starts at -10 and its "ab" at 10, right above "cd".
    expect(runs.map(({ text, x }) => [text, x])).toEqual([
      ['  ab', -10],
      ['cd', 10],
    ]);
    // Nor does a mark that sticks out: both lines begin at the label's edge, 20 from its middle.
    const { block, corner: start } = label({ text: '战士，法师', overflow: 'wrap' }, 40);
    expect(block.runs.map(({ x }) => start.x + x)).toEqual([-20, -20]);
  });
});

test('rich text nests colour, size and rim, and leaves other brackets alone', () => {
  const rich = new Node().addComponent(RichText, {
    text: `<color=#FF0000>a<size=40>b</size><outline color=#00FF00 width=3>c</outline></color><br/>1 < 2 ${plainText('<b>')}`,
    size: 20,
  });
  // Each closing tag brings back the style from before its opening one: "c" is 20 again after the
  // 40 of "b", and still red.
  const seen = rich.block.runs.map(({ text, style }) => [text, style.color, style.size, style.outline]);
  expect(seen).toEqual([
    ['a', 0xff0000, 20, null],
    ['b', 0xff0000, 40, null],
    ['c', 0xff0000, 20, { color: 0x00ff00, width: 3 }],
    ['1 < 2 <b>', null, 20, null],
  ]);
  const [a, b] = rich.block.runs;
  // The line's largest character sets the baseline for all of it, so sizes 20 and 40 stand on the
  // same one.
  expect(a!.y).toBe(b!.y);
});

describe('layouts', () => {
  class Screen extends Component {}
  const cell = (size: number, scale = 1) => <node width={size} height={size} scale={scale} />;
  const places = (node: Node) => node.children.map(({ x, y }) => [x, y]);
  const make = (layout: Parameters<typeof prefab>[1]) => instantiate(prefab(Screen, layout));

  // The width is 5 + 40 + 10 + 20 + 5 = 80; the inactive node takes neither room nor a gap. Once
  // active at 30 wide it adds 30 and a gap of 10, which gives 120.
  test('a row takes the size of what shows in it, at its scale', () => {
    const row = make(
      <row gap={10} padding={5}>
        {cell(40)}
        <node width={999} active={false} />
        {cell(40, 0.5)}
      </row>,
    );
    expect([row.width, row.height, places(row)]).toEqual([
      80,
      50,
      [
        [-15, 0],
        [0, 0],
        [25, 0],
      ],
    ]);
    row.children[1]!.active = true;
    row.children[1]!.width = 30;
    expect(row.width).toBe(120);
  });

  // Two cells and a gap take 90 of the 100, so the third starts a new line, alone in the middle.
  // Two lines and a gap make the height 90.
  test('a grid breaks its lines at its width, and centres them', () => {
    const grid = make(
      <grid width={100} gap={10} align="center">
        {[0, 1, 2].map(() => cell(40))}
      </grid>,
    );
    expect([grid.height, places(grid)]).toEqual([
      90,
      [
        [-25, 25],
        [25, 25],
        [0, -25],
      ],
    ]);
  });

  test('columns within columns grow with a text, as soon as somebody asks or at the end of the frame', async () => {
    const outer = show(
      make(
        <column gap={10}>
          <column name="inner">
            <label size={20} lineHeight={30} text="a" />
          </column>
          {cell(20)}
        </column>,
      ),
    );
    await pass();
    // No frame passes before the height is read: two lines of 30, the gap and the cell must give
    // 90 at once. The next change is left to the frame: the inner column is then 90 of 120 high,
    // with its middle at 60 - 45 = 15.
    see('inner/label').getComponent(Label)!.text = 'a\nb';
    expect(outer.height).toBe(90);
    see('inner/label').getComponent(Label)!.text = 'a\nb\nc';
    await pass();
    expect(outer.children[0]!.y).toBe(15);
  });
});

test('what is pinned to the window follows its size, until it is switched off', async () => {
  class Screen extends Component {}
  const layout = (
    <node pin="fill">
      <node name="bar" height={100} pin={{ left: 20, right: 30, top: 0 }} />
      <node name="corner" width={50} height={50} pin={{ right: 0, bottom: 10 }} />
      <node name="middle" width={50} height={50} pin={{ centerX: 5, centerY: 0 }} />
    </node>
  );
  const screen = show(instantiate(prefab(Screen, layout)));
  // The stage becomes 750 by 2000, with its origin in the middle. The bar gets 750 - 20 - 30 =
  // 700, and the corner's x is 375 - 25 = 350.
  stage.resize(375, 1000);
  expect(stage.size).toEqual({ width: 750, height: 2000 });
  const [bar, corner, middle] = screen.children as [Node, Node, Node];
  expect([bar.width, bar.position, corner.position, middle.position]).toEqual([
    700,
    { x: -5, y: 950 },
    { x: 350, y: -965 },
    { x: 5, y: 0 },
  ]);
  // Still pinned, the corner would move to 667 - 25 = 642; switched off it keeps 350, while the
  // bar grows to 1334 - 50 = 1284.
  corner.getComponent(Widget)!.enabled = false;
  stage.resize(1334, 1334);
  expect([stage.size, corner.x, bar.width]).toEqual([{ width: 1334, height: 1334 }, 350, 1284]);
});

describe('assets', () => {
  const index = {
    loadImages: { 'UI/star': { atlas: 'ui.webp', at: [2, 2, 80, 40], density: 2 } },
    audio: { SE001: { sound: 'se1.mp3', seconds: 1 }, 'skills/ASE001': { sound: 'ase1.mp3' } },
    json: { Heroes: { json: 'heroes.json' }, 'language/zn': { json: 'zn.json' } },
  };

  test('load by path or folder, each file once, and give sprites their size', async () => {
    const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
    const json = vi.fn(async (file: string) => (file === 'index.json' ? index : { file }));
    const prepare = vi.fn(async () => {});
    platform.assets = { ...platform.assets, json, prepare };
    await assets.open();

    expect(await assets.load('json', 'Heroes', 'json')).toEqual({ file: 'heroes.json' });
    const tables = await assets.loadFolder('json', '', 'json');
    expect(tables).toEqual({ Heroes: { file: 'heroes.json' }, zn: { file: 'zn.json' } });
    // One call for the index and one for each table: Heroes, already loaded, isn't fetched again
    // with the folder. Only its release makes the fourth call below necessary.
    expect(json).toHaveBeenCalledTimes(3);
    expect(await assets.loadFolder('audio', 'skills', 'sound')).toEqual({ ASE001: 'ASE001' });
    await expect(assets.load('json', 'Enemies', 'json')).rejects.toThrow('no json "Enemies"');
    assets.release('json', 'Heroes');
    await assets.load('json', 'Heroes', 'json');
    expect(json).toHaveBeenCalledTimes(4);

    const sprite = new Node().addComponent(Sprite, { frame: 'UI/star' });
    // The picture's 80 by 40 at density 2 gives 40 by 20. A width set by hand then survives a
    // change of picture, while the height still follows it.
    expect([sprite.node.width, sprite.node.height]).toEqual([40, 20]);
    sprite.node.width = 100;
    sprite.frame = 'UI/notDrawn';
    sprite.frame = 'UI/star';
    expect([sprite.node.width, sprite.node.height]).toEqual([100, 20]);
    expect([[...pictures.missing], warned.mock.calls.length]).toEqual([['UI/notDrawn'], 1]);
  });
});

test('scenes replace one another; what stands on the stage itself stays', async () => {
  const calls: string[] = [];
  class Login extends Component {
    override onDestroy() {
      calls.push('login gone');
    }
  }
  class Game extends Component {
    override onLoad() {
      calls.push('game loaded');
    }
  }
  prefab(Login, <node />);
  prefab(Game, <node>{<node name="Canvas" />}</node>, 'main');
  const music = new Node('music');
  // Its parent is the root and not the scene, which is why it outlives the change from Login to
  // main.
  music.parent = stage.root;
  await stage.load('Login');
  await stage.load('main');
  // The old scene is destroyed before the new one loads.
  expect(calls).toEqual(['login gone', 'game loaded']);
  expect([stage.scene.name, stage.find('Canvas')!.activeInHierarchy, music.activeInHierarchy]).toEqual([
    'main',
    true,
    true,
  ]);
  await expect(stage.load('nowhere')).rejects.toThrow('no prefab "nowhere"');
  expect(stage.scene.name).toBe('main');
});

test('a body falls, bounces, counts its contacts, sleeps where it is, and wakes where it was taken', async () => {
  const ground = new Node('plane');
  Object.assign(ground, { width: 500, height: 20, y: -200 });
  const root = show(new Node('root'));
  ground.parent = root;
  // The ground waits for the line, but what falls needs it at once.
  const leave = line.take();
  ground.addComponent(Body, { fixed: true });
  const drop = new Node('drop');
  drop.parent = root;
  const body = drop.addComponent(Body, { radius: 16, gravityScale: 7, linearDamping: 1, restitution: 0.7 });
  const contacts: string[] = [];
  body.onContactEnd.add((other) => contacts.push(other.name));
  body.velocity = { x: 2, y: 5 };
  // The upward start carries the drop above 0, which shows that the body is moving before the time
  // for its fall is counted.
  await until(() => drop.y > 0);
  await pass(1.5);
  expect(drop.x).toBeGreaterThan(10);
  expect([contacts.length > 1, contacts[0]]).toEqual([true, 'plane']);
  leave();
  body.sleep();
  // Moved while asleep, the body must neither fall nor jump back; after waking it falls from 300,
  // not from where it went to sleep.
  drop.y = 300;
  await pass(0.5);
  expect([drop.y, body.awake]).toEqual([300, false]);
  body.wake();
  await pass(0.2);
  expect(drop.y).toBeLessThan(300);
  expect(drop.y).toBeGreaterThan(200);
});
