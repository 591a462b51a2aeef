/** Reads the encoded tables of the data bundle (written by content/encode.ts). */
import { mapTableByte, TABLE_ALPHABET, TABLE_SALT } from '../tableCodec';

const symbolValues = new Map([...TABLE_ALPHABET].map((symbol, value) => [symbol.charCodeAt(0), value]));
const PADDING = '='.charCodeAt(0);

let key = TABLE_SALT;

/** Sets the key number that the tables were encoded with. */
export function initCharacters(salt: number): void {
  key = salt;
}

/** The table in an encoded text: pieces of base64, each followed by a blank. Throws when it is damaged. */
export function decodeTable(data: string): unknown {
  const bytes = new Uint8Array(data.length);
  let length = 0;
  for (const piece of data.split(' ').slice(0, -1)) length = decodeBase64(piece, bytes, length);
  return JSON.parse(new TextDecoder().decode(bytes.subarray(0, length)));
}

/** Appends the bytes of one piece and returns the new length. */
function decodeBase64(piece: string, bytes: Uint8Array, length: number): number {
  let bits = 0;
  let held = 0;
  for (let i = 0; i < piece.length; i++) {
    const code = piece.charCodeAt(i);
    if (code === PADDING) break;
    const value = symbolValues.get(code);
    if (value === undefined) continue;
    bits = ((bits << 6) | value) & 0xffff;
    held += 6;
    if (held < 8) continue;
    held -= 8;
    bytes[length++] = mapTableByte((bits >> held) & 255, key);
  }
  return length;
}
