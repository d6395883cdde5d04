import { family } from '../../../core/account/provider';
import { sessionStartedEvent } from '../../../core/data/telemetry/product-events';
import { telemetryEmitterProvider } from '../../../core/data/telemetry/providers';
import type { ApiFailure, Result } from '../../../core/network/failure';
import { delayed, type Delayed } from '../../../core/platform/delayed';
import { AnswerIds } from '../../../core/practice/answer-ids';
import { PracticeController } from '../../../core/practice/practice-controller';
import { practiceStatusOf } from '../../../core/practice/practice-status';
import {
  beginPracticeSubmit,
  completePracticeSession,
  dismissPracticeStatus,
  loadingPracticeSession,
  runningPracticeSession,
} from '../../../core/practice/session-steps';
import { typedTexts } from '../../../core/practice/typed-texts';
import { controller } from '../../../core/state/notifier';
import type { ReadingPassage } from '../data/passage';
import { readingRepositoryProvider } from '../data/reading-repository';
import type { ComprehensionResult } from '../data/reading-results';
import { canGradeComprehension, hasCheckInFlight, passageOf, PassageState } from './passage-state';

/** How long the learner rests before what they have typed is kept (ms). */
const typingPause = 700;

/** One text, from its first line to the last answer about it. Its key is the id in the address. */
export class PassageController extends PracticeController<PassageState, string> {
  private isTracked = false;
  private readonly answerIds = new AnswerIds();
  private saving!: Delayed;
  /** Does once more what has failed, with what is typed by then. */
  private again = (_typed: string): Promise<void> => this.loadReadingPassage(true);

  protected initialState(): PassageState {
    const { ref, key } = this;
    this.saving = delayed(ref, typingPause);
    queueMicrotask(() => void this.loadReadingPassage());
    return new PassageState({ typed: ref.watch(typedTexts('reading')).read(key).text });
  }

  /** Kept on the device as soon as the learner rests. */
  keepTyped(typed: string): void {
    const { key, drafts } = this;
    this.saving.schedule(() => drafts.write(key, typed));
  }

  protected override backOnline(): void {
    if (passageOf(this.state)) super.backOnline();
    else if (this.state.session.failure) void this.loadReadingPassage(true);
    if (this.state.stale) void this.freshen();
  }

  async loadReadingPassage(isForced = false): Promise<void> {
    const { ref, repository, key } = this;
    if (!ref.alive) return;
    this.again = () => this.loadReadingPassage(true);
    this.change({ session: loadingPracticeSession(this.state.session) });
    const answer = await repository.fetchPassage(key, isForced);
    if (!ref.alive) return;
    if (answer.is === 'Err') return this.fallBackToCachedPassage(answer.failure);
    this.startPassageSession(answer.value.value, null);
    await this.loadPassageQuestions();
  }

  /** For a text from this device: what goes with it may be had by now. The learner reads on. */
  async freshen(): Promise<void> {
    const { ref, repository, key } = this;
    const answer = await repository.fetchPassage(key, true);
    if (!ref.alive) return;
    this.change({ stale: answer.is === 'Err' ? answer.failure : null });
    if (answer.is === 'Ok' && this.state.questions.length === 0) await this.loadPassageQuestions();
  }

  async submitReading(typed: string): Promise<void> {
    const { ref, repository, key, state, drafts } = this;
    if (!passageOf(state) || hasCheckInFlight(state) || typed.trim() === '') return;
    this.saving.cancel();
    const id = drafts.seal(key, typed);
    const session = beginPracticeSubmit(state.session.copy({ heldKey: null }), id);
    if (session.submitKey === null) return;
    this.again = (now) => this.submitReading(now);
    this.change({ session });
    const answer = await repository.checkReading(key, typed, id);
    if (answer.is === 'Ok') drafts.write(key, '');
    if (!ref.alive) return;
    if (answer.is === 'Err') return this.fail(answer.failure);
    const done = completePracticeSession(this.state.session, repository.serverNow());
    this.change({ session: done, check: answer.value });
    // They were missing as long as there was no connection.
    if (this.state.questions.length === 0) await this.loadPassageQuestions();
  }

  /** The last choice counts. */
  selectComprehensionAnswer(questionId: string, choice: number): void {
    const { comprehension, isGrading, answers } = this.state;
    if (comprehension || isGrading) return;
    this.change({ answers: new Map(answers).set(questionId, choice) });
  }

  async gradeComprehension(): Promise<void> {
    const { ref, repository, key, state, answerIds } = this;
    if (!canGradeComprehension(state)) return;
    const given = JSON.stringify([...state.answers]);
    this.again = () => this.gradeComprehension();
    this.change({ isGrading: true, session: dismissPracticeStatus(state.session) });
    const id = answerIds.idOf(given);
    await repository.submitComprehensionAnswers(key, state.answers, id, (result) => {
      if (result?.is === 'Ok') answerIds.arrived(given);
      if (ref.alive) this.hearComprehension(result);
    });
  }

  retryComprehension(): void {
    if (this.state.comprehension) this.change({ comprehension: null, answers: new Map() });
  }

  readPassageAgain(): void {
    const passage = passageOf(this.state);
    if (!passage) return;
    this.change({ session: this.sessionOf(passage), check: null });
  }

  /** What the server has ended begins anew. */
  retry(typed: string): void {
    if (this.state.session.phase === 'halted') return void this.loadReadingPassage(true);
    this.dismiss();
    void this.again(typed);
  }

  private startPassageSession(passage: ReadingPassage, stale: ApiFailure | null): void {
    this.change({ session: this.sessionOf(passage), stale });
    if (this.isTracked) return;
    this.isTracked = true;
    this.ref.read(telemetryEmitterProvider).trackEvent(sessionStartedEvent('reading'));
  }

  private sessionOf(passage: ReadingPassage): PassageState['session'] {
    return runningPracticeSession(this.state.session, [passage], this.repository.serverNow());
  }

  /** Where the server cannot be reached; what it refuses is not to be read from a copy either. */
  private async fallBackToCachedPassage(failure: ApiFailure): Promise<void> {
    const { ref, repository, key } = this;
    const copy = practiceStatusOf(failure) ? null : await repository.readCachedPassage(key);
    if (!ref.alive) return;
    if (copy) this.startPassageSession(copy, failure);
    else this.fail(failure);
  }

  private hearComprehension(result: Result<ComprehensionResult> | null): void {
    this.change({ isGrading: result === null, isWaiting: result === null });
    if (result?.is === 'Ok') void this.showComprehension(result.value);
    else if (result?.failure.is === 'notFound') this.change({ questions: [], answers: new Map() });
    else if (result) this.fail(result.failure);
  }

  /** A result that is about other questions says that these have changed since they were asked. */
  private async showComprehension(comprehension: ComprehensionResult): Promise<void> {
    const { breakdown } = comprehension;
    const isMeant =
      breakdown.size === 0 || this.state.questions.some(({ id }) => breakdown.has(id));
    if (isMeant) return this.change({ comprehension });
    this.change({ answers: new Map() });
    await this.loadPassageQuestions(true);
  }

  /** A text without questions can be read all the same. */
  private async loadPassageQuestions(isForced = false): Promise<void> {
    const { ref, repository, key } = this;
    const answer = await repository.fetchPassageQuestions(key, isForced);
    if (ref.alive && answer.is === 'Ok') this.change({ questions: answer.value });
  }

  private get drafts() {
    return this.ref.read(typedTexts('reading'));
  }

  private get repository() {
    return this.ref.read(readingRepositoryProvider);
  }
}

export const passageControllerProvider = family(
  'passageControllerProvider',
  controller(() => new PassageController()),
  { auto: true },
);
