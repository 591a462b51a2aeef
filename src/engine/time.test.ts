import { describe, expect, test, vi } from 'vitest';
import { pass, show } from '../../tests/support/headless';
import { Animation, Component, clock, easings, Node, Skeleton, Sprite, stopTweens, tween } from '.';

class Screen extends Component {}

describe('delayed calls', () => {
  test('come in the order of their times, and repeated ones as often as asked', async () => {
    const calls: string[] = [];
    clock.after(0.05, () => calls.push('late'));
    clock.after(0.04, () => calls.push('early'));
    clock.every(0.1, () => calls.push('again'), { times: 3, first: 0.3 });
    await pass(0.3);
    expect(calls).toEqual(['early', 'late', 'again']);
    await pass(1);
    expect(calls.slice(2)).toEqual(['again', 'again', 'again']);
  });

  test('go on while the screen is hidden, and die with it', async () => {
    const node = show(new Node());
    const screen = node.addComponent(Screen);
    const call = vi.fn();
    screen.after(0.1, call);
    node.active = false;
    await pass(0.1);
    expect(call).toHaveBeenCalledOnce();
    screen.after(0.1, call);
    screen.every(0.1, call).cancel();
    clock.after(0.1, call);
    node.destroy();
    await pass(0.2);
    expect(call).toHaveBeenCalledTimes(2);
  });
});

describe('tweens', () => {
  test('run their steps one after the other without losing time', async () => {
    const node = new Node();
    const ends: number[] = [];
    const begun = clock.now;
    tween(node)
      .to(0.11, { x: 10, color: '#000000' })
      .by(0.11, { x: 5 }, 'quadOut')
      .delay(0.03)
      .call(() => ends.push(clock.now - begun))
      .start();
    await pass(0.25);
    expect([node.x, node.color, ends]).toEqual([15, 0, [expect.closeTo(0.25)]]);
  });

  test('run side by side, again and again, until they are stopped', async () => {
    const node = new Node();
    const other = { size: 0 };
    const rounds = vi.fn();
    const pulse = tween(node)
      .parallel(tween(node).to(0.1, { scale: 2 }), tween(other).by(0.05, { size: 1 }))
      .to(0.1, { scale: 1 })
      .call(rounds)
      .forever()
      .start();
    await pass(1);
    expect([rounds.mock.calls.length, Math.round(other.size), pulse.running]).toEqual([5, 5, true]);
    stopTweens(node);
    await pass(1);
    expect([rounds.mock.calls.length, pulse.running]).toEqual([5, false]);
  });

  test('repeat a number of times, tell their progress, and end with their node', async () => {
    const node = show(new Node());
    const progress: number[] = [];
    tween(node).by(0.1, { x: 1 }).repeat(3).start();
    await pass(1);
    expect(node.x).toBeCloseTo(3);
    tween(node)
      .to(0.05, { y: 1 }, { easing: 'cubicIn', onUpdate: (_, part) => progress.push(part) })
      .start();
    await pass(0.05);
    expect(progress).toEqual([expect.closeTo(1 / 3), expect.closeTo(2 / 3), 1]);
    tween(node).to(1, { x: 100 }).start();
    node.destroy();
    await pass(1);
    expect(node.x).toBeLessThan(4);
  });

  test('what goes on for ever in calm steps takes twenty a second', async () => {
    const node = new Node();
    const places = new Set<number>();
    const loop = tween(node).to(2, { x: 100 }).to(2, { x: 0 }).calm().forever().start();
    for (let i = 0; i < 60; i++) {
      await pass();
      places.add(node.x);
    }
    loop.stop();
    expect(Math.abs(places.size - 20)).toBeLessThanOrEqual(1);
    expect(Math.abs(node.x - 50)).toBeLessThan(3);
  });

  test('a loop that takes no time does not hang the game', async () => {
    const call = vi.fn();
    const loop = tween({}).call(call).forever().start();
    await pass();
    loop.stop();
    expect(call).toHaveBeenCalled();
  });

  test.each(Object.entries(easings))('%s leads from 0 to 1', (_, ease) => {
    expect([ease(0), ease(1)]).toEqual([expect.closeTo(0), expect.closeTo(1)]);
  });
});

describe('clips', () => {
  class Door extends Component {
    calls: unknown[] = [];
    knock(data: unknown) {
      this.calls.push(data);
    }
  }

  function door() {
    const node = show(new Node('door'));
    const leaf = new Node('leaf');
    leaf.parent = node;
    leaf.addComponent(Sprite);
    const marks = [0, 0.5, 1].map((at) => ({ at, call: 'knock', data: at }));
    const tracks = {
      leaf: { angle: [[0, 0] as const, [1, 90] as const], frame: [[0, 'shut'] as const, [0.5, 'open'] as const] },
    };
    const animation = node.addComponent(Animation, { clips: { open: { seconds: 1, tracks: tracks as never, marks } } });
    return { animation, leaf, calls: node.addComponent(Door).calls };
  }

  test('move what lies beneath, change pictures, call methods, and tell their end', async () => {
    const { animation, leaf, calls } = door();
    const ended = vi.fn();
    animation.onEnd.add(ended);
    animation.play('open', { speed: 2 });
    await pass(0.3);
    expect([leaf.angle, leaf.getComponent(Sprite)!.frame]).toEqual([expect.closeTo(54), 'open']);
    await pass(0.3);
    expect([leaf.angle, calls, animation.playing]).toEqual([90, [0, 0.5, 1], null]);
    expect(ended).toHaveBeenCalledExactlyOnceWith('open');
  });

  test('play backwards, and in a loop', async () => {
    const { animation, leaf, calls } = door();
    animation.play('open', { speed: -1 });
    await pass(0.75);
    expect([leaf.angle, calls]).toEqual([expect.closeTo(22.5), [1, 0.5]]);
    calls.length = 0;
    animation.play('open', { loop: true });
    await pass(2.25);
    expect([leaf.angle, calls]).toEqual([expect.closeTo(22.5), [0, 0.5, 1, 0, 0.5, 1, 0]]);
  });

  test('a clip that calls a missing method says so', async () => {
    const { animation } = door();
    animation.clips = { open: { seconds: 1, tracks: {}, marks: [{ at: 0, call: 'ring' }] } };
    animation.play('open');
    await expect(pass()).rejects.toThrow('"ring"');
  });
});

test('a skeleton plays at its time scale, and rests when cleared', async () => {
  const skeleton = show(new Node('effect')).addComponent(Skeleton, {
    data: {
      bones: [{ name: 'hand', frame: 'hand', x: 4 }],
      animations: {
        wave: {
          seconds: 1,
          tracks: {
            hand: {
              x: [
                [0, 4],
                [1, 8],
              ],
            },
          },
        },
      },
    },
  });
  const hand = skeleton.bones.get('hand')!;
  skeleton.timeScale = 0.5;
  skeleton.play('wave', true);
  await pass(3);
  expect(hand.x).toBeCloseTo(6);
  skeleton.clear();
  expect(hand.x).toBe(4);
  expect(skeleton.node.clone().getComponent(Skeleton)!.bones.get('hand')).not.toBe(hand);
});
