import { isSignedOut } from '../../core/account/account';
import { chosenLevelProvider } from '../../core/account/chosen-level';
import { sessionProvider } from '../../core/account/session';
import { withTexts, type JlptLevel } from '../../core/models/jlpt-level';
import { CountedPractice } from '../../core/practice/counted-practice';
import type { QuizQuestionType } from './data/quiz-question';
import { quizRepositoryProvider } from './data/quiz-repository';
import { QuizState } from './quiz-state';

/** What the learner chooses before a quiz, and what the level has to offer. */
export abstract class QuizSetup extends CountedPractice<QuizState> {
  protected initialState() {
    const { ref } = this;
    // Guests have questions of the first level.
    const isGuest = isSignedOut(ref.read(sessionProvider));
    const level = isGuest ? 'n5' : withTexts(ref.read(chosenLevelProvider));
    return new QuizState({ level });
  }

  async loadQuizMeta(): Promise<void> {
    const { ref, repository, state } = this;
    const { level } = state;
    if (state.metaLoading) return;
    this.change({ metaLoading: true, metaFailure: null });
    const reply = await repository.fetchQuizMeta(level);
    if (!ref.alive || this.state.level !== level) return;
    if (reply.is === 'Ok') return this.change({ meta: reply.value, metaLoading: false });
    const { failure } = reply;
    this.change({ metaLoading: false });
    if (failure.is !== 'cancelled') this.change({ meta: null, metaFailure: failure });
  }

  /** The reply for the level before, if one is on its way, is dropped. */
  async setQuizLevel(level: JlptLevel): Promise<void> {
    if (!this.isInSetup || level === this.state.level) return;
    this.ref.control(chosenLevelProvider).chooseLevel(level);
    this.change({ level, meta: null, metaLoading: false, metaFailure: null });
    await this.loadQuizMeta();
  }

  setQuizCount(requestedCount: number): void {
    if (this.isInSetup && requestedCount >= 1) this.change({ requestedCount });
  }

  toggleQuizType(type: QuizQuestionType): void {
    if (!this.isInSetup || type === 'unknown') return;
    const types = new Set(this.state.types);
    if (!types.delete(type)) types.add(type);
    this.change({ types });
  }

  protected get repository() {
    return this.ref.read(quizRepositoryProvider);
  }

  private get isInSetup(): boolean {
    return this.state.session.phase === 'setup';
  }
}
