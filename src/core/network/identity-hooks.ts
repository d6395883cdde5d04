import type { UiLocale } from '../models/account';
import type { Hook } from './engine';

/** Which build asks, so that the server can tell old ones. */
export const clientHeaders = (
  identity: () => { readonly platform: string; readonly buildNumber: number },
): Hook => ({
  before({ headers }) {
    const { platform, buildNumber } = identity();
    headers.set('X-Client-Platform', platform);
    headers.set('X-Client-Version', String(buildNumber));
  },
});

export const localeHeaders = (locale: () => UiLocale): Hook => ({
  before({ headers }) {
    headers.set('x-ui-locale', locale());
    headers.set('Accept-Language', locale());
  },
});
