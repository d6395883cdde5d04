import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import type { Hear, Outbox } from '../../../core/data/outbox/outbox';
import {
  unseenAttempts,
  type Attempt,
  type UnseenAttempts,
} from '../../../core/data/outbox/unseen-attempts';
import { outboxProvider } from '../../../core/data/sync/providers';
import { clampOccurredAt, readPayload } from '../../../core/data/sync/push-protocol';
import { sentWorkProvider, type SentWork } from '../../../core/data/sync/sent-work';
import { ignoreData, type ApiClient } from '../../../core/network/client';
import { ApiFailure, err, type Result } from '../../../core/network/failure';
import { dateOrNull, mapOrEmpty, type JsonObject } from '../../../core/records/json/values';
import { isoText, type Time } from '../../../core/records/time';
import { readAssessmentOutcome, type AssessmentOutcome } from './assessment-outcome';
import {
  readAnswers,
  readAssessmentPaper,
  type AssessmentAnswers,
  type AssessmentPaper,
} from './assessment-paper';

/** A draft was to be saved for a paper whose time runs. */
class AssessmentDraftRefused extends Error {
  override readonly name = 'AssessmentDraftRefused';

  constructor(readonly assessmentId: string) {
    super(
      `Assessment ${assessmentId} is timed, so it has no draft. The server refuses PUT /draft with 400 timed_assessment, because a draft would fight the timing anchor. See Mobile.Assessment.draftNotSavedTimed for what the reader is told instead.`,
    );
  }
}

interface AssessmentAttempt {
  readonly answers: AssessmentAnswers;
  /** Whether learners found their own answers right. */
  readonly selfGrades: ReadonlyMap<string, boolean>;
  /** Milliseconds, by question. */
  readonly timings: ReadonlyMap<string, number>;
  readonly clientMutationId: string;
  readonly occurredAt: Time;
}

class AssessmentRepository {
  /** As the server sent them. */
  private readonly papers = new Map<string, JsonObject>();

  constructor(
    private readonly api: ApiClient,
    private readonly outbox: Outbox,
    private readonly unseen: UnseenAttempts,
    private readonly sentWork: SentWork,
  ) {}

  serverNow(): Time {
    return this.api.serverNow();
  }

  /** Never from memory: it may have been answered since. */
  fetchAssessmentPaper(id: string): Promise<Result<AssessmentPaper>> {
    return this.api.getFresh(placeOf(id), (data) => {
      const paper = readAssessmentPaper(data);
      this.papers.set(paper.key, mapOrEmpty(data));
      return paper;
    });
  }

  submitAssessmentAttempt(
    key: string,
    { answers, selfGrades, timings, clientMutationId, occurredAt }: AssessmentAttempt,
    hear: Hear<AssessmentOutcome>,
  ): Promise<void> {
    const grades = Array.from(selfGrades, ([id, isRight]) => [
      id,
      isRight ? 'correct' : 'incorrect',
    ]);
    const body = {
      answers: Object.fromEntries(answers),
      ...(grades.length > 0 ? { selfGrades: Object.fromEntries(grades) } : {}),
      ...(timings.size > 0 ? { timings: Object.fromEntries(timings) } : {}),
      occurredAt: isoText(clampOccurredAt(occurredAt, this.serverNow())),
    };
    const attempt = { clientMutationId, path: attemptAt(key), body };
    this.unseen.keep(attempt, this.papers.get(key) ?? {});
    return this.sendAttempt(attempt, hear);
  }

  /** For one that was handed in before, and whose result nobody has seen. Gives whether there is one. */
  async hearOfWaitingAttempt(key: string, hear: Hear<AssessmentOutcome>): Promise<boolean> {
    const path = attemptAt(key);
    const waiting = await this.outbox.waiting(kind);
    const row = waiting.find((one) => one.path === path);
    const attempt = row ? { ...row, body: readPayload(row) ?? {} } : this.unseen.find(path);
    if (!attempt) return false;
    hear(null);
    const refusal = await this.unseen.takeRefusal(path);
    if (refusal) hear(err(refusal.is === 'conflict' ? timeExpired : refusal));
    else void this.sendAttempt(attempt, hear);
    return true;
  }

  /** What was asked and answered in an attempt whose result nobody has seen. */
  findUnseenAttempt(key: string): {
    readonly paper: AssessmentPaper | null;
    readonly answers: AssessmentAnswers;
  } {
    const path = attemptAt(key);
    const paper = this.unseen.findAsked(path);
    return {
      paper: paper && readAssessmentPaper(paper),
      answers: readAnswers(this.unseen.find(path)?.body.answers),
    };
  }

  /** The learner has been told how it went. */
  forgetAttempt(key: string): void {
    this.unseen.forget(attemptAt(key));
  }

  async saveAssessmentDraft(
    { id, key, perQuestionSeconds }: AssessmentPaper,
    answers: AssessmentAnswers,
  ): Promise<Result<null>> {
    if (perQuestionSeconds !== null) throw new AssessmentDraftRefused(id);
    const body = { answers: Object.fromEntries(answers) };
    return this.api.putJson(`${placeOf(key)}/draft`, ignoreData, body);
  }

  private sendAttempt(
    { clientMutationId, path, body }: Attempt,
    hear: Hear<AssessmentOutcome>,
  ): Promise<void> {
    const change = { clientMutationId, kind, path, body };
    return this.outbox.ask(change, readAssessmentOutcome, (reply) => {
      this.api.invalidateCachedPath('/api/learn'); // it may have opened the next lessons
      const hasEarned = reply?.is === 'Ok' && reply.value.xpAwarded > 0;
      if (hasEarned) this.sentWork.noteXp(dateOrNull(body.occurredAt) ?? undefined);
      hear(reply);
    });
  }
}

const kind = 'assessment.attempt';
/** The one conflict that there is. */
const timeExpired = ApiFailure.conflict({ message: 'time_expired' });
const attemptAt = (key: string) => `${placeOf(key)}/attempt`;

/** The id comes from an address that anybody can write. */
const placeOf = (id: string) => `/api/learn/assessments/${encodeURIComponent(id)}`;

export const assessmentRepositoryProvider = provider(
  'assessmentRepositoryProvider',
  (ref) =>
    new AssessmentRepository(
      ref.watch(apiClientProvider),
      ref.watch(outboxProvider),
      ref.watch(unseenAttempts),
      ref.watch(sentWorkProvider),
    ),
);
