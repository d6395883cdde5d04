import { createElement, type ComponentType } from 'react';

import { useSystemBarColor } from '../../core/design/system-bar';
import { AppPage } from '../../core/design/theme/theme-scope';
import type { Pattern } from '../../core/places';
import { usePageShown } from '../../core/router/context';
import type { Page } from '../../core/router/page';
import type { At } from '../../core/router/places';
import { NotFoundPage } from './not-found-page';
import { PageBoundary } from './page-boundary';
import { lookOf } from './paths';
import { screens } from './screens';

/** Draws a page in the look of its place. */
export function screenOf(page: Page) {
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
