import { once } from '../../../src/core/text/once';
import type { AssignmentTargetKind } from '../../../src/features/juku/data/target-kinds';
import { dictionary } from '../../content/dictionary';
import { schoolKanji } from '../../content/jisho';
import { BestScores } from '../../shared/best-scores';
import type { Json } from '../../shared/reply';
import { isCollected, Study } from '../../shared/study';
import type { Learner, World } from '../../shared/world';
import { WritingStanding } from '../../shared/writing-standing';
import type { Task } from './classroom';

type Level = string | null;

/** A text counts when at least half of it was right. */
const enough = 0.5;
/** Lessons, quizzes and texts are all of this level. */
const levelOfCourse = 'N5';

/** What a learner has done so far, wherever in the application they did it. */
export class Reached {
  private readonly study: Study;
  private readonly known = new Map<string, Promise<number>>();

  constructor(
    private readonly world: World,
    private readonly learner: Learner,
  ) {
    this.study = new Study(world, learner);
  }

  /** By the target of a task. Many tasks may ask for the same. */
  of({ targetKind, targetLevel }: Pick<Task, 'targetKind' | 'targetLevel'>): Promise<number> {
    const key = `${targetKind} ${targetLevel}`;
    const known = this.known.get(key) ?? this.measure(targetKind, targetLevel);
    this.known.set(key, known);
    return known;
  }

  private async measure(kind: AssignmentTargetKind, level: Level): Promise<number> {
    if (kind === 'srsWordsMastered') return this.countWords(isMastered, level);
    if (kind === 'wordsCollected') return this.countWords(isCollected, level);
    if (kind === 'drawKanji') return this.countKanji(level);
    if (kind === 'srsKanaMastered') {
      return this.study.rowsOf('kanaCards').filter(({ data }) => isMastered(data)).length;
    }
    return level === null || level === levelOfCourse ? this.measureCourse(kind) : 0;
  }

  private measureCourse(kind: AssignmentTargetKind): number {
    if (kind === 'readingPassages') return this.countTexts('reading');
    if (kind === 'translatePassages') return this.countTexts('translation');
    if (kind === 'quizPass') {
      return Math.round(100 * Math.max(0, ...this.scores('quiz').map(([, score]) => score)));
    }
    const lessons = this.study.rowsOf('lessonProgress');
    return lessons.filter(({ data }) => data.status === 'completed').length;
  }

  private scores = (feature: string) => new BestScores(this.world, this.learner, feature).all;

  /** Once each, whatever was done with it. */
  private countTexts(feature: string): number {
    const done = this.scores(feature).filter(([, score]) => score >= enough);
    return new Set(done.map(([task]) => task.split(/[: ]/)[0])).size;
  }

  private async countWords(counts: (card: Json) => boolean, level: Level): Promise<number> {
    const cards = this.study.rowsOf('wordCards').filter(({ data }) => counts(data));
    const words = new Set(cards.map(({ data }) => Number(data.wordId)));
    if (level === null) return words.size;
    const { byId } = await dictionary();
    return Array.from(words).filter((id) => byId.get(id)?.level === level).length;
  }

  private async countKanji(level: Level): Promise<number> {
    const levels = await kanjiLevels();
    const { written } = new WritingStanding(this.world, this.learner);
    return written.filter((one) => levels.get(one)?.startsWith(level ?? '')).length;
  }
}

const kanjiLevels = once(
  async () => new Map((await schoolKanji()).map(({ kanji, level }) => [kanji, level])),
);

const isMastered = ({ masteredAt }: Json): boolean => Boolean(masteredAt);
