import { ApiClient } from '../network/client';
import type { Fetch } from '../network/engine';
import { clockProvider } from '../platform/clock';
import { networkClassProvider } from '../platform/connectivity';
import { connectionProvider } from '../platform/online';
import { prefsProvider } from '../platform/prefs';
import { readJsonDoubleOrZero } from '../records/json/values';
import { mustOverride } from '../state/missing-override';
import { provider } from '../state/provider';
import { keptSignInProvider } from './kept-sign-in';
import { localeControllerProvider } from './locale';

/** Which build this is, for the server and for support. */
export interface ClientIdentity {
  readonly platform: string;
  readonly buildNumber: number;
  readonly version: string;
  readonly packageName: string;
}

export const clientIdentityProvider = provider<ClientIdentity>(
  'clientIdentityProvider',
  mustOverride('clientIdentity'),
);

/** Where the server is, and whether to write down every exchange. */
interface ApiSettings {
  readonly baseUrl: string;
  readonly isVerbose: boolean;
}

export const apiSettingsProvider = provider<ApiSettings>(
  'apiSettingsProvider',
  mustOverride('apiSettings'),
);

export const fetchProvider = provider<Fetch>(
  'fetchProvider',
  () => (address, init) => fetch(address, init),
);

/** Without a connection only an earlier run can tell how wrong the device's clock is. */
const serverClockKey = 'velunkora_server_clock';

export const apiClientProvider = provider('apiClientProvider', (ref) => {
  const clock = ref.watch(clockProvider);
  const client = new ApiClient({
    ...ref.watch(apiSettingsProvider),
    clock,
    fetch: ref.watch(fetchProvider),
    tokens: ref.watch(keptSignInProvider),
    identity: () => ref.read(clientIdentityProvider),
    locale: () => ref.read(localeControllerProvider).locale,
    isOnline: () => ref.read(networkClassProvider) !== 'none',
    onExchange: (isReached) => ref.control(connectionProvider).tell(isReached),
  });
  const prefs = ref.watch(prefsProvider);
  const { offset, time } = prefs.readJson(serverClockKey) ?? {};
  const before = { offset: readJsonDoubleOrZero(offset), time: readJsonDoubleOrZero(time) };
  client.skew.resume(before, clock.now());
  client.skew.onLearned = (learned) => prefs.writeJson(serverClockKey, { ...learned });
  // The server answers in the language of the interface.
  const forget = () => client.invalidateCachedPath('');
  ref.listen(localeControllerProvider, forget, ({ locale }) => locale);
  return client;
});
