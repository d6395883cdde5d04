import { family } from '../../core/account/provider';
import { sessionProvider } from '../../core/account/session';
import type { ApiFailure, Result } from '../../core/network/failure';
import { clockProvider } from '../../core/platform/clock';
import { inTime } from '../../core/platform/in-time';
import { whenOnline } from '../../core/platform/online';
import { steadyTime } from '../../core/platform/steady-time';
import type { Time } from '../../core/records/time';
import { newUuid } from '../../core/records/uuid';
import { controller, RecordController } from '../../core/state/notifier';
import { systemStatusApiProvider } from '../../core/system/system-status';
import { fetchFirstCards } from '../flashcards/hub/first-cards';
import {
  assessmentQuestionCount,
  AssessmentState,
  currentAssessmentQuestion,
  timedWindowFrom,
} from './assessment-state';
import type { AssessmentOutcome } from './data/assessment-outcome';
import type { AssessmentAnswer } from './data/assessment-paper';
import { assessmentRepositoryProvider } from './data/assessment-repository';
import { unsentAnswersProvider } from './data/unsent-answers';

const hour = 3_600_000;

/** One paper, from its first question to its result. Its key is the id in the address. */
export class AssessmentController extends RecordController<AssessmentState, string> {
  private loads = 0;
  private questionShownAt: Time | null = null;
  private isDraftMissing = false;

  /** The server's time. */
  now: () => Time = () => this.repository.serverNow();

  build() {
    whenOnline(this.ref, () => {
      const { paper, failure } = this.state;
      if (this.isDraftMissing) void this.flushAssessmentDraft();
      if (failure && !paper) void this.loadAssessment();
    });
    return new AssessmentState();
  }

  /** Opens the paper, or a new one. The time runs from here. */
  async loadAssessment(): Promise<void> {
    const { ref, repository, key } = this;
    const load = ++this.loads;
    this.forgetAttempt();
    this.state = new AssessmentState();
    const asking = repository.fetchAssessmentPaper(key);
    const isHandedIn = await repository.hearOfWaitingAttempt(key, this.hearAttempt(load));
    if (isHandedIn || !ref.alive || load !== this.loads) return;
    const reply = await asking;
    if (!ref.alive || load !== this.loads) return;
    if (reply.is === 'Err') return this.change({ phase: 'answering', failure: reply.failure });
    const paper = reply.value;
    this.now = steadyTime(() => repository.serverNow());
    const window = timedWindowFrom(paper, this.now());
    if (window) return this.change({ phase: 'intro', paper, window });
    const unsent = this.unsent.to(paper);
    const answers = new Map([...(paper.draftAnswers ?? []), ...unsent]);
    this.change({ phase: 'answering', paper, answers });
    this.stampQuestionShown();
    if (unsent.size > 0) void this.flushAssessmentDraft();
  }

  startTimedAttempt(): void {
    if (this.state.phase !== 'intro') return;
    this.change({ phase: 'answering' });
    this.stampQuestionShown();
  }

  nextQuestion(): void {
    this.goToQuestion(this.state.index + 1);
  }

  previousQuestion(): void {
    this.goToQuestion(this.state.index - 1);
  }

  goToQuestion(index: number): void {
    const { phase, index: current } = this.state;
    const isThere = index >= 0 && index < assessmentQuestionCount(this.state);
    if (phase !== 'answering' || !isThere || index === current) return;
    this.recordQuestionTime();
    this.change({ index });
    this.stampQuestionShown();
  }

  setAssessmentAnswer(questionId: string, answer: AssessmentAnswer): void {
    if (this.state.phase !== 'answering') return;
    const answers = new Map(this.state.answers).set(questionId, answer);
    this.change({ answers, failure: null });
    if (!this.state.window) this.unsent.add(questionId, answer);
    void this.flushAssessmentDraft();
  }

  setSelfGrade(questionId: string, correct: boolean): void {
    if (this.state.phase !== 'answering') return;
    this.change({ selfGrades: new Map(this.state.selfGrades).set(questionId, correct) });
  }

  async finishAssessmentAttempt(): Promise<void> {
    const { ref, loads } = this;
    if (this.state.phase !== 'answering') return;
    this.recordQuestionTime();
    await this.expireOverdueAttempt();
    if (ref.alive && loads === this.loads && !this.isOverdue) await this.sendAttempt();
  }

  /** It is handed in for good: without a connection its result comes later. */
  private async sendAttempt(): Promise<void> {
    const { repository, state, unsent } = this;
    const { paper, answers, selfGrades, timings, phase } = state;
    if (!paper || phase !== 'answering') return;
    const [occurredAt, clientMutationId] = [this.now(), newUuid()];
    this.change({ phase: 'submitting', failure: null });
    const attempt = { answers, selfGrades, timings, clientMutationId, occurredAt };
    const hear = this.hearAttempt(this.loads);
    await repository.submitAssessmentAttempt(paper.key, attempt, (reply) => {
      if (reply?.is !== 'Err') unsent.haveArrived(answers); // or they lie in the outbox
      hear(reply);
    });
  }

  private hearAttempt(load: number) {
    const { ref } = this;
    return (reply: Result<AssessmentOutcome> | null): void => {
      if (!ref.alive || load !== this.loads) return;
      if (!reply) return this.change({ phase: 'submitting', isWaiting: true });
      const { paper, answers } = this.state.paper
        ? this.state
        : this.repository.findUnseenAttempt(this.key);
      this.repository.forgetAttempt(this.key);
      this.change({ isWaiting: false, paper, answers });
      if (reply.is === 'Err') return this.failAttempt(reply.failure);
      this.change({ phase: 'done', outcome: reply.value });
      if (!reply.value.result.isFirstPass) return;
      // It may have brought another level, and words as cards.
      void ref.control(sessionProvider).refreshAccount();
      void fetchFirstCards(ref);
    };
  }

  /** The clock of the device may have been set forward meanwhile, so the server is asked for the time. */
  async expireOverdueAttempt(): Promise<void> {
    const { ref, loads } = this;
    if (!this.isOverdue) return;
    await inTime(ref.read(clockProvider), ref.read(systemStatusApiProvider).fetch());
    if (ref.alive && loads === this.loads && this.isOverdue) this.expire();
  }

  /** An attempt on its way is left to the server. */
  private get isOverdue(): boolean {
    const { phase, window } = this.state;
    const isOpen = phase === 'intro' || phase === 'answering';
    return isOpen && window?.isPastDeadline(this.now()) === true;
  }

  private failAttempt(failure: ApiFailure): void {
    if (failure.is === 'conflict' && failure.message === 'time_expired') return this.expire();
    this.change({ phase: 'answering', failure });
    if (this.state.draftDirty) void this.flushAssessmentDraft(); // it waited for the attempt
  }

  private expire(): void {
    this.forgetAttempt();
    this.change({ isWaiting: false, phase: 'expired' });
  }

  private forgetAttempt(): void {
    this.questionShownAt = null;
    this.isDraftMissing = false;
  }

  /** One save at a time. What changes meanwhile goes out with the next. */
  private async flushAssessmentDraft(): Promise<void> {
    const { ref, repository, state, loads } = this;
    const { paper, phase, answers, draftInFlight } = state;
    if (!paper || paper.perQuestionSeconds !== null || phase !== 'answering') return;
    if (draftInFlight) return this.change({ draftDirty: true });
    this.change({ draftInFlight: true, draftDirty: false });
    const reply = await repository.saveAssessmentDraft(paper, answers);
    if (ref.alive && reply.is === 'Ok') this.unsent.haveArrived(answers);
    if (!ref.alive || loads !== this.loads) return;
    this.isDraftMissing = reply.is === 'Err';
    const draftSaved = this.state.draftSaved || reply.is === 'Ok';
    this.change({ draftInFlight: false, draftSaved });
    if (this.state.draftDirty) await this.flushAssessmentDraft();
  }

  private stampQuestionShown(): void {
    this.questionShownAt = this.now();
  }

  /** More than an hour is no time to think, but a phone put aside. */
  private recordQuestionTime(): void {
    const question = currentAssessmentQuestion(this.state);
    const elapsed = this.now() - (this.questionShownAt ?? NaN);
    this.questionShownAt = null;
    if (!question || !(elapsed >= 0 && elapsed <= hour)) return;
    const { timings } = this.state;
    const sum = (timings.get(question.id) ?? 0) + Math.trunc(elapsed);
    this.change({ timings: new Map(timings).set(question.id, sum) });
  }

  private get unsent() {
    return this.ref.read(unsentAnswersProvider);
  }

  private get repository() {
    return this.ref.read(assessmentRepositoryProvider);
  }
}

export const assessmentControllerProvider = family(
  'assessmentControllerProvider',
  controller(() => new AssessmentController()),
  { auto: true },
);
