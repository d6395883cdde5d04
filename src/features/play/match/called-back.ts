import { useEffect } from 'react';

import { useRouter } from '../../../core/router/context';
import { useWhenShown } from '../../../core/router/page-refresh';
import { useScope, useWatch } from '../../../core/state/react';
import { queueControllerProvider } from '../live/queue-controller';
import { matchCallProvider } from '../versus/match-call';

/** Who leaves a waiting room for another page is told there when somebody comes, and when it begins. */
export function useCalledBack(): void {
  const scope = useScope();
  const router = useRouter();
  const call = useWatch(matchCallProvider);
  useWhenShown(() => call.answerFrom(router));
  // Whether they are still in the match, the server knows.
  useEffect(() => () => scope.control(queueControllerProvider).checkStatusAndPenalty(), [scope]);
}
