import { jsonObjectOrNull, readJsonDouble } from '../records/json/values';
import type { Time } from '../records/time';

/** When a token began and when it ends, as far as it says so. */
export interface TokenClaims {
  readonly iat: Time | null;
  readonly exp: Time | null;
}

export function readTokenClaims(token: string): TokenClaims {
  try {
    const part = (token.split('.')[1] ?? '').replaceAll('-', '+').replaceAll('_', '/');
    const claims = jsonObjectOrNull(JSON.parse(atob(part))) ?? {};
    return { iat: timeOfSeconds(claims.iat), exp: timeOfSeconds(claims.exp) };
  } catch {
    return { iat: null, exp: null };
  }
}

/** From half of its life on; in the last day where it does not say when it began. */
export function tokenNeedsRenewal({ iat, exp }: TokenClaims, now: Time): boolean {
  if (exp === null) return true;
  if (iat !== null && exp > iat) return now >= iat + (exp - iat) / 2;
  return exp - now <= 24 * 3_600_000;
}

function timeOfSeconds(value: unknown): Time | null {
  const seconds = readJsonDouble(value);
  return seconds === null ? null : Math.round(seconds * 1000);
}
