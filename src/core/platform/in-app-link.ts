import { trimmedOrNull } from '../records/json/values';

const here = 'https://here.invalid';

/** A path of this application, from outside; null for whatever a browser would take elsewhere. */
export function readInAppLink(value: unknown): string | null {
  const link = trimmedOrNull(value);
  if (!link?.startsWith('/') || !URL.canParse(link, here)) return null;
  // Browsers read "/\host" and "/.//host" as "//host" sooner or later.
  const { origin, pathname } = new URL(link, here);
  return origin === here && !pathname.startsWith('//') ? link : null;
}
