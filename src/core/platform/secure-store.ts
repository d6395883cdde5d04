import { provider } from '../state/provider';

/** Texts that only this application on this device can read. The operations may throw. */
export interface SecureStore {
  read(key: string): Promise<string | null>;
  write(key: string, text: string): Promise<void>;
  delete(key: string): Promise<void>;
}

const database = 'velunkora-secure';
const entries = 'entries';
const keyName = 'key';

interface Sealed {
  readonly iv: Uint8Array<ArrayBuffer>;
  readonly data: ArrayBuffer;
}

/** Encrypts with a key that the browser keeps and never hands out, not even to this code. */
export class BrowserSecureStore implements SecureStore {
  private opened: Promise<IDBDatabase> | null = null;
  private last: Promise<unknown> = Promise.resolve();

  read(key: string): Promise<string | null> {
    return this.inOrder(() => this.decrypt(key));
  }

  write(key: string, text: string): Promise<void> {
    return this.inOrder(() => this.encrypt(key, text));
  }

  delete(key: string): Promise<void> {
    return this.inOrder(() => this.run('readwrite', (store) => store.delete(key)));
  }

  /** Encrypting takes a while: a text that is deleted meanwhile must not come back. */
  private inOrder<T>(run: () => Promise<T>): Promise<T> {
    const result = this.last.then(run);
    this.last = result.catch(() => {});
    return result;
  }

  private async decrypt(key: string): Promise<string | null> {
    if (!(await this.exists())) return null;
    const sealed = await this.run<Sealed | undefined>('readonly', (store) => store.get(key));
    if (!sealed) return null;
    const { iv, data } = sealed;
    const clear = await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, await this.key(), data);
    return new TextDecoder().decode(clear);
  }

  private async encrypt(key: string, text: string): Promise<void> {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const clear = new TextEncoder().encode(text);
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await this.key(), clear);
    await this.run('readwrite', (store) => store.put({ iv, data } satisfies Sealed, key));
  }

  private async key(): Promise<CryptoKey> {
    const stored = await this.run<CryptoKey | undefined>('readonly', (store) => store.get(keyName));
    if (stored) return stored;
    const algorithm = { name: 'AES-GCM', length: 256 };
    const made = await crypto.subtle.generateKey(algorithm, false, ['encrypt', 'decrypt']);
    // Another tab may have made one in the meantime: the first one stored counts for all.
    await this.run('readwrite', (store) => store.add(made, keyName)).catch(() => {});
    return (
      (await this.run<CryptoKey | undefined>('readonly', (store) => store.get(keyName))) ?? made
    );
  }

  /** Asked first, since making it takes longer: a guest has none, and the first page waits for the answer. */
  private async exists(): Promise<boolean> {
    if (this.opened) return true;
    return (await indexedDB.databases()).some(({ name }) => name === database);
  }

  /** The browser may close it, as when the learner clears the site's data; then it is opened anew. */
  private open(): Promise<IDBDatabase> {
    const reopen = () => (this.opened = null);
    this.opened ??= openDatabase(reopen);
    this.opened.catch(reopen);
    return this.opened;
  }

  private async run<T>(
    mode: IDBTransactionMode,
    act: (store: IDBObjectStore) => IDBRequest,
  ): Promise<T> {
    const transaction = (await this.open()).transaction(entries, mode);
    const request = act(transaction.objectStore(entries));
    return new Promise((resolve, reject) => {
      transaction.oncomplete = () => resolve(request.result as T);
      transaction.onerror = transaction.onabort = () => reject(asError(transaction.error));
    });
  }
}

function openDatabase(closed: () => void): Promise<IDBDatabase> {
  const request = indexedDB.open(database, 1);
  request.onupgradeneeded = () => request.result.createObjectStore(entries);
  return new Promise((resolve, reject) => {
    request.onsuccess = () => {
      request.result.onclose = closed;
      resolve(request.result);
    };
    request.onerror = () => reject(asError(request.error));
  });
}

const asError = (error: DOMException | null) => error ?? new Error('The secure store failed.');

export const secureStoreProvider = provider<SecureStore>(
  'secureStoreProvider',
  () => new BrowserSecureStore(),
);
