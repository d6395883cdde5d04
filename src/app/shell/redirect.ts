import { to } from '../../core/places';
import { matchesPathPrefix } from './paths';

/** What only learners with an account can use. */
const protectedPrefixes = [
  '/learn/grammar',
  '/juku',
  '/friends',
  '/collection',
  '/daily-claim',
  '/notifications',
  '/settings',
];

export const isProtectedPath = (path: string): boolean =>
  protectedPrefixes.some((prefix) => matchesPathPrefix(path, prefix));

/** The first protected path that a guest has asked for. */
export class RememberedPath {
  private path: string | null = null;

  rememberPath(path: string): void {
    this.path ??= path;
  }

  takeRememberedPath(): string | null {
    const { path } = this;
    this.path = null;
    return path;
  }
}

/**
 * Sends a guest who wants what needs an account to sign-in, and afterwards to where they wanted to
 * go. Undefined: the path may be shown.
 */
export function redirectFor(
  path: string,
  isSignedIn: boolean,
  remembered: RememberedPath,
): string | undefined {
  if (!isSignedIn) {
    if (!isProtectedPath(path)) return undefined;
    remembered.rememberPath(path);
    return to('/auth/login');
  }
  const wanted = remembered.takeRememberedPath();
  return wanted && path.startsWith('/auth/') ? wanted : undefined;
}
