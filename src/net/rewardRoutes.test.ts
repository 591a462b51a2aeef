import { beforeEach, expect, test } from 'vitest';
import {
  catchRequests,
  changes,
  checkRoute,
  counts,
  gifts,
  given,
  gold,
  heard,
  hero,
  type RouteCase,
  rune,
} from '../../tests/support/routes';
import { localStorageMgr } from '../core/localStorageMgr';
import { dataMgr } from '../core/store/dataMgr';

catchRequests();

const inviteInfo = { missionDone: true, beInvited: true, inviteOtherUsers: {} };
const invited = { 'inviteInfo.missionDone': true, 'inviteInfo.beInvited': true };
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
  ...(['completeInviteMission', 'checkInviteProgress'] as const).map(
    (name): RouteCase => [name, [], `inviteCodeHandler.${name}`, {}, { inviteInfo }, invited],
  ),
  [
    'bindInviteCode',
    ['p9'],
    'inviteCodeHandler.bindInviteCode',
    { inviteCode: 'p9' },
    { inviteInfo, upProps: counts, addRunes: [rune(0)] },
    { ...invited, ...gold, 'runes.0': rune(0) },
    { inviteInfo, upProps: changes, addRunes: [rune(0)] },
  ],
  [
    'gainInviteReward',
    [],
    'inviteCodeHandler.gainInviteReward',
    {},
    { inviteInfo, upProps: counts },
    { ...invited, ...gold },
    { inviteInfo, upProps: changes },
  ],
  [
    'gainSevenDayReward',
    [2],
    'inviteCodeHandler.gainSevenDayReward',
    { dayIndex: 2 },
    { sevenDayInfo: [1, 1, 1, 0, 0, 0, 0], addHero: hero, upProps: counts },
    { 'sevenDay.0': 1, 'sevenDay.1': 1, 'sevenDay.2': 1, 'heroes.0': hero, ...gold },
    { sevenDayInfo: [1, 1, 1, 0, 0, 0, 0], addHero: hero, upProps: changes },
  ],
])('%s%j', checkRoute);

test('A mail that was read stays on the device', () => {
  const mailInfo = { mailID: 'm1', title: '信', content: '鹅毛', createTime: 1, annexs: [] };
  checkRoute('readMail', ['m1'], 'mailGiftCodeHandle.readMail', { mailID: 'm1' }, { mailInfo }, {}, mailInfo);
  expect(localStorageMgr.getLocalMail('m1')).toEqual(mailInfo);
});
