import type { ApiFailure } from './failure';

/** A short name of a failure, for logs and for what is kept of it. */
export function apiFailureCode(failure: ApiFailure): string {
  switch (failure.is) {
    case 'network':
      return `network.${failure.kind}`;
    case 'forbidden':
    case 'gone':
      return `${failure.is}.${failure.code ?? 'unspecified'}`;
    case 'server':
      return `server.${failure.status ?? 0}`;
    case 'rateLimited':
      return `rate_limited.${failure.code}`;
    case 'badRequest':
      return 'bad_request';
    case 'notFound':
      return 'not_found';
    case 'unauthorized':
    case 'cancelled':
    case 'malformed':
    case 'suspended':
    case 'banned':
    case 'maintenance':
    case 'unprocessable':
    case 'conflict':
      return failure.is;
  }
}

// What a failure means for the work that met it. Each kind is judged here and nowhere else.

/**
 * The server has refused this very change; sending it again would end the same way. All other
 * failures are about the connection, the server or the account, and the change keeps waiting.
 */
export function refusesChange(failure: ApiFailure): boolean {
  switch (failure.is) {
    case 'badRequest':
    case 'notFound':
    case 'conflict':
    case 'gone':
    case 'unprocessable':
    case 'forbidden':
    case 'malformed':
      return true;
    case 'network':
    case 'unauthorized':
    case 'rateLimited':
    case 'maintenance':
    case 'banned':
    case 'suspended':
    case 'server':
    case 'cancelled':
      return false;
  }
}

/**
 * One change of a batch may be the reason, so that it is worth sending in parts. A missing or closed
 * address, as during an update of the server, says nothing about the changes.
 */
export const refusesBatch = (failure: ApiFailure): boolean =>
  isOneOf(failure, ['badRequest', 'conflict', 'unprocessable', 'malformed']);

/** The server fails over one kind of work, or says that it has had enough of it for now. */
export const concernsOneFeature = (failure: ApiFailure): boolean =>
  failure.is === 'server' ||
  (failure.is === 'rateLimited' &&
    !['rateLimited', 'ipRateLimited', 'unknown'].includes(failure.code));

/**
 * The server does not take this change, or not now: that says nothing about the others. It need not name the
 * limit that it has reached, which may be one for this kind of work alone.
 */
export const letsOthersPass = (failure: ApiFailure): boolean =>
  refusesChange(failure) || isOneOf(failure, ['server', 'rateLimited']);

/** Worth trying again after a while, without the learner. */
export const passesByItself = (failure: ApiFailure): boolean =>
  isOneOf(failure, ['network', 'rateLimited', 'maintenance', 'server']);

/** What was asked for does not exist. What is forbidden does, and may only be locked. */
export const isMissing = (failure: ApiFailure): boolean => isOneOf(failure, ['notFound', 'gone']);

/** It does not exist, or not for this learner: an older copy is not to be shown either. */
export const saysGone = (failure: ApiFailure): boolean =>
  isMissing(failure) || failure.is === 'forbidden';

/** The server will never take these events: they are dropped. */
export const refusesTelemetry = (failure: ApiFailure): boolean =>
  isOneOf(failure, ['badRequest', 'notFound', 'unprocessable']);

/** The account cannot be used any more on this device as it is. */
export const endsSession = (failure: ApiFailure): boolean =>
  isOneOf(failure, ['unauthorized', 'banned', 'suspended']);

/** Whether a connection would help. One that is slow, or a server that is closed, is another matter. */
export const isCutOff = (failure: ApiFailure): boolean =>
  failure.is === 'network' && failure.kind !== 'timeout';

const isOneOf = (failure: ApiFailure, kinds: readonly ApiFailure['is'][]) =>
  kinds.includes(failure.is);
