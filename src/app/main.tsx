import '../core/design/base.css';
import { StrictMode, type ReactNode } from 'react';
import { createRoot } from 'react-dom/client';

import { lastAccountIdOn } from '../core/account/last-account';
import { sessionProvider } from '../core/account/session';
import { reportCrash } from '../core/data/telemetry/crash-handler';
import { ignoreLatePresses } from '../core/design/late-presses';
import { appLog } from '../core/platform/log';
import { prefsProvider } from '../core/platform/prefs';
import type { Container } from '../core/state/container';
import { ProviderScope } from '../core/state/react';
import { EnvConfigError, resolveAppEnv } from '../core/system/environment';
import { loadHome } from '../features/home/home-gate';
import { FailedStart } from './failed-start';
import { registerServiceWorker } from './register-service-worker';
import { RootApp } from './root-app';
import { launchLocationProvider } from './shell/router';
import { start } from './start';

const element = document.getElementById('root');
if (element) {
  ignoreLatePresses();
  const root = createRoot(element, {
    onCaughtError: (error) => reportCrash(error, 'page', false),
    // Pages catch their own faults. After any other React takes everything away.
    onUncaughtError(error) {
      appLog.severe('The application could not be shown.', error);
      reportCrash(error, 'application', true);
      root.render(<FailedStart error={error} />);
      giveUp();
    },
  });
  // Not with a top-level `await`: what is imported meanwhile may wait for this file in turn.
  void firstView().then((view) => root.render(view));
}

async function firstView(): Promise<ReactNode> {
  try {
    const { FLAVOR: flavor, API_BASE_URL: apiBaseUrl, WEB_BASE_URL: webBaseUrl } = import.meta.env;
    const container = await start(resolveAppEnv({ flavor, apiBaseUrl, webBaseUrl }));
    await loadFirstPage(container);
    void firstPicture().then(() => {
      registerServiceWorker(container);
      // The Japanese faces are large: even the list of their slices takes time to read.
      void import('../core/design/type/japanese-fonts');
    });
    return (
      <StrictMode>
        <ProviderScope container={container}>
          <RootApp />
        </ProviderScope>
      </StrictMode>
    );
  } catch (error) {
    giveUp();
    if (error instanceof EnvConfigError) {
      const { MisconfiguredApp } = await import('./misconfigured-app');
      return <MisconfiguredApp message={error.message} />;
    }
    appLog.severe('The start failed.', error);
    return <FailedStart error={error} />;
  }
}

/** Then `blank-page.js` looks for a mended version: it works whatever is wrong with this one. */
function giveUp(): void {
  dispatchEvent(new Event('givenup'));
}

/**
 * The first page is drawn once: for who is signed in, not for a guest who turns out to be somebody, and
 * with its code. If that is missing, the page says so.
 */
async function loadFirstPage(container: Container): Promise<void> {
  const isHome = container.read(launchLocationProvider) === '/';
  const load = async (isLearner: boolean) => isHome && loadHome(isLearner).catch(() => {});
  const { restored } = container.control(sessionProvider);
  // Mostly it is who was here last. Their page does not wait until the device has said so.
  void load(lastAccountIdOn(container.read(prefsProvider)) !== null);
  await restored;
  await load(container.read(sessionProvider).is === 'active');
}

/** What the learner sees first does not compete with what can come later. */
function firstPicture(): Promise<void> {
  return new Promise((drawn) => {
    const observer = new PerformanceObserver((list) => {
      if (list.getEntriesByName('first-contentful-paint').length === 0) return;
      observer.disconnect();
      drawn();
    });
    observer.observe({ type: 'paint', buffered: true });
  });
}
