import type { Time } from '../../../src/core/records/time';
import { kanaTable } from '../../../src/core/text/kana-table';
import { once } from '../../../src/core/text/once';
import type { AssignmentTargetKind } from '../../../src/features/juku/data/target-kinds';
import { dictionary } from '../../content/dictionary';
import { schoolKanji } from '../../content/jisho';
import { places } from '../../course/outline';
import { passages } from '../../course/passages';
import { BestScores } from '../../shared/best-scores';
import type { Json } from '../../shared/reply';
import { isCollected, Study } from '../../shared/study';
import type { Learner, World } from '../../shared/world';
import { WritingStanding } from '../../shared/writing-standing';
import { translationPractice } from '../translate/translation';
import { workOn, type Task } from './classroom';

type Level = string | null;

/** How much there is of something, and how much of it a learner has done. */
interface Extent {
  readonly done: number;
  readonly all: number;
}

/** How far a student is with a task. */
interface Standing {
  readonly value: number;
  readonly target: number;
}

/** A text counts when at least half of it was right. */
const enough = 0.5;

/** What a learner has done so far, wherever in the application they did it. */
export class Reached {
  private readonly study: Study;
  private readonly known = new Map<string, Promise<Extent>>();

  constructor(
    private readonly world: World,
    private readonly learner: Learner,
  ) {
    this.study = new Study(world, learner);
  }

  /**
   * What counts is what was done since the student has had the task: it begins when they are first looked at.
   * Who had done nearly all there is has only the rest to do.
   */
  async of(task: Task): Promise<Standing> {
    const { targetKind, targetLevel, targetThreshold } = task;
    const { done, all } = await this.extent(targetKind, targetLevel);
    const work = workOn(task, this.learner);
    const start = (work.start ??= { at: Date.now(), done });
    if (targetKind === 'quizPass') {
      return { value: this.bestQuiz(targetLevel, start.at), target: targetThreshold };
    }
    // Whoever begins anew has everything before them again.
    start.done = Math.min(start.done, done);
    const left = all > 0 ? all - start.done : targetThreshold;
    return { value: done - start.done, target: Math.min(targetThreshold, left) };
  }

  /** Many tasks may ask for the same. */
  extent(kind: AssignmentTargetKind, level: Level): Promise<Extent> {
    const key = `${kind} ${level}`;
    const known = this.known.get(key) ?? this.measure(kind, level);
    this.known.set(key, known);
    return known;
  }

  private async measure(kind: AssignmentTargetKind, level: Level): Promise<Extent> {
    if (kind === 'srsWordsMastered') return this.words(isMastered, level);
    if (kind === 'wordsCollected') return this.words(isCollected, level);
    if (kind === 'srsKanaMastered') {
      const cards = this.study.rowsOf('kanaCards').filter(({ data }) => isMastered(data));
      return { done: cards.length, all: kanaTable().length };
    }
    if (kind === 'readingPassages') return this.texts('reading', levelsOfPassages, level);
    if (kind === 'translatePassages') return this.texts('translation', levelsOfTranslations, level);
    if (kind === 'drawKanji') {
      const { written } = new WritingStanding(this.world, this.learner);
      return extentIn(await levelsOfKanji(), written, level);
    }
    if (kind === 'lessonsCompleted') {
      const lessons = this.study.rowsOf('lessonProgress');
      const done = lessons.filter(({ data }) => data.status === 'completed').map(({ id }) => id);
      return extentIn(levelsOfLessons, done, level);
    }
    return { done: 0, all: 0 };
  }

  /** In percent. */
  private bestQuiz(level: Level, start: Time): number {
    const scores = new BestScores(this.world, this.learner, 'quiz').since(start);
    const meant = scores.filter(([task]) => level === null || task === level);
    return Math.round(100 * Math.max(0, ...meant.map(([, score]) => score)));
  }

  /** Once each, whatever was done with it. */
  private texts(feature: string, levels: Levels, level: Level): Extent {
    const scores = new BestScores(this.world, this.learner, feature).all;
    const done = scores.filter(([, score]) => score >= enough);
    const ids = done.map(([task]) => task.split(/[: ]/)[0] ?? '');
    return extentIn(levels, ids, level);
  }

  private async words(counts: (card: Json) => boolean, level: Level): Promise<Extent> {
    const cards = this.study.rowsOf('wordCards').filter(({ data }) => counts(data));
    const ids = cards.map(({ data }) => String(data.wordId));
    // More than anybody can learn.
    if (level === null) return { done: new Set(ids).size, all: Infinity };
    return extentIn(await levelsOfWords(), ids, level);
  }
}

/** By id. */
type Levels = ReadonlyMap<string, string>;

function extentIn(levels: Levels, ids: readonly string[], level: Level): Extent {
  const isMeant = (id: string) => (level === null ? levels.has(id) : levels.get(id) === level);
  const done = Array.from(new Set(ids)).filter(isMeant).length;
  return { done, all: Array.from(levels.keys()).filter(isMeant).length };
}

const levelsOf = (all: Iterable<{ readonly id: string | number; readonly level: string }>) =>
  new Map(Array.from(all, ({ id, level }) => [String(id), level]));

const levelsOfPassages = levelsOf(passages);
const levelsOfTranslations = levelsOf(translationPractice.texts);
const levelsOfLessons = levelsOf(places.map(({ lesson: { id } }) => ({ id, level: 'N5' })));
const levelsOfWords = once(async () => levelsOf((await dictionary()).byId.values()));
const levelsOfKanji = once(async () =>
  levelsOf((await schoolKanji()).map(({ kanji: id, level }) => ({ id, level }))),
);

const isMastered = ({ masteredAt }: Json): boolean => Boolean(masteredAt);
