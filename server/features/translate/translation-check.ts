import { containsKanji } from '../../../src/core/text/kana';
import type { TranslationAnswerToken } from '../../../src/features/translate/data/translation';
import { withoutReadings, type AnnotatedText } from '../../content/text-tables';
import { isSpoken, type SpokenWord } from '../../japanese/spoken-words';
import { align } from '../../practice/alignment';
import { partsFor } from './answer-parts';
import { nearestModel, type ModelAnswer, type NearestModel } from './nearest-model';
import { sharedWords } from './shared-words';
import { lettersIn } from './word-order';

interface Comparison {
  /** From 0 to 1, as all shares here. */
  readonly score: number;
  readonly phoneticScore: number;
  /** How many of the reference's kanji were written; null where it has none. */
  readonly kanjiCoverage: number | null;
  readonly paragraphs: readonly (readonly TranslationAnswerToken[])[];
}

/**
 * Compares a translation with a good one. Phrases count wherever they stand, in kanji as in kana, and long
 * words count more than particles.
 */
export function compareTranslation(
  reference: readonly AnnotatedText[],
  written: string,
): Comparison {
  const answer = readable(written);
  const { model, paragraphs, used, counted, needed, share } = sharedWords(
    reference.join('\n'),
    answer,
    true,
  );
  return {
    score: strictly(share),
    phoneticScore: likeness(counted, needed),
    kanjiCoverage: kanjiCoverage(withoutReadings(model), answer),
    paragraphs: paragraphs.map((words) =>
      words.map((word) => ({
        text: word.text,
        correct: used.has(word) || (isSpoken(word) && !counted.includes(word)),
        isPunctuation: word.isPunctuation,
      })),
    ),
  };
}

/** The model answers, in the words and the style that the learner has chosen where there are several. */
export function nearestModels(
  sentences: readonly ModelAnswer[],
  written: string,
): readonly NearestModel[] {
  const answer = readable(written);
  const parts = partsFor(
    sentences.map(({ japanese }) => japanese),
    answer,
  );
  return sentences.map((sentence, at) => nearestModel(parts[at] ?? answer, sentence));
}

/** Longer than any reference; what follows is not read. */
const longest = 1000;

const readable = (written: string): string =>
  written
    .slice(0, longest)
    .replace(/[\u3000０-９]/g, (wide) => wide.normalize('NFKC'))
    .replace(/\?/g, '？');

/** Who has a mistake stays below 90 %, however long the text is: one word can turn its meaning round. */
const strictly = (share: number): number =>
  share < 0.8 || share === 1 ? share : 0.8 + (share - 0.8) * 0.45;

/** How much of it sounds the same. */
function likeness(given: readonly SpokenWord[], wanted: readonly SpokenWord[]): number {
  const [mine, model] = [given.flatMap(lettersIn), wanted.flatMap(lettersIn)];
  const same = align(mine, model).filter((one) => one?.isSame).length;
  return same / Math.max(mine.length, model.length, 1);
}

function kanjiCoverage(model: string, answer: string): number | null {
  const kanji = new Set(Array.from(model).filter(containsKanji));
  if (kanji.size === 0) return null;
  return Array.from(kanji).filter((one) => answer.includes(one)).length / kanji.size;
}
