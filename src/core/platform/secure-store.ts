import { provider } from '../state/provider';
import { KeyedDatabase } from './keyed-database';

/** Texts that only this application on this device can read. The operations may throw. */
export interface SecureStore {
  read(key: string): Promise<string | null>;
  write(key: string, text: string): Promise<void>;
  delete(key: string): Promise<void>;
}

const keyName = 'key';

interface Sealed {
  readonly iv: Uint8Array<ArrayBuffer>;
  readonly data: ArrayBuffer;
}

/** Encrypts with a key that the browser keeps and never hands out, not even to this code. */
export class BrowserSecureStore implements SecureStore {
  private readonly entries = new KeyedDatabase('velunkora-secure', 'entries');
  private last: Promise<unknown> = Promise.resolve();

  read(key: string): Promise<string | null> {
    return this.inOrder(() => this.decrypt(key));
  }

  write(key: string, text: string): Promise<void> {
    return this.inOrder(() => this.encrypt(key, text));
  }

  delete(key: string): Promise<void> {
    return this.inOrder(() => this.entries.run('readwrite', (store) => store.delete(key)));
  }

  /** Encrypting takes a while: a text that is deleted meanwhile must not come back. */
  private inOrder<T>(run: () => Promise<T>): Promise<T> {
    const result = this.last.then(run);
    this.last = result.catch(() => {});
    return result;
  }

  private async decrypt(key: string): Promise<string | null> {
    // A guest has none, and the first page waits for the answer.
    if (!(await this.entries.exists())) return null;
    const sealed = await this.entries.run<Sealed | undefined>('readonly', (store) =>
      store.get(key),
    );
    if (!sealed) return null;
    const { iv, data } = sealed;
    const clear = await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, await this.key(), data);
    return new TextDecoder().decode(clear);
  }

  private async encrypt(key: string, text: string): Promise<void> {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const clear = new TextEncoder().encode(text);
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await this.key(), clear);
    await this.entries.run('readwrite', (store) => store.put({ iv, data } satisfies Sealed, key));
  }

  private async key(): Promise<CryptoKey> {
    const stored = await this.entries.run<CryptoKey | undefined>('readonly', (store) =>
      store.get(keyName),
    );
    if (stored) return stored;
    const algorithm = { name: 'AES-GCM', length: 256 };
    const made = await crypto.subtle.generateKey(algorithm, false, ['encrypt', 'decrypt']);
    // Another tab may have made one in the meantime: the first one stored counts for all.
    await this.entries.run('readwrite', (store) => store.add(made, keyName)).catch(() => {});
    return (
      (await this.entries.run<CryptoKey | undefined>('readonly', (store) => store.get(keyName))) ??
      made
    );
  }
}

export const secureStoreProvider = provider<SecureStore>(
  'secureStoreProvider',
  () => new BrowserSecureStore(),
);
