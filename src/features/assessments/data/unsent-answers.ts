import { provider } from '../../../core/account/provider';
import { draftPlace } from '../../../core/data/draft';
import { clockProvider, type Clock } from '../../../core/platform/clock';
import { ownPrefs, type Prefs } from '../../../core/platform/prefs';
import {
  readAnswers,
  type AssessmentAnswer,
  type AssessmentAnswers,
  type AssessmentPaper,
} from './assessment-paper';

const storageKey = draftPlace('assessment answers');
const mostAnswers = 200;

/**
 * Answers that the server does not have yet. They outlive a reload without a connection. An id belongs to
 * one question of one paper, so that they never get into another.
 */
class UnsentAnswers {
  constructor(
    private readonly own: Prefs,
    private readonly clock: Clock,
  ) {}

  to({ questions }: AssessmentPaper): AssessmentAnswers {
    return new Map([...this.read()].filter(([id]) => questions.some((one) => one.id === id)));
  }

  add(questionId: string, answer: AssessmentAnswer): void {
    this.write([...new Map(this.read()).set(questionId, answer)]);
  }

  /** What was answered anew meanwhile is still to be sent. */
  haveArrived(sent: AssessmentAnswers): void {
    this.write([...this.read()].filter(([id, answer]) => sent.get(id) !== answer));
  }

  private read(): AssessmentAnswers {
    return readAnswers(this.own.readJson(storageKey)?.answers);
  }

  private write(answers: readonly (readonly [string, AssessmentAnswer])[]): void {
    if (answers.length === 0) return this.own.remove(storageKey);
    const kept = Object.fromEntries(answers.slice(-mostAnswers));
    this.own.writeJson(storageKey, { answers: kept, writtenAt: this.clock.now() });
  }
}

export const unsentAnswersProvider = provider(
  'unsentAnswersProvider',
  (ref) => new UnsentAnswers(ref.watch(ownPrefs), ref.watch(clockProvider)),
);
