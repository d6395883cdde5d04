import { provider } from '../../core/account/provider';
import type { ApiFailure } from '../../core/network/failure';
import { CountedPractice } from '../../core/practice/counted-practice';
import { PracticeItemResult, practiceSession } from '../../core/practice/practice-session';
import {
  correctResultCount,
  currentItem,
  isOnLastPracticeItem,
} from '../../core/practice/session-figures';
import {
  advancePracticeItem,
  initialPracticeSession,
  loadingPracticeSession,
  recordPracticeResult,
  runningPracticeSession,
} from '../../core/practice/session-steps';
import { flag, initial, int, optional, text } from '../../core/records/kinds';
import { record } from '../../core/records/record';
import { soundCuesProvider } from '../../core/senses/sound-cues';
import { controller } from '../../core/state/notifier';
import { kanaQuizRepositoryProvider, type KanaQuestion } from './kana-quiz-repository';

class KanaQuizSession extends practiceSession<KanaQuestion>('KanaQuestion') {}

export class KanaQuizState extends record('KanaQuizState', {
  session: initial(KanaQuizSession, new KanaQuizSession()),
  /** The answer to the current question; it may still be on its way to the server. */
  picked: optional(text),
  /** The right one, once it is known. */
  correct: optional(text),
  /** The XP earned. */
  result: optional(int),
  isLate: initial(flag, false),
  submitFailed: initial(flag, false),
}) {}

export const kanaQuizControllerProvider = provider(
  'kanaQuizController',
  controller(() => new KanaQuizController()),
  { auto: true },
);

export class KanaQuizController extends CountedPractice<KanaQuizState> {
  protected initialState() {
    return new KanaQuizState();
  }

  protected get repository() {
    return this.ref.read(kanaQuizRepositoryProvider);
  }

  async start(): Promise<void> {
    const { ref, repository } = this;
    const session = loadingPracticeSession(initialPracticeSession(this.state.session));
    this.state = new KanaQuizState({ session });
    const reply = await repository.questions();
    if (!ref.alive || this.state.session !== session) return;
    if (reply.is === 'Err') return this.fail(reply.failure);
    const running = runningPracticeSession(session, reply.value, repository.serverNow());
    this.change({ session: running });
  }

  async answer(picked: string): Promise<void> {
    const { ref, repository } = this;
    const question = currentItem(this.state.session);
    if (!question || this.state.picked !== null) return;
    this.change({ picked });
    const reply = await repository.check(question, picked);
    if (!ref.alive || currentItem(this.state.session) !== question) return;
    if (reply.is === 'Err') return this.fail(reply.failure);
    const correct = reply.value === picked;
    const result = new PracticeItemResult({ correct, credit: correct ? 1 : 0 });
    const now = repository.serverNow();
    const { session, cues } = recordPracticeResult(this.state.session, result, now, question);
    ref.read(soundCuesProvider).playCues(cues);
    this.change({ session, correct: reply.value });
  }

  async next(): Promise<void> {
    const { session } = this.state;
    if (isOnLastPracticeItem(session)) {
      const rightAnswers = correctResultCount(session);
      return this.submit<number>((key, hear) => this.repository.submit(key, rightAnswers, hear));
    }
    this.state = new KanaQuizState({ session: advancePracticeItem(session) });
  }

  /** Asks for what has failed once more. A question that was not checked only waits for its answer. */
  async retry(): Promise<void> {
    const { session, correct } = this.state;
    if (session.items.length === 0) return this.start();
    if (correct !== null) return this.next();
    this.dismiss();
  }

  /** An answer that was not checked may be picked again; one that was stays. */
  protected override fail(failure: ApiFailure): void {
    super.fail(failure);
    if (this.state.correct === null) this.change({ picked: null });
  }
}
