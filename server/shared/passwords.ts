import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

const length = 32;
/** How long each guess takes. */
const usualCost = 16_384;

export function hashPassword(password: string, cost = usualCost): string {
  const salt = randomBytes(16);
  const hash = scryptSync(password, salt, length, { cost });
  return `${salt.toString('hex')}:${hash.toString('hex')}:${cost}`;
}

export function isPassword(password: string, hash: string | null): boolean {
  const [salt = '', expected = '', cost = usualCost] = (hash ?? '').split(':');
  const actual = scryptSync(password, Buffer.from(salt, 'hex'), length, { cost: Number(cost) });
  const known = Buffer.from(expected, 'hex');
  return known.length === actual.length && timingSafeEqual(actual, known);
}
