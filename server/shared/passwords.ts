import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

const length = 32;

export function hashPassword(password: string): string {
  const salt = randomBytes(16);
  return `${salt.toString('hex')}:${scryptSync(password, salt, length).toString('hex')}`;
}

export function isPassword(password: string, hash: string | null): boolean {
  const [salt = '', expected = ''] = (hash ?? '').split(':');
  const actual = scryptSync(password, Buffer.from(salt, 'hex'), length);
  const known = Buffer.from(expected, 'hex');
  return known.length === actual.length && timingSafeEqual(actual, known);
}
