import { placeAt, to } from '../../core/places';

/** Whether only learners with an account may see what the path leads to. */
export const isProtectedPath = (path: string): boolean => placeAt(path)?.forLearners ?? false;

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
