import { expect, test } from 'vitest';

import { ApiFailure, NetworkFailureKind, ThrottleCode } from '../network/failure';
import { errorCopyFor } from './error-copy';

const request = [
  ApiFailure.badRequest(),
  ApiFailure.unprocessable(),
  ApiFailure.gone(),
  ApiFailure.conflict(),
];
const throttled = ThrottleCode.members.map((code) => ApiFailure.rateLimited({ code }));
const others: readonly ApiFailure[] = [
  ...NetworkFailureKind.members.map((kind) => ApiFailure.network({ kind })),
  ApiFailure.maintenance(),
  ApiFailure.notFound(),
  ApiFailure.forbidden(),
  ApiFailure.unauthorized(),
  ApiFailure.malformed({ detail: '' }),
  ApiFailure.server(),
  ApiFailure.suspended(),
  ApiFailure.banned(),
];

test('every failure is explained in both languages', () => {
  for (const failure of [...others, ...request, ...throttled, ApiFailure.cancelled()]) {
    const { title, body } = errorCopyFor(failure);
    const isShort = !others.includes(failure);
    expect(title.en !== title.id && title.id !== '', `${failure}`).toBe(true);
    expect(body === null, `${failure}`).toBe(isShort);
    expect(body?.id).not.toBe(body?.en ?? null);
  }
});

test.each([
  [ApiFailure.network({ kind: 'offline' }), 'Sedang offline', 'retry', 'warn'],
  [ApiFailure.unauthorized(), 'Kamu sudah keluar dari akunmu', 'signIn', 'info'],
  [ApiFailure.notFound(), 'Halaman tidak ditemukan', 'goHome', 'info'],
  [ApiFailure.banned(), 'Terjadi kesalahan', 'none', 'danger'],
  [ApiFailure.rateLimited({ code: 'unknown' }), 'Terlalu cepat, tunggu sebentar', 'retry', 'warn'],
])('%s', (failure, title, action, tone) => {
  const copy = errorCopyFor(failure);
  expect([copy.title.id, copy.action, copy.tone]).toEqual([title, action, tone]);
});
