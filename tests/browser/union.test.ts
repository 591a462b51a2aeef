import { expect, test } from 'vitest';
import { startServer } from '../support/server';
import { enterWithAll, openGame, openPage } from './game';
import { find, read, tap } from './taps';

const server = startServer();
const opened = openGame();

test('a finger sends heroes on a commission, and takes what came by mail', async () => {
  const { page } = opened;
  await enterWithAll(server, page, 'guildmember');
  await openPage(page, 'page_adventurersUnion');
  await tap(page, 'onpenTask');
  await tap(page, 'item_adventuresUnionTask/showInfoClick');
  await tap(page, 'chooseHeros');
  await tap(page, 'autoSelectHeros');
  await tap(page, 'overSelectHeros');
  await tap(page, 'btnStartTask');
  await tap(page, 'panel_adventurersUnionTask/tab1');
  await expect.poll(() => read(page, 'item_adventuresUnionTask/timeLabel')).toMatch(/^0\d:[0-5]\d:\d\d$/);
  await tap(page, 'panel_adventurersUnionTask/close');
  await tap(page, 'page_adventurersUnion/closeClick');

  await page.evaluate('setTimeout(() => stage.scene.getComponent("GameScene").clickBtn(undefined, "mail"))');
  await tap(page, 'item_mail');
  await tap(page, 'receiveMail');
  await find(page, 'panel_award');
});
