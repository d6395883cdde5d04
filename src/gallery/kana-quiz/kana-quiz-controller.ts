import { provider } from '../../core/account/provider';
import type { ApiFailure } from '../../core/network/failure';
import { PracticeController } from '../../core/practice/practice-controller';
import { PracticeItemResult, practiceSession } from '../../core/practice/practice-session';
import {
  correctResultCount,
  currentItem,
  isOnLastPracticeItem,
} from '../../core/practice/session-figures';
import {
  advancePracticeItem,
  beginPracticeSubmit,
  completePracticeSession,
  initialPracticeSession,
  loadingPracticeSession,
  recordPracticeResult,
  runningPracticeSession,
} from '../../core/practice/session-steps';
import { initial, int, optional, text } from '../../core/records/kinds';
import { record } from '../../core/records/record';
import { newUuid } from '../../core/records/uuid';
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
  xp: optional(int),
}) {}

export const kanaQuizControllerProvider = provider(
  'kanaQuizController',
  controller(() => new KanaQuizController()),
  { auto: true },
);

export class KanaQuizController extends PracticeController<KanaQuizState> {
  protected initialState() {
    return new KanaQuizState();
  }

  private get repository() {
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
    if (isOnLastPracticeItem(session)) return this.submit();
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

  private async submit(): Promise<void> {
    const { ref, repository } = this;
    const session = beginPracticeSubmit(this.state.session, newUuid());
    const { submitKey } = session;
    if (session === this.state.session || submitKey === null) return;
    this.change({ session });
    const reply = await repository.submit(submitKey, correctResultCount(session));
    if (!ref.alive || this.state.session.submitKey !== submitKey) return;
    if (reply.is === 'Err') return this.fail(reply.failure);
    const done = completePracticeSession(session, repository.serverNow());
    this.change({ session: done, xp: reply.value });
  }
}
