import { provider } from '../../account/provider';
import type { Container } from '../../state/container';
import { unseenAttempts } from '../outbox/unseen-attempts';
import { syncEngineProvider, syncStatus } from './providers';
import type { SyncEngine } from './sync-engine';
import type { QueuedWrite } from './sync-status';

/** The changes that the server has refused. */
export const failedWork = work('failed', (engine) => engine.listQueuedWrites());

/** The changes that the server could not take yet, again and again. */
export const lateWork = work('late', (engine) => engine.listLateWrites());

/** Throws one of them away for good, or all that were refused. */
export async function throwAway(scope: Pick<Container, 'read'>, id?: number): Promise<void> {
  const engine = scope.read(syncEngineProvider);
  if (!engine) return;
  const refused = await engine.listQueuedWrites();
  const isOne = id !== undefined;
  const thrown = isOne
    ? [...refused, ...(await engine.listLateWrites())].filter((one) => one.id === id)
    : refused;
  scope.read(unseenAttempts).forgetThrownAway(thrown);
  await (isOne ? engine.discardOutboxEntry(id) : engine.discardAllOutboxEntries());
}

/** Listed anew whenever their number changes. */
function work(
  state: 'failed' | 'late',
  list: (engine: SyncEngine) => Promise<readonly QueuedWrite[]>,
) {
  return provider<readonly QueuedWrite[]>(`${state}Work`, (ref) => {
    ref.watch(syncStatus, (status) => status?.[state]);
    const engine = ref.watch(syncEngineProvider);
    if (engine) void list(engine).then((found) => ref.set(found));
    return (ref.state ?? []) as readonly QueuedWrite[];
  });
}
