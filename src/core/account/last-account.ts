import { appLog } from '../platform/log';
import { secureStoreProvider, type SecureStore } from '../platform/secure-store';
import { provider } from '../state/provider';
import { readAccount, type Account } from './account';

const key = 'velunkora_account';

/**
 * Remembers the account that the server last confirmed, so that a learner who is signed in stays so
 * without a connection. It lies beside the token, and goes with it.
 */
export class LastAccount {
  constructor(private readonly store: SecureStore) {}

  async read(): Promise<Account | null> {
    try {
      const text = await this.store.read(key);
      return text === null ? null : readAccount(JSON.parse(text));
    } catch (error) {
      appLog.warning('The last account is unreadable', error);
      return null;
    }
  }

  async write(data: unknown): Promise<void> {
    try {
      await this.store.write(key, JSON.stringify(data));
    } catch (error) {
      appLog.warning('Could not keep the account', error);
    }
  }

  async clear(): Promise<void> {
    try {
      await this.store.delete(key);
    } catch (error) {
      appLog.warning('Could not delete the account', error);
    }
  }
}

export const lastAccountProvider = provider(
  'lastAccountProvider',
  (ref) => new LastAccount(ref.watch(secureStoreProvider)),
);
