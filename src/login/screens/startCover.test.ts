import { beforeEach, expect, it, vi } from 'vitest';
import Heroes from '../../../content/tables/Heroes';
import { openContent } from '../../../tests/support/content';
import { all, appears, pass, read, tap, until } from '../../../tests/support/headless';
import { silence } from '../../../tests/support/silence';
import { platform, stage } from '../../engine';
import '../../screens';

beforeEach(silence);

const percent = () => Number.parseInt(read('progress'), 10);

it('holds its bar until the tables are in, then jumps to its end and begins', async () => {
  let deliver = () => {};
  const table = new Promise((resolve) => {
    deliver = () => resolve(Heroes);
  });
  await openContent({ Heroes: table });
  await stage.load('NewLogin');
  await pass(1.1);
  expect(percent()).toBe(10);
  await pass(14);
  expect(percent()).toBe(80);
  deliver();
  await until(() => percent() === 90);
  await pass(1.1);
  expect(all('progress')).toEqual([]);
  expect(all('LoginPanel')).toHaveLength(1);
});

it('does without pictures and sounds', async () => {
  await openContent();
  platform.assets.prepare = (_, file) => Promise.reject(new Error(`${file} is missing`));
  await stage.load('NewLogin');
  await appears('LoginPanel');
});

it.each([
  ['is missing', undefined],
  ['is damaged', { data: 'damaged ' }],
])('offers another try when a table %s', async (_, table) => {
  await openContent({ Heroes: table });
  await stage.load('NewLogin');
  await appears('failure');
  expect(all('progress')).toEqual([]);
  const restart = vi.spyOn(platform, 'restart');
  await tap('failure/retry');
  expect(restart).toHaveBeenCalledOnce();
});

it('tells who made the game', async () => {
  await openContent();
  await stage.load('NewLogin');
  await appears('showAbout');
  await tap('showAbout');
  await pass(0.3);
  expect(read('aboutUs/item_credits')).toMatch(/^制作人/);
  expect(read('aboutUs')).toContain('CC BY 4.0');
  await tap('aboutUs/close');
  expect(all('aboutUs')).toEqual([]);
});
