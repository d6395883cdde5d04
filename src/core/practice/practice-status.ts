import type { PracticePhase } from '../models/lesson';
import { ApiFailure } from '../network/failure';
import { throttleErrorKind } from '../network/throttle-refusal';
import {
  PracticeStatusShape,
  type PracticeSessionState,
  type PracticeStatus,
} from './practice-session';
import { currentItemAnswered } from './session-figures';

type Row = readonly [
  placement: PracticeStatusShape['placement'],
  tone: PracticeStatusShape['tone'],
  recovery: PracticeStatusShape['recovery'],
  keepsSession: boolean,
];

const rows: Readonly<Record<PracticeStatus, Row>> = {
  invalidRequest: ['inline', 'warn', 'retry', true],
  signedOut: ['screen', 'info', 'signIn', false],
  missing: ['screen', 'info', 'goBack', false],
  sessionOver: ['screen', 'info', 'restart', false],
  alreadyAnswered: ['inline', 'info', 'dismiss', true],
  challengeUsed: ['inline', 'info', 'dismiss', true],
  outsideRange: ['inline', 'warn', 'widenRange', true],
  slowDown: ['inline', 'warn', 'retry', true],
  ourFault: ['screen', 'danger', 'retry', true],
};

/** As the server says it. The device knows it by itself where the time is up, or no session was kept. */
export const sessionExpired = ApiFailure.notFound({ code: 'SESSION_EXPIRED' });

/** Who has used up what a day has is told so, and not to slow down. */
const throttled = {
  rate: 'slowDown',
  unknown: 'slowDown',
  ourFault: 'ourFault',
  quota: null,
} as const;

/** What a refusal means for a practice session; null for what concerns the line or the account. */
export function practiceStatusOf(failure: ApiFailure): PracticeStatus | null {
  switch (failure.is) {
    case 'rateLimited':
      return throttled[throttleErrorKind(failure.code)];
    case 'notFound':
      return failure.code === sessionExpired.code ? 'sessionOver' : 'missing';
    case 'server':
      return 'ourFault';
    case 'badRequest':
      return 'invalidRequest';
    case 'unprocessable':
      return 'outsideRange';
    case 'gone':
      return 'challengeUsed';
    case 'conflict':
      return 'alreadyAnswered';
    case 'unauthorized':
      return 'signedOut';
    case 'network':
    case 'cancelled':
    case 'malformed':
    case 'maintenance':
    case 'banned':
    case 'suspended':
    case 'forbidden':
      return null;
  }
}

export function practiceStatusShapeOf(failure: ApiFailure): PracticeStatusShape | null {
  const status = practiceStatusOf(failure);
  if (!status) return null;
  const [placement, tone, recovery, keepsSession] = rows[status];
  return new PracticeStatusShape({ status, placement, tone, recovery, keepsSession });
}

/** Whatever was on its way has failed: the session goes on where it was, or it ends here. */
export function withPracticeFailure<S extends PracticeSessionState>(
  session: S,
  failure: ApiFailure,
): S {
  const status = practiceStatusShapeOf(failure);
  const phase = status?.keepsSession === false ? 'halted' : phaseBefore(session);
  return session.copy({ phase, status, failure, submitKey: null });
}

/** Nothing stays in `loading`: its placeholders would hide the notice, and wait for ever. */
function phaseBefore(session: PracticeSessionState): PracticePhase {
  const { phase, items, endedAt } = session;
  if (phase !== 'submitting' && phase !== 'loading') return phase;
  if (phase === 'loading' && (items.length === 0 || endedAt !== null)) return 'setup';
  return currentItemAnswered(session) ? 'feedback' : 'running';
}
