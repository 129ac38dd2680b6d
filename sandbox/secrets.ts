/** Passwords and tokens in the only form in which they are kept. */
import { createHash, randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

/** How long a guess takes. What never leaves the process need not make tests wait. */
export const HASH_COST = { stored: 1 << 14, inMemory: 2 };
const KEY_BYTES = 32;
/** Cost, salt and key. */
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

/** Tokens are too many to be guessed, so a quick hash will do. */
export const hashToken = (token: string) => createHash('sha256').update(token).digest('hex');
