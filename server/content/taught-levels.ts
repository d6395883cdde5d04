import { grammarPoints, grammarPointsOfN4, type GrammarPoint } from './grammar';
import { rowsOf } from './text-tables';
import { words, wordsOfN4, type Word } from './words';

/** What learners can be asked of a level. */
export interface TaughtLevel {
  readonly words: readonly Word[];
  readonly grammarPoints: readonly GrammarPoint[];
  readonly sentencesIn: typeof rowsOf;
}

/** The levels for which we have written all of it ourselves, in two languages. */
export const taughtLevels: Readonly<Record<Word['level'], TaughtLevel>> = {
  N5: { words, grammarPoints, sentencesIn: (file) => rowsOf(`n5/${file}`) },
  N4: {
    words: wordsOfN4,
    grammarPoints: grammarPointsOfN4,
    sentencesIn: (file) => rowsOf(`n4/${file}`),
  },
};
