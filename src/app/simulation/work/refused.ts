import { outboxEntries, type OutboxEntry } from '../../../core/data/tables/schema';
import type { Scene } from './work';

/** A learner looks at what the server has refused, and lets go what it was right to refuse. */
export async function letRefusedGo(
  { device, window }: Scene,
  kind: string,
  isRight: (entry: OutboxEntry) => boolean,
): Promise<void> {
  const userId = window.learnerId ?? '';
  const refused = outboxEntries.select(device.db, { userId, kind, status: 'rejected' });
  for (const entry of refused) {
    if (isRight(entry)) await window.engine?.discardOutboxEntry(entry.id);
  }
}
