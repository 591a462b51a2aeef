import { expect, it, vi } from 'vitest';
import { all, drag, read, see, tap, type, until } from '../../../tests/support/headless';
import { hearNotices } from '../../../tests/support/notices';
import { enter, open } from '../../../tests/support/playing';
import { audioMgr } from '../../core/audioMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { EditBox } from '../../engine';

const notices = hearNotices();

it('names the player anew, free at first and then for diamonds', async () => {
  const player = await enter();
  const diamonds = player.count(9902);
  await open('panel_setting');
  await tap('openRename');
  expect(read('rename')).toContain('首次免费');
  for (const name of ['', '一二三四五六七八九', 'seventeen-letters']) {
    await type('nameEditBox', name);
    await tap('changeName');
  }
  expect(notices).toEqual(['名字不能为空', '名字超过最大长度', '名字超过最大长度']);
  await type('nameEditBox', '晨星领主在此地');
  await tap('changeName');
  expect(notices.at(-1)).toBe('命名成功');
  expect([read('panel_setting/labelName'), read('gameUICamp/playerName')]).toEqual([
    '晨星领主在此地',
    '晨星领主在此地',
  ]);
  expect([player.count(9902), read('refreshNameBtnLabel')]).toEqual([diamonds, '100']);
});

it('takes a gift code once, and makes a player wait who guesses', async () => {
  const player = await enter();
  await open('panel_setting');
  await tap('openGift');
  await type('giftEditBox', 'NOSUCHCODE');
  await tap('gainGiftCode');
  await tap('gainGiftCode');
  expect(notices).toEqual(['礼包码不存在!', expect.stringMatching(/^刷新冷却\d+秒$/)]);

  const diamonds = player.count(9902);
  vi.spyOn(dataMgr, 'getTime').mockReturnValue(Date.now() + 11000);
  await type('giftEditBox', ' GOOSE FEATHER ');
  see('giftEditBox').getComponent(EditBox)!.enter();
  await until(() => player.count(9902) > diamonds);
  await tap(all('gainGiftCode')[0]!).catch(() => {});
  expect(dataMgr.judgeGiftCode('GOOSEFEATHER')).toBe(true);
});

it('sends another picture, with any frame, once the player is done choosing', async () => {
  const player = await enter({ advanced: true });
  await open('panel_setting');
  await tap('openChangeHead');
  await tap(all('item_iconPlayerHead')[2]!);
  await tap(all('changeHead/btnChooseHeadChange')[1]!);
  await tap(all('item_iconPlayerHead')[3]!);
  expect(player.player.playerData.userInfo?.avatar).not.toBe('10121');
  await tap('changeHead/close');
  expect(player.player.playerData.userInfo).toMatchObject({ avatar: '10121', avatarFrame: '4' });
});

it('stays as loud as the player has set it, also when he logs out from here', async () => {
  await enter();
  await open('panel_setting');
  await drag('musicSlider', { x: -100 });
  const volume = audioMgr.getBGMVolume();
  expect(volume).toBeLessThan(1);
  await tap('logOut');
  await until(() => all('panel_setting').length === 0);
  // The login reads what was stored.
  audioMgr.init();
  expect(audioMgr.getBGMVolume()).toBe(volume);
});
