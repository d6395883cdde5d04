import { trimmedOrNull, urlOrNull } from '../records/json/values';

const here = 'https://here.invalid';

/** A path of this application, from outside; null for whatever a browser would take elsewhere. */
export function readInAppLink(value: unknown): string | null {
  const link = trimmedOrNull(value);
  const url = link?.startsWith('/') ? urlOrNull(link, here) : null;
  // Browsers read "/\host" and "/.//host" as "//host" sooner or later.
  return url?.origin === here && !url.pathname.startsWith('//') ? link : null;
}
