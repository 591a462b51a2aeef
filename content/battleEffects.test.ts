import { expect, it } from 'vitest';
import { battleEffects } from './battleEffects';
import { sampleTables } from './load';
import { pictures } from './pictures';

interface Named {
  sp?: string;
  anim?: string;
}

it('every effect that a row names can be seen', async () => {
  const tables = Object.values(await sampleTables()).flatMap((table) => Object.values(table as object));
  const named = tables.flatMap((row): Named[] => Object.values(row?.EffectData ?? {}));
  expect(named.length).toBeGreaterThan(100);
  const missing = named.filter(({ sp, anim }) => sp && anim && !battleEffects[sp]?.animations[anim]);
  expect(missing).toEqual([]);
});

it('every effect is made of pictures that exist', async () => {
  const drawn = new Set(Object.values(pictures(await sampleTables())).flatMap((bundle) => Object.keys(bundle)));
  const frames = Object.values(battleEffects).flatMap(({ bones, animations }) => [
    ...bones.map(({ frame }) => frame!),
    ...Object.values(animations).flatMap(({ tracks }) =>
      Object.values(tracks).flatMap(({ frame = [] }) => frame.map(([, name]) => name)),
    ),
  ]);
  expect(frames.filter((frame) => !drawn.has(frame))).toEqual([]);
});
