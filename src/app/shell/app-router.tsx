import { createElement, type ComponentType } from 'react';

import { useSystemBarColor } from '../../core/design/system-bar';
import { AppPage } from '../../core/design/theme/theme-scope';
import type { Pattern } from '../../core/places';
import { RouterScope, usePageShown } from '../../core/router/context';
import type { Page } from '../../core/router/page';
import type { At } from '../../core/router/places';
import { RouterView } from '../../core/router/view';
import { useWatch } from '../../core/state/react';
import { NotificationHost } from '../notification-host';
import { AppShell } from './app-shell';
import { NotFoundPage } from './not-found-page';
import { PageBoundary } from './page-boundary';
import { lookOf } from './paths';
import { routerProvider } from './router';
import { screens } from './screens';
import { SharedTextListener } from './shared-text-listener';

/** All pages of the application, in step with the address bar and the back button. */
export function AppRouter() {
  const router = useWatch(routerProvider);
  return (
    <RouterScope router={router}>
      <RouterView shell={AppShell} screen={screenOf} />
      <SharedTextListener />
      <NotificationHost />
    </RouterScope>
  );
}

function screenOf(page: Page) {
  const Screen = screens[page.pattern as Pattern] as ComponentType<At> | undefined;
  return (
    <AppPage {...lookOf(page.path)}>
      <SystemBars />
      <PageBoundary>{createElement(Screen ?? NotFoundPage, page)}</PageBoundary>
    </AppPage>
  );
}

/** The system's bars take the colour of the page between them. */
function SystemBars() {
  useSystemBarColor(usePageShown());
  return null;
}
