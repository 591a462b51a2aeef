import { mapTableByte, TABLE_ALPHABET, TABLE_SALT } from '../src/core/tableCodec';

/** Where the pieces of an encoded text begin. What is the same in many rows then looks the same, and packs well on its way. */
const PIECES = /(?=[,{])/;

/** A table as the game's loader decodes it: pieces of base64 over our own alphabet, each followed by a blank. */
export function encodeTable(table: unknown): { data: string } {
  const pieces = JSON.stringify(table).split(PIECES);
  const encode = (piece: string) => encodePiece(Buffer.from(piece).map((byte) => mapTableByte(byte, TABLE_SALT)));
  return { data: pieces.map((piece) => `${encode(piece)} `).join('') };
}

function encodePiece(bytes: Uint8Array): string {
  let text = '';
  for (let i = 0; i < bytes.length; i += 3) {
    const bits = (bytes[i] << 16) | ((bytes[i + 1] ?? 0) << 8) | (bytes[i + 2] ?? 0);
    const symbols = [18, 12, 6, 0].map((shift) => TABLE_ALPHABET[(bits >> shift) & 63]).join('');
    text += symbols.slice(0, Math.min(bytes.length - i, 3) + 1).padEnd(4, '=');
  }
  return text;
}
