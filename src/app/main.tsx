import '../core/design/base.css';
import { StrictMode, type ReactNode } from 'react';
import { createRoot } from 'react-dom/client';

import { reportCrash } from '../core/data/telemetry/crash-handler';
import { appLog } from '../core/platform/log';
import { ProviderScope } from '../core/state/react';
import { EnvConfigError, resolveAppEnv } from '../core/system/environment';
import { FailedStart } from './failed-start';
import { MisconfiguredApp } from './misconfigured-app';
import { registerServiceWorker } from './register-service-worker';
import { RootApp } from './root-app';
import { start } from './start';

const element = document.getElementById('root');
if (element) {
  const root = createRoot(element, {
    onCaughtError: (error) => reportCrash(error, 'page', false),
    // Pages catch their own faults. After any other React takes everything away.
    onUncaughtError(error) {
      appLog.severe('The application could not be shown.', error);
      reportCrash(error, 'application', true);
      root.render(<FailedStart error={error} />);
    },
  });
  root.render(await firstView());
}

async function firstView(): Promise<ReactNode> {
  try {
    const { FLAVOR: flavor, API_BASE_URL: apiBaseUrl, WEB_BASE_URL: webBaseUrl } = import.meta.env;
    const container = await start(resolveAppEnv({ flavor, apiBaseUrl, webBaseUrl }));
    registerServiceWorker(container);
    // The Japanese faces are large: the first page does not wait for the list of their slices.
    void import('../core/design/type/japanese-fonts');
    return (
      <StrictMode>
        <ProviderScope container={container}>
          <RootApp />
        </ProviderScope>
      </StrictMode>
    );
  } catch (error) {
    if (error instanceof EnvConfigError) return <MisconfiguredApp message={error.message} />;
    appLog.severe('The start failed.', error);
    return <FailedStart error={error} />;
  }
}
