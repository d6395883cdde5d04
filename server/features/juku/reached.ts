import { once } from '../../../src/core/text/once';
import type { AssignmentTargetKind } from '../../../src/features/juku/data/target-kinds';
import { dictionary } from '../../content/dictionary';
import { schoolKanji } from '../../content/jisho';
import { passages } from '../../course/passages';
import { BestScores } from '../../shared/best-scores';
import type { Json } from '../../shared/reply';
import { isCollected, Study } from '../../shared/study';
import type { Learner, World } from '../../shared/world';
import { WritingStanding } from '../../shared/writing-standing';
import { translationPractice } from '../translate/translation';
import type { Task } from './classroom';

type Level = string | null;

/** A text counts when at least half of it was right. */
const enough = 0.5;
/** All lessons are of this level. */
const levelOfCourse = 'N5';

const levelsOfTexts = new Map<string, string>(
  [...passages, ...translationPractice.texts].map(({ id, level }) => [String(id), level]),
);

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
    if (kind === 'readingPassages') return this.countTexts('reading', level);
    if (kind === 'translatePassages') return this.countTexts('translation', level);
    if (kind === 'quizPass') return this.bestQuiz(level);
    return level === null || level === levelOfCourse ? this.countLessons() : 0;
  }

  private countLessons(): number {
    const lessons = this.study.rowsOf('lessonProgress');
    return lessons.filter(({ data }) => data.status === 'completed').length;
  }

  /** In percent. */
  private bestQuiz(level: Level): number {
    const scores = this.scores('quiz').filter(([task]) => level === null || task === level);
    return Math.round(100 * Math.max(0, ...scores.map(([, score]) => score)));
  }

  private scores = (feature: string) => new BestScores(this.world, this.learner, feature).all;

  /** Once each, whatever was done with it. */
  private countTexts(feature: string, level: Level): number {
    const done = this.scores(feature).filter(([, score]) => score >= enough);
    const ids = new Set(done.map(([task]) => task.split(/[: ]/)[0] ?? ''));
    return Array.from(ids).filter((id) => level === null || levelsOfTexts.get(id) === level).length;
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
