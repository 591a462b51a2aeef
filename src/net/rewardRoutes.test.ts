import { beforeEach, expect, test, vi } from 'vitest';
import {
  catchRequests,
  changes,
  checkRoute,
  counts,
  equip,
  gold,
  hero,
  type RouteCase,
  rune,
} from '../../tests/support/routes';
import { localStorageMgr } from '../core/localStorageMgr';
import { managers } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';

catchRequests();

const gifts = { upProps: counts, addHeroes: [hero], addRunes: [rune(0)], addEquips: [equip(0)] };
const given = { ...gold, 'heroes.0': hero, 'runes.0': rune(0), 'equips.0': equip(0) };
const heard = { ...gifts, upProps: changes };
const report = { battleID: 7, gateID: 1, report: { result: 1, bEndSeed: 9 } };
const inviteInfo = { missionDone: true, beInvited: true, inviteOtherUsers: {} };
const union = { missions: [], dailyDo: 1 };
const arenaInfo = { nowPoint: 1230 };
const mail = { mailID: 'm1', title: '信', createTime: 1, mailType: 'public', state: 1 };

beforeEach(() => dataMgr.setSimpleMails({ m1: { ...mail } }));

test.each<RouteCase>([
  ['getAllMailsInfo', [], 'mailGiftCodeHandle.getAllMailsInfo', {}, { mails: { m2: mail } }, { 'mails.m2': mail }],
  [
    'deleteMail',
    [],
    'mailGiftCodeHandle.deleteMails',
    {},
    { upMailState: { m1: { state: 3 }, gone: { state: 3 } } },
    { 'mails.m1': { ...mail, state: 3 } },
  ],
  ...(['gainMail', 'gainAllMail'] as const).map(
    (name): RouteCase => [
      name,
      name === 'gainMail' ? ['m1'] : [],
      `mailGiftCodeHandle.${name}`,
      name === 'gainMail' ? { mailID: 'm1' } : {},
      { report: { ...gifts, upMailState: { m1: 2, gone: 2 } } },
      { ...given, 'mails.m1': { ...mail, state: 2 } },
      { ...heard, upMailState: { m1: 2, gone: 2 } },
    ],
  ),
  [
    'gainGiftCode',
    ['GOOSE'],
    'mailGiftCodeHandle.gainGiftCode',
    { giftCode: 'GOOSE' },
    { report: gifts },
    { ...given, 'giftCode.GOOSE': 1 },
    { report: heard },
  ],
  [
    'getAchiveData',
    [],
    'achiveHandler.getAchiveData',
    {},
    { achiveRecords: { gates: 1 }, gameRecords: { gates: 9 } },
    { 'achiveRecords.gates': 1, 'gameRecords.gates': 9 },
  ],
  [
    'achiveReward',
    ['gates'],
    'achiveHandler.achiveReward',
    { recordName: 'gates' },
    { achiveRecords: { gates: 2 }, upProps: counts, addRune: rune(0) },
    { 'achiveRecords.gates': 2, ...gold, 'runes.0': rune(0) },
  ],
  [
    'completeInviteMission',
    [],
    'inviteCodeHandler.completeInviteMission',
    {},
    { inviteInfo },
    { 'inviteInfo.missionDone': true, 'inviteInfo.beInvited': true },
  ],

  [
    'reportStoryBattle',
    [report],
    'storyDungeonHandler.reportStoryBattle',
    { battleReport: report },
    { storyDungeon: { todayPass: 101 } },
    { 'storyDungeon.todayPass': 101 },
  ],
  [
    'reportEndlessDBattle',
    [report],
    'endlessDHandler.reportEndlessDBattle',
    { battleReport: report },
    { endlessDungeon: { nowLayer: 3 } },
    { 'endlessDungeon.nowLayer': 3 },
  ],
  [
    'challengeBOSS',
    [2, 'win', 3],
    'loopDHandler.challengeBOSS',
    { level: 2, result: 'win', plusTimes: 3 },
    { loopD: union, ...gifts },
    { 'loopD.dailyDo': 1, ...given },
    { loopD: union, ...heard },
  ],
  [
    'changePlayerWarPoint',
    ['k1', 'p2'],
    'arenaPlayerHandle.changePlayerWarPoint',
    { battleKey: 'k1', winerId: 'p2' },
    { warData: { warPoint: 12 } },
    { 'warData.warPoint': 12 },
  ],
])('%s%j', checkRoute);

test('The arena sees how points change before the store takes them', () => {
  const judge = vi.spyOn(managers.arenaMgr, 'judgeScoreChange').mockImplementation(() => {
    expect(dataMgr.playerData.newArenaInfo.nowPoint).not.toBe(1230);
  });
  const reply = { newArenaInfo: arenaInfo };
  const stored = { 'newArenaInfo.nowPoint': 1230 };
  checkRoute(
    'reportArenaFight',
    [report],
    'arenaPlayerHandle.reportArenaBattle',
    { battleReport: report },
    reply,
    stored,
  );
  expect(judge).toHaveBeenCalledWith(arenaInfo);
});

test('A mail that was read stays on the device', () => {
  const mailInfo = { mailID: 'm1', title: '信', content: '鹅毛', createTime: 1, annexs: [] };
  checkRoute('readMail', ['m1'], 'mailGiftCodeHandle.readMail', { mailID: 'm1' }, { mailInfo }, {}, mailInfo);
  expect(localStorageMgr.getLocalMail('m1')).toEqual(mailInfo);
});
