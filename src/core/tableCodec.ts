/** How encoded configuration tables are written: what the build's encoder (content/encode.ts) and the decoder share. */

/** The 64 symbols in our own order; `=` pads. */
export const TABLE_ALPHABET = 'QuilmorzyxwvtsqpnkjhgfedcbaZYXWVUTSRPONMLKJIHGFEDCBA9876543210+/';

/** The key number that a build is made with; the login scene's setting `salt` must be the same. */
export const TABLE_SALT = 173;

/** The per-byte mapping. It is its own inverse. */
export const mapTableByte = (byte: number, key: number): number => (byte ^ key) & 255;
