import { appLog } from '../platform/log';
import { secureStoreProvider, type SecureStore } from '../platform/secure-store';
import { provider } from '../state/provider';

/** Where the session token is. None of the operations throws. */
export interface TokenStore {
  read(): Promise<string | null>;
  write(token: string): Promise<void>;
  /** Only while the old token is still in force: a renewal must not undo a sign-out. */
  replace(old: string, token: string): Promise<boolean>;
  clear(): Promise<void>;
}

const key = 'velunkora_token';

/** Keeps the token encrypted. What it has in memory counts, also when the device cannot store it. */
export class SecureTokenStore implements TokenStore {
  private token: string | null = null;
  private isLoaded = false;

  constructor(private readonly store: SecureStore) {}

  async read(): Promise<string | null> {
    if (this.isLoaded) return this.token;
    const stored = await this.load();
    if (!this.isLoaded) this.keep(stored);
    return this.token;
  }

  async write(token: string): Promise<void> {
    this.keep(token);
    try {
      await this.store.write(key, token);
    } catch (error) {
      appLog.severe('Could not persist the session token', error);
    }
  }

  async replace(old: string, token: string): Promise<boolean> {
    if (this.token !== old) return false;
    await this.write(token);
    return this.token === token;
  }

  async clear(): Promise<void> {
    this.keep(null);
    await this.delete();
  }

  /** Another window has signed somebody in or out: what the device keeps counts again. */
  async reload(): Promise<string | null> {
    const before = this.token;
    const stored = await this.load();
    if (this.token === before) this.keep(stored);
    return this.token;
  }

  private keep(token: string | null): void {
    this.token = token;
    this.isLoaded = true;
  }

  private async load(): Promise<string | null> {
    try {
      return await this.store.read(key);
    } catch (error) {
      appLog.warning('Secure token unreadable, clearing it', error);
      // A token written meanwhile is a good one.
      if (!this.isLoaded) await this.delete();
      return null;
    }
  }

  private async delete(): Promise<void> {
    try {
      await this.store.delete(key);
    } catch (error) {
      appLog.warning('Could not delete the session token', error);
    }
  }
}

export class InMemoryTokenStore implements TokenStore {
  private token: string | null = null;

  read = async (): Promise<string | null> => this.token;
  write = async (token: string): Promise<void> => {
    this.token = token;
  };
  replace = async (old: string, token: string): Promise<boolean> => {
    const isInForce = this.token === old;
    if (isInForce) this.token = token;
    return isInForce;
  };
  clear = async (): Promise<void> => {
    this.token = null;
  };
}

export const tokenStoreProvider = provider(
  'tokenStoreProvider',
  (ref) => new SecureTokenStore(ref.watch(secureStoreProvider)),
);
