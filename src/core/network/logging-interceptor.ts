import type { Clock } from '../platform/clock';
import { logger } from '../platform/log';
import type { HttpEngine, HttpRequest, Interceptor } from './engine';

const log = logger('velunkora.network');

const secret = new Set([
  'authorization',
  'cookie',
  'set-cookie',
  'token',
  'password',
  'refreshtoken',
  'x-admin-token',
]);

/** Writes down what goes over the line, without what only the learner may know. */
export function logging(engine: HttpEngine, clock: Clock): Interceptor {
  const elapsed = ({ flags }: HttpRequest) =>
    flags.startedAt === undefined ? '' : `${Math.trunc(clock.now() - flags.startedAt)}ms`;
  const address = (request: HttpRequest) => redactedAddress(engine.addressOf(request));
  return {
    before(request) {
      request.flags.startedAt = clock.now();
      const headers = [...redactHeaders(request.headers)].map(
        ([name, value]) => `${name}: ${value}`,
      );
      log.fine(`-> ${request.method} ${address(request)} {${headers.join(', ')}}`);
    },
    after(reply) {
      const { request, status } = reply;
      log.fine(`<- ${status} ${address(request)} ${elapsed(request)}`);
      return reply;
    },
    failed({ kind, message }, request) {
      log.warning(`!! ${kind} ${address(request)} ${elapsed(request)} ${message}`);
    },
  };
}

function redactHeaders(headers: Headers): ReadonlyMap<string, string> {
  const entries = [...headers].map(([name, value]): [string, string] => [
    name,
    hidden(name, value),
  ]);
  return new Map(entries);
}

function redactedAddress(address: string): string {
  return address.replace(
    /([?&])([^=&]+)=([^&]*)/g,
    (_, mark: string, name: string, value: string) => {
      return `${mark}${name}=${hidden(decodeURIComponent(name), value)}`;
    },
  );
}

const hidden = (name: string, value: string) =>
  secret.has(name.toLowerCase()) ? '[redacted]' : value;
