import { int, list } from '../../core/records/kinds';
import { record } from '../../core/records/record';

/** One time at which a question is asked: the first, or a second or third after a miss. */
export class WordPracticeShowing extends record('WordPracticeShowing', {
  /** The place of the question in its session. */
  index: int,
  attempt: int,
}) {}

/** What is asked next. Missed words come back after some others. */
export class WordPracticeQueue extends record('WordPracticeQueue', {
  /** The places of the questions that were not asked yet. */
  pending: list(int),
  /** Those that come back, the oldest first. */
  repeats: list(WordPracticeShowing),
  /** How many new questions were asked since the last one that came back. */
  sinceRepeat: int,
}) {}

export const freshQueue = (count: number): WordPracticeQueue =>
  new WordPracticeQueue({
    pending: Array.from({ length: count }, (_, index) => index),
    repeats: [],
    sinceRepeat: 0,
  });

const between = 3;
const mostAttempts = 3;

export function takeNext(queue: WordPracticeQueue): {
  readonly queue: WordPracticeQueue;
  readonly showing: WordPracticeShowing | null;
} {
  const { pending, repeats, sinceRepeat } = queue;
  const [repeat, ...laterRepeats] = repeats;
  if (repeat && (sinceRepeat >= between || pending.length === 0)) {
    return { queue: queue.copy({ repeats: laterRepeats, sinceRepeat: 0 }), showing: repeat };
  }
  const [index, ...later] = pending;
  if (index === undefined) return { queue, showing: null };
  return {
    queue: queue.copy({ pending: later, sinceRepeat: sinceRepeat + 1 }),
    showing: new WordPracticeShowing({ index, attempt: 1 }),
  };
}

export function requeueForRepeat(
  queue: WordPracticeQueue,
  { index, attempt }: WordPracticeShowing,
): WordPracticeQueue {
  const waits = queue.repeats.some((repeat) => repeat.index === index);
  if (attempt >= mostAttempts || waits) return queue;
  const again = new WordPracticeShowing({ index, attempt: attempt + 1 });
  return queue.copy({ repeats: [...queue.repeats, again] });
}
