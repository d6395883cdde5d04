import type { UiLocale } from '../../src/core/models/account';
import { containsKanji } from '../../src/core/text/kana';
import { kanaTable } from '../../src/core/text/kana-table';
import { both, type Both } from '../../src/core/text/language';
import { shuffled } from '../cards';
import { grammarPoints, type Cloze } from '../content/grammar';
import { piecesOf, rowsOf, withoutReadings } from '../content/text-tables';
import { words, type Word } from '../content/words';
import { clozeChoices, readingChoices, wordChoices, type Choices } from '../questions';
import { gap } from '../quiz-question';
import type { Json } from '../reply';
import { rulesOf, type LiveMode } from './rules';

/** The same for everybody in a match, each in their language. Only the server knows what is right. */
export interface VersusQuestion {
  readonly shownIn: (locale: UiLocale) => Json;
  readonly isRight: (answer: unknown) => boolean;
  readonly right: unknown;
}

export function questionsFor(mode: LiveMode): readonly VersusQuestion[] {
  const { questions } = rulesOf[mode];
  return shuffled(pools[mode]())
    .slice(0, questions)
    .map((make, at) => {
      const question = make();
      return { ...question, shownIn: (locale) => ({ ...question.shownIn(locale), id: `q${at}` }) };
    });
}

type Make = () => VersusQuestion;

const choice = <T>(
  { choices, correctIndex }: Choices<T>,
  label: (one: T, locale: UiLocale) => string,
  shown: (locale: UiLocale) => Json,
): VersusQuestion => ({
  shownIn: (locale) => ({ ...shown(locale), choices: choices.map((one) => label(one, locale)) }),
  isRight: (answer) => answer === correctIndex,
  right: correctIndex,
});

const asked = (instruction: Both, texts: Json) => (locale: UiLocale) => ({
  instruction: instruction[locale],
  ...texts,
});

const meaning = (word: Word) => () =>
  choice(
    wordChoices(word),
    ({ meanings }, locale) => meanings[locale].slice(0, 2).join(', '),
    asked(both('What does this word mean?', 'Apa arti kata ini?'), {
      questionText: word.writing,
      sentenceTokens: piecesOf(
        containsKanji(word.writing) ? `${word.writing}[${word.kana}]` : word.writing,
      ),
      targetWord: word.writing,
    }),
  );

const reading = (word: Word) => () =>
  choice(
    readingChoices(word),
    (kana) => kana,
    asked(both('How is this word read?', 'Bagaimana kata ini dibaca?'), {
      questionText: word.writing,
      targetWord: word.writing,
    }),
  );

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
      shownIn: (locale) => ({
        type: 'sentence_builder',
        instruction: both(en, id)[locale],
        fragments: mixed,
      }),
      isRight: (answer) =>
        Array.isArray(answer) && answer.length > 0 && right.includes(answer.join('/')),
      right: fragments,
    };
  };

const kana = (): readonly Make[] =>
  kanaTable()
    .filter(({ category }) => category !== 'combo')
    .map((entry) => () => ({
      shownIn: () => ({ type: 'kana_blitz', kana: entry.kana }),
      isRight: (answer) =>
        typeof answer === 'string' &&
        [entry.romaji, ...entry.alternatives].includes(answer.trim().toLowerCase()),
      right: entry.romaji,
    }));

/** To read, with nothing to answer. */
const passage = (): readonly Make[] => [
  () => {
    const paragraphs = shuffled(words).slice(0, 8);
    return {
      shownIn: (locale) => ({
        type: 'reading_sprint',
        title: both('Eight sentences', 'Delapan kalimat')[locale],
        paragraphs: paragraphs.map(({ example }) => ({ tokens: piecesOf(example.japanese) })),
      }),
      isRight: () => false,
      right: null,
    };
  },
];

const particles = 'は が を に へ で と も の か や から まで より ね よ'.split(' ');
const asksParticle = ({ answers }: Cloze) => particles.includes(answers[0] ?? '');
const clozes = () => grammarPoints.flatMap((point) => point.clozes);

/** There are questions of level N5 only. */
const pools: Readonly<Record<LiveMode, () => readonly Make[]>> = {
  speedQuiz: () => [
    ...words.map(meaning),
    ...words.filter(({ writing }) => containsKanji(writing)).map(reading),
    ...clozes().map(cloze),
  ],
  kanaBlitz: kana,
  vocabShowdown: () => words.map(meaning),
  readingSprint: passage,
  sentenceBuilder: () => rowsOf('scrambled.txt').map(sentence),
  particleWar: () => clozes().filter(asksParticle).map(cloze),
};
