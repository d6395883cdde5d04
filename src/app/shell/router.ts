import { sessionProvider } from '../../core/account/session';
import { branchRoots, places, to } from '../../core/places';
import { popOrGoHome } from '../../core/practice/navigation';
import { bindBrowser } from '../../core/router/browser';
import { layersProvider } from '../../core/router/layers';
import { Router } from '../../core/router/router';
import { mustOverride } from '../../core/state/missing-override';
import { provider } from '../../core/state/provider';
import type { Ref } from '../../core/state/ref';
import { redirectFor, RememberedPath } from './redirect';

export const navSignedIn = provider('navSignedIn', (ref) =>
  ref.watch(sessionProvider, (session) => session.is === 'active'),
);

/** Where the application was opened. */
export const launchLocationProvider = provider<string>(
  'launchLocationProvider',
  mustOverride('launchLocation'),
);

export const routerProvider = provider('router', (ref) =>
  routerAt(ref, ref.read(launchLocationProvider)),
);

/** The pages of an application that was opened at a location, in step with the session and the browser. */
export function routerAt(ref: Ref, location: string): Router {
  const remembered = new RememberedPath();
  const redirect = (path: string) => redirectFor(path, ref.read(navSignedIn), remembered);
  const router = new Router(
    { places, roots: branchRoots, redirect, layers: ref.read(layersProvider) },
    location,
  );
  ref.onDispose(bindBrowser(router));
  ref.listen(navSignedIn, (isSignedIn) => {
    router.refresh();
    // Nothing was remembered: who has just signed in goes on where they were.
    if (isSignedIn && router.location === to('/auth/login')) popOrGoHome(router);
  });
  return router;
}
