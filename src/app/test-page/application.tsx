import { Suspense, useState, type ReactNode } from 'react';

import { NoticeHost } from '../../core/design/overlay/notices';
import { BackHandlerRegistry, BackHandlerRegistryScope } from '../../core/router/back-handlers';
import { RouterScope, usePageShown } from '../../core/router/context';
import { openPages, type Page, type RouterState } from '../../core/router/page';
import type { Router } from '../../core/router/router';
import { RouterView } from '../../core/router/view';
import type { Container } from '../../core/state/container';
import { family } from '../../core/state/provider';
import { ProviderScope, useWatch } from '../../core/state/react';
import { InboxHost } from '../../features/inbox/inbox-host';
import { OnboardingGate } from '../../features/onboarding/onboarding-gate';
import { LearnersChoices } from '../learners-choices';
import { useFocusMode } from '../shell/focus-mode';
import { routerAt } from '../shell/router';
import { screenOf } from '../shell/screen-of';

/** The router of an application that was opened at a location; it ends with the application. */
export const openedAt = family('openedAt', (ref, location: string) => routerAt(ref, location));

export interface Opened {
  readonly location: string;
  /** Whether who has just begun is asked the first questions. Most tests have other ones. */
  readonly asks?: boolean;
  /** Whether the inbox calls the learner over all pages. */
  readonly calls?: boolean;
}

/** The pages of the application without the menus, which have tests of their own. */
export function Application({ container, asks, ...opened }: Opened & { container: Container }) {
  const pages = <Pages {...opened} />;
  return (
    <ProviderScope container={container}>
      <LearnersChoices>
        {asks ? <OnboardingGate>{pages}</OnboardingGate> : pages}
        <NoticeHost />
      </LearnersChoices>
    </ProviderScope>
  );
}

function Pages({ location, calls }: Omit<Opened, 'asks'>) {
  const router = useWatch(openedAt(location));
  const [screen] = useState(() => drawnWhenReached(router));
  return (
    <RouterScope router={router}>
      <RouterView shell={Frame} screen={screen} />
      {calls && <InboxHost />}
    </RouterScope>
  );
}

/** What lies below the page that was opened is drawn when the learner comes to it: few tests do. */
function drawnWhenReached({ state }: Router): (page: Page) => ReactNode {
  const below = openPages(state).slice(0, -1);
  return (page) =>
    below.some(({ id }) => id === page.id) ? <Later>{screenOf(page)}</Later> : screenOf(page);
}

function Later({ children }: { children: ReactNode }) {
  const isShown = usePageShown();
  const [isReached, reach] = useState(isShown);
  if (isShown && !isReached) reach(true);
  return isReached && <Suspense>{children}</Suspense>;
}

/** Asks before a session is left, as the shell does. */
function Frame({ state, children }: { state: RouterState; children: ReactNode }) {
  const [registry] = useState(() => new BackHandlerRegistry());
  useFocusMode(registry, state);
  return <BackHandlerRegistryScope registry={registry}>{children}</BackHandlerRegistryScope>;
}
