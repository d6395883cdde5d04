import type { UiLocale } from '../models/account';
import type { Interceptor } from './engine';
import type { TokenStore } from './token-store';

/** Which build asks, so that the server can tell old ones. */
export interface BuildIdentity {
  readonly platform: string;
  readonly buildNumber: number;
}

export const addClientHeaders = (identity: () => BuildIdentity): Interceptor => ({
  before({ headers }) {
    const { platform, buildNumber } = identity();
    headers.set('X-Client-Platform', platform);
    headers.set('X-Client-Version', String(buildNumber));
  },
});

export const addLocaleHeaders = (locale: () => UiLocale): Interceptor => ({
  before({ headers }) {
    headers.set('x-ui-locale', locale());
    headers.set('Accept-Language', locale());
  },
});

export const bearer = 'Bearer ';

export const attachBearerToken = (tokens: TokenStore): Interceptor => ({
  async before({ flags, headers }) {
    if (flags.anonymous) return headers.delete('Authorization');
    const token = await tokens.read();
    if (token) headers.set('Authorization', bearer + token);
  },
});
