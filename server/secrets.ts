/** What the server keeps of secrets: never the secrets themselves. */
import { createHash, randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

/** 24 characters that nobody can guess */
export const newSecret = (): string => randomBytes(18).toString('base64url');

/** Of a text that people choose and others could guess. */
export function hashPassword(password: string, salt = newSecret()): string {
  return `${salt}.${scryptSync(password, salt, 32).toString('base64url')}`;
}

export function isPassword(password: string, hash: string): boolean {
  return isSame(hashPassword(password, hash.split('.')[0]), hash);
}

/** Of a text that `newSecret` has made. */
export const hashSecret = (secret: string): string => createHash('sha256').update(secret).digest('base64url');

export const isSecret = (secret: string, hash = ''): boolean => isSame(hashSecret(secret), hash);

/** Takes as long for texts that begin alike as for others. */
function isSame(a: string, b: string): boolean {
  return a.length === b.length && timingSafeEqual(Buffer.from(a), Buffer.from(b));
}
