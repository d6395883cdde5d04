/** Values by key, in a database of the browser. It is made when it is first used. */
export class KeyedDatabase {
  private opened: Promise<IDBDatabase> | null = null;

  constructor(
    private readonly name: string,
    private readonly store: string,
  ) {}

  /** Making it takes longer than asking this. */
  async exists(): Promise<boolean> {
    if (this.opened) return true;
    return (await indexedDB.databases()).some(({ name }) => name === this.name);
  }

  async run<T>(mode: IDBTransactionMode, act: (store: IDBObjectStore) => IDBRequest): Promise<T> {
    const transaction = (await this.open()).transaction(this.store, mode);
    const request = act(transaction.objectStore(this.store));
    transaction.commit(); // a page that is left before that, and kept, would hold up the next one in Safari
    return new Promise((resolve, reject) => {
      transaction.oncomplete = () => resolve(request.result as T);
      transaction.onerror = transaction.onabort = () => reject(asError(transaction.error));
    });
  }

  /** The browser may close it, as when the learner clears the site's data; then it is opened anew. */
  private open(): Promise<IDBDatabase> {
    const reopen = () => (this.opened = null);
    this.opened ??= openDatabase(this.name, this.store, reopen);
    this.opened.catch(reopen);
    return this.opened;
  }
}

function openDatabase(name: string, store: string, closed: () => void): Promise<IDBDatabase> {
  const request = indexedDB.open(name, 1);
  request.onupgradeneeded = () => request.result.createObjectStore(store);
  return new Promise((resolve, reject) => {
    request.onsuccess = () => {
      request.result.onclose = closed;
      resolve(request.result);
    };
    request.onerror = () => reject(asError(request.error));
  });
}

const asError = (error: DOMException | null) => error ?? new Error('The database failed.');
