/** Makes every screen, scene and list cell once: what their layouts name must exist, in their classes and among the pictures. */
import { beforeAll, expect, it } from 'vitest';
import { instantiate, type Node, pictures, prefabs, Sprite } from '../src/engine';
import { enter } from './support/playing';
import { silence } from './support/silence';

const files = import.meta.glob<object>(['../src/*/screens/*.tsx', '!../src/**/*.test.tsx']);

beforeAll(async () => {
  silence();
  await enter({ advanced: true });
});

it.each(Object.keys(files))('%s', async (file) => {
  const names = new Set([file.replace(/.*\/|\.tsx/g, ''), ...Object.keys(await files[file]!())]);
  for (const name of names) {
    const prefab = prefabs.get(name);
    if (prefab) expect(framesOf(instantiate(prefab)).filter((frame) => !pictures.find(frame))).toEqual([]);
  }
});

function framesOf(node: Node): string[] {
  const frame = node.getComponent(Sprite)?.frame;
  return [...(frame ? [frame] : []), ...node.children.flatMap(framesOf)];
}
