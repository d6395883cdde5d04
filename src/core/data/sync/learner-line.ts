import type { ApiClient } from '../../network/client';
import type { Clock } from '../../platform/clock';
import type { Store } from '../database/operations';
import type { Answers } from '../outbox/answers';

/** All that sending and fetching for one learner needs. */
export interface LearnerLine {
  readonly userId: string;
  readonly store: Store;
  readonly api: ApiClient;
  readonly clock: Clock;
  readonly answers: Answers;
  /** False once the learner has left: then nothing more is asked or stored in their name. */
  readonly isWanted: () => boolean;
}
