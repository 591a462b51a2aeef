import { beforeEach, expect, it } from 'vitest';
import en from '../../content/tables/en';
import ordinals from '../../content/tables/ordinals';
import zn from '../../content/tables/zn';
import { cfgMgr } from '../core/cfgMgr';
import { labelKit } from './labelKit';
import { en as labelsEn } from './labels/en';
import { zn as labelsZn } from './labels/zn';
import { languageMgr } from './languageMgr';

beforeEach(() => {
  Object.assign(cfgMgr.jsonData, { zn, en, ordinals });
  languageMgr.setLanguage('zn');
});

it('gives texts as they stand in Chinese, and with a blank behind them elsewhere', () => {
  expect(languageMgr.getManyStateInfo('total', 'wave')).toBe('波');
  expect(languageMgr.getOrdinals(3)).toBe('第三');
  languageMgr.setLanguage('en');
  expect(languageMgr.getManyStateInfo('total', 'wave')).toBe('waves ');
  expect(languageMgr.getOrdinals(3)).toBe('third ');
  expect(languageMgr.getManyStateInfo('panel_mail', 'receive')).toEqual(['Claim and close', 'Close']);
  expect(languageMgr.getManyStateInfo('panel_mail', '', true)).toBe(en.panel_mail.Content);
  expect(languageMgr.getLanguage()).toBe('en');
});

it('gives nothing in a language without texts', () => {
  languageMgr.setLanguage('ko');
  expect(languageMgr.getManyStateInfo('total', 'wave')).toBeUndefined();
});

it('has the same entries in both languages, and lists of the same length', () => {
  const shape = (texts: typeof zn) =>
    Object.entries(texts).map(([section, { Content }]) => [
      section,
      Object.entries(Content).map(([key, entry]) => [key, typeof entry === 'string' ? 'text' : entry.length]),
    ]);
  expect(shape(en)).toEqual(shape(zn));
});

it('finds the fixed texts of labels, in Chinese where a language has none', () => {
  languageMgr.setLanguage('en');
  expect(labelKit.text('other.return1')).toBe('Return');
  labelKit.init('fr');
  expect(labelKit.text('other.cancel')).toBe('取消');
  languageMgr.init();
  expect(languageMgr.getLanguage()).toBe('fr');
});

it('has every label text in every language, in the same order', () => {
  const keys = (table: typeof labelsZn) =>
    Object.entries(table).flatMap(([section, texts]) => Object.keys(texts).map((key) => `${section}.${key}`));
  expect(keys(labelsEn)).toEqual(keys(labelsZn));
  expect(keys(labelsZn).filter((key) => !/^(page|panel|item)_/.test(key))).toHaveLength(147);
  expect(Object.values(labelsEn).flatMap((texts) => Object.values(texts))).not.toContain('');
});
