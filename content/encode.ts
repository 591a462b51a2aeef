import { mapTableByte, TABLE_ALPHABET, TABLE_SALT } from '../src/core/tableCodec';

/** Bytes in one piece of an encoded text: a multiple of 3, so that only the last piece is padded. */
const PIECE = 3 * 1024;

/** A table as the game's loader decodes it: pieces of base64 over our own alphabet, each followed by a blank. */
export function encodeTable(table: unknown): { data: string } {
  const bytes = Buffer.from(JSON.stringify(table)).map((byte) => mapTableByte(byte, TABLE_SALT));
  let data = '';
  for (let start = 0; start < bytes.length; start += PIECE)
    data += `${encodePiece(bytes.subarray(start, start + PIECE))} `;
  return { data };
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
