import type { UiLocale } from '../../src/core/models/account';
import type { JlptLevel } from '../../src/core/models/jlpt-level';
import { shuffled } from '../../src/core/practice/shuffled';
import { containsKanji } from '../../src/core/text/kana';
import { kanaTable } from '../../src/core/text/kana-table';
import { both, type Both } from '../../src/core/text/language';
import type { VersusQuestion as Shown } from '../../src/features/play/live/wire';
import type { DictionaryWord } from '../content/dictionary';
import { asksParticle, type Cloze } from '../content/grammar';
import { taughtLevels, type TaughtLevel } from '../content/taught-levels';
import { piecesOf, withoutReadings } from '../content/text-tables';
import type { Word } from '../content/words';
import { meaningOf } from '../practice/drill-words';
import {
  clozeChoices,
  readingChoices,
  wordChoices,
  type Answerable,
  type Choices,
} from '../practice/questions';
import { gap } from '../practice/quiz-question';
import { harderChoices, harderReadings, harderWords } from './harder-words';
import { rulesOf, type LiveMode } from './rules';

/** The same for everybody in a match, each in their language. Only the server knows what is right. */
export interface VersusQuestion extends Answerable {
  readonly shown: Readonly<Record<UiLocale, Shown>>;
  readonly right: unknown;
}

export function questionsFor(mode: LiveMode, level: JlptLevel): readonly VersusQuestion[] {
  const { questions } = rulesOf[mode];
  return shuffled(poolOf(mode, level))
    .slice(0, questions)
    .map((make, at) => {
      const question = make();
      const { en, id } = question.shown;
      return { ...question, shown: { en: { ...en, id: `q${at}` }, id: { ...id, id: `q${at}` } } };
    });
}

/** Above N4 there are only words. All else is then as hard as we have it. */
function poolOf(mode: LiveMode, level: JlptLevel): readonly Make[] {
  const taught = level === 'n5' ? taughtLevels.N5 : taughtLevels.N4;
  const harder = harderWords(level);
  if (harder.length === 0) return pools[mode](taught);
  if (mode === 'vocabShowdown') return harder.map(harderMeaning);
  if (mode === 'speedQuiz') return [...harder.map(harderMeaning), ...harder.map(harderReading)];
  return pools[mode](taught);
}

type Make = () => VersusQuestion;

const inBoth = (shown: (locale: UiLocale) => Shown): VersusQuestion['shown'] => ({
  en: shown('en'),
  id: shown('id'),
});

const choice = <T>(
  { choices, correctIndex }: Choices<T>,
  label: (one: T, locale: UiLocale) => string,
  shown: (locale: UiLocale) => Shown,
): VersusQuestion => ({
  shown: inBoth((locale): Shown => ({
    ...shown(locale),
    choices: choices.map((one) => label(one, locale)),
  })),
  right: correctIndex,
  accepted: [String(correctIndex)],
});

const asked =
  (instruction: Both, texts: Shown) =>
  (locale: UiLocale): Shown => ({
    instruction: instruction[locale],
    ...texts,
  });

const wordAsked = (instruction: Both, { writing, kana }: Pick<Word, 'writing' | 'kana'>) =>
  asked(instruction, {
    questionText: writing,
    sentenceTokens: [containsKanji(writing) ? { text: writing, reading: kana } : { text: writing }],
    targetWord: writing,
  });
const asksMeaning = both('What does this word mean?', 'Apa arti kata ini?');
const readingAsked = ({ writing }: Pick<Word, 'writing'>) =>
  asked(both('How is this word read?', 'Kata ini dibaca apa?'), {
    questionText: writing,
    targetWord: writing,
  });

const meaning = (word: Word) => () =>
  choice(
    wordChoices(word),
    ({ meanings }, locale) => meanings[locale].slice(0, 2).join(', '),
    wordAsked(asksMeaning, word),
  );

const reading = (word: Word) => () =>
  choice(readingChoices(word), (kana) => kana, readingAsked(word));

const harderMeaning = (word: DictionaryWord) => () =>
  choice(harderChoices(word), meaningOf, wordAsked(asksMeaning, word));

const harderReading = (word: DictionaryWord) => () =>
  choice(harderReadings(word), (kana) => kana, readingAsked(word));

const cloze = (one: Cloze) => () => {
  const sentence = one.sentence.replace('{blank}', gap);
  return choice(
    clozeChoices(one),
    (text) => withoutReadings(text),
    asked(both('Choose what fits', 'Pilih yang cocok'), {
      sentence: withoutReadings(sentence),
      sentenceTokens: piecesOf(sentence),
    }),
  );
};

const sentence =
  ([text = '', otherOrder = '', en = '', id = '']: readonly string[]): Make =>
  () => {
    const fragments = text.split('/').map(withoutReadings);
    const other = Array.from(otherOrder, (place) => fragments[Number(place) - 1] ?? '');
    const right = [fragments, other].map((order) => order.join('/'));
    const mixed = shuffled(fragments);
    return {
      shown: inBoth((locale): Shown => ({
        type: 'sentence_builder',
        instruction: both(en, id)[locale],
        fragments: mixed,
      })),
      right: fragments,
      accepted: right.filter((order) => order !== ''),
    };
  };

const kana = (): readonly Make[] =>
  kanaTable()
    .filter(({ category }) => category !== 'combo')
    .map((entry) => () => ({
      shown: inBoth((): Shown => ({ type: 'kana_blitz', kana: entry.kana })),
      right: entry.romaji,
      accepted: [entry.romaji, ...entry.alternatives],
    }));

/** To read, with nothing to answer. */
const passage = ({ words }: TaughtLevel): readonly Make[] => [
  () => {
    const paragraphs = shuffled(words).slice(0, 8);
    return {
      shown: inBoth((locale): Shown => ({
        type: 'reading_sprint',
        title: both('Eight sentences', 'Delapan kalimat')[locale],
        paragraphs: paragraphs.map(({ example }) => ({ tokens: piecesOf(example.japanese) })),
      })),
      right: null,
      accepted: [],
    };
  },
];

const clozesOf = ({ grammarPoints }: TaughtLevel) => grammarPoints.flatMap((point) => point.clozes);

const pools: Readonly<Record<LiveMode, (taught: TaughtLevel) => readonly Make[]>> = {
  speedQuiz: (taught) => [
    ...taught.words.map(meaning),
    ...taught.words.filter(({ writing }) => containsKanji(writing)).map(reading),
    ...clozesOf(taught).map(cloze),
  ],
  kanaBlitz: kana,
  vocabShowdown: ({ words }) => words.map(meaning),
  readingSprint: passage,
  sentenceBuilder: ({ sentencesIn }) => sentencesIn('scrambled.txt').map(sentence),
  particleWar: (taught) => clozesOf(taught).filter(asksParticle).map(cloze),
};
