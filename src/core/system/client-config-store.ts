import { apiClientProvider } from '../account/api';
import type { ApiClient } from '../network/client';
import { apiFailureCode } from '../network/consequences';
import { clockProvider, type Clock } from '../platform/clock';
import { onResume } from '../platform/lifecycle';
import { logger } from '../platform/log';
import type { Time } from '../records/time';
import { controller, Notifier } from '../state/notifier';
import { provider } from '../state/provider';
import {
  builtInSnapshot,
  clientConfigHash,
  readClientConfig,
  type ClientConfigSnapshot,
} from './client-config';

const log = logger('velunkora.network');

/** How old (ms) an answer may be before it is worth another request; sooner while there is none. */
const refreshInterval = 300_000;
const retryInterval = 30_000;

class ClientConfigStore {
  current = builtInSnapshot;
  private lastAttempt: Time = -Infinity;
  private running: Promise<ClientConfigSnapshot> | null = null;

  constructor(
    private readonly api: ApiClient,
    private readonly clock: Clock,
  ) {}

  read(): Promise<ClientConfigSnapshot> {
    const interval = this.current.source === 'network' ? refreshInterval : retryInterval;
    const age = Math.abs(this.clock.now() - this.lastAttempt); // the clock may have been set back
    const isDue = age >= interval;
    if (!isDue) return Promise.resolve(this.current);
    this.running ??= this.fetch().finally(() => (this.running = null));
    return this.running;
  }

  private async fetch(): Promise<ClientConfigSnapshot> {
    const answer = await this.api.getFresh('/api/system/client-config', (data) => data);
    const now = this.clock.now();
    this.lastAttempt = now;
    const { current } = this;
    if (answer.is === 'Err') {
      const code = apiFailureCode(answer.failure);
      log.info(`Client config read failed (${code}); keeping ${current.source} values.`);
      return (this.current = current.copy({ failure: answer.failure }));
    }
    const hash = clientConfigHash(answer.value);
    const isKnown = hash === current.hash;
    const config = isKnown ? current.config : readClientConfig(answer.value);
    return (this.current = current.copy({ config, hash, at: now, source: 'network' }));
  }
}

const clientConfigStoreProvider = provider(
  'clientConfigStoreProvider',
  (ref) => new ClientConfigStore(ref.watch(apiClientProvider), ref.watch(clockProvider)),
);

class ClientConfigController extends Notifier<ClientConfigSnapshot> {
  build(): ClientConfigSnapshot {
    const { ref } = this;
    ref.onDispose(onResume(() => void this.refresh()));
    void this.refresh();
    return ref.watch(clientConfigStoreProvider).current;
  }

  async refresh(): Promise<void> {
    const { ref } = this;
    ref.set(await ref.read(clientConfigStoreProvider).read());
  }
}

export const clientConfigControllerProvider = provider(
  'clientConfigControllerProvider',
  controller(() => new ClientConfigController()),
);

/** Tells its watchers only when a value has changed. */
export const clientConfigProvider = provider('clientConfigProvider', (ref) =>
  ref.watch(clientConfigControllerProvider, (snapshot) => snapshot.config),
);
