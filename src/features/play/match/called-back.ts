import { useEffect } from 'react';

import { useScope } from '../../../core/state/react';
import { queueControllerProvider } from '../live/queue-controller';
import { useAnswersCalls } from '../versus/answers-calls';

/** Who leaves a waiting room for another page is told there when somebody comes, and when it begins. */
export function useCalledBack(): void {
  const scope = useScope();
  useAnswersCalls();
  // Whether they are still in the match, the server knows.
  useEffect(() => () => scope.control(queueControllerProvider).checkStatusAndPenalty(), [scope]);
}
