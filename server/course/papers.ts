import type { UiLocale } from '../../src/core/models/account';
import { kanaByChar } from '../../src/core/text/kana-table';
import { shuffled } from '../cards';
import type { Cloze } from '../content/grammar';
import { columnsOf, inKana, linesOf, listed, withoutReadings } from '../content/text-tables';
import { wordNamed } from '../content/word-names';
import type { Word } from '../content/words';
import { clozeChoices, kanaChoices, readingChoices, wordChoices } from '../questions';
import type { Json } from '../reply';
import type { Unit } from './outline';
import { Page } from './page';
import { kanaIn } from './script-blocks';

/** As the server keeps it. The learner is shown all but the answer. */
export interface PaperQuestion {
  readonly shown: Json;
  /** Null for what the learner judges alone. */
  readonly correctIndex: number | null;
  readonly reveal: Json;
}

/** Asks in turns for the kana, the words, their readings and the grammar of some units. */
export function questionsAbout(
  units: readonly Unit[],
  count: number,
  locale: UiLocale,
): readonly PaperQuestion[] {
  const lessons = units.flatMap((unit) => unit.lessons);
  const page = new Page(lessons.at(-1)?.kanji ?? null, locale);
  const columnsIn = (type: string) =>
    lessons
      .flatMap(({ steps }) => steps.flatMap(({ blocks }) => blocks))
      .flatMap((block) => (block.type === type ? [block.columns] : []));
  const words = columnsIn('vocabulary_list').flatMap((columns) =>
    listed(columns[2]).map(wordNamed),
  );
  const clozes = lessons.flatMap(({ grammar }) => grammar.flatMap((point) => point.clozes));
  const pools = [
    columnsIn('kana_drill').flatMap(([kana]) =>
      kanaIn(kana).map((one) => () => kanaQuestion(one, page)),
    ),
    words.map((word) => () => wordQuestion(word, page)),
    words
      .filter((word) => page.word(word).reading)
      .map((word) => () => readingQuestion(word, page)),
    clozes.map((cloze) => () => clozeQuestion(cloze, page)),
  ].map(shuffled);
  const longest = Math.max(...pools.map((pool) => pool.length));
  const inTurns = Array.from({ length: longest }, (_, at) =>
    pools.flatMap((pool) => pool[at] ?? []),
  );
  const translations = shuffled(translationsOf(units.at(-1)?.code ?? '')).slice(0, 1);
  const questions = [
    ...inTurns
      .flat()
      .slice(0, count - translations.length)
      .map((ask) => ask()),
    ...translations.map((columns) => translationQuestion(columns, page)),
  ];
  return questions.map((one, at) => ({ ...one, shown: { ...one.shown, id: `q${at + 1}` } }));
}

function kanaQuestion(kana: string, page: Page): PaperQuestion {
  const entry = kanaByChar().get(kana);
  if (!entry) throw new Error(`No kana: ${kana}`);
  const { choices, correctIndex } = kanaChoices(entry);
  const question = page.text([`How do you read ${kana}?`, `${kana} dibaca apa?`], 0);
  return choiceQuestion({ question, choices: choices.map(({ romaji }) => romaji) }, correctIndex);
}

function wordQuestion(word: Word, page: Page): PaperQuestion {
  const { choices, correctIndex } = wordChoices(word);
  const { japanese, reading } = page.word(word);
  const [before = '', after = ''] = page.text(['What does | mean?', 'Apa arti |?'], 0).split('|');
  const questionTokens = [
    { text: before },
    { text: japanese, reading, isTarget: true },
    { text: after },
  ];
  const question = before + japanese + after;
  const meanings = choices.map((one) => page.meaning(one));
  return choiceQuestion({ question, questionTokens, choices: meanings }, correctIndex);
}

function readingQuestion(word: Word, page: Page): PaperQuestion {
  const { choices, correctIndex } = readingChoices(word);
  const question = page.text(
    [`How do you read ${word.writing}?`, `${word.writing} dibaca apa?`],
    0,
  );
  return choiceQuestion({ question, choices }, correctIndex);
}

function clozeQuestion(cloze: Cloze, page: Page): PaperQuestion {
  const { choices, correctIndex } = clozeChoices(cloze);
  const sentence = page.plain(cloze.sentence).replace('{blank}', '＿＿＿');
  const question = `${sentence}\n${page.text([cloze.en, cloze.id], 0)}`;
  return choiceQuestion({ question, choices: choices.map((one) => page.plain(one)) }, correctIndex);
}

const choiceQuestion = (shown: Json, correctIndex: number): PaperQuestion => ({
  shown: { ...shown, type: 'multiple_choice' },
  correctIndex,
  reveal: { correctIndex },
});

const translationsOf = (unit: string) =>
  linesOf(new URL('texts/translations.txt', import.meta.url))
    .map(columnsOf)
    .filter(([code]) => code === unit);

function translationQuestion(
  [, japanese = '', ...prompt]: readonly string[],
  page: Page,
): PaperQuestion {
  const answer = { modelAnswer: withoutReadings(japanese), modelReading: inKana(japanese) };
  const direction = 'id_to_ja';
  const shown = {
    type: 'translation_self_grade',
    prompt: page.text(prompt, 0),
    direction,
    ...answer,
  };
  return { shown, correctIndex: null, reveal: answer };
}
