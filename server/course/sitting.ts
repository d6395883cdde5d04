import { randomUUID } from 'node:crypto';

import { longestWay } from '../../src/core/data/sync/push-protocol';
import type { UiLocale } from '../../src/core/models/account';
import { readJsonIntOrZero } from '../../src/core/records/json/values';
import { clozeAnswersFor, normalizeClozeAnswer } from '../../src/core/text/typed-answer';
import type {
  AssessmentOutcome,
  AttemptResult,
  AttemptTiming,
  QuestionBreakdown,
  UnlockedItem,
} from '../../src/features/assessments/data/assessment-outcome';
import { textOf, type Json, type Told } from '../shared/reply';
import type { Learner, World } from '../shared/world';
import { wordCard } from '../study/card-books/word-cards';
import { supplyTaughtCards } from '../study/new-cards';
import type { Study } from '../study/study';
import type { Subject } from './assessments';
import type { PaperQuestion } from './paper-question';
import { questionsOf } from './papers';
import { Path } from './path';
import { Standing } from './standing';

interface Paper {
  /** Begins the ids of its questions: so an answer always finds its own paper. */
  readonly id: string;
  readonly questions: readonly PaperQuestion[];
  readonly locale: UiLocale;
  readonly openedAt: number;
  draft: Json | null;
}

interface Attempt {
  readonly answers: Json;
  /** By learners themselves, of what nobody else can judge. */
  readonly selfGrades: Json;
  readonly timings: Json;
  readonly handedInAt: number;
}

/** What the learner sees on the clock beyond the time for the questions, and then a slow line. */
const patience = 90_000 + 60_000;

/** A learner before one assessment: its paper, the answers, and what passing it opens. */
export class Sitting {
  private readonly standing: Standing;
  private readonly papers: { [assessmentId: string]: readonly Paper[] };

  constructor(
    world: World,
    learner: Learner,
    private readonly study: Study,
    private readonly subject: Subject,
  ) {
    this.standing = new Standing(world, learner, study);
    this.papers = world.part(learner, 'openPapers', () => ({}));
  }

  get isOpen(): boolean {
    const { assessment, units } = this.subject;
    const first = units[0]?.lessons[0]?.slug ?? '';
    return (
      this.path.stateOf(assessment.kind === 'test_out' ? first : assessment.id).status !== 'locked'
    );
  }

  /**
   * The same until it is answered: a reload must not change the questions. A timed one begins anew,
   * and another device that has begun before may end it.
   */
  open(locale: UiLocale): Paper {
    const { assessment } = this.subject;
    const begun = this.openPapers.at(-1);
    const isReadable = begun?.locale === locale || begun?.draft;
    if (begun && isReadable && assessment.perQuestionSeconds === null) return begun;
    const id = randomUUID().slice(0, 8);
    const questions = questionsOf(this.subject, locale).map((one): PaperQuestion => ({
      ...one,
      shown: { ...one.shown, id: `${id}-${String(one.shown.id)}` },
    }));
    const paper = { id, questions, locale, openedAt: Date.now(), draft: null };
    const others = this.openPapers.filter((one) => !this.isOverdue(one, Date.now() - longestWay));
    this.papers[assessment.id] = [...others, paper];
    return paper;
  }

  /** Two devices may each have answered a part. */
  keepDraft(answers: Json): void {
    const paper = this.paperOf(answers, Date.now());
    if (paper) paper.draft = { ...paper.draft, ...answers };
  }

  /** Null when the paper was handed in before. */
  take(attempt: Attempt, locale: UiLocale): Told<AssessmentOutcome> | 'time_expired' | null {
    const { answers, handedInAt } = attempt;
    const paper = this.paperOf(answers, handedInAt);
    if (!paper) return null;
    const { id } = this.subject.assessment;
    this.papers[id] = this.openPapers.filter((one) => one !== paper);
    return this.isOverdue(paper, handedInAt) ? 'time_expired' : this.grade(paper, attempt, locale);
  }

  private get openPapers(): readonly Paper[] {
    return this.papers[this.subject.assessment.id] ?? [];
  }

  /** Without any answer it can only be the one that was open then. */
  private paperOf(answers: Json, at: number): Paper | undefined {
    const [answered] = Object.keys(answers);
    if (answered === undefined) return this.openPapers.findLast(({ openedAt }) => openedAt <= at);
    return this.openPapers.find(({ id }) => answered.startsWith(`${id}-`));
  }

  private isOverdue({ openedAt }: Paper, at: number): boolean {
    const { perQuestionSeconds, questionCount } = this.subject.assessment;
    const time = (perQuestionSeconds ?? Infinity) * questionCount * 1000;
    return at > openedAt + time + patience;
  }

  private grade(paper: Paper, attempt: Attempt, locale: UiLocale): Told<AssessmentOutcome> {
    const { id, passingScore, perQuestionSeconds } = this.subject.assessment;
    const result = resultOf(paper, attempt);
    const isNewBest = result.score > (this.standing.attemptsAt(id)?.bestScore ?? -1);
    const [open, { progress }] = [this.openNodes(locale), this.study];
    const streakBefore = progress.streak.current;
    const isFirstPass = this.standing.recordAttempt(id, result.score, passingScore);
    const xpAwarded = isFirstPass ? this.reward(attempt.handedInAt) : 0;
    const { streak } = progress;
    const passed = result.score >= passingScore;
    return {
      result: {
        assessmentId: id,
        ...result,
        passed,
        isNewBest,
        isFirstPass,
        timing:
          perQuestionSeconds === null ? null : timingOf(attempt.timings, perQuestionSeconds * 1000),
      },
      xpAwarded,
      totalXp: progress.xp,
      newlyUnlocked: this.openNodes(locale).filter(
        ({ ref }) => !open.some((one) => one.ref === ref),
      ),
      streak: { ...streak, incrementedToday: streak.current > streakBefore },
    };
  }

  private get path(): Path {
    return new Path(this.subject.track, this.standing);
  }

  private openNodes(locale: UiLocale) {
    const { path } = this;
    const isOpen = (ref: string) => ['active', 'unlocked'].includes(path.stateOf(ref).status);
    const open = path.nodes.filter(({ ref }) => isOpen(ref));
    return open.map(({ ref, title }): Told<UnlockedItem> => ({ ref, title: title[locale] }));
  }

  /** After a checkpoint come the words of no lesson. What was skipped comes as known: see knowledge.ts. */
  private reward(at: number): number {
    const { assessment, units } = this.subject;
    if (assessment.kind === 'checkpoint') {
      const words = units.flatMap((unit) => unit.words.map((word) => wordCard(word)));
      supplyTaughtCards(this.study, words, at);
    }
    return this.study.progress.report({ xpEarned: assessment.xpReward }, at);
  }
}

function resultOf({ questions }: Paper, attempt: Attempt) {
  const breakdown = questions.map((question) => gradeOf(question, attempt));
  const correctCount = breakdown.filter(({ correct }) => correct).length;
  const totalCount = breakdown.length;
  const score = Math.round((correctCount / totalCount) * 100);
  return {
    score,
    gradableCount: totalCount,
    correctCount,
    totalCount,
    breakdown,
  } satisfies Told<AttemptResult>;
}

function gradeOf(
  { shown, correctIndex, accepted, reveal }: PaperQuestion,
  { answers, selfGrades }: Attempt,
) {
  const questionId = String(shown.id);
  const [answer, selfGrade] = [answers[questionId], selfGrades[questionId]];
  const isForLearner = correctIndex === null && !accepted;
  const isRight = accepted ? isAccepted(textOf(answer), accepted) : answer === correctIndex;
  const correct = isForLearner ? selfGrade === 'correct' : isRight;
  const credit = correct ? 1 : 0;
  return {
    questionId,
    type: shown.type,
    gradable: true, // what was left out is wrong, whoever judges it
    correct,
    credit,
    reveal,
  } satisfies Told<QuestionBreakdown>;
}

function isAccepted(typed: string, accepted: readonly string[]): boolean {
  const answers = clozeAnswersFor(typed);
  return accepted.some((one) => answers.includes(normalizeClozeAnswer(one)));
}

function timingOf(timings: Json, limit: number): Told<AttemptTiming, 'avgMs'> | null {
  const times = Object.values(timings).map(readJsonIntOrZero);
  if (times.length === 0) return null;
  const totalMs = times.reduce((sum, time) => sum + time, 0);
  return {
    totalMs,
    avgMs: Math.round(totalMs / times.length),
    withinLimitCount: times.filter((time) => time <= limit).length,
    questionCount: times.length,
  };
}
