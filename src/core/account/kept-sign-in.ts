import { tokenStoreProvider, type SecureTokenStore } from '../network/token-store';
import { appLog } from '../platform/log';
import { secureStoreProvider, type SecureStore } from '../platform/secure-store';
import { provider } from '../state/provider';
import { readAccount, type Account } from './account';

const accountKey = 'velunkora_account';

/** Somebody is signed in; without the account when the server has not confirmed it yet. */
interface Kept {
  readonly account: Account | null;
}

/**
 * What the device keeps of a sign-in: the token, and the account that the server last confirmed, so
 * that a learner who is signed in stays so without a connection. The account goes with its token.
 * Every operation hands all its changes to the store at once, which carries them out in order.
 */
export class KeptSignIn {
  constructor(
    private readonly tokens: SecureTokenStore,
    private readonly store: SecureStore,
  ) {}

  async read(): Promise<Kept | null> {
    return (await this.tokens.read()) ? { account: await this.readAccount() } : null;
  }

  /** After another window has changed it. The token in use changes last, together with the answer. */
  async reload(): Promise<Kept | null> {
    const account = await this.readAccount();
    return (await this.tokens.reload()) ? { account } : null;
  }

  async begin(token: string): Promise<void> {
    await Promise.all([this.deleteAccount(), this.tokens.write(token)]);
  }

  /** Takes the account as the server wrote it. */
  async confirm(data: unknown): Promise<void> {
    try {
      await this.store.write(accountKey, JSON.stringify(data));
    } catch (error) {
      appLog.warning('Could not keep the account', error);
    }
  }

  async end(): Promise<void> {
    await Promise.all([this.tokens.clear(), this.deleteAccount()]);
  }

  private async readAccount(): Promise<Account | null> {
    try {
      const text = await this.store.read(accountKey);
      return text === null ? null : readAccount(JSON.parse(text));
    } catch (error) {
      appLog.warning('The last account is unreadable', error);
      return null;
    }
  }

  private async deleteAccount(): Promise<void> {
    try {
      await this.store.delete(accountKey);
    } catch (error) {
      appLog.warning('Could not delete the account', error);
    }
  }
}

export const keptSignInProvider = provider(
  'keptSignInProvider',
  (ref) => new KeptSignIn(ref.watch(tokenStoreProvider), ref.watch(secureStoreProvider)),
);
