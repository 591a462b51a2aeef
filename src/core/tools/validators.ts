/** What a player may type: names, passwords, codes, numbers. */
import { Constant } from '../constants';

/** 7 to 24 characters that begin with a letter and six more letters or digits. */
export function matchAccount(text: string): boolean {
  return text.length <= 24 && /^[a-zA-Z][a-zA-Z0-9]{6}/.test(text);
}

export function matchPassword(text: string): boolean {
  return /^[\x21-\x7e]{6,24}$/.test(text);
}

export function matchCode(text: string): boolean {
  return /^\d{4}$/.test(text);
}

export function matchPhone(text: string): boolean {
  return /^(13\d|14[014-9]|15[0-35-9]|16[25-7]|17[0-8]|18\d|19[0-35-9])\d{8}$/.test(text);
}

export function matchIdCard(text: string): boolean {
  return text.length === 15 || text.length === 18;
}

export function judgeCode(code: number): boolean {
  return (code >= 33 && code <= 126) || Constant.legalCharacters.has(code);
}

/** Takes out of a text input what `judgeCode` rejects. */
export function detectSpecialSymbols(input?: { text: string } | null): void {
  if (input) input.text = [...input.text].filter((c) => judgeCode(c.codePointAt(0)!)).join('');
}
