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

/** Worth trying again after a while, without the learner. */
export function passesByItself(failure: ApiFailure): boolean {
  return ['network', 'rateLimited', 'maintenance', 'server'].includes(failure.is);
}

/** The account cannot be used any more on this device as it is. */
export function endsSession(failure: ApiFailure): boolean {
  return ['unauthorized', 'banned', 'suspended'].includes(failure.is);
}
