import type { UiLocale } from '../../src/core/models/account';
import { supplyTaughtCards, wordCard } from '../new-cards';
import type { Json } from '../reply';
import type { Study } from '../study';
import type { Learner, World } from '../world';
import type { Subject } from './assessments';
import { questionsAbout, type PaperQuestion } from './papers';
import { Path } from './path';
import { Standing } from './standing';
import { cardsOfStep } from './teaching';

interface Paper {
  readonly questions: readonly PaperQuestion[];
  readonly locale: UiLocale;
  readonly openedAt: number;
  draft: Json | null;
}

/** For a slow line, beyond the time that the learner sees. */
const patience = 60_000;

/** A learner before one assessment: its paper, the answers, and what passing it opens. */
export class Sitting {
  private readonly standing: Standing;
  private readonly papers: { [assessmentId: string]: Paper };

  constructor(
    world: World,
    learner: Learner,
    private readonly study: Study,
    private readonly subject: Subject,
  ) {
    this.standing = new Standing(world, learner, study);
    this.papers = world.part(learner, 'papers', () => ({}));
  }

  get isOpen(): boolean {
    const { assessment, units } = this.subject;
    const first = units[0]?.lessons[0]?.slug ?? '';
    return (
      this.path.stateOf(assessment.kind === 'test_out' ? first : assessment.id).status !== 'locked'
    );
  }

  /** The same until it is answered: a reload must not change the questions. Only a timed one begins anew. */
  open(locale: UiLocale): Paper {
    const { assessment, units } = this.subject;
    const begun = this.papers[assessment.id];
    const isReadable = begun?.locale === locale || begun?.draft;
    if (begun && isReadable && assessment.perQuestionSeconds === null) return begun;
    const questions = questionsAbout(units, assessment.questionCount, locale);
    return (this.papers[assessment.id] = { questions, locale, openedAt: Date.now(), draft: null });
  }

  keepDraft(answers: Json): void {
    const paper = this.papers[this.subject.assessment.id];
    if (paper) paper.draft = answers;
  }

  get isOverdue(): boolean {
    const { id, perQuestionSeconds, questionCount } = this.subject.assessment;
    const openedAt = this.papers[id]?.openedAt ?? 0;
    const time = (perQuestionSeconds ?? Infinity) * questionCount * 1000;
    return Date.now() > openedAt + time + patience;
  }

  /** Null without a paper. */
  grade(answers: Json, locale: UiLocale): Json | null {
    const { id, passingScore } = this.subject.assessment;
    const paper = this.papers[id];
    if (!paper) return null;
    delete this.papers[id];
    const result = resultOf(paper, answers);
    const isNewBest = result.score > (this.standing.attemptsAt(id)?.bestScore ?? -1);
    const [open, { progress }] = [this.openNodes(locale), this.study];
    const streakBefore = progress.streak.current;
    const isFirstPass = this.standing.recordAttempt(id, result.score, passingScore);
    const xpAwarded = isFirstPass ? this.reward() : 0;
    const { streak } = progress;
    const passed = result.score >= passingScore;
    return {
      result: { assessmentId: id, ...result, passed, isNewBest, isFirstPass },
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
    const open = path.nodes.filter(({ ref }) => path.stateOf(ref).status !== 'locked');
    return open.map(({ ref, title }) => ({ ref, title: title[locale] }));
  }

  /** After a checkpoint come the words of no lesson; who skips lessons gets theirs as well. */
  private reward(): number {
    const { assessment, units } = this.subject;
    const lessons = assessment.kind === 'checkpoint' ? [] : units.flatMap((unit) => unit.lessons);
    const taught = lessons.flatMap((lesson) =>
      lesson.steps.flatMap((_, step) => cardsOfStep(lesson, step)),
    );
    const words = units.flatMap((unit) => unit.words.map((word) => wordCard(word)));
    supplyTaughtCards(this.study, [...taught, ...words], Date.now());
    return this.study.progress.report({ xpEarned: assessment.xpReward });
  }
}

function resultOf({ questions }: Paper, answers: Json) {
  const breakdown = questions.map((question) => gradeOf(question, answers));
  const gradableCount = breakdown.filter(({ gradable }) => gradable).length;
  const correctCount = breakdown.filter(({ correct }) => correct).length;
  const score = Math.round((correctCount / gradableCount) * 100);
  return { score, gradableCount, correctCount, totalCount: breakdown.length, breakdown };
}

function gradeOf({ shown, correctIndex, reveal }: PaperQuestion, answers: Json) {
  const questionId = String(shown.id);
  const gradable = correctIndex !== null;
  const correct = gradable && answers[questionId] === correctIndex;
  return { questionId, type: shown.type, gradable, correct, credit: correct ? 1 : 0, reveal };
}
