import { createElement, useEffect, type ComponentType } from 'react';

import { sectionPalette } from '../../core/design/theme/palettes';
import { AppPage } from '../../core/design/theme/theme-scope';
import type { Pattern } from '../../core/places';
import { bindBrowser } from '../../core/router/browser';
import { RouterScope } from '../../core/router/context';
import type { Page } from '../../core/router/page';
import type { At } from '../../core/router/places';
import { RouterView } from '../../core/router/view';
import { useWatch } from '../../core/state/react';
import { NotFoundPage } from './not-found-page';
import { PageBoundary } from './page-boundary';
import { containerStyleFor, isInPlay } from './paths';
import { routerProvider } from './router';
import { screens } from './screens';
import { Shell } from './shell';

/** All pages of the application, in step with the address bar and the back button. */
export function AppRouter() {
  const router = useWatch(routerProvider);
  useEffect(() => bindBrowser(router), [router]);
  return (
    <RouterScope router={router}>
      <RouterView shell={Shell} screen={screenOf} />
    </RouterScope>
  );
}

function screenOf(page: Page) {
  const Screen =
    (screens[page.pattern as Pattern] as ComponentType<At> | undefined) ?? NotFoundPage;
  return (
    <AppPage
      containerStyle={containerStyleFor(page.path)}
      palette={isInPlay(page.path) ? sectionPalette('play') : null}
    >
      <PageBoundary>{createElement(Screen, page)}</PageBoundary>
    </AppPage>
  );
}
