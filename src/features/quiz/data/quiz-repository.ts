import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import { JlptLevel } from '../../../core/models/jlpt-level';
import type { ApiClient } from '../../../core/network/client';
import type { Result } from '../../../core/network/failure';
import { readJsonListOf } from '../../../core/records/json/readers';
import { isTrue, mapOrEmpty, stringOrNull } from '../../../core/records/json/values';
import type { Duration, Time } from '../../../core/records/time';
import { QuizQuestionType, readQuizQuestion, type QuizQuestion } from './quiz-question';
import {
  quizWireValue,
  readQuizMeta,
  readQuizSubmitResult,
  type QuizAnswer,
  type QuizMeta,
  type QuizSubmitResult,
} from './quiz-results';

export interface QuizQuestionPage {
  readonly questions: readonly QuizQuestion[];
  readonly sessionId: string | null;
}

export interface GivenAnswer {
  readonly questionId: string;
  readonly answer: QuizAnswer;
}

export class QuizRepository {
  constructor(private readonly api: ApiClient) {}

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
    { questionId, answer }: GivenAnswer,
  ): Promise<Result<boolean>> {
    const body = { sessionId, questionId, answer: quizWireValue(answer) };
    return this.api.postJson('/api/quiz/check', (data) => isTrue(mapOrEmpty(data).correct), body);
  }

  submitQuiz(
    sessionId: string,
    level: JlptLevel,
    given: readonly GivenAnswer[],
    elapsed: Duration | null,
  ): Promise<Result<QuizSubmitResult>> {
    const answers = given.map(({ questionId, answer }) => ({
      questionId,
      answer: quizWireValue(answer),
    }));
    return this.api.postJson('/api/quiz/submit', readQuizSubmitResult, {
      sessionId,
      level: JlptLevel.wire[level],
      answers,
      ...(elapsed !== null && elapsed >= 0 ? { durationMs: Math.trunc(elapsed) } : {}),
    });
  }
}

export const quizRepositoryProvider = provider(
  'quizRepositoryProvider',
  (ref) => new QuizRepository(ref.watch(apiClientProvider)),
  { auto: true },
);
