import { beforeAll, expect, it, vi } from 'vitest';
import { BuffField } from '../../../tests/support/buffs';
import { openContent } from '../../../tests/support/content';
import { all, appears, pass, read, tap, until } from '../../../tests/support/headless';
import { enterAs } from '../../../tests/support/player';
import { loadTables } from '../../../tests/support/tables';
import type { heroObject } from '../../battle/heroObject';
import type { BuffRow } from '../../buffs/buffRow';
import { cfgMgr } from '../../core/cfgMgr';
import { resMgr } from '../../core/resMgr';
import { stage } from '../../engine';
import { serverMgr } from '../../net/serverMgr';
import '../../screens';
import { gameScene } from '../../shell/gameScene';
import { item_heroBuff } from './item_heroBuff';
import type { BuffInfo } from './panel_buffInfo';

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  await Promise.all([loadTables(), openContent()]);
  enterAs(({ playerData }) => {
    playerData.NEW_PLAYER = false;
  });
  vi.spyOn(serverMgr, 'requestServer').mockImplementation(() => {});
  await stage.load('Game');
  await pass(1);
  // No tap is heard until the sign-in has come.
  await until(() => gameScene.clickEnable);
});

const row = (more: Partial<BuffRow>): BuffRow => ({ GSID: 2101, Name: '流血', Handle: 'Buff2101', Intro: '', ...more });

/** Opens the dialog and reads all that it says. */
async function told(info: Partial<BuffInfo>): Promise<string> {
  gameScene.openPanel('panel_buffInfo', { skillData: row({}), buffTime: 0, layer: 0, ...info });
  await until(() => gameScene.clickEnable);
  await pass(0.3);
  const text = read('panel_buffInfo');
  await tap('panel_buffInfo/closeClick');
  expect(all('panel_buffInfo')).toEqual([]);
  return text;
}

it('opens from the chip of a buff, and shows it as it was then', async () => {
  const field = new BuffField();
  Object.assign(cfgMgr.getData('Buff')[2107]!, { Name: '眩晕', Intro: '无法行动。' });
  const hero = field.hero('ours', 5, 18);
  field.give(hero, hero, 2107, { totalTime: 90 });
  const chip = resMgr.getItemByName('item_heroBuff', gameScene.node);
  chip.getComponent(item_heroBuff)!.init(hero.getBuffMaster().getBuff(2107)!);
  expect(read('item_heroBuff')).toBe('眩晕 1.5s');

  field.pass(hero, 120, () => 0);
  await pass();
  await tap('item_heroBuff');
  await appears('panel_buffInfo');
  expect(read('panel_buffInfo')).toBe('眩晕 无法行动。 剩余时间: 1.5s 关闭');
  await pass(0.3);
  await tap('panel_buffInfo/closeClick');
  chip.destroy();
});

it.each<[Partial<BuffInfo>, string]>([
  [{ buffTime: Number.NaN, layer: 3 }, '层数: 3'],
  [{ buffTime: 630, layer: 1 }, '剩余时间: 10.5s 层数: 1'],
  [{ buffTime: -3 }, '剩余时间: '],
])('%o is told as "%s"', async (info, text) => {
  expect(await told(info)).toBe(`流血 ${text} 关闭`);
});

it('puts numbers in place of their names, each once, by what they count', async () => {
  const buffOnwer = { getLuckFixCalProb: (chance: number) => chance / 2 } as heroObject;
  const Value = { calMDa: 12, certainProb: 250, calProb: 250, calTime: 90, calHp: 0.3, Range: 2 };
  const Intro = 'calMDa、certainProb、calProb、calTime、calHp、Range、calMDa；PATT、SPD';
  const skillData = row({ Intro, Value, param: { attri: { SPD: -7 } } });
  const numbers = '12.0、25.00%、12.50%、1.50、30.00%、2、calMDa；8、-7';
  expect(await told({ skillData, buffOnwer, buffParam: { PATT: 8 } })).toBe(`流血 ${numbers} 关闭`);
});
