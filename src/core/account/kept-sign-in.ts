import type { TokenStore } from '../network/token-store';
import { appLog } from '../platform/log';
import { secureStoreProvider, type SecureStore } from '../platform/secure-store';
import { takeTurnProvider, turnsOfOneWindow, type TakeTurn } from '../platform/turns';
import { jsonOrNull } from '../records/json/parse';
import { mapOrEmpty, stringOrNull } from '../records/json/values';
import { newUuid } from '../records/uuid';
import { provider } from '../state/provider';
import { readAccount, type Account } from './account';

/** Somebody is signed in; without the account when the server has not confirmed it yet. */
export interface Kept {
  readonly account: Account | null;
}

interface Entry {
  /** Stays the same when the token is renewed. */
  readonly signInId: string;
  readonly token: string;
  /** As the server last wrote it. */
  readonly account: unknown;
}

const key = 'velunkora_token';
/** Earlier versions kept the account apart from its token. */
const oldAccountKey = 'velunkora_account';

/**
 * What the device keeps of a sign-in, encrypted: the token, and the account that the server last
 * confirmed, so that a learner who is signed in stays so without a connection. Both are one entry:
 * windows that sign in at once can never leave the account of one learner with the token of another.
 * What is in memory counts, also when the device cannot store it. None of the operations throws.
 */
export class KeptSignIn implements TokenStore {
  private entry: Entry | null = null;
  private isLoaded = false;

  constructor(
    private readonly store: SecureStore,
    private readonly takeTurn: TakeTurn = turnsOfOneWindow(),
  ) {}

  async read(): Promise<string | null> {
    if (!this.isLoaded) {
      const stored = await this.load();
      if (!this.isLoaded) this.keep(stored);
    }
    return this.entry?.token ?? null;
  }

  async find(): Promise<Kept | null> {
    await this.read();
    return keptOf(this.entry);
  }

  /**
   * Another window has signed somebody in or out. Only when the returned function is called does the
   * device's word count here again: until then all that leaves has the token of who is here.
   */
  async reload(): Promise<() => Kept | null> {
    const before = this.entry?.signInId;
    const stored = await this.load();
    return () => {
      if (this.entry?.signInId === before) this.keep(stored);
      return keptOf(this.entry);
    };
  }

  /** Begins a sign-in. */
  async write(token: string): Promise<void> {
    const entry = { signInId: newUuid(), token, account: null };
    this.keep(entry);
    await this.alone(() => this.persist(entry));
  }

  async replace(old: string, token: string): Promise<boolean> {
    if (this.entry?.token !== old) return false;
    await this.update({ token });
    return this.entry?.token === token;
  }

  /** Takes the account as the server wrote it. */
  confirm(account: unknown): Promise<void> {
    return this.update({ account });
  }

  /** False when another window has signed somebody in since: they stay. */
  clear(): Promise<boolean> {
    const { entry } = this;
    this.keep(null);
    return this.alone(async () => {
      const stored = entry && (await this.load());
      if (stored && stored.signInId !== entry.signInId) return false;
      await this.delete();
      return true;
    });
  }

  /** Between a look at what is stored and what follows from it, no other window may sign anybody in. */
  private alone<T>(work: () => Promise<T>): Promise<T> {
    return this.takeTurn('sign-in', work);
  }

  private keep(entry: Entry | null): void {
    this.entry = entry;
    this.isLoaded = true;
  }

  /** What another window has stored since, or deleted, stays as it is. */
  private async update(changes: Partial<Entry>): Promise<void> {
    if (!this.entry) return;
    this.entry = { ...this.entry, ...changes };
    await this.alone(async () => {
      const stored = await this.load();
      if (this.entry && stored?.signInId === this.entry.signInId) await this.persist(this.entry);
    });
  }

  private async persist(entry: Entry): Promise<void> {
    try {
      await this.store.write(key, JSON.stringify(entry));
    } catch (error) {
      appLog.severe('Could not persist the session token', error);
    }
  }

  private async load(): Promise<Entry | null> {
    try {
      const text = await this.store.read(key);
      if (text === null) return null;
      return text.startsWith('{') ? readEntry(text) : await this.convert(text);
    } catch (error) {
      appLog.warning('Secure token unreadable, clearing it', error);
      // One that was written meanwhile is a good one.
      if (!this.isLoaded) await this.delete();
      return null;
    }
  }

  private async convert(token: string): Promise<Entry> {
    const account = jsonOrNull((await this.store.read(oldAccountKey).catch(() => null)) ?? '');
    // The token makes it the same sign-in for every window that converts it.
    const entry = { signInId: token, token, account };
    await Promise.all([this.persist(entry), this.store.delete(oldAccountKey)]);
    return entry;
  }

  private async delete(): Promise<void> {
    try {
      await this.store.delete(key);
    } catch (error) {
      appLog.warning('Could not delete the session token', error);
    }
  }
}

function readEntry(text: string): Entry {
  const { signInId, token, account } = mapOrEmpty(jsonOrNull(text));
  const [id, secret] = [stringOrNull(signInId), stringOrNull(token)];
  if (!id || !secret) throw new Error('The entry is incomplete.');
  return { signInId: id, token: secret, account };
}

function keptOf(entry: Entry | null): Kept | null {
  if (!entry) return null;
  try {
    return { account: entry.account ? readAccount(entry.account) : null };
  } catch (error) {
    appLog.warning('The last account is unreadable', error);
    return { account: null };
  }
}

export const keptSignInProvider = provider(
  'keptSignInProvider',
  (ref) => new KeptSignIn(ref.watch(secureStoreProvider), ref.watch(takeTurnProvider)),
);
