import { longestWay } from '../../../core/data/sync/push-protocol';
import { outboxEntries, type OutboxEntry } from '../../../core/data/tables/schema';
import type { Scene, Work } from './work';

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

const clockError = 4 * 3_600_000;

/** The server counts what arrives within two weeks. */
export const mayBeLate = ({ world }: Scene, { createdAt }: OutboxEntry): boolean =>
  world.time.now - createdAt >= longestWay - clockError;

export const letExpiredGo = (scene: Scene, kind: string, work: Work): Promise<void> =>
  letRefusedGo(scene, kind, (entry) => {
    if (!mayBeLate(scene, entry)) return false;
    forgetOne(scene, work);
    return true;
  });

/** One of those that the learner took for done was not. */
export function forgetOne({ world, window }: Scene, work: Work, mark?: string): void {
  const lost = world.done.find(
    (one) =>
      one.work === work &&
      one.learnerId === window.learnerId &&
      one.is === 'made' &&
      one.mark === (mark ?? one.mark),
  );
  if (lost) lost.is = 'unsure';
}
