/*
 * Carries the quiz's requests to the server and turns the replies into records. The counts for a
 * level come through the cached call, questions and single checks are asked for directly, and the
 * finished quiz goes through the outbox. The session id that arrives with the questions ties the
 * later check and submission to them. Direct calls answer with a `Result`, while the outcome of a
 * submission reaches the caller through `hear`.
 */
import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import type { Hear, Outbox } from '../../../core/data/outbox/outbox';
import { outboxProvider } from '../../../core/data/sync/providers';
import { JlptLevel } from '../../../core/models/jlpt-level';
import type { ApiClient } from '../../../core/network/client';
import type { Result } from '../../../core/network/failure';
import { readJsonListOf } from '../../../core/records/json/readers';
import { isTrue, mapOrEmpty, stringOrNull } from '../../../core/records/json/values';
import { isoText, type Duration, type Time } from '../../../core/records/time';
import { QuizQuestionType, readQuizQuestion, type QuizQuestion } from './quiz-question';
import {
  quizWireValue,
  readQuizMeta,
  readQuizSubmitResult,
  type QuizAnswer,
  type QuizMeta,
  type QuizSubmitResult,
} from './quiz-results';

/**
 * The session id comes from the metadata of the reply, not from its data. It is null when the
 * reply names none; answers to such a page are refused in `answerQuestion`.
 */
export interface QuizQuestionPage {
  readonly questions: readonly QuizQuestion[];
  readonly sessionId: string | null;
}

export interface GivenAnswer {
  readonly questionId: string;
  readonly answer: QuizAnswer;
  readonly answeredAt: Time;
}

/**
 * When `elapsed` is null, the duration is left out of the request instead of being sent as null.
 */
interface FinishedQuiz {
  readonly sessionId: string;
  readonly level: JlptLevel;
  readonly given: readonly GivenAnswer[];
  readonly elapsed: Duration | null;
}

class QuizRepository {
  constructor(
    private readonly api: ApiClient,
    private readonly outbox: Outbox,
  ) {}

  /**
   * The clock for deadlines and answer times, reached through `quizNow`.
   */
  serverNow(): Time {
    return this.api.serverNow();
  }

  fetchQuizMeta(level: JlptLevel): Promise<Result<QuizMeta>> {
    return this.api.getCached('/api/quiz/meta', readQuizMeta, { level: JlptLevel.wire[level] });
  }

  /** Without types the server mixes them all. */
  fetchQuizQuestions(
    level: JlptLevel,
    count: number,
    types: ReadonlySet<QuizQuestionType>,
  ): Promise<Result<QuizQuestionPage>> {
    // A set of `particle` and `wordForm` becomes 'particle,word_form'. Empty wire names are
    // dropped first, and if nothing remains the parameter is left out.
    const known = Array.from(types, (type) => QuizQuestionType.wire[type]).filter(Boolean);
    return this.api.getWithMeta(
      '/api/quiz/questions',
      (data, { sessionId }) => ({
        questions: readJsonListOf(data, readQuizQuestion),
        sessionId: stringOrNull(sessionId),
      }),
      {
        level: JlptLevel.wire[level],
        count,
        ...(known.length > 0 ? { types: known.join(',') } : {}),
      },
      { weight: 4 },
    );
  }

  checkQuizAnswer(
    sessionId: string,
    { questionId, answer }: Pick<GivenAnswer, 'questionId' | 'answer'>,
  ): Promise<Result<boolean>> {
    const body = { sessionId, questionId, answer: quizWireValue(answer) };
    // A reply without a `correct` field reads as false, not as a failure.
    return this.api.postJson('/api/quiz/check', (data) => isTrue(mapOrEmpty(data).correct), body);
  }

  submitQuiz(
    clientMutationId: string,
    { sessionId, level, given, elapsed }: FinishedQuiz,
    hear: Hear<QuizSubmitResult>,
  ): Promise<void> {
    // Answer times are sent as ISO text and the duration as whole milliseconds: 61234.7 becomes
    // 61234. Spreading `false` adds no field.
    const body = {
      sessionId,
      level: JlptLevel.wire[level],
      answers: given.map(({ questionId, answer, answeredAt }) => ({
        questionId,
        answer: quizWireValue(answer),
        answeredAt: isoText(answeredAt),
      })),
      ...(elapsed !== null && { durationMs: Math.trunc(elapsed) }),
    };
    const change = { clientMutationId, kind: 'quiz.submit', path: '/api/quiz/submit', body };
    // The promise carries no result. `clientMutationId` is given by the caller and marks this
    // submission in the outbox.
    return this.outbox.ask(change, readQuizSubmitResult, hear);
  }
}

export const quizRepositoryProvider = provider(
  'quizRepositoryProvider',
  (ref) => new QuizRepository(ref.watch(apiClientProvider), ref.watch(outboxProvider)),
  { auto: true },
);
