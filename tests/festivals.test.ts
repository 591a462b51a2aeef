/** Challenges of the festivals, fought from their pages and back, on a clock that a test moves. */
import { beforeEach, expect, it, vi } from 'vitest';
import { A_DAY, dayBegins } from '../content/season';
import { dataMgr } from '../src/core/store/dataMgr';
import { gameScene } from '../src/shell/gameScene';
import { hearNotices } from './support/notices';
import { agree, battleBegins, enter, opened, pass, read, see, tap, watchBattle } from './support/playing';
import type { Served } from './support/serving';
import { silence } from './support/silence';

let player: Served;
const notices = hearNotices();
beforeEach(silence);

async function visit(day: number, button: string): Promise<void> {
  vi.setSystemTime(dayBegins(day) + A_DAY / 2);
  player = await enter({ advanced: true });
  gameScene.clickBtn(see(button), 'activitys');
}

async function begin(): Promise<void> {
  await opened('panel_challenge');
  await tap('panel_challenge/btn_start');
  await battleBegins();
}

async function fight(): Promise<void> {
  await begin();
  await watchBattle();
  await tap('page_battleResult');
}

it('whoever flees from the judge may try again, and is paid once he has won', async () => {
  await visit(20, 'btn_summonActivity');
  await opened('page_activityThunder');
  await tap('duel');
  await begin();
  gameScene.clickBtn(undefined, 'battleBackToMap');
  await agree();
  await opened('page_activityThunder');
  expect([notices.at(-1), player.player.notes.trial!.battle]).toEqual(['战斗失败', []]);

  await tap('duel');
  await fight();
  await opened('panel_award');
  expect(player.player.notes.trial!.battle).toEqual([1]);
  expect(dataMgr.playerData.PropsBag).toEqual(player.player.playerData.PropsBag);
});

it('a beast of the new year is fought in its own field, and leads back to the old tree', async () => {
  await visit(2, 'btn_newYear');
  await opened('panel_newYearActivitys');
  await pass(0.5);
  await tap('challenge1');
  await fight();
  await opened('panel_award');
  expect(player.player.notes.spring!.battle).toEqual([101]);
  expect(see('panel_newYearActivitys').active).toBe(true);
});

it('tells how long the judge stays, also to who comes back to the game after a while', async () => {
  vi.setSystemTime(dayBegins(1, 1) - A_DAY / 4);
  await enter({ advanced: true });
  await pass(1);
  vi.setSystemTime(dayBegins(1, 1) - A_DAY / 8);
  await pass(1.5);
  expect(read('btn_summonActivity/label_activityTime')).toMatch(/^0[23]:/);
});
