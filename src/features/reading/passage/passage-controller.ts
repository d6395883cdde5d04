import { family } from '../../../core/account/provider';
import { refusesChange } from '../../../core/network/consequences';
import { err, type Result } from '../../../core/network/failure';
import { dismissPracticeStatus } from '../../../core/practice/session-steps';
import { TextController } from '../../../core/practice/text/text-controller';
import { controller } from '../../../core/state/notifier';
import type { ReadingPassage } from '../data/passage';
import { readingRepositoryProvider } from '../data/reading-repository';
import type { ComprehensionResult, ReadingResult } from '../data/reading-results';
import { canGradeComprehension } from '../questions/questions-state';
import { PassageState } from './passage-state';

/** One text, from its first line to the last answer about it. */
export class PassageController extends TextController<PassageState, ReadingPassage, ReadingResult> {
  constructor() {
    super('reading');
  }

  protected initialState(): PassageState {
    return new PassageState({ draft: this.drafts.read(this.about) });
  }

  /** The last choice counts. */
  selectComprehensionAnswer(questionId: string, choice: number): void {
    const { comprehension, isGrading, answers } = this.state;
    if (comprehension || isGrading) return;
    this.change({ answers: new Map(answers).set(questionId, choice) });
  }

  async gradeComprehension(): Promise<void> {
    const { ref, repository, key, state } = this;
    if (!canGradeComprehension(state)) return;
    this.again = () => this.gradeComprehension();
    this.change({ isGrading: true, session: dismissPracticeStatus(state.session) });
    await repository.submitComprehensionAnswers(key, state.answers, (result) => {
      if (ref.alive) this.hearComprehension(result);
    });
  }

  retryComprehension(): void {
    if (this.state.comprehension) this.change({ comprehension: null, answers: new Map() });
  }

  private hearComprehension(result: Result<ComprehensionResult> | null): void {
    this.change({ isGrading: result === null, isWaiting: result === null });
    if (result?.is === 'Ok' || (result && refusesChange(result.failure))) {
      this.repository.forgetAnswers(this.key);
    }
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

  /** The questions are missing as long as there is no connection, but for those whose result is still to come. */
  protected override async loadRest(): Promise<void> {
    const { ref, repository, key } = this;
    if (this.state.questions.length > 0) return;
    const unseen = repository.findUnseenAnswers(key);
    if (!unseen) return this.loadPassageQuestions();
    this.change(unseen);
    const refusal = await repository.takeRefusal(key);
    if (!ref.alive) return;
    if (!refusal) return this.gradeComprehension();
    this.again = () => this.gradeComprehension();
    this.hearComprehension(err(refusal));
  }

  protected keepVerdict(): void {
    this.drafts.write(this.key, '');
  }

  protected get repository() {
    return this.ref.read(readingRepositoryProvider);
  }
}

export const passageControllerProvider = family(
  'passageControllerProvider',
  controller(() => new PassageController()),
  { auto: true },
);
