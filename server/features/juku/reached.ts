import { isCollected } from '../../../src/core/models/flashcards';
import { parseTime, type Time } from '../../../src/core/records/time';
import { kanaTable } from '../../../src/core/text/kana-table';
import { once } from '../../../src/core/text/once';
import type { AssignmentTargetKind } from '../../../src/features/juku/data/target-kinds';
import { dictionary } from '../../content/dictionary';
import { schoolKanji } from '../../content/jisho';
import { places } from '../../course/outline';
import { passages } from '../../course/passages';
import { BestScores } from '../../practice/best-scores';
import { WritingStanding } from '../../practice/writing-standing';
import { textOf, type Json } from '../../shared/reply';
import type { Learner, World } from '../../shared/world';
import { Study } from '../../study/study';
import { translationPractice } from '../translate/translation';
import { workOn, type Task } from './classroom';

type Level = string | null;

/** When something was done; null where only its arrival is known. */
type DoneAt = Time | null;

/** How much there is of something, and what of it a learner has done. */
interface Extent {
  readonly done: readonly DoneAt[];
  readonly all: number;
}

/** How far a student is with a task, and since when they are done with it. */
interface Standing {
  readonly value: number;
  readonly target: number;
  readonly reachedAt: DoneAt;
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
    const start = (work.start ??= { at: Date.now(), done: done.length });
    if (targetKind === 'quizPass') {
      const best = this.bestQuiz(targetLevel, start.at);
      const value = Math.round(100 * (best?.score ?? 0));
      return { value, target: targetThreshold, reachedAt: best?.at ?? null };
    }
    const times = done.filter((at) => at !== null).sort((a, b) => a - b);
    const since = times.filter((at) => at >= start.at);
    // Some of it may arrive only now, from a device that had no connection.
    const before = Math.max(start.done, times.length - since.length);
    // Whoever begins anew has everything before them again.
    start.done = Math.min(before, done.length);
    const left = all > 0 ? all - start.done : targetThreshold;
    const target = Math.min(targetThreshold, left);
    return { value: done.length - start.done, target, reachedAt: since[target - 1] ?? null };
  }

  /** Many tasks may ask for the same. */
  extent(kind: AssignmentTargetKind, level: Level): Promise<Extent> {
    const key = `${kind} ${level}`;
    const known = this.known.get(key) ?? this.measure(kind, level);
    this.known.set(key, known);
    return known;
  }

  private async measure(kind: AssignmentTargetKind, level: Level): Promise<Extent> {
    if (kind === 'srsWordsMastered') return this.words(isMastered, level, masteredAt);
    if (kind === 'wordsCollected') return this.words(isCollected, level);
    if (kind === 'srsKanaMastered') {
      const cards = this.study.rowsOf('kanaCards').filter(({ data }) => isMastered(data));
      return { done: cards.map(({ data }) => masteredAt(data)), all: kanaTable().length };
    }
    if (kind === 'readingPassages') return this.texts('reading', levelsOfPassages, level);
    if (kind === 'translatePassages') return this.texts('translation', levelsOfTranslations, level);
    if (kind === 'drawKanji') {
      const { written } = new WritingStanding(this.world, this.learner);
      return extentIn(await levelsOfKanji(), written.map(undated), level);
    }
    if (kind === 'lessonsCompleted') {
      const lessons = this.study.rowsOf('lessonProgress');
      const done = lessons.filter(({ data }) => data.status === 'completed');
      const dated = done.map(({ id, data }): Dated => [id, parseTime(textOf(data.completedAt))]);
      return extentIn(levelsOfLessons, dated, level);
    }
    return { done: [], all: 0 };
  }

  private bestQuiz(level: Level, start: Time) {
    const scores = new BestScores(this.world, this.learner, 'quiz').since(start);
    const meant = scores.filter(({ task }) => level === null || task === level);
    return meant.toSorted((a, b) => b.score - a.score)[0];
  }

  /** Once each, whatever was done with it. */
  private texts(feature: string, levels: Levels, level: Level): Extent {
    const scores = new BestScores(this.world, this.learner, feature).all;
    const done = scores.filter(([, score]) => score >= enough);
    const ids = done.map(([task]) => task.split(/[: ]/)[0] ?? '');
    return extentIn(levels, ids.map(undated), level);
  }

  private async words(
    counts: (card: Json) => boolean,
    level: Level,
    timeOf: (card: Json) => DoneAt = () => null,
  ): Promise<Extent> {
    const cards = this.study.rowsOf('wordCards').filter(({ data }) => counts(data));
    const dated = cards.map(({ data }): Dated => [String(data.wordId), timeOf(data)]);
    // More than anybody can learn.
    if (level === null) return { done: timesOf(dated), all: Infinity };
    return extentIn(await levelsOfWords(), dated, level);
  }
}

type Dated = readonly [id: string, DoneAt];

const undated = (id: string): Dated => [id, null];

/** Of what was done twice, the first time. */
const timesOf = (done: readonly Dated[]): readonly DoneAt[] =>
  Array.from(new Map(done.toSorted(([, a], [, b]) => (b ?? 0) - (a ?? 0))).values());

/** By id. */
type Levels = ReadonlyMap<string, string>;

function extentIn(levels: Levels, done: readonly Dated[], level: Level): Extent {
  const isMeant = (id: string) => (level === null ? levels.has(id) : levels.get(id) === level);
  return {
    done: timesOf(done.filter(([id]) => isMeant(id))),
    all: Array.from(levels.keys()).filter(isMeant).length,
  };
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

const masteredAt = (card: Json): DoneAt => parseTime(textOf(card.masteredAt));
const isMastered = (card: Json): boolean => masteredAt(card) !== null && isCollected(card);
