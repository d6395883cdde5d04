import { useScope, useWatch } from '../../state/react';
import { failedWork, syncEngineProvider } from '../sync/providers';
import { FailedWritesList } from './failed-writes-list';

/** The refused changes, where the learner studies. */
export function FailedWritesPanel() {
  const scope = useScope();
  const { value = [] } = useWatch(failedWork);
  const engine = () => scope.read(syncEngineProvider);
  return (
    <FailedWritesList
      entries={value}
      onThrowAway={(id) => void engine()?.discardOutboxEntry(id)}
      onThrowAllAway={() => void engine()?.discardAllOutboxEntries()}
    />
  );
}
