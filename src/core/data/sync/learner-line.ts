import type { ApiClient } from '../../network/client';
import type { Clock } from '../../platform/clock';
import type { Prefs } from '../../platform/prefs';
import type { Time } from '../../records/time';
import type { Store } from '../database/operations';
import type { Answers } from '../outbox/answers';

/** All that sending and fetching for one learner needs. */
export interface LearnerLine {
  readonly userId: string;
  readonly store: Store;
  readonly api: ApiClient;
  readonly clock: Clock;
  readonly answers: Answers;
  /** Where this learner's short texts are. */
  readonly own: Prefs;
  /** Hears of the days of the work that the server has taken. */
  readonly onTaken: (days: readonly Time[]) => void;
  /** False once the learner has left: then nothing more is asked or stored in their name. */
  readonly isWanted: () => boolean;
}
