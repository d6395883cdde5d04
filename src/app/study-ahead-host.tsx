import { useEffect } from 'react';

import { accountIdOf } from '../core/account/account';
import { sessionProvider } from '../core/account/session';
import { clockProvider } from '../core/platform/clock';
import { loadPart } from '../core/platform/load-part';
import { connectionProvider, timesOnline } from '../core/platform/online';
import type { Container } from '../core/state/container';
import { useScope, useWatch } from '../core/state/react';
import { onboardingPendingProvider } from '../features/onboarding/onboarding-pending';
import { wasFullLately } from './full-device';

/** So that nothing competes with the learner's first page. */
const delay = 5000;

/** Who has signed in can soon study without a connection, wherever they have been. */
export function StudyAheadHost() {
  const scope = useScope();
  const learner = useWatch(sessionProvider, accountIdOf);
  // Their first answers decide which cards those are, and how many a day brings.
  const isAsked = useWatch(onboardingPendingProvider);
  const times = useWatch(connectionProvider, timesOnline);
  useEffect(() => {
    if (learner === null || isAsked) return undefined;
    return scope.read(clockProvider).after(delay, () => void fetchAhead(scope));
  }, [learner, isAsked, times, scope]);
  return null;
}

async function fetchAhead(scope: Container): Promise<void> {
  const cards = await loadPart(() => import('../features/flashcards/hub/first-cards'));
  await cards?.fetchFirstCards(scope);
  if (wasFullLately(scope)) return;
  const path = await loadPart(() => import('../features/learn/path/path-ahead'));
  await path?.fetchPathAhead(scope);
  const pages = await loadPart(() => import('./pages-ahead'));
  await pages?.fetchPagesAhead(scope);
}
