import { useEffect } from 'react';

import { usePageShown, useRouter } from '../../../core/router/context';
import { useWatch } from '../../../core/state/react';
import { matchCallProvider } from './match-call';

/** While this page is in front, the way leads from it into a match by itself. */
export function useAnswersCalls(): void {
  const router = useRouter();
  const isShown = usePageShown();
  // Each learner has their own, also who is only known after the page has opened.
  const call = useWatch(matchCallProvider);
  useEffect(() => {
    if (!isShown) return;
    call.answerFrom(router);
    return () => call.call(); // who went elsewhere before their match had opened does not know of it
  }, [call, router, isShown]);
}
