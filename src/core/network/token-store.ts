/** Where the session token is. None of the operations throws. */
export interface TokenStore {
  read(): Promise<string | null>;
  write(token: string): Promise<void>;
  /** Only while the old token is still in force: a renewal must not undo a sign-out. */
  replace(old: string, token: string): Promise<boolean>;
  clear(): Promise<unknown>;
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
