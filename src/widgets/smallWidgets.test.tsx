import { expect, it } from 'vitest';
import { openContent } from '../../tests/support/content';
import { hold, pass, show, tap } from '../../tests/support/headless';
import { Component, instantiate, Label, Node, prefab, stage, use } from '../engine';
import { ButtonListener } from './ButtonListener';
import { FallingNodeAnimation } from './FallingNodeAnimation';
import { whenWide } from './place';
import { scrollLabel } from './scrollLabel';

class Sky extends Component {
  streaks!: FallingNodeAnimation;
}

class Holder extends Component {
  number!: scrollLabel;
  button!: Node;
  log: string[] = [];
  tapped(): void {
    this.log.push('tap');
  }
  held(): void {
    this.log.push('hold');
  }
}

const holder = prefab(
  Holder,
  <node>
    <label with={use(scrollLabel, { bind: 'number' })} />
    <node
      bind="button"
      width={100}
      height={100}
      with={use(ButtonListener, { onClick: 'tapped', onLongClick: 'held' })}
    />
  </node>,
);

it.each([
  [0, 7, ['6', '7']],
  [0, 100, ['10', '20', '30', '40', '50', '60', '70', '80', '90', '100']],
  [100, 0, ['90', '80', '70', '60', '50', '40', '30', '20', '10', '0']],
])('rolls a number from %i to %i', async (from, to, shown) => {
  const { number } = show(instantiate(holder)).getComponent(Holder)!;
  number.nowNum = from;
  number.init(to);
  const seen: string[] = [];
  for (let frame = 0; frame < 60; frame++) {
    await pass();
    const { text } = number.getComponent(Label)!;
    if (text && text !== seen.at(-1)) seen.push(text);
  }
  expect(seen).toEqual(shown);
});

it('repeats a long press, which then is no tap', async () => {
  const { button, log } = show(instantiate(holder)).getComponent(Holder)!;
  await tap(button);
  expect(log).toEqual(['tap']);
  await hold(button, 2.2);
  expect(log).toEqual(['tap', 'hold', 'hold']);
});

it('lets streaks fly from both edges to the middle, again and again', async () => {
  const sky = prefab(Sky, <node width={400} height={200} with={use(FallingNodeAnimation, { bind: 'streaks' })} />);
  const { node, streaks } = show(instantiate(sky)).getComponent(Sky)!;
  Object.assign(streaks, { animationParents: node, animationCopyNode: new Node('streak'), delayLimit: 0, runTime: 0 });
  streaks.init();
  streaks.play();
  await pass();
  expect(node.children.map(({ x }) => Math.abs(x) > 180)).toEqual(Array(10).fill(true));
  await pass(0.6);
  expect(node.children).toHaveLength(0);
  await pass(0.5);
  expect(node.children).toHaveLength(10);
});

it('a picture that is another, and wider, in wide windows is as before when the window is narrow again', async () => {
  await openContent();
  class Coast extends Component {}
  const coast = prefab(Coast, <sprite frame="UI/signpost" with={whenWide({ frame: 'UI/chest', width: 1100 })} />);
  const { node } = show(instantiate(coast)).getComponent(Coast)!;
  await pass();
  const { width, height } = node;
  for (const wide of [1920, 750]) stage.resize(wide, 1334);
  await pass();
  expect([node.width, node.height]).toEqual([width, height]);
});
