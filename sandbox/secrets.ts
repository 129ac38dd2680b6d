/** Hashes of passwords and tokens. The originals are never kept. */
import { createHash, randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

/** How much work a guess takes. Passwords that are never written to a file need little, so that tests don't wait. */
export const HASH_COST = { stored: 1 << 14, inMemory: 2 };
const KEY_BYTES = 32;
/** How a hashed password is written: cost, salt and key. */
export const PASSWORD_HASH = /^\d+:[\da-f]{32}:[\da-f]{64}$/;

export const randomText = () => randomBytes(16).toString('hex');

export function hashPassword(password: string, cost: number, salt = randomText()): string {
  return `${cost}:${salt}:${scryptSync(password, salt, KEY_BYTES, { cost }).toString('hex')}`;
}

export function isPassword(password: string, hash: string | null): boolean {
  if (hash === null) return false;
  const [cost, salt] = hash.split(':');
  return timingSafeEqual(Buffer.from(hashPassword(password, Number(cost), salt)), Buffer.from(hash));
}

/** Tokens are random and too long to be guessed, so a quick hash is enough. */
export const hashToken = (token: string) => createHash('sha256').update(token).digest('hex');
