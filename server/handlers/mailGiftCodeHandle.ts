/** Mails with what is attached to them, and gift codes. */
import { giftCodes } from '../../content/mails';
import { Mail_State } from '../../src/core/constants';
import type { RewardEntry } from '../../src/core/records';
import { dataMgr } from '../../src/core/store/dataMgr';
import type { EventAward } from '../../src/core/store/factionRows';
import { CODES } from '../../src/net/codes';
import { addUp, grant } from '../bags';
import { type Mail, mailsOf, markMails } from '../mails';
import type { Player } from '../player';
import { insist } from '../refusal';
import type { Family } from './family';

const { RAW, READ, DELETE } = Mail_State;

export const mailGiftCodeHandle: Family<'mailGiftCodeHandle'> = {
  getAllMailsInfo(player, _request, { now }) {
    const mails = mailsOf(player, now).map(({ mailID, title, createTime, mailType, state }) => [
      mailID,
      { mailID, title, createTime, mailType, state },
    ]);
    return { mails: Object.fromEntries(mails) };
  },

  readMail(player, { mailID }, { now }) {
    const { title, content, createTime, award } = mailAt(player, mailID, now);
    return { mailInfo: { mailID, title, content, createTime, annexs: describe(award) } };
  },

  deleteMails(player, _request, { now }) {
    const taken = mailsOf(player, now).filter(({ state }) => state === READ);
    markMails(player, taken, DELETE);
    return { upMailState: Object.fromEntries(taken.map(({ mailID }) => [mailID, { state: DELETE }])) };
  },

  gainMail(player, { mailID }, { now }) {
    const mail = mailAt(player, mailID, now);
    insist(mail.state === RAW);
    return take(player, [mail]);
  },

  /** Other mails want to be opened by themselves. */
  gainAllMail(player, _request, { now }) {
    const due = mailsOf(player, now).filter(({ state, mailType }) => state === RAW && mailType === 'public');
    return take(player, due);
  },

  /** Phones begin a word with one capital at most. */
  gainGiftCode(player, { giftCode }) {
    const code = String(giftCode).toUpperCase();
    insist(Object.hasOwn(giftCodes, code) && !dataMgr.judgeGiftCode(code), CODES.NOT_OK);
    player.playerData.giftCode[code] = 1;
    return { report: grant(player, giftCodes[code]) };
  },
};

function mailAt(player: Player, id: string, now: number): Mail {
  const mail = mailsOf(player, now).find(({ mailID }) => mailID === id);
  insist(mail, CODES.NOT_OK);
  return mail;
}

function take(player: Player, mails: Mail[]) {
  const upMailState = markMails(player, mails, READ);
  const awards = mails.map(({ award }) => award);
  const all: EventAward = {
    addProps: addUp(...awards.map(({ addProps = {} }) => addProps)),
    addInitHero: awards.flatMap(({ addInitHero = [] }) => addInitHero),
    addEquip: awards.flatMap(({ addEquip = [] }) => addEquip),
  };
  return { report: { ...grant(player, all), upMailState } };
}

/** What is attached, as the mailbox shows it. */
const describe = ({ addProps = {}, addInitHero = [], addEquip = [] }: EventAward): RewardEntry[] => [
  ...Object.entries(addProps).map(([ID, num]) => ({ type: 'prop', ID, num })),
  ...addInitHero.map((data) => ({ type: 'certainHero', ID: data.GSID, num: 1, data })),
  ...addEquip.map((ID) => ({ type: 'equip', ID, num: 1 })),
];
