import { afterEach, expect, it, vi } from 'vitest';
import { faults } from '../faults';
import { readFile } from './files';
import { importModule } from './modules';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

it.each([
  ['gone, since the game was updated', () => new Response('', { status: 404 }), 1],
  ['out of reach for a moment', () => new Response('', { status: 503 }), 0],
  ['out of reach without a line', () => Promise.reject(new Error('offline')), 0],
])('tells code and data that are %s', async (_, reply, times) => {
  const replaced = vi.spyOn(faults, 'replaced');
  vi.stubGlobal('fetch', vi.fn(reply));
  await expect(readFile('files/later.json', 'json')).rejects.toThrow();
  await expect(importModule(async () => 'code', ['panel_help.js'], 'http://game/')).rejects.toThrow();
  expect(replaced).toHaveBeenCalledTimes(2 * times);
});
