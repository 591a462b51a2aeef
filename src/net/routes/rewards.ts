/** Mails, gift codes, achievements, invitations and the first days' gifts. */
import type { Mail_State } from '../../core/constants';
import { localStorageMgr } from '../../core/localStorageMgr';
import type { HeroRecord, RuneRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { InviteInfo, MailDetail, MailSummary, PlayerData, PropCounts } from '../../core/store/playerData';
import { takeProps, takeRewards } from './props';
import type { Rewards } from './records';
import { route } from './route';

type MailStates = Record<string, Mail_State>;

interface Attachments {
  report: Rewards & { upMailState: MailStates };
}

interface Invited {
  inviteInfo: InviteInfo;
}

declare module './route' {
  interface Routes {
    mailGiftCodeHandle: {
      getAllMailsInfo(): { mails: Record<string, MailSummary> };
      readMail(request: { mailID: string }): { mailInfo: MailDetail };
      deleteMails(): { upMailState: Record<string, { state: Mail_State }> };
      gainMail(request: { mailID: string }): Attachments;
      gainAllMail(): Attachments;
      gainGiftCode(request: { giftCode: string }): { report: Rewards };
    };
    achiveHandler: {
      getAchiveData(): Pick<PlayerData, 'achiveRecords' | 'gameRecords'>;
      achiveReward(request: { recordName: string }): {
        achiveRecords: PlayerData['achiveRecords'];
        upProps?: PropCounts;
        addRune?: RuneRecord;
      };
    };
    inviteCodeHandler: {
      bindInviteCode(request: { inviteCode: string }): Invited & { upProps?: PropCounts; addRunes?: RuneRecord[] };
      completeInviteMission(): Invited;
      checkInviteProgress(): Invited;
      gainInviteReward(): Invited & { upProps?: PropCounts };
      gainSevenDayReward(request: { dayIndex: number }): {
        sevenDayInfo: number[];
        addHero?: HeroRecord;
        upProps?: PropCounts;
      };
    };
  }
}

export const rewards = {
  getAllMailsInfo: route('gameLogic_getAllMailsInfo', [], (reply) => {
    dataMgr.setSimpleMails(reply.mails);
    return reply;
  }),

  /** The device keeps what was read. */
  readMail: route('gameLogic_readMail', ['mailID'], ({ mailInfo }, { mailID }) => {
    localStorageMgr.saveLocalMail(mailID, mailInfo);
    return mailInfo;
  }),

  /** Deletes the mails whose attachments are taken. */
  deleteMail: route('gameLogic_deleteMails', [], (reply) => {
    const states = Object.entries(reply.upMailState).map(([id, { state }]) => [id, state]);
    markMails(Object.fromEntries(states));
    return reply;
  }),

  gainMail: route('gameLogic_gainMail', ['mailID'], takeAttachments),
  gainAllMail: route('gameLogic_gainAllMail', [], takeAttachments),

  gainGiftCode: route('gameLogic_gainGiftCode', ['giftCode'], (reply, { giftCode }) => {
    dataMgr.setGiftCode(giftCode);
    return { ...reply, report: takeRewards(reply.report) };
  }),

  getAchiveData: route('gameLogic_getAchiveData', [], (reply) => {
    dataMgr.setAchiveRecords(reply.achiveRecords);
    dataMgr.setGameRecords(reply.gameRecords);
    return reply;
  }),

  /** Claims the next stage of an achievement. */
  achiveReward: route('gameLogic_achiveReward', ['recordName'], (reply) => {
    dataMgr.setAchiveRecords(reply.achiveRecords);
    dataMgr.refreshProps(reply.upProps);
    if (reply.addRune) dataMgr.addRunes([reply.addRune]);
    return reply;
  }),

  /** Tells that the player has done what whoever invited him is rewarded for. */
  completeInviteMission: route('gameLogic_completeInviteMission', [], takeInvited),
  checkInviteProgress: route('gameLogic_checkInviteProgress', [], takeInvited),
  /** Names whoever has invited the player. */
  bindInviteCode: route('gameLogic_bindInviteCode', ['inviteCode'], (reply) => takeRewards(takeInvited(reply))),
  gainInviteReward: route('gameLogic_gainInviteReward', [], (reply) => takeRewards(takeInvited(reply))),

  /** Claims one of the first seven days, from 0 on. */
  gainSevenDayReward: route('gameLogic_gainSevenDayReward', ['dayIndex'], (reply) => {
    dataMgr.setSignInInfo(reply.sevenDayInfo);
    if (reply.addHero) dataMgr.addHeroes([reply.addHero]);
    return takeProps(reply);
  }),
};

function takeInvited<R extends Invited>(reply: R): R {
  dataMgr.setinviteInfo(reply.inviteInfo);
  return reply;
}

function takeAttachments({ report }: Attachments) {
  const heard = takeRewards(report);
  markMails(report.upMailState);
  return heard;
}

function markMails(states: MailStates): void {
  const mails = dataMgr.getSimpleMails();
  for (const [id, state] of Object.entries(states)) if (mails[id]) mails[id].state = state;
}
