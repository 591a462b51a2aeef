/** The mailbox of a player: the mails that there are for him now, and how far he is with each. */
import { type MailText, supplies, welcome } from '../content/mails';
import { Constant, Mail_State } from '../src/core/constants';
import type { MailSummary } from '../src/core/store/playerData';
import type { Player } from './player';

export type Mail = MailSummary & MailText;

const MONTH = 30 * Constant.A_DAAY_TIME;

/** Those that were deleted are gone, as are mails for everybody that have run out. */
export function mailsOf({ playerData: { createTime }, notes }: Player, now: number): Mail[] {
  const today = new Date(now);
  const month = new Date(today.getFullYear(), today.getMonth()).getTime();
  // Devices keep what was read under the id alone, for all accounts.
  const box = [
    { ...welcome, mailID: `welcome${createTime}`, mailType: 'newPlayerMail', createTime },
    ...(now < month + MONTH
      ? [{ ...supplies, mailID: `supplies${month}`, mailType: 'public', createTime: month }]
      : []),
  ];
  return box
    .map((mail) => ({ ...mail, state: notes.mails?.[mail.mailID] ?? Mail_State.RAW }))
    .filter(({ state }) => state !== Mail_State.DELETE);
}

/** Gives the new states by the mails' ids. */
export function markMails({ notes }: Player, mails: Mail[], state: Mail_State): Record<string, Mail_State> {
  const states = Object.fromEntries(mails.map(({ mailID }) => [mailID, state]));
  notes.mails = { ...notes.mails, ...states };
  return states;
}
