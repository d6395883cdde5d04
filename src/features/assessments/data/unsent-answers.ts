import { accountIdOf } from '../../../core/account/account';
import { provider } from '../../../core/account/provider';
import { sessionProvider } from '../../../core/account/session';
import { prefsProvider, type Prefs } from '../../../core/platform/prefs';
import { mapOrEmpty } from '../../../core/records/json/values';
import {
  readAnswers,
  type AssessmentAnswer,
  type AssessmentAnswers,
  type AssessmentPaper,
} from './assessment-paper';

const storageKey = 'velunkora_assessment_answers';
const mostAnswers = 200;

/**
 * Answers that the server does not have yet. They outlive a reload without a connection. An id belongs to
 * one question of one paper, so that they never get into another.
 */
export class UnsentAnswers {
  constructor(
    private readonly prefs: Prefs,
    private readonly ownerId: string | null,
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
    const { owner, answers } = mapOrEmpty(this.prefs.readJson(storageKey));
    return owner === this.ownerId ? readAnswers(answers) : new Map();
  }

  private write(answers: readonly (readonly [string, AssessmentAnswer])[]): void {
    if (answers.length === 0) return this.prefs.remove(storageKey);
    const newest = Object.fromEntries(answers.slice(-mostAnswers));
    this.prefs.writeJson(storageKey, { owner: this.ownerId, answers: newest });
  }
}

export const unsentAnswersProvider = provider(
  'unsentAnswersProvider',
  (ref) => new UnsentAnswers(ref.watch(prefsProvider), ref.watch(sessionProvider, accountIdOf)),
);
