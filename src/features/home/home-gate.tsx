import { sessionProvider } from '../../core/account/session';
import { PageFrame } from '../../core/design/components/page-frame';
import { lazyScreen } from '../../core/router/lazy-screen';
import { useWatch } from '../../core/state/react';

// Nobody needs both at the start.
const HomeScreen = lazyScreen(async () => (await import('./home-screen')).HomeScreen);
const GuestLandingPage = lazyScreen(
  async () => (await import('./landing/guest-landing-page')).GuestLandingPage,
);

/** The code of what `HomeGate` shows. */
export const loadHome = (isLearner: boolean) => (isLearner ? HomeScreen : GuestLandingPage).load();

/** What is at "/": the learner's day, or for a guest what there is to gain here. */
export function HomeGate() {
  const is = useWatch(sessionProvider, (session) => session.is);
  if (is === 'active') return <HomeScreen />;
  // A learner whom the server has not confirmed yet is not to be asked to create an account.
  return is === 'resolving' ? <PageFrame>{null}</PageFrame> : <GuestLandingPage />;
}
