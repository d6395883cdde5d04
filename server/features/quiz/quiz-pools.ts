import type { UiLocale } from '../../../src/core/models/account';
import { shuffled } from '../../../src/core/practice/shuffled';
import { containsKanji } from '../../../src/core/text/kana';
import { both } from '../../../src/core/text/language';
import { asksParticle } from '../../content/grammar';
import { taughtLevels, type TaughtLevel } from '../../content/taught-levels';
import { piecesOf, withoutReadings } from '../../content/text-tables';
import type { Word } from '../../content/words';
import { readingChoices, wordChoices } from '../../practice/questions';
import {
  choiceQuestion,
  written,
  type Ask,
  type AskedQuestion,
} from '../../practice/quiz-question';
import { inTurns } from '../../shared/lists-by-name';
import { conversation, gapQuestion, sentenceOrder, similarity } from './quiz-sentences';

/** A word that its example writes as the dictionary does: so the sentence can ask for it. */
const isReadInExample = ({ writing, kana, example }: Word) =>
  containsKanji(writing) && example.japanese.includes(`${writing}[${kana}]`);

const kanjiReading =
  (word: Word): Ask =>
  (locale) => {
    const { writing, kana, example } = word;
    const [before = '', ...after] = example.japanese.split(`${writing}[${kana}]`);
    const { choices, correctIndex } = readingChoices(word);
    return choiceQuestion(
      'kanji_reading',
      { choices: choices.map(written), correctIndex },
      {
        instruction: both('How is this word read?', 'Kata ini dibaca apa?')[locale],
        sentence: withoutReadings(example.japanese),
        sentenceTokens: [
          ...piecesOf(before),
          { text: writing, isTarget: true },
          ...piecesOf(after.join(writing)),
        ],
        targetWord: writing,
      },
    );
  };

const vocabMatch =
  (word: Word): Ask =>
  (locale) =>
    choiceQuestion('vocab_match', wordChoices(word), {
      instruction: both('Which word means this?', 'Kata mana yang artinya ini?')[locale],
      definitionText: word.meanings[locale].join(', '),
    });

/** All that can be asked, by the type of the question. */
type Pools = ReadonlyMap<string, readonly Ask[]>;

function poolsOf({ words, grammarPoints, sentencesIn }: TaughtLevel): Pools {
  const clozes = grammarPoints.flatMap((point) => point.clozes);
  return new Map([
    ['sentence_order', sentencesIn('scrambled.txt').map(sentenceOrder)],
    ['particle', clozes.filter(asksParticle).map(gapQuestion('particle'))],
    ['word_form', clozes.filter((cloze) => !asksParticle(cloze)).map(gapQuestion('word_form'))],
    ['conversation', sentencesIn('exchanges.txt').map(conversation)],
    ['vocab_similarity', sentencesIn('paraphrases.txt').map(similarity)],
    ['kanji_reading', words.filter(isReadInExample).map(kanjiReading)],
    ['vocab_match', words.map(vocabMatch)],
  ]);
}

/** By level. */
export const quizPools: ReadonlyMap<string, Pools> = new Map(
  Object.entries(taughtLevels).map(([level, taught]) => [level, poolsOf(taught)]),
);

const sliceOf = (pools: Pools): Pools =>
  new Map(Array.from(pools, ([type, pool], at) => [type, pool.slice(0, at < 3 ? 2 : 1)]));

/** Guests have the first questions of each type, of the first level. */
export const guestPools: typeof quizPools = new Map([['N5', sliceOf(poolsOf(taughtLevels.N5))]]);

/** Asks each type in turn, as long as it has something new. */
export function drawQuestions(
  pools: Pools,
  count: number,
  locale: UiLocale,
): readonly AskedQuestion[] {
  const mixed = shuffled(Array.from(pools.values(), (pool) => shuffled(pool)));
  return inTurns(mixed)
    .slice(0, count)
    .map((ask, at): AskedQuestion => {
      const { shown, accepted } = ask(locale);
      return { shown: { ...shown, id: `q${at + 1}` }, accepted };
    });
}
