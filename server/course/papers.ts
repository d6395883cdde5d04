import { randomInt } from 'node:crypto';

import type { UiLocale } from '../../src/core/models/account';
import { shuffled } from '../../src/core/practice/shuffled';
import { both } from '../../src/core/text/language';
import { alignReading } from '../../src/core/text/ruby';
import type { AnswerReveal } from '../../src/features/assessments/data/assessment-outcome';
import type { AssessmentSection } from '../../src/features/assessments/data/assessment-paper';
import type { QuestionToken } from '../../src/features/assessments/data/assessment-question';
import type { Cloze } from '../content/grammar';
import { inKana, itemsIn, withoutReadings } from '../content/text-tables';
import { wordNamed } from '../content/word-names';
import type { Word } from '../content/words';
import { clozeChoices, readingChoices, wordChoices } from '../practice/questions';
import { inTurns } from '../shared/lists-by-name';
import type { Told } from '../shared/reply';
import type { Subject } from './assessments';
import { inBothScripts, isSpelledOut, kanaQuestion, soundQuestion } from './kana-questions';
import { readingsOfNumber } from './number-readings';
import { Page } from './page';
import { choiceQuestion, howToRead, type PaperQuestion, type Shown } from './paper-question';
import { kanaIn } from './script-blocks';
import { translations, type Translation } from './translations';

/** Asks for the kana, the words, their readings and the grammar of some units: as much of each. */
export function questionsOf(
  { assessment: { kind, questionCount }, track, units }: Subject,
  locale: UiLocale,
): readonly PaperQuestion[] {
  const lessons = units.flatMap((unit) => unit.lessons);
  const page = new Page(lessons.at(-1)?.kanji ?? null, locale);
  const columnsIn = (type: string) =>
    lessons
      .flatMap(({ steps }) => steps.flatMap(({ blocks }) => blocks))
      .flatMap((block) => (block.type === type ? [block.columns] : []));
  const taught = columnsIn('vocabulary_list').flatMap((columns) =>
    itemsIn(columns[2]).map(wordNamed),
  );
  // Who skips the kana says that they can read, not that they know words.
  const isForReaders = track.kind === 'foundation' && kind !== 'checkpoint';
  const words = isForReaders ? [] : taught;
  const spelledOut = taught.map((word) => word.kana).filter(isSpelledOut);
  const sounds = isForReaders ? [...new Set(spelledOut)] : [];
  const kana = columnsIn('kana_drill').flatMap((columns) => kanaIn(columns[0]));
  // A question about the meaning shows the reading as well, so it may not be asked for on the same paper.
  const [askedToRead, askedToExplain] = dealt(words, (word) => page.word(word).reading !== null);
  const numbers = words.filter(({ wordClass }) => wordClass === 'num').length >= 5 ? [0, 1] : [];
  const points = lessons.flatMap(({ grammar }) => grammar);
  const pools: Readonly<Record<SectionId, readonly (() => PaperQuestion)[]>> = {
    kana: inBothScripts(kana).map((one) => () => kanaQuestion(one, page)),
    words: shuffled(askedToExplain).map((word) => () => wordQuestion(word, page)),
    readings: [
      ...shuffled(askedToRead).map((word) => () => readingQuestion(word, page)),
      ...inBothScripts(sounds).map((one) => () => soundQuestion(one, page)),
    ],
    numbers: numbers.map(() => () => numberQuestion()),
    grammar: shuffled(
      points.flatMap(({ clozes }) =>
        clozes.map((cloze, at) => () => (at === 1 ? typedQuestion : clozeQuestion)(cloze, page)),
      ),
    ),
    translation: shuffled(translations.filter(({ unit }) => unit === units.at(-1)?.code))
      .slice(0, 1)
      .map((one) => () => translationQuestion(one, page)),
  };
  return drawn(pools, questionCount).map((one, at): PaperQuestion => ({
    ...one,
    shown: { ...one.shown, id: `q${at + 1}` },
  }));
}

/** Half of the words that can be read, and all others. */
function dealt(words: readonly Word[], canBeRead: (word: Word) => boolean) {
  const readable = shuffled(words.filter(canBeRead));
  const read = new Set(readable.slice(0, Math.ceil(readable.length / 2)));
  return [[...read], words.filter((word) => !read.has(word))] as const;
}

/** In the order in which they stand on the paper. */
const sectionTitles = {
  kana: both('Kana', 'Kana'),
  words: both('Words', 'Kosakata'),
  readings: both('Readings', 'Cara baca'),
  numbers: both('Numbers', 'Angka'),
  grammar: both('Grammar', 'Tata bahasa'),
  translation: both('Translation', 'Terjemahan'),
};
type SectionId = keyof typeof sectionTitles;
const sectionIds = Object.keys(sectionTitles) as readonly SectionId[];

export const sectionsOf = (questions: readonly PaperQuestion[], locale: UiLocale) =>
  sectionIds
    .filter((id) => questions.some(({ shown }) => shown.sectionId === id))
    .map((id): Told<AssessmentSection> => ({ id, title: sectionTitles[id][locale] }));

/** The translation is always there; the others take turns. */
function drawn(
  { translation, ...pools }: Readonly<Record<SectionId, readonly (() => PaperQuestion)[]>>,
  count: number,
): readonly PaperQuestion[] {
  const asked = (id: SectionId) => (ask: () => PaperQuestion) => ({ id, ask });
  const others = inTurns(
    Object.entries(pools).map(([id, pool]) => pool.map(asked(id as SectionId))),
  );
  return [...others.slice(0, count - translation.length), ...translation.map(asked('translation'))]
    .sort((a, b) => sectionIds.indexOf(a.id) - sectionIds.indexOf(b.id))
    .map(({ id, ask }): PaperQuestion => {
      const question = ask();
      return { ...question, shown: { ...question.shown, sectionId: id } };
    });
}

function wordQuestion(word: Word, page: Page): PaperQuestion {
  const { choices, correctIndex } = wordChoices(word);
  const { japanese, reading } = page.word(word);
  const [before = '', after = ''] = page.text(['What does | mean?', 'Apa arti |?'], 0).split('|');
  const questionTokens = [
    { text: before },
    ...alignReading(japanese, reading ?? '').map((piece): Told<QuestionToken> => ({
      ...piece,
      isTarget: true,
    })),
    { text: after },
  ];
  const question = before + japanese + after;
  const meanings = choices.map((one) => page.meaning(one));
  return choiceQuestion({ question, questionTokens, choices: meanings }, correctIndex);
}

function readingQuestion(word: Word, page: Page): PaperQuestion {
  const { choices, correctIndex } = readingChoices(word);
  return choiceQuestion({ question: howToRead(word.writing, page), choices }, correctIndex);
}

const gapIn = ({ sentence, en, id }: Cloze, page: Page): string =>
  `${page.plain(sentence).replace('{blank}', '＿＿＿')}\n${page.text([en, id], 0)}`;

function clozeQuestion(cloze: Cloze, page: Page): PaperQuestion {
  const { choices, correctIndex } = clozeChoices(cloze);
  const question = gapIn(cloze, page);
  return choiceQuestion({ question, choices: choices.map((one) => page.plain(one)) }, correctIndex);
}

function typedQuestion(cloze: Cloze, page: Page): PaperQuestion {
  const accepted = cloze.answers.flatMap((one) => [withoutReadings(one), inKana(one)]);
  const shown: Shown = { type: 'fill_in_blank', question: gapIn(cloze, page), blanks: [''] };
  const acceptedAnswers = cloze.answers.map(withoutReadings);
  return { shown, correctIndex: null, accepted, reveal: { acceptedAnswers } };
}

function numberQuestion(): PaperQuestion {
  const numericValue = randomInt(11, 100);
  const accepted = readingsOfNumber(numericValue);
  const shown: Shown = { type: 'number_to_japanese', numericValue };
  return { shown, correctIndex: null, accepted, reveal: { modelAnswer: accepted[0] } };
}

function translationQuestion({ japanese, source }: Translation, page: Page): PaperQuestion {
  const answer: Told<AnswerReveal> = {
    modelAnswer: withoutReadings(japanese),
    modelReading: inKana(japanese),
  };
  const direction = 'id_to_ja';
  const shown: Shown = {
    type: 'translation_self_grade',
    prompt: source[page.locale],
    direction,
    ...answer,
  };
  return { shown, correctIndex: null, reveal: answer };
}
