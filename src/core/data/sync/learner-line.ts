import type { ApiClient } from '../../network/client';
import type { Clock } from '../../platform/clock';
import type { Store } from '../database/operations';
import type { Answers } from '../outbox/answers';
import type { OutboxEntry } from '../tables/schema';

/** All that sending and fetching for one learner needs. */
export interface LearnerLine {
  readonly userId: string;
  readonly store: Store;
  readonly api: ApiClient;
  readonly clock: Clock;
  readonly answers: Answers;
  /** Hears of the changes that the server has taken. */
  readonly onTaken: (changes: readonly OutboxEntry[]) => void;
  /** False once the learner has left: then nothing more is asked or stored in their name. */
  readonly isWanted: () => boolean;
}
