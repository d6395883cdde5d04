import { randomUUID } from 'node:crypto';

import type { UiLocale } from '../../../src/core/models/account';
import { answerHash } from '../../../src/core/text/answer-hash';
import { containsKanji } from '../../../src/core/text/kana';
import { romajiOf } from '../../../src/core/text/romaji-of';
import { normalizeAnswer } from '../../../src/core/text/word-answer';
import type {
  WordChoiceQuestion,
  WordPracticeMode,
  WordPracticeQuestion,
  WordReadingQuestion,
} from '../../../src/features/word-practice/data/practice-question';
import type {
  CollectibleWord,
  WordCheckResult,
  WordResultEntry,
} from '../../../src/features/word-practice/data/practice-replies';
import type { DictionaryWord } from '../../content/dictionary';
import { drillChoices, meaningOf } from '../../practice/drill-words';
import { choiceToken, isRight, type Answerable } from '../../practice/questions';
import { textOf, type Told } from '../../shared/reply';

type Shown = Told<WordPracticeQuestion, 'mode' | 'wordId'>;

/** As the server keeps it. */
export interface AskedWord extends Answerable {
  readonly qid: string;
  readonly wordId: number;
  readonly mode: WordPracticeMode;
}

/** The learner is shown all but the answer. */
interface WordQuestion {
  readonly shown: Shown;
  readonly asked: AskedWord;
}

export const isRightWord = (asked: AskedWord, answer: unknown): boolean =>
  isRight(asked, asked.mode === 'reading' ? normalizeAnswer(textOf(answer)) : answer);

/** A word in kana is its own reading. */
export const canAsk = (mode: WordPracticeMode, { writing }: DictionaryWord): boolean =>
  mode !== 'reading' || containsKanji(writing);

export async function wordQuestion(
  word: DictionaryWord,
  mode: WordPracticeMode,
  locale: UiLocale,
): Promise<WordQuestion> {
  const common = { qid: randomUUID(), wordId: word.id, mode };
  const { shown, accepted } =
    mode === 'reading' ? readingQuestion(word, locale) : await choiceQuestion(word, mode, locale);
  return {
    shown: { ...common, jlptLevel: word.level, ...shown },
    asked: { ...common, accepted },
  };
}

/** Devices compare normal forms, so that is what they get the hashes of. */
function readingQuestion(word: DictionaryWord, locale: UiLocale) {
  // Few put an apostrophe into kinyoubi.
  const accepted = word.readings
    .flatMap((kana) => [kana, romajiOf(kana).replaceAll("'", '')])
    .map(normalizeAnswer);
  const nonce = randomUUID();
  return {
    shown: {
      nonce,
      prompt: word.writing,
      meaningHint: meaningOf(word, locale),
      readingTokens: accepted.map((reading) => answerHash(nonce, reading)),
    } satisfies Told<WordReadingQuestion>,
    accepted,
  };
}

async function choiceQuestion(
  word: DictionaryWord,
  mode: Exclude<WordPracticeMode, 'reading'>,
  locale: UiLocale,
) {
  const { choices, correctIndex } = await drillChoices(word);
  const { nonce, token: answerToken } = choiceToken({ choices, correctIndex });
  const written: Told<WordChoiceQuestion> = {
    choices: choices.map(({ writing }) => writing),
    choiceKana: choices.map(({ kana }) => kana),
  };
  const asked: Told<WordChoiceQuestion> = {
    meaning: {
      prompt: word.writing,
      promptKana: word.kana,
      choices: choices.map((one) => meaningOf(one, locale)),
    },
    word: { prompt: meaningOf(word, locale), ...written },
    listening: { prompt: word.writing, audioText: word.kana.replace('～', ''), ...written },
  }[mode];
  return {
    shown: { nonce, answerToken, ...asked } satisfies Told<WordChoiceQuestion>,
    accepted: [String(correctIndex)],
  };
}

/** What a learner is told of a word at the end. */
export const wordLine = (
  word: DictionaryWord,
  locale: UiLocale,
): Told<WordResultEntry | CollectibleWord> => ({
  wordId: word.id,
  expression: word.writing,
  kana: word.kana,
  meaning: meaningOf(word, locale),
});

export const expectedReading = ({ kana }: DictionaryWord): Told<WordCheckResult> => ({
  kana,
  romaji: romajiOf(kana),
});
