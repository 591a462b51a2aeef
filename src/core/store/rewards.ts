/** Invite codes, sign-in, mails, achievements, counted ads and gift codes. */
import { Constant } from '../constants';
import { methodsOf } from '../methods';
import type { DataMgr } from './dataMgr';
import type { InviteInfo, MailSummary, PlayerData } from './playerData';

/** Gift codes spell the time at which they were made. Of those made around this time a player may use one. */
const giftBatch = { time: Date.UTC(2026, 0, 1), window: Constant.A_HOUR_TIME };
const GIFT_TIME_LETTERS = 13;

const isNear = (time: number, other: number): boolean => Math.abs(time - other) <= giftBatch.window;

export const rewards = methodsOf<DataMgr>()({
  /** The player's own invite code. */
  getInvite(): string {
    return this.playerId;
  },

  getInviteMissionDone(): boolean {
    return this.playerData.inviteInfo.missionDone;
  },

  getBeInvite(): boolean {
    return this.playerData.inviteInfo.beInvited;
  },

  /** Invite steps reached. */
  getInviteCodePoint(): number {
    return Object.keys(this.playerData.inviteInfo.inviteOtherUsers).length;
  },

  /** Invite steps whose reward was taken. */
  getInviteCodeProgress(): number {
    return Object.values(this.playerData.inviteInfo.inviteOtherUsers).filter((state) => state === 1).length;
  },

  setinviteInfo(record?: InviteInfo): void {
    if (record) this.playerData.inviteInfo = record;
  },

  getSignInInfo(): number[] {
    return this.playerData.sevenDay;
  },

  setSignInInfo(days?: number[]): void {
    if (days) this.playerData.sevenDay = days;
  },

  /** Index of the last day signed, −1 before the first. */
  getSignInDayCount(): number {
    return this.playerData.sevenDay.filter((day) => day === 1).length - 1;
  },

  getSimpleMails(): Record<string, MailSummary> {
    return this.simpleMails;
  },

  setSimpleMails(mails?: Record<string, MailSummary>): void {
    if (mails) this.simpleMails = mails;
  },

  getAchiveRecords(): PlayerData['achiveRecords'] {
    return this.playerData.achiveRecords;
  },

  setAchiveRecords(records: PlayerData['achiveRecords']): void {
    this.playerData.achiveRecords = records;
  },

  getAchiveDot(): boolean {
    return this.achiveDot;
  },

  setAchiveDot(shown: boolean): void {
    this.achiveDot = shown;
  },

  getGameRecords(): PlayerData['gameRecords'] {
    return this.playerData.gameRecords;
  },

  setGameRecords(records: PlayerData['gameRecords']): void {
    this.playerData.gameRecords = records;
  },

  getWatchDiamondAdTimes(): number {
    return this.playerData.gameRecords.watchDiamondAdTimes;
  },

  /** Counts one more ad, whatever the value that tells of it. */
  addWatchDiamondAdTimes(watched?: number | boolean): void {
    if (watched) this.playerData.gameRecords.watchDiamondAdTimes = (this.getWatchDiamondAdTimes() || 0) + 1;
  },

  /** Whether a gift code can't be used any more: the player used it, or another of its batch. */
  judgeGiftCode(code: string): boolean {
    const used = this.playerData.giftCode;
    if (Object.hasOwn(used, code)) return true;
    const time = this.countGiftCodeTime(code);
    return Object.keys(used)
      .map((other) => this.countGiftCodeTime(other))
      .some((other) => isNear(other, giftBatch.time) && isNear(time, other));
  },

  countGiftCodeTime(code: string): number {
    const digits = Array.from(code.slice(0, GIFT_TIME_LETTERS), (letter) =>
      Constant.g_numbet2Letter.findIndex((letters) => letters.includes(letter)),
    );
    return Number(digits.filter((digit) => digit >= 0).join(''));
  },

  setGiftCode(code: string): void {
    this.playerData.giftCode[code] = 1;
  },
});
