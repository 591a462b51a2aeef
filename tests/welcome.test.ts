/** What waits for a player who comes back, on a clock that a test moves. */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Constant } from '../src/core/constants';
import { onHookState } from '../src/core/managers';
import { dataMgr } from '../src/core/store/dataMgr';
import { sum } from '../src/core/sum';
import { EditBox, platform, stage } from '../src/engine';
import { OnHook } from '../src/exploration/OnHook';
import { serverMgr } from '../src/net/serverMgr';
import { gameScene } from '../src/shell/gameScene';
import { hearNotices } from './support/notices';
import {
  all,
  appears,
  close,
  comeBack,
  delay,
  enter,
  open,
  opened,
  pass,
  read,
  readEach,
  see,
  tap,
  type,
  until,
} from './support/playing';
import type { Served } from './support/serving';
import { silence } from './support/silence';

const [DIAMONDS, GOLD] = [9902, 9903];
const { A_DAAY_TIME: DAY, A_HOUR_TIME: HOUR } = Constant;
const noon = new Date(2026, 5, 3, 12).getTime();

const notices = hearNotices();
beforeEach(() => {
  silence();
  vi.setSystemTime(noon);
});

async function closeAwards(): Promise<void> {
  await opened('panel_award');
  while (all('panel_award').length > 0) await close('panel_award');
  await until(() => all('flyToParent/item_prop').length === 0);
}

const watchExploring = () => vi.spyOn(OnHook, 'setOnHookState').mockClear();

const isSettled = (player: Served) => {
  expect(dataMgr.playerData.PropsBag).toEqual(player.player.playerData.PropsBag);
  expect(dataMgr.heroBag.heroes.filter(Boolean)).toEqual(player.player.heroBag.heroes.filter(Boolean));
};

it('seven days bring seven gifts; one that was missed waits, and exploring begins when the house is closed', async () => {
  const setState = watchExploring();
  const player = await enter({
    change({ playerData }) {
      playerData.NEW_PLAYER = false;
      playerData.NPCaEvents.staticEvents = ['7001'];
    },
  });
  const claim = async (day: number) => {
    await tap(all('WindowDay')[day] ?? see('GableDay'));
    await closeAwards();
    await until(() => player.player.playerData.sevenDay[day] === 1);
    while (all('panel_recruitHero').length > 0) await close('panel_recruitHero');
  };
  await opened('panel_signIn');
  await tap(all('WindowDay')[1]!);
  expect(notices).toEqual(['现在还不能领取']);
  player.drop('inviteCodeHandler.gainSevenDayReward');
  await claim(0);
  expect(player.count(DIAMONDS)).toBe(400);
  isSettled(player);
  expect(setState).not.toHaveBeenCalledWith(onHookState.READY);
  await tap('panel_signIn/close');
  await until(() => setState.mock.calls.some(([state]) => state === onHookState.READY));

  // The second day is missed.
  for (const day of [2, 3, 4, 5, 6]) {
    vi.setSystemTime(noon + day * DAY);
    await comeBack(player);
    await opened('panel_signIn');
    await claim(day);
    if (day < 6) await tap('panel_signIn/close');
  }
  expect(player.player.playerData.sevenDay).toEqual([1, 0, 1, 1, 1, 1, 1]);
  await claim(1);
  expect(player.player.heroBag.heroes.filter(Boolean)).toHaveLength(2);
  isSettled(player);
  await tap('panel_signIn/close');
  await comeBack(player);
  expect([all('panel_signIn').length, all('signIn').length]).toEqual([0, 0]);
});

it('exploring begins also when two fingers have opened the same dialog over the gifts at once', async () => {
  const setState = watchExploring();
  await enter({
    change({ playerData }) {
      playerData.NEW_PLAYER = false;
      playerData.NPCaEvents.staticEvents = ['7001'];
    },
  });
  await opened('panel_signIn');
  for (const propID of [DIAMONDS, GOLD]) await open('panel_showProp', { propID });
  await close('panel_showProp');
  await tap('panel_signIn/close');
  await until(() => setState.mock.calls.some(([state]) => state === onHookState.READY));
});

it('a hero among the gifts waits until there is room for him', async () => {
  const player = await enter({
    change({ playerData, heroBag }) {
      playerData.NEW_PLAYER = false;
      playerData.createTime = noon - 2 * DAY;
      heroBag.maxNum = 0;
    },
  });
  await open('panel_signIn');
  await tap(all('WindowDay')[2]!);
  await until(() => notices.includes('英雄仓库空间不足'));
  player.player.heroBag.maxNum = 1;
  await tap(all('WindowDay')[2]!);
  await until(() => dataMgr.getSignInInfo()[2] === 1);
  isSettled(player);
});

it('both month cards give each day, one behind the other; exploring begins also when a claim fails', async () => {
  const card = { starTime: noon - DAY, endTime: noon + 29 * DAY, use2Time: noon - DAY };
  const player = await enter({
    advanced: true,
    change({ playerData }) {
      Object.assign(playerData.gameRecharge!, { monthCard: { ...card }, monthCard_parr: { ...card } });
    },
  });
  const setState = watchExploring();
  await opened('panel_monthReward');
  expect(read('panel_monthReward')).toMatch(/艾丽卡的馈赠.*29天后过期/);
  await pass(1);
  await tap('panel_monthReward/closeClick');
  await until(() => read().includes('帕尔的馈赠'));
  expect(setState).not.toHaveBeenCalled();
  await pass(1.2);
  await tap('panel_monthReward/closeClick');
  await until(() => setState.mock.calls.length > 0);
  expect(player.count(DIAMONDS)).toBe(1000200);
  isSettled(player);

  vi.setSystemTime(noon + DAY);
  player.refuse('rechargeHandle.gainDaiyMonthCard');
  setState.mockClear();
  await comeBack(player);
  await until(() => setState.mock.calls.some(([state]) => state === onHookState.READY));
  expect(all('panel_monthReward')).toEqual([]);
});

describe('the gift of a month card', () => {
  let give: () => void;
  let setState: ReturnType<typeof watchExploring>;

  beforeEach(async () => {
    const player = await enter({ advanced: true });
    const monthCard = { starTime: noon - DAY, endTime: noon + 29 * DAY, use2Time: noon - DAY };
    Object.assign(player.player.playerData.gameRecharge!, { monthCard });
    give = player.hold('rechargeHandle.gainDaiyMonthCard');
    await comeBack(player);
    setState = watchExploring();
  });

  const exploringBegins = () => until(() => setState.mock.calls.some(([state]) => state === onHookState.READY));

  it('waits for a screen that is still on its way, and exploring begins after it', async () => {
    const arrive = await delay('panel_setting');
    gameScene.openPanel('panel_setting');
    give();
    await pass(1);
    arrive();
    await opened('panel_monthReward');
    await pass(1);
    await tap('panel_monthReward/closeClick');
    await close('panel_setting');
    await exploringBegins();
  });

  it('is not lost behind the clouds when it comes while the player leaves for the map', async () => {
    await pass(0.5);
    // Another answer takes the sign of waiting away.
    serverMgr.getAllMailsInfo();
    await until(() => all('panel_network').length === 0);
    await tap('gameUICamp/btn_world');
    give();
    await until(() => gameScene.gameUIMap.active && gameScene.changeCallBack === null);
    await opened('panel_monthReward');
    await pass(1);
    await tap('panel_monthReward/closeClick');
    gameScene.clickBtn(undefined, 'main', false);
    await exploringBegins();
  });
});

it('an achievement is claimed through two stages', async () => {
  const player = await enter({
    change({ playerData }) {
      playerData.NEW_PLAYER = false;
      playerData.sevenDay.fill(1);
      playerData.mapRecords[5010]!.fill(2, 0, 11);
    },
  });
  await open('page_achievement');
  await until(() => all('item_achievement').length > 0);
  const isGates = (title: string) => title.startsWith('一步一个脚印');
  const titles = () => readEach('item_achievement/titleLabel');
  const claim = async () => {
    await pass(0.6);
    await tap(all('item_achievement/btnClick')[titles().findIndex(isGates)]!);
  };
  expect(titles().find(isGates)).toBe('一步一个脚印 1-8');
  player.drop('achiveHandler.achiveReward');
  await claim();
  await until(() => titles().some((title) => title === '一步一个脚印 2-8'));
  expect(player.count(GOLD)).toBe(13000);
  isSettled(player);
  await claim();
  await until(() => player.player.playerData.achiveRecords.gates === 2);
  // Whoever looks at others meanwhile can go on claiming.
  await tap('tab2');
  await tap('tab1');
  // Its third stage is far away: the row goes to its place below.
  await pass(1.2);
  expect(titles()[0]).not.toMatch(/^一步一个脚印/);
  isSettled(player);
  await tap('filter1');
  expect(titles().some(isGates)).toBe(false);
  const countClaims = () => sum(Object.values(player.player.playerData.achiveRecords));
  const before = countClaims();
  await tap(all('item_achievement/btnClick')[0]!);
  await until(() => countClaims() === before + 1);
});

it('mail is read, taken alone and all at once, refused by a full bag, and deleted', async () => {
  const player = await enter({ advanced: true });
  gameScene.clickBtn(undefined, 'mail');
  await opened('panel_mail');
  const { heroBag } = dataMgr;
  const most = heroBag.maxNum;
  await tap(all('item_mail')[1]!);
  await appears('panel_mail/receiveMail');
  expect(read('panel_mail/detail')).toContain('GOOSEFEATHER');
  await pass(0.3);
  heroBag.maxNum = dataMgr.getAllHeroNum();
  await tap('receiveMail');
  expect(notices).toEqual(['英雄仓库容量不足,请清理英雄!']);
  heroBag.maxNum = most;
  player.drop('mailGiftCodeHandle.gainMail');
  await tap('receiveMail');
  await closeAwards();
  expect(player.count(DIAMONDS)).toBe(1000100);
  isSettled(player);
  // The letter that lies open is among them.
  await tap(all('item_mail')[0]!);
  await appears('panel_mail/receiveMail');
  await pass(0.3);
  await tap('gainAllMail');
  await closeAwards();
  isSettled(player);
  expect(readEach('panel_mail/receiveLabel')).toEqual(['关闭']);
  await tap('gainAllMail');
  await tap('deleteMail');
  await until(() => all('item_mail').length === 0);
  expect(all('panel_mail/detail')).toEqual([]);
  await tap('deleteMail');
  expect(notices.slice(1)).toEqual(['无可领取邮件', '已无可删除邮件']);
});

it('in wide windows a letter lies open beside the others from the start', async () => {
  const player = await enter({ advanced: true });
  stage.resize(1920, 1080);
  gameScene.clickBtn(undefined, 'mail');
  await appears('panel_mail/detail');
  expect(read('panel_mail/detail')).toContain('本月补给');
  expect(player.player.notes.mails).toBeUndefined();
});

it('a guest names his host, who is then rewarded for him', async () => {
  const player = await enter({
    advanced: true,
    change({ playerData }) {
      // Whoever has come that far invites others himself.
      delete playerData.mapRecords[5081];
    },
  });
  const hasPlayer = vi.spyOn(player.zone, 'hasPlayer');
  await open('panel_inviteCode');
  await type('panel_inviteCode/editBox', 'nobody');
  await tap('gainGiftCode');
  await until(() => notices.includes('邀请码不存在!'));
  hasPlayer.mockReturnValue(true);
  await type('panel_inviteCode/editBox', 'host');
  await tap('gainGiftCode');
  await closeAwards();
  expect(player.player.playerData.inviteInfo).toMatchObject({ beInvited: true, missionDone: true });
  expect(player.zone.bring<object[]>('invitations', () => []).value).toEqual([
    { host: 'host', guest: player.player.playerId, counts: true },
  ]);
  expect(see('panel_inviteCode/editBox').getComponent(EditBox)!.text).toBe(player.player.playerId);

  // Others have come on his own invitation since.
  const invitations = player.zone.bring<object[]>('invitations', () => []).value;
  for (const guest of ['a', 'b']) invitations.push({ host: player.player.playerId, guest, counts: true });
  vi.setSystemTime(noon + HOUR);
  await close('panel_inviteCode');
  await open('panel_inviteCode');
  await until(() => dataMgr.getInviteCodePoint() === 2);
  await pass(0.6);
  const diamonds = player.count(DIAMONDS);
  await tap(all('StepMark')[1]!);
  await closeAwards();
  expect([player.count(DIAMONDS) - diamonds, dataMgr.getInviteCodeProgress()]).toEqual([50, 1]);
  isSettled(player);
  const copied = vi.spyOn(platform, 'copyText');
  platform.system = 'android';
  await tap('clickCopyCode');
  await until(() => notices.includes('复制成功'));
  expect(copied).toHaveBeenCalledWith(player.player.playerId);
});
