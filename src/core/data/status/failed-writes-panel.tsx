import { useScope, useWatch } from '../../state/react';
import { syncEngineProvider } from '../sync/providers';
import { failedWork } from '../sync/waiting-work';
import { FailedWritesList } from './failed-writes-list';

/** The refused changes, where the learner studies. */
export function FailedWritesPanel() {
  const scope = useScope();
  const entries = useWatch(failedWork);
  const engine = () => scope.read(syncEngineProvider);
  return (
    <FailedWritesList
      entries={entries}
      onThrowAway={(id) => void engine()?.discardOutboxEntry(id)}
      onThrowAllAway={() => void engine()?.discardAllOutboxEntries()}
    />
  );
}
