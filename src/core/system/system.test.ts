import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { apiClientProvider } from '../account/api';
import type { ApiClient } from '../network/client';
import { ApiFailure, err, Ok } from '../network/failure';
import { clockProvider } from '../platform/clock';
import { networkClassProvider } from '../platform/connectivity';
import { HeldClock } from '../platform/held-clock';
import { connectionProvider } from '../platform/online';
import { parseJson } from '../records/json/parse';
import { Container } from '../state/container';
import { override } from '../state/provider';
import { builtInSnapshot, clientConfigHash, readClientConfig } from './client-config';
import { clientConfigControllerProvider, clientConfigProvider } from './client-config-store';
import {
  readSystemStatus,
  SystemMaintenance,
  systemStatusControllerProvider,
} from './system-status';

const interval = 'client.maintenance.pollIntervalMs';
const status = { maintenance: { enabled: true }, serverTime: '2026-01-01T00:00:00Z' };

/** Answers with what the test has set, or not at all. */
class Server {
  readonly replies = new Map<string, unknown>([
    ['/api/system/client-config', {}],
    ['/api/system/status', status],
  ]);
  received: string[] = [];
  isDown = false;

  readonly getFresh = async (path: string, read: (data: unknown) => unknown) => {
    this.received.push(path.split('/').at(-1) ?? '');
    await Promise.resolve();
    return this.isDown ? err(ApiFailure.server({ status: 503 })) : Ok(read(this.replies.get(path)));
  };

  /** How often something was asked for since the last time. */
  take(name: string): number {
    const count = this.received.filter((one) => one === name).length;
    this.received = this.received.filter((one) => one !== name);
    return count;
  }
}

let server: Server;
let clock: HeldClock;
let container: Container;
const comeBack = () => document.dispatchEvent(new Event('visibilitychange'));

beforeEach(() => {
  vi.stubGlobal('document', Object.assign(new EventTarget(), { visibilityState: 'visible' }));
  server = new Server();
  clock = new HeldClock();
  container = new Container([
    override(apiClientProvider, () => server as unknown as ApiClient),
    override(clockProvider, () => clock),
    override(networkClassProvider, () => 'wifi'),
  ]);
});
afterEach(() => {
  container.dispose();
  vi.unstubAllGlobals();
});

test('the configuration is read at the start and, when it has aged, on each return', async () => {
  container.listen(clientConfigProvider, () => {});
  await clock.pass(299_000);
  comeBack();
  expect(server.take('client-config')).toBe(1);
  await clock.pass(1000);
  comeBack();
  comeBack();
  expect(server.take('client-config')).toBe(1);
  await clock.pass(0);
  clock.set(0); // it was wrong
  comeBack();
  expect(server.take('client-config')).toBe(1);
});

test('a first read that failed is tried again sooner, and a later one keeps the values', async () => {
  server.isDown = true;
  container.listen(clientConfigControllerProvider, () => {});
  await clock.pass(10_000);
  comeBack();
  expect(server.take('client-config')).toBe(1);
  server.isDown = false;
  server.replies.set('/api/system/client-config', { 'client.username.minLength': 5 });
  await clock.pass(20_000);
  comeBack();
  await clock.pass(300_000);
  server.isDown = true;
  comeBack();
  await clock.pass(0);
  expect(server.take('client-config')).toBe(2);
  const { config, source, failure } = container.read(clientConfigControllerProvider);
  expect([config['client.username.minLength'], source, failure?.is]).toEqual([
    5,
    'network',
    'server',
  ]);
});

test('the status is asked for in the interval that the server sets while somebody looks, and on each return', async () => {
  server.replies.set('/api/system/client-config', { [interval]: 20_000 });
  container.listen(systemStatusControllerProvider, () => {});
  await clock.pass(0);
  expect(server.take('status')).toBe(2); // with the usual interval, and again with the server's
  await clock.pass(59_000);
  expect(server.take('status')).toBe(2);
  Object.assign(document, { visibilityState: 'hidden' });
  await clock.pass(600_000);
  expect(server.take('status')).toBe(0);
  Object.assign(document, { visibilityState: 'visible' });
  comeBack();
  expect(server.take('status')).toBe(1);
});

test('a server that cannot be reached is asked for more often, as pages wait for it', async () => {
  container.listen(systemStatusControllerProvider, () => {});
  await clock.pass(0);
  server.take('status');
  container.control(connectionProvider).tell(false);
  await clock.pass(45_000);
  expect(server.take('status')).toBe(3);
});

test('a failed poll keeps the last status', async () => {
  container.listen(systemStatusControllerProvider, () => {});
  await clock.pass(0);
  server.isDown = true;
  await clock.pass(60_000);
  const state = container.read(systemStatusControllerProvider);
  expect([state.status?.maintenance.active, state.failure?.is]).toEqual([true, 'server']);
});

test('the configuration clamps, and takes only whole numbers', () => {
  const read = (text: string) => readClientConfig(parseJson(`{"${interval}": ${text}}`))[interval];
  expect(['1000', '900000', '60000.0', '"20000"'].map(read)).toEqual([
    15_000, 600_000, 60_000, 60_000,
  ]);
});

test('the hash knows contents, not spelling', () => {
  const [one, other] = [
    '{"b":[1,{"y":null,"x":"é"}],"a":true}',
    '{ "a": true, "b": [1, {"x":"é","y":null}] }',
  ];
  expect(clientConfigHash(JSON.parse(one))).toBe(clientConfigHash(JSON.parse(other)));
  expect(clientConfigHash({})).toBe('bf21a9e8fbc5a3846fb05b4fa0859e0917b2202f');
});

test('the status keeps what reads and says what does not', () => {
  const maintenance = { enabled: 'true', message: 'Soon' };
  const serverTime = '2026-01-01T00:00:00Z';
  const banners = [{ id: '' }, 7, { id: 'b1', link: '' }];
  const read = (data: unknown) => readSystemStatus(data, 0);
  const status = read({ maintenance, serverTime, banners });
  expect(status.maintenance.active).toBe(false);
  expect(`${status.maintenance.message}`).toBe('LocalizedText(en: Soon, id: Soon)');
  expect(status.banners.map(({ id, link }) => [id, link])).toEqual([['b1', null]]);
  expect(() => read({ maintenance })).toThrow('Missing "serverTime".');
  expect(() => read({ maintenance, serverTime: 'May' })).toThrow('is not a timestamp: May');
  expect(() => read([])).toThrow('Expected an object, got a list.');
});

test('what is logged tells times that people can read', () => {
  const at = Date.UTC(2026, 4, 1);
  const logged = [
    builtInSnapshot,
    builtInSnapshot.copy({ at }),
    new SystemMaintenance({ active: true, estimatedEnd: at }),
  ];
  expect(logged.map(String)).toEqual([
    'ClientConfigSnapshot(fallback, hash: null, at: null)',
    'ClientConfigSnapshot(fallback, hash: null, at: 2026-05-01 00:00:00.000Z)',
    'SystemMaintenance(active: true, estimatedEnd: 2026-05-01 00:00:00.000Z)',
  ]);
});
