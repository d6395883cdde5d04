import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { createServer } from '../../app';
import { seed } from '../../shared/learners';
import type { Routes } from '../../shared/routes';

let server: Routes;
let token: string;
beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  server = createServer();
  token = await signIn(server);
});
afterEach(() => vi.useRealTimers());

async function post(routes: Routes, path: string, data: object) {
  const reply = await routes.request(path, { method: 'POST', body: JSON.stringify(data) });
  return (await reply.json()) as { ok: boolean; data: { token: string; resetUrl: string } };
}
const signIn = async (routes: Routes) => (await post(routes, '/auth/login', seed)).data.token;

const statusWith = async (authorization: string) =>
  (await server.request('/auth/me', { headers: { authorization } })).status;

const encoded = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');

test('a token opens its account for thirty days', async () => {
  expect(await statusWith(`Bearer ${token}`)).toBe(200);
  vi.setSystemTime(Date.now() + 30 * 86_400_000);
  expect(await statusWith(`Bearer ${token}`)).toBe(401);
});

test('nobody else’s token opens it', async () => {
  const [head, body, signature] = token.split('.');
  const claims = JSON.parse(Buffer.from(body ?? '', 'base64url').toString()) as { exp: number };
  const longer = encoded({ ...claims, exp: claims.exp + 1 });
  const forged = [
    '',
    `${head}.${body}`,
    `${head}.${longer}.${signature}`,
    `${encoded({ alg: 'none' })}.${body}.`,
    await signIn(createServer()), // another server has another key
  ];
  expect(await Promise.all(forged.map((one) => statusWith(`Bearer ${one}`)))).toEqual(
    forged.map(() => 401),
  );
});

test('what is done with a token that has ended is refused, not taken for a guest’s', async () => {
  const check = async () => {
    const body = JSON.stringify({ passageId: 'where-is-it', userInput: 'ここ' });
    const headers = { authorization: `Bearer ${token}` };
    return server.request('/api/translate/check', { method: 'POST', headers, body });
  };
  expect((await check()).status).toBe(200);
  vi.setSystemTime(Date.now() + 30 * 86_400_000);
  expect((await check()).status).toBe(401);
});

test('a new password ends every session, and its link works once and for an hour', async () => {
  const { data } = await post(server, '/auth/forgot-password', seed);
  const link = {
    token: new URL(data.resetUrl).searchParams.get('token'),
    password: 'new-password',
  };
  expect((await post(server, '/auth/reset-password', link)).ok).toBe(true);
  expect(await statusWith(`Bearer ${token}`)).toBe(401);
  const another = { ...link, password: 'newer-password' };
  expect((await post(server, '/auth/reset-password', another)).ok).toBe(false);
  const late = await post(server, '/auth/forgot-password', seed);
  vi.setSystemTime(Date.now() + 3_600_000);
  const lateLink = { ...link, token: new URL(late.data.resetUrl).searchParams.get('token') };
  expect((await post(server, '/auth/reset-password', lateLink)).ok).toBe(false);
});
