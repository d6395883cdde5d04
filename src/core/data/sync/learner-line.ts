import type { ApiClient } from '../../network/client';
import type { Clock } from '../../platform/clock';
import type { Time } from '../../records/time';
import type { Store } from '../database/operations';
import type { Answers } from '../outbox/answers';
import type { NewWord } from './new-words';

/** All that sending and fetching for one learner needs. */
export interface LearnerLine {
  readonly userId: string;
  readonly store: Store;
  readonly api: ApiClient;
  readonly clock: Clock;
  readonly answers: Answers;
  /** Hears of the days of the work that the server has taken, and of the words that it has brought. */
  readonly onTaken: (days: readonly Time[], words: readonly NewWord[]) => void;
  /** False once the learner has left: then nothing more is asked or stored in their name. */
  readonly isWanted: () => boolean;
}
