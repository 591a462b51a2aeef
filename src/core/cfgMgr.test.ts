import { expect, it } from 'vitest';
import { encodeTable } from '../../content/encode';
import { openContent } from '../../tests/support/content';
import { CfgMgr } from './cfgMgr';

const settings = {
  HeroAttriQuality: { Settings: { AttriQualities: [{ quality: 'D', range: [50, 60], probValue: 1 }] } },
  HeroSkills: { Settings: { classProp: {} } },
};

function tables(more: Record<string, unknown>) {
  const cfgMgr = new CfgMgr();
  cfgMgr.takeTables(Object.entries({ HeroSettings: encodeTable(settings), HeroLevels: [{}, {}], ...more }));
  return cfgMgr;
}

it('reads encoded tables of any length and text, and keeps plain ones as they are', () => {
  const heroTxt = Object.fromEntries(Array.from({ length: 3000 }, (_, i) => [`t${i}`, `第${i}章：鹅羽 🪶`]));
  const Gates5010 = [{ Intro: 'a' }];
  const cfgMgr = tables({ heroTxt: encodeTable(heroTxt), Gates5010 });
  expect(cfgMgr.getData('heroTxt')).toEqual(heroTxt);
  expect(cfgMgr.getData('Gates5010')).toBe(Gates5010);
  expect(cfgMgr.getAttriQualities()).toEqual(settings.HeroAttriQuality.Settings.AttriQualities);
  expect(cfgMgr.getData('OnhookSetting')).toBeUndefined();
});

it('refuses a damaged table', () => {
  expect(() => tables({ Heroes: { data: encodeTable({ a: 1 }).data.slice(3) } })).toThrow();
});

it('finds a hero without a row ten further on', () => {
  const cfgMgr = tables({ Heroes: { 10101: { GSID: '10101' }, 10111: { GSID: '10111' } } });
  expect(cfgMgr.getHeroesInofById('10101').GSID).toBe('10101');
  expect(cfgMgr.getHeroesInofById('10091').GSID).toBe('10101');
});

it('loads the tables of a folder, or all of them', async () => {
  await openContent();
  const cfgMgr = new CfgMgr();
  await cfgMgr.init(() => expect(cfgMgr.isHere('game')).toBe(false), undefined, 'login');
  await cfgMgr.init(() => expect(cfgMgr.getData('Gates5010')).toBeDefined());
  expect.assertions(2);
});
