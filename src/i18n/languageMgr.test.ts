import { readdirSync, readFileSync } from 'node:fs';
import { beforeEach, expect, it } from 'vitest';
import { sampleTables } from '../../content/load';
import { cfgMgr } from '../core/cfgMgr';
import { fixFightNum } from '../core/tools/text';
import { type LabelTexts, labelKit, languageCodes } from './labelKit';
import * as translations from './labels/translations';
import { zn } from './labels/zn';
import { type CodeTexts, languageMgr } from './languageMgr';

const tables = (await sampleTables()) as Record<string, CodeTexts>;
const labels: Record<string, LabelTexts> = { zn, ...translations.languages };
/** Notices, questions with their titles, and what battles say when they are left or refused */
const SAYING = /(?<!console\.)\b(?:notice|warn|showTips)\([^;]*;|\b(?:question|refused|content|tittle): .*/g;
const CHINESE = /'([^'\n$]*[一-龥][^'\n$]*)'/g;

beforeEach(() => {
  for (const name of [...languageCodes, 'number', 'ordinals', 'NewPlayerInit', 'Step', 'EndlessSettings'])
    cfgMgr.jsonData[name] = tables[name];
  languageMgr.setLanguage('zn');
});

it('gives texts as they stand in Chinese, and with a blank behind them elsewhere', () => {
  expect(languageMgr.getManyStateInfo('total', 'wave')).toBe('波');
  expect(languageMgr.getOrdinals(3)).toBe('第三');
  languageMgr.setLanguage('en');
  expect(languageMgr.getManyStateInfo('total', 'wave')).toBe('wave ');
  expect(languageMgr.getOrdinals(3)).toBe('third ');
  expect(languageMgr.getNumber(2)).toBe('two');
  expect(languageMgr.getManyStateInfo('panel_mail', 'receive')).toEqual(['Claim and close', 'Close']);
  expect(languageMgr.getManyStateInfo('panel_mail', '', true)).toBe(tables.en!.panel_mail!.Content);
  expect(languageMgr.getLanguage()).toBe('en');
});

it('gives nothing in a language without texts', () => {
  delete (cfgMgr.jsonData as object as Record<string, unknown>).ko;
  languageMgr.setLanguage('ko');
  expect(languageMgr.getManyStateInfo('total', 'wave')).toBeUndefined();
});

it('finds notices, questions and numbered places by what they are in Chinese', () => {
  expect(languageMgr.translate('金币不足！')).toBe('金币不足！');
  languageMgr.setLanguage('en');
  expect(languageMgr.translate('金币不足！')).toBe('Not enough gold');
  expect(languageMgr.translate('是否退出挑战!')).toBe('Leave this challenge?');
  expect(languageMgr.translate('逃跑后将获得胆怯效果，场上英雄造成伤害降低40％，可叠加')).toMatch(/^Flee.* 40%/);
  expect(languageMgr.translate('刷新冷却1秒')).toBe('Wait 1 second');
  expect(languageMgr.translate('刷新冷却7秒')).toBe('Wait 7 seconds');
  expect(languageMgr.translate('当前天赋得分:31 ,不足50分无法置换天赋')).toBe('Talent score 31: replacing needs 50');
  expect(languageMgr.translate('第2层第13关')).toBe('Floor 2 Gate 13');
  expect(languageMgr.translate('第3章 落日')).toBe('Chapter 3 落日');
  expect(languageMgr.translate('购买艾丽卡成功')).toBe('购买艾丽卡成功');
});

it('knows in other languages all that code tells or asks the player', () => {
  languageMgr.setLanguage('en');
  const said = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((file) => /(?<!test)\.tsx?$/.test(file) && !file.includes('labels'))
    .flatMap((file) => readFileSync(`src/${file}`, 'utf8').match(SAYING) ?? [])
    .flatMap((call) => [...call.matchAll(CHINESE)].map(([, text]) => text!.replaceAll('\\n', '\n')));
  const forTesters = ['测试不限制挑战', '测试登录！', '跳过登录失败'];
  expect(new Set(said.filter((text) => languageMgr.translate(text) === text))).toEqual(new Set(forTesters));
});

it('writes great fight power as the language counts', () => {
  expect([fixFightNum(999999), fixFightNum(1234567), fixFightNum(123456789)]).toEqual(['999999', '123万', '1.23亿']);
  languageMgr.setLanguage('ge');
  expect([fixFightNum(999999), fixFightNum(1234567)]).toEqual(['999999', '1.23M']);
});

it.each(languageCodes)('has the same code texts in "%s" as in Chinese, and lists of the same length', (code) => {
  const shape = (texts: CodeTexts) =>
    Object.entries(texts).map(([section, { Content }]) => [
      section,
      Object.entries(Content).map(([key, entry]) => [key, typeof entry === 'string' ? 'text' : entry.length]),
    ]);
  expect(shape(tables[code]!)).toEqual(shape(tables.zn!));
});

it('finds the fixed texts of labels, and keeps the language when the game is entered anew', () => {
  languageMgr.setLanguage('en');
  expect(labelKit.text('other.return1')).toBe('Return');
  labelKit.init('fr');
  languageMgr.init();
  expect(languageMgr.getLanguage()).toBe('fr');
});

it.each(languageCodes)('has every label text in "%s", in the same order', (code) => {
  const keys = (table: LabelTexts) =>
    Object.entries(table).flatMap(([section, texts]) => Object.keys(texts).map((key) => `${section}.${key}`));
  expect(keys(labels[code]!)).toEqual(keys(zn));
  expect(keys(zn).filter((key) => !/^(page|panel|item)_/.test(key))).toHaveLength(147);
  expect(Object.values(labels[code]!).flatMap((texts) => Object.values(texts))).not.toContain('');
});

const withoutHan = languageCodes.filter((code) => !['zn', 'tc', 'ja'].includes(code));

it.each(withoutHan)('has no Chinese left in "%s"', (code) => {
  const texts = [
    Object.values(labels[code]!).flatMap((section) => Object.values(section)),
    Object.values(tables[code]!).flatMap(({ Content }) => Object.values(Content).flat()),
  ].flat();
  expect(texts.filter((text) => /\p{Script=Han}/u.test(text))).toEqual([]);
});

it.each(withoutHan)('tells in "%s" what opens later, and what new players are taught', (code) => {
  languageMgr.setLanguage(code);
  const { chapterUnlock, battleSpeed, TeamNotice } = cfgMgr.getData('NewPlayerInit');
  const { topPass, lock } = cfgMgr.getData('EndlessSettings').endlessDungeon.Settings;
  const texts = [
    [topPass[1], lock[1]],
    Object.values(chapterUnlock.Settings).map(([, , , , locked]) => locked),
    Object.values(battleSpeed.Settings).map(([, locked]) => locked),
    Object.values(TeamNotice.Settings[1]!),
    Object.values(cfgMgr.getData('Step')).flatMap((step) => step!.GuidingWord),
  ].flat();
  expect(texts.map((text) => languageMgr.translate(text)).filter((text) => /\p{Script=Han}/u.test(text))).toEqual([]);
  expect(languageMgr.translate('通过旧矿坑第12关后开启')).toMatch(/12.*5\.2/);
});

it('spaces in each language what stands beside numbers, and breaks lines where Chinese does', () => {
  const western = 'en fr ko sp ge';
  const blanksBefore = {
    'achievement.runeEffect2': `${western} ja`,
    'arenaMatch.change': western,
    'Login.passWord': 'sp',
    'page_castle.labelDes1': western,
    'page_storyPageReward.runeDetail': western,
    'page_forge.layerNum': western,
    'page_vein.labelGold': `${western} ja`,
    'page_vein.labelDiamond': western,
    'page_storehouse.bagName': 'fr',
    'page_storehouse.heroName': 'en ko',
    'panel_alchemy.costDes': western,
    'item_shopIntegral.jifen': western,
  };
  const found = Object.keys(blanksBefore).map((key) => {
    const codes = Object.keys(translations.languages).filter((code) => textOf(code, key).startsWith(' '));
    return [key, codes.sort()];
  });
  expect(Object.fromEntries(found)).toEqual(
    Object.fromEntries(Object.entries(blanksBefore).map(([key, codes]) => [key, codes.split(' ').sort()])),
  );
  const blankBehind = languageCodes.filter((code) => textOf(code, 'page_shopingDarkGold.per').endsWith(' '));
  expect(blankBehind.sort()).toEqual(['en', 'fr', 'ge', 'ja', 'ko', 'sp']);
  const lines = (code: string) =>
    Object.values(labels[code]!).flatMap((texts) => Object.values(texts).map((text) => text.split('\n').length));
  for (const code of languageCodes) expect(lines(code)).toEqual(lines('zn'));
});

function textOf(code: string, key: string): string {
  const [section, name] = key.split('.') as [keyof LabelTexts, string];
  return (labels[code]![section] as Record<string, string>)[name]!;
}
