import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { sampleTables } from '../../content/load';
import { all, pass, read, tap, until } from '../../tests/support/headless';
import { platform, stage } from '../engine';
import '../screens';

/** Replies that the data bundle has in store; a missing one fails. */
let files: Record<string, unknown>;
let run = 0;

beforeEach(async () => {
  for (const output of ['error', 'warn'] as const) vi.spyOn(console, output).mockImplementation(() => {});
  const tables = Object.entries(await sampleTables());
  const fileOf = (name: string) => `${run}/${name}`;
  run++;
  files = Object.fromEntries(tables.map(([name, table]) => [fileOf(name), table]));
  files['index.json'] = {
    json: Object.fromEntries(tables.map(([name]) => [name, { json: fileOf(name) }])),
    loadImages: { 'UI/panel': { atlas: fileOf('kit'), at: [0, 0, 10, 10] } },
    audio: { SE033: { sound: fileOf('SE033') } },
  };
  platform.assets = {
    json: async (file) => (await files[file]) ?? Promise.reject(new Error(`${file} is missing`)),
    prepare: (_, file) => Promise.reject(new Error(`${file} is missing`)),
    release() {},
  };
});

afterEach(() => vi.restoreAllMocks());

const percent = () => Number.parseInt(read('progress'), 10);

it('fills its bar once the tables are in, and does without pictures and sounds', async () => {
  const heroes = Object.keys(files).find((file) => file.endsWith('/Heroes'))!;
  const table = files[heroes];
  let deliver = () => {};
  files[heroes] = new Promise((resolve) => {
    deliver = () => resolve(table);
  });
  await stage.load('startCover');
  await until(() => percent() > 80);
  await pass(15);
  expect(percent()).toBeLessThan(100);
  deliver();
  await until(() => all('about').length > 0);
  expect(all('progress')).toEqual([]);
});

it('offers another try when a table is missing or damaged', async () => {
  const heroes = Object.keys(files).find((file) => file.endsWith('/Heroes'))!;
  files[heroes] = { data: 'damaged ' };
  await stage.load('startCover');
  await until(() => all('failure').length > 0);
  expect(all('progress')).toEqual([]);
  const restart = vi.spyOn(platform, 'restart');
  await tap('retry');
  expect(restart).toHaveBeenCalledOnce();
});

it('tells who made the game', async () => {
  await stage.load('startCover');
  await until(() => all('about').length > 0);
  await tap('about');
  await until(() => all('aboutUs').length > 0);
  await pass(0.3);
  expect(read('aboutUs/item_credits')).toMatch(/^制作人/);
  expect(read('aboutUs')).toContain('CC BY 4.0');
  await tap('aboutUs/close');
  expect(all('aboutUs')).toEqual([]);
  await tap('about');
  expect(all('aboutUs/item_credits')).toHaveLength(5);
});
