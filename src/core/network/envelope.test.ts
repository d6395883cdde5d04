import { expect, test } from 'vitest';

import { apiFailureCode, passesByItself, refusesChange } from './consequences';
import { decodeResponse } from './envelope';
import { foldResult } from './failure';

const answer = (status: number | null, body: unknown) =>
  foldResult(
    decodeResponse({ status, body, failure: null }, (data) => {
      if (data === 'bad') throw new Error('no such thing');
      return data;
    }),
    (value) => `value ${JSON.stringify(value)}`,
    String,
  );
const error = (word: unknown, more: object = {}) => ({ ok: false, error: word, ...more });

test.each([
  [200, { ok: true, data: 7 }, 'value 7'],
  [200, { ok: true }, 'value null'],
  [
    204,
    null,
    'ApiFailure.malformed(detail: Response body is null, expected a JSON object. (status 204))',
  ],
  [
    200,
    '<html>',
    'ApiFailure.malformed(detail: Response body is a text, expected a JSON object. (status 200))',
  ],
  [
    200,
    { data: 1 },
    'ApiFailure.malformed(detail: Response has no boolean "ok" field. Keys: data (status 200))',
  ],
  [
    200,
    { ok: true, data: 'bad' },
    'ApiFailure.malformed(detail: Could not decode "data" as expected. Error: no such thing (status 200))',
  ],
  [500, '<html>', 'ApiFailure.server(status: 500, detail: null)'],
  [404, { ok: true, data: 7 }, 'ApiFailure.notFound(code: null)'],
  [
    200,
    error('NOT_FOUND'),
    'ApiFailure.malformed(detail: Unexpected status 200 with ok:false. error=NOT_FOUND)',
  ],
  [200, error('X', { code: 'ACCOUNT_BANNED' }), 'ApiFailure.banned(until: null, reason: null)'],
  [
    403,
    error('ACCOUNT_SUSPENDED', { moderation: { expiresAt: 't', reason: 'r' } }),
    'ApiFailure.suspended(until: t, reason: r)',
  ],
  [
    400,
    error('X', { code: 'MAINTENANCE' }),
    'ApiFailure.badRequest(message: X, code: MAINTENANCE, fieldErrors: null)',
  ],
  [
    400,
    error({ fieldErrors: { email: ['taken', 5], name: [] } }),
    'ApiFailure.badRequest(message: null, code: null, fieldErrors: {email: [taken]})',
  ],
  [
    503,
    error('X', { code: 'COOLDOWN', retryAfter: 2.5 }),
    'ApiFailure.rateLimited(code: ThrottleCode.cooldown, retryAfter: 0:00:03.000000, resetsAt: null)',
  ],
  [
    503,
    error('X', { message: 'Back soon' }),
    'ApiFailure.maintenance(message: Back soon, estimatedEnd: null)',
  ],
  [
    429,
    error('X', { retryAfter: -4 }),
    'ApiFailure.rateLimited(code: ThrottleCode.rateLimited, retryAfter: null, resetsAt: null)',
  ],
  [409, error('X', { meta: [1] }), 'ApiFailure.conflict(code: null, message: X, meta: null)'],
  [null, null, 'ApiFailure.malformed(detail: Unexpected status null with ok:false. error=null)'],
])('%# status %s', (status, body, expected) => expect(answer(status, body)).toBe(expected));

test('every failure has a short code', () => {
  const codeOf = (status: number, body: unknown) => {
    const result = decodeResponse({ status, body, failure: null }, String);
    return result.is === 'Err' && apiFailureCode(result.failure);
  };
  expect(codeOf(403, error('X'))).toBe('forbidden.unspecified');
  expect(codeOf(500, null)).toBe('server.500');
  expect(codeOf(429, error('X', { code: 'IP_RATE_LIMITED' }))).toBe('rate_limited.ipRateLimited');
});

test.each([
  ['closed for maintenance', 503, '<html>', 'keeps waiting'],
  ['with a stale token', 401, error('UNAUTHORIZED'), 'keeps waiting'],
  ['for a banned learner', 403, error('ACCOUNT_BANNED'), 'keeps waiting'],
  ['too busy', 429, error('X'), 'keeps waiting'],
  ['that refuses it', 422, error('X'), 'is lost'],
])('a change sent to a server %s', (_, status, body, fate) => {
  const result = decodeResponse({ status, body, failure: null }, String);
  expect(result.is === 'Err' && refusesChange(result.failure)).toBe(fate === 'is lost');
});

test('only what passes by itself is tried again without the learner', () => {
  const passes = (status: number) => {
    const result = decodeResponse({ status, body: null, failure: null }, String);
    return result.is === 'Err' && passesByItself(result.failure);
  };
  expect([429, 500, 503].map(passes)).toEqual([true, true, true]);
  expect([400, 401, 404].map(passes)).toEqual([false, false, false]);
});
