import { describe, expect, test, vi } from 'vitest';
import { drag, hold, pass, see, show, tap, type } from '../../tests/support/headless';
import {
  Blocker,
  type Button,
  Component,
  type EditBox,
  instantiate,
  Mask,
  Node,
  prefab,
  type ScrollView,
  Slider,
  stage,
  stopTweens,
  type Toggle,
  ToggleGroup,
  type Touch,
  touches,
  use,
} from '.';

/** A node of 100 × 100 that notes what it hears of touches. */
function target(name: string, parent: Node, heard: string[], passing: string[] = []): Node {
  const node = new Node(name);
  node.width = node.height = 100;
  node.parent = parent;
  const note = (phase: string) => (touch: Touch) => {
    heard.push(`${name} ${phase}`);
    if (passing.includes(phase)) touch.pass();
  };
  node.onTouch({ start: note('start'), move: note('move'), end: note('end'), cancel: note('cancel') });
  return node;
}

describe('a touch', () => {
  test('goes to the topmost node under it, and on only as far as it is passed', async () => {
    const heard: string[] = [];
    const root = show(new Node('root'));
    target('below', root, heard);
    target('above', root, heard, ['start', 'end']);
    const screen = vi.fn();
    const off = touches.onScreen({ move: screen });
    await drag('above', { x: 5 }, 0.01);
    expect(heard).toEqual(['above start', 'below start', 'above move', 'above end', 'below end']);
    expect(screen).not.toHaveBeenCalled();
    off();
  });

  test("isn't heard by what is deaf, with all beneath it", async () => {
    const heard: string[] = [];
    const root = show(new Node('root'));
    target('button', root, heard);
    const sky = new Node('sky');
    sky.parent = root;
    sky.deaf = true;
    target('bird', sky, heard);
    await tap('button');
    expect(heard).toEqual(['button start', 'button end']);
  });

  test('reaches the whole screen beneath, event by event', async () => {
    const heard: string[] = [];
    target('hero', show(new Node('root')), heard, ['move']);
    const moved: number[] = [];
    const off = touches.onScreen({ start: () => moved.push(0), move: (touch) => moved.push(touch.deltaX) });
    await drag('hero', { x: 20 }, 2 / 60);
    off();
    expect(moved).toEqual([expect.closeTo(10), expect.closeTo(10)]);
  });

  test('that ends elsewhere is cancelled, also for who was hidden meanwhile', async () => {
    const heard: string[] = [];
    const root = show(new Node('root'));
    target('button', root, heard);
    await drag('button', { x: 80 }, 0.01);
    expect(heard.splice(0)).toEqual(['button start', 'button move', 'button cancel']);
    const { x, y } = stage.toWindow({ x: 0, y: 0 });
    touches.start(0, x, y);
    root.active = false;
    touches.end(0, x, y);
    expect(heard).toEqual(['button start', 'button cancel']);
  });

  test('finds nodes by size, anchor, scale and angle, and only within masks', async () => {
    const heard: string[] = [];
    const root = show(new Node('root'));
    root.width = root.height = 200;
    const node = target('node', root, heard);
    Object.assign(node, { anchorX: 0, scaleX: -2, angle: 90 });
    const at = (x: number, y: number) => {
      const place = stage.toWindow({ x, y });
      return touches.start(0, place.x, place.y)[0]?.name;
    };
    expect([at(0, -150), at(0, 50), at(-49, -1), at(51, -1)]).toEqual(['node', undefined, 'node', undefined]);
    root.addComponent(Mask);
    expect([at(0, -99), at(0, -150)]).toEqual(['node', undefined]);
    touches.cancel(0);
  });

  test('of two fingers is two touches', () => {
    show(new Node('root'));
    touches.start(1, 100, 100);
    touches.start(2, 300, 100);
    touches.move(2, 330, 100);
    expect(touches.down.map((touch) => touch.x - touch.startX)).toEqual([0, 30]);
    touches.cancel(1);
    touches.end(2, 330, 100);
    expect(touches.down).toEqual([]);
  });

  test('is kept off by a blocker, but for its hole', async () => {
    const heard: string[] = [];
    const root = show(new Node('root'));
    const button = target('button', root, heard);
    const cover = new Node('cover');
    cover.width = cover.height = 500;
    cover.parent = root;
    const blocker = cover.addComponent(Blocker);
    await expect(tap(button)).rejects.toThrow('covered by');
    blocker.hole = { x: 0, y: 0, width: 10, height: 10 };
    await tap(button);
    expect(heard).toEqual(['button start', 'button end']);
    blocker.hole = { x: 200, y: 0, width: 10, height: 10 };
    await tap(cover);
    expect(heard).toHaveLength(2);
  });
});

describe('controls', () => {
  class panel_test extends Component {
    button!: Button;
    agree!: Toggle;
    volume!: Slider;
    code!: EditBox;
    list!: ScrollView;
    rows: Button[] = [];
    heard: unknown[] = [];

    tell(value: unknown, data: unknown): void {
      this.heard.push(value instanceof Node ? value.name : value, data);
    }
  }

  const layout = prefab(
    panel_test,
    <node width={750} height={1334}>
      <button name="buy" bind="button" y={500} width={200} height={80} onClick="tell" onHold="tell" data="sword" />
      <toggle name="agree" bind="agree" y={400} width={50} height={50} mark="tick" onChange="tell" />
      <slider name="volume" bind="volume" y={300} width={200} height={40} handle="knob" onChange="tell" />
      <edit
        {...{ name: 'code', bind: 'code', y: 200, width: 200, height: 40, placeholder: 'code' }}
        {...{ maxLength: 4, allowed: /[0-9X]/, masked: true, onChange: 'tell', onEnd: 'tell' }}
      />
      <row name="tabs" y={100} with={ToggleGroup}>
        {['a', 'b', 'c'].map((name) => (
          <toggle name={name} width={50} height={50} onChange="tell" data={name} />
        ))}
      </row>
      <scroll name="list" bind="list" y={-200} width={300} height={200} bar="bar">
        <column gap={10}>
          {[0, 1, 2, 3, 4, 5, 6, 7].map((row) => (
            <button name={`row${row}`} bind="rows" width={300} height={90} onClick="tell" data={row} />
          ))}
        </column>
      </scroll>
    </node>,
  );

  async function open() {
    const panel = show(instantiate(layout)).getComponent(panel_test)!;
    await pass();
    return panel;
  }

  test('a button is pressed, clicked, held, disabled', async () => {
    const { button, heard } = await open();
    const { x, y } = stage.toWindow(button.node.position);
    touches.start(0, x, y);
    expect(button.node.squeeze).toBe(0.92);
    touches.end(0, x, y);
    expect(heard.splice(0)).toEqual(['buy', 'sword']);
    await pass(0.07);
    expect(button.node.squeeze).toBeGreaterThan(1);
    touches.start(0, x, y);
    stopTweens(button.node);
    expect(button.node.squeeze).toBe(0.92);
    touches.end(0, x, y);
    await pass(0.2);
    expect([button.node.squeeze, heard.splice(0)]).toEqual([1, ['buy', 'sword']]);
    await hold('buy', 0.6);
    expect(heard.splice(0)).toEqual(['buy', 'sword']);
    await drag('buy', { x: 300 });
    await pass(0.2);
    button.disabled = true;
    await tap('buy');
    expect([button.node.squeeze, heard]).toEqual([1, []]);
  });

  test('a toggle tells of taps and of changes by code, but not of quiet ones', async () => {
    const { agree, heard } = await open();
    await tap('agree');
    expect([agree.checked, agree.node.find('mark')!.active, heard.splice(0)]).toEqual([true, true, [true, undefined]]);
    agree.setQuietly(false);
    expect([agree.node.find('mark')!.active, heard]).toEqual([false, []]);
  });

  test('one of a group is on', async () => {
    const { heard } = await open();
    await tap('tabs/a');
    await tap('tabs/b');
    await tap('tabs/b');
    expect(heard).toEqual([true, 'a', false, 'a', true, 'b']);
  });

  test('a slider follows the finger as far as it goes', async () => {
    const { volume, heard } = await open();
    await drag('volume', { x: 50 }, 0.01);
    expect([volume.value, volume.node.find('handle')!.x]).toEqual([0.75, 50]);
    await drag('volume', { x: 900 }, 0.01);
    expect(volume.value).toBe(1);
    expect(heard).toEqual([0.5, undefined, 0.75, undefined, 0.5, undefined, 1, undefined]);
  });

  test('an edit box takes what it allows, and hides it', async () => {
    const { code, heard } = await open();
    expect(see('code/placeholder')).toBeTruthy();
    await type('code', '12ab3X45');
    expect([code.text, heard.splice(0).filter(Boolean)]).toEqual(['123X', ['123X', '123X']]);
    expect((see('code/text').display as { text?: string } | null)?.text).toBe('••••');
    expect(code.node.find('placeholder')!.active).toBe(false);
    Object.assign(code, { allowed: null, capitals: true });
    await type('code', ' ax ');
    expect([code.text, heard.at(-2)]).toEqual(['AX', 'AX']);
    code.enabled = false;
    await tap('code');
    expect(code.focused).toBe(false);
  });

  test('a list scrolls under a finger on its buttons, runs on, and springs back from its end', async () => {
    const { list, heard } = await open();
    expect([list.offset, list.maxOffset.y]).toEqual([{ x: 0, y: 0 }, 590]);
    await drag('row0', { y: 100 }, 0.1);
    expect(list.offset.y).toBeGreaterThan(90);
    const left = list.offset.y;
    await pass(1);
    expect(list.offset.y).toBeGreaterThan(left + 50);
    list.scrollToEnd();
    await drag('list', { y: 150 }, 0.1);
    expect(list.offset.y).toBeGreaterThan(595);
    await pass(2);
    expect(list.offset.y).toBeCloseTo(590);
    list.scrollTo({ y: 100 }, 0.5);
    await pass(0.5);
    expect([list.offset.y, heard]).toEqual([expect.closeTo(100), []]);
    await tap('row1');
    expect(heard).toEqual(['row1', 1]);
    list.enabled = false;
    await drag('list', { y: 150 }, 0.1);
    expect(list.offset.y).toBeCloseTo(100);
  });

  test('a list shows the same when its window changes', async () => {
    const { list } = await open();
    list.scrollTo({ y: 100 });
    list.node.height += 80;
    await pass(0.1);
    expect(list.offset.y).toBeCloseTo(100);
    list.node.height -= 40;
    list.scrollTo({ y: 60 });
    await pass(0.1);
    expect(list.offset.y).toBeCloseTo(60);
  });

  test('a list is thrown on although a frame took no time', async () => {
    const { list } = await open();
    const { x, y } = stage.toWindow(see('list').toScreen({ x: 0, y: 0 }));
    touches.start(0, x, y);
    touches.move(0, x, y - 50);
    stage.frame(0);
    stage.frame(1 / 60);
    touches.end(0, x, y - 50);
    await pass(0.5);
    expect(list.offset.y).toBeGreaterThan(50);
  });

  test('neither a drag on a list nor one in its gaps moves what lies beneath', async () => {
    const { list } = await open();
    const moved = vi.fn();
    const off = touches.onScreen({ move: moved });
    await drag('row0', { y: 50 }, 0.1);
    list.content.active = false;
    await drag('list', { y: 50 }, 0.1);
    off();
    expect(moved).not.toHaveBeenCalled();
  });

  test('a wheel turns the list, not the buttons in it', async () => {
    const { list } = await open();
    const { x, y } = stage.toWindow(list.node.position);
    touches.wheel(x, y, -50);
    expect(list.offset.y).toBe(50);
  });

  test('turned towards the player the wheel also draws a row on', () => {
    class Row extends Component {
      row!: ScrollView;
    }
    const layout = prefab(
      Row,
      <node>
        <scroll bind="row" horizontal vertical={false} width={200} height={100}>
          <node width={900} height={100} />
        </scroll>
      </node>,
    );
    const { row } = show(instantiate(layout)).getComponent(Row)!;
    const { x, y } = stage.toWindow(row.node.position);
    touches.wheel(x, y, -50);
    expect(row.offset.x).toBe(50);
  });
});

test('Enter and Tab lead through a form, past fields that are hidden', async () => {
  const sent = vi.fn();
  class Login extends Component {
    fields: EditBox[] = [];
    send = sent;
  }
  const boxes = ['account', 'hidden', 'password'].map((name) => (
    <edit bind="fields" name={name} width={300} height={60} active={name !== 'hidden'} />
  ));
  const login = prefab(
    Login,
    <column gap={10} onSend="send">
      {boxes}
    </column>,
  );
  const [account, , password] = show(instantiate(login)).getComponent(Login)!.fields;
  await pass();
  const focused = () => [account!.focused, password!.focused];
  await tap('account');
  account!.enter();
  expect(focused()).toEqual([false, true]);
  password!.input('goose');
  password!.leave();
  expect(focused()).toEqual([true, false]);
  account!.leave(true);
  expect(focused()).toEqual([false, true]);
  expect(sent).not.toHaveBeenCalled();
  password!.leave();
  account!.enter();
  expect([focused(), sent.mock.calls.length]).toEqual([[false, false], 1]);
});

test('a small mark is larger for a thumb, and a mouse shows what can be tapped', async () => {
  const closed = vi.fn();
  class Sheet extends Component {
    close = closed;
  }
  const sheet = prefab(
    Sheet,
    <node width={400} height={400} block>
      <button name="close" width={40} height={40} reach={20} onClick="close" />
      <button name="off" width={40} height={40} y={150} disabled />
    </node>,
  );
  show(instantiate(sheet));
  const at = (x: number, y = 0) => {
    const place = stage.toWindow({ x, y });
    return [place.x, place.y] as const;
  };
  expect([at(35), at(45), at(0, 150)].map((place) => touches.cursorAt(...place))).toEqual([
    'pointer',
    'default',
    'default',
  ]);
  for (const x of [45, 35]) {
    touches.start(0, ...at(x));
    touches.end(0, ...at(x));
  }
  expect(closed).toHaveBeenCalledTimes(1);
});

test('layouts that name what their component lacks fail at once', () => {
  class Screen extends Component {
    one: Node | null = null;
  }
  const make = (layout: Parameters<typeof prefab>[1]) => () => instantiate(prefab(Screen, layout));
  expect(make(<node onClick="missing" />)).toThrow('Screen has no method "missing"');
  expect(make(<node bind="missing" />)).toThrow('Screen has no field "missing"');
  expect(make(<node with={use(Slider, { bind: 'one.two.three' })} />)).toThrow('no field "one.two.three"');
  const twice = (
    <node>
      <node bind="one" />
      <node bind="one" />
    </node>
  );
  expect(make(twice)).toThrow('bound twice');
});
