import type { Reading } from '../../../core/data/reading';
import { useWhenShown } from '../../../core/router/page-refresh';
import type { Provider } from '../../../core/state/provider';
import { useScope } from '../../../core/state/react';

/** Tasks check themselves while the learner practises: whoever comes back to a page sees how they stand. */
export function useKeptFresh(
  ...readings: readonly Provider<Reading<unknown>, { refresh(): Promise<void> }>[]
): void {
  const scope = useScope();
  useWhenShown(() => {
    // What is still on its way is fresh anyway.
    for (const one of readings) if (scope.read(one).known) void scope.control(one).refresh();
  });
}
