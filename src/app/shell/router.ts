import { sessionProvider } from '../../core/account/session';
import { branchRoots, places, to } from '../../core/places';
import { Router } from '../../core/router/router';
import { mustOverride } from '../../core/state/missing-override';
import { provider } from '../../core/state/provider';
import { SignInRedirect } from './redirect';

export const navSignedIn = provider('navSignedIn', (ref) =>
  ref.watch(sessionProvider, (session) => session.is === 'active'),
);

/** Where the application was opened. */
export const launchLocationProvider = provider<string>(
  'launchLocationProvider',
  mustOverride('launchLocation'),
);

export const routerProvider = provider('router', (ref) => {
  const { redirectFor } = new SignInRedirect(() => ref.read(navSignedIn));
  const settings = { places, roots: branchRoots, redirect: redirectFor };
  const router = new Router(settings, ref.read(launchLocationProvider));
  ref.listen(navSignedIn, (isSignedIn) => {
    router.refresh();
    if (isSignedIn && router.location === to('/auth/login')) router.go(to('/'));
  });
  return router;
});
