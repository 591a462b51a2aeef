import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { cfgMgr } from '../../src/core/cfgMgr';
import { AskingPlayer, noon } from '../../tests/support/asking';
import { loadTables } from '../../tests/support/tables';

const [DIAMONDS, GOLD] = [9902, 9903];

let me: AskingPlayer;
beforeAll(loadTables);
beforeEach(() => {
  me = new AskingPlayer();
});

const mails = () => Object.values(me.ask('mailGiftCodeHandle.getAllMailsInfo').mails);

it('has mails for newcomers and, each month, for all; what is attached is taken once', () => {
  expect(mails()).toMatchObject([
    { mailType: 'newPlayerMail', state: 1, createTime: noon },
    { mailType: 'public', state: 1 },
  ]);
  const [{ mailID }, supplies] = mails();
  const { annexs } = me.ask('mailGiftCodeHandle.readMail', { mailID }).mailInfo;
  expect(annexs).toContainEqual({ type: 'prop', ID: String(DIAMONDS), num: 100 });
  const take = () => me.ask('mailGiftCodeHandle.gainMail', { mailID });
  expect(take().report).toMatchObject({ upProps: { [DIAMONDS]: 400 }, upMailState: { [mailID]: 2 } });
  expect(take()).toBe(502);

  expect(me.ask('mailGiftCodeHandle.gainAllMail').report.upMailState).toEqual({ [supplies.mailID]: 2 });
  me.ask('mailGiftCodeHandle.deleteMails');
  expect(mails()).toEqual([]);
  vi.setSystemTime(noon + 31 * 86400_000);
  expect(mails()).toMatchObject([{ mailType: 'public', state: 1 }]);
});

it('opens a gift for a code, once, in whatever letters', () => {
  const open = (giftCode: unknown) => me.ask('mailGiftCodeHandle.gainGiftCode', { giftCode });
  const { upProps, addHeroes } = open('Goosefeather').report;
  expect([upProps![DIAMONDS], addHeroes![0].b[0]]).toEqual([500, '10101']);
  for (const code of ['GOOSEFEATHER', 'constructor', undefined]) expect(open(code)).toBe(2000);
});

it('pays for each stage of an achievement that is reached; a random rune is the one that was shown', () => {
  const claim = (recordName: string) => me.ask('achiveHandler.achiveReward', { recordName });
  expect(me.ask('achiveHandler.getAchiveData').achiveRecords).toMatchObject({ gates: 0, runesMet: 0 });
  expect([claim('gates'), claim('constructor')]).toEqual([502, 502]);
  me.player.playerData.mapRecords[5010].fill(2, 0, 3);
  const { Award } = cfgMgr.getData('Achive_main').gates;
  expect(claim('gates')).toMatchObject({ achiveRecords: { gates: 1 }, upProps: { [GOLD]: 10000 + Award[0][GOLD] } });
  expect(claim('gates')).toBe(502);

  me.player.playerData.handbook.runes.runes = { 4001: 2222 };
  const { addRune, upProps } = claim('runesMet');
  expect([addRune?.b[5], me.player.runeBag.runes[0]]).toEqual([1, addRune]);
  expect(Object.keys(upProps!)).toEqual(['9124']);
});

it('gives the seven days of a newcomer, those that were missed too, and none ahead of its time', () => {
  const claim = (dayIndex: unknown) => me.ask('inviteCodeHandler.gainSevenDayReward', { dayIndex });
  expect([claim(1), claim(7), claim(-1), claim('0')]).toEqual([2000, 2000, 502, 502]);
  expect(claim(0)).toMatchObject({ sevenDayInfo: [1, 0, 0, 0, 0, 0, 0], upProps: { [DIAMONDS]: 400 } });
  expect(claim(0)).toBe(2000);
  vi.setSystemTime(noon + 9 * 86400_000);
  const { addHero } = claim(6);
  expect(addHero!.b.slice(0, 1)).toEqual(['10301']);
  expect(claim(2).sevenDayInfo).toEqual([1, 0, 1, 0, 0, 0, 1]);
  expect(me.player.heroBag.heroes.filter(Boolean)).toHaveLength(2);
});

it('rewards a host for each guest who has come far enough, and the guest for his code', () => {
  const guest = new AskingPlayer(false, 'guest', me.zone);
  const bind = (inviteCode: unknown) => guest.ask('inviteCodeHandler.bindInviteCode', { inviteCode });
  guest.context.hasPlayer = (playerId) => ['asker', 'guest'].includes(playerId);
  expect([bind('guest'), bind('nobody'), bind(undefined)]).toEqual([502, 502, 502]);
  expect(bind('asker')).toMatchObject({ inviteInfo: { beInvited: true }, upProps: { [DIAMONDS]: 400, 9214: 1 } });
  expect(bind('asker')).toBe(2000);

  const guests = () => me.ask('inviteCodeHandler.checkInviteProgress').inviteInfo.inviteOtherUsers;
  const gain = () => me.ask('inviteCodeHandler.gainInviteReward');
  expect(guest.ask('inviteCodeHandler.completeInviteMission')).toBe(2000);
  expect([guests(), gain()]).toEqual([{}, 2000]);
  const { GateNum } = cfgMgr.getData('Maps')[5040]!;
  guest.player.playerData.mapRecords[5040] = Array(GateNum).fill(2);
  expect(guest.ask('inviteCodeHandler.completeInviteMission').inviteInfo.missionDone).toBe(true);
  expect(guests()).toEqual({ guest: 0 });
  expect(gain()).toMatchObject({ inviteInfo: { inviteOtherUsers: { guest: 1 } }, upProps: { [DIAMONDS]: 350 } });
  expect(gain()).toBe(2000);
});
