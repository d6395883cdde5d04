import { useScope, useWatch } from '../../state/react';
import { failedWork, throwAway } from '../sync/waiting-work';
import { FailedWritesList } from './failed-writes-list';

/** The refused changes, where the learner studies. */
export function FailedWritesPanel() {
  const scope = useScope();
  const entries = useWatch(failedWork);
  return (
    <FailedWritesList
      entries={entries}
      onThrowAway={(id) => void throwAway(scope, id)}
      onThrowAllAway={() => void throwAway(scope)}
    />
  );
}
