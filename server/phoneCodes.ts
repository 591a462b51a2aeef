/** Codes that prove that a player holds a phone. No text message is sent: they are told on the server's console. */
import { randomInt } from 'node:crypto';
import { CODES } from '../src/net/codes';
import { insist, refuse } from './refusal';

const WRONG_CODE = 1003;
const LASTS = 5 * 60_000;
const MOST_TRIES = 5;

export class PhoneCodes {
  private sent = new Map<string, { code: string; until: number; tries: number }>();

  constructor(private readonly tell: (phone: string, code: string) => void) {}

  /** Wrong tries count on with a new code, or four digits would soon be guessed. */
  send(phone: string): void {
    const now = Date.now();
    for (const [other, { until }] of this.sent) if (until <= now) this.sent.delete(other);
    const tries = this.sent.get(phone)?.tries ?? 0;
    insist(tries < MOST_TRIES, CODES.TOO_OFTEN);
    const code = String(randomInt(10_000)).padStart(4, '0');
    this.sent.set(phone, { code, until: now + LASTS, tries });
    this.tell(phone, code);
  }

  /** Uses up the codes of one or more phones, or none of them when one is wrong. */
  use(...proofs: [phone: string, code: string][]): void {
    if (!proofs.every(([phone, code]) => this.isRight(phone, code))) refuse(WRONG_CODE);
    for (const [phone] of proofs) this.sent.delete(phone);
  }

  private isRight(phone: string, code: string): boolean {
    const sent = this.sent.get(phone);
    return !!sent && sent.until > Date.now() && ++sent.tries <= MOST_TRIES && sent.code === code;
  }
}
