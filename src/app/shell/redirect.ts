import { matchesPathPrefix } from './paths';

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

/** Sends a guest who wants what needs an account to sign-in, and afterwards to where they wanted to go. */
export class SignInRedirect {
  /** The first protected path that a guest has asked for. */
  private remembered: string | null = null;

  constructor(private readonly isSignedIn: () => boolean) {}

  redirectFor = (path: string): string | undefined => {
    if (!this.isSignedIn()) {
      if (!isProtectedPath(path)) return undefined;
      this.remembered ??= path;
      return '/auth/login';
    }
    const wanted = this.remembered;
    this.remembered = null;
    return wanted && path.startsWith('/auth/') ? wanted : undefined;
  };
}
