import { randomUUID } from 'node:crypto';

import type { UiLocale } from '../../../src/core/models/account';
import { answerHash, type AnswerToken } from '../../../src/core/text/answer-hash';
import { kanaByChar, type KanaEntry } from '../../../src/core/text/kana-table';
import { normalizeClozeAnswer } from '../../../src/core/text/typed-answer';
import { dictionary } from '../../content/dictionary';
import { allGrammarPoints, type Cloze, type GrammarPoint } from '../../content/grammar';
import { explained } from '../../content/grammar-terms';
import { romajiOf } from '../../content/romaji';
import { inKana, stableId, withoutReadings } from '../../content/text-tables';
import { wordClasses, words, wordsOfN4, type Word } from '../../content/words';
import type { Card } from '../../shared/cards';
import type { Json } from '../../shared/reply';

const wordsById = new Map([...words, ...wordsOfN4].map((word) => [word.id, word]));
const pointsById = new Map(allGrammarPoints.map((point) => [point.id, point]));

/** Null for kana, and for words that are only in the dictionary. */
export const levelOf = ({ kind, data }: Card): Word['level'] | null =>
  (kind === 'word'
    ? wordsById.get(Number(data.wordId))
    : pointsById.get(Number(data.grammarPointId))
  )?.level ?? null;

/** What a card shows. Null for one that is not in our books. */
export async function contentOf({ kind, data }: Card, locale: UiLocale): Promise<Json | null> {
  if (kind === 'kana') {
    const entry = kanaByChar().get(String(data.kana));
    return entry ? kanaContent(entry) : null;
  }
  if (kind === 'word') {
    const id = Number(data.wordId);
    const taught = wordsById.get(id);
    const content = taught ? wordContent(taught, locale) : await lookedUpWord(id, locale);
    return content && { ...content, direction: data.direction };
  }
  const point = pointsById.get(Number(data.grammarPointId));
  return point ? grammarContent(point, Number(data.reps), locale) : null;
}

const kanaContent = ({ kana, romaji, alternatives, script }: KanaEntry): Json => ({
  cardType: 'kana',
  kana,
  romaji,
  alternateRomaji: alternatives,
  script,
});

export const wordContent = (
  { id, level, writing, kana, wordClass, meanings }: Word,
  locale: UiLocale,
): Json => ({
  cardType: 'word',
  wordId: id,
  direction: 'jp_to_en',
  expression: writing,
  kana,
  romaji: romajiOf(kana),
  jlptLevel: level,
  meanings: meanings[locale],
  partOfSpeech: [wordClasses[wordClass][locale]],
});

/** A word that the learner has collected from the dictionary. */
async function lookedUpWord(id: number, locale: UiLocale): Promise<Json | null> {
  const word = (await dictionary()).byId.get(id);
  const [sense] = word?.senses ?? [];
  if (!word || !sense) return null;
  return {
    cardType: 'word',
    wordId: id,
    expression: word.writing,
    kana: word.kana,
    romaji: romajiOf(word.kana),
    jlptLevel: word.level,
    meanings: sense.glosses[locale],
    partOfSpeech: sense.classes[locale],
  };
}

/** Each review brings the next sentence, so that no answer is known by heart. */
function grammarContent(point: GrammarPoint, reviews: number, locale: UiLocale): Json {
  const { id, level, reading, meaning, clozes } = point;
  const [title, structure] = [point.title, point.structure].map((text) => explained(text, locale));
  const cloze = clozes[reviews % clozes.length];
  const [meaningEn, meaningId] = locale === 'en' ? [meaning.en, null] : [null, meaning.id];
  return {
    cardType: 'grammar',
    grammarPointId: id,
    point: { id, title, level, reading, structure, meaningEn, meaningId },
    cloze: cloze ? clozeContent(cloze) : null,
  };
}

function clozeContent({ sentence, answers, wrong, en, id }: Cloze): Json {
  const [shown = ''] = answers;
  const placeOf = (choice: string) => stableId(sentence, choice);
  const choices = [shown, ...wrong].sort((a, b) => placeOf(a) - placeOf(b));
  const typed = answers.flatMap((answer) => [withoutReadings(answer), inKana(answer)]);
  const accepted = new Set(typed.map(normalizeClozeAnswer));
  return {
    sentence: withoutReadings(sentence),
    choices: choices.map(withoutReadings),
    choicesReading: choices.map(inKana),
    reading: inKana(sentence),
    en,
    id,
    answerToken: tokenOf(withoutReadings(shown)),
    acceptTokens: Array.from(accepted, tokenOf),
  };
}

/** Lets a device check an answer without being told it. */
function tokenOf(answer: string): AnswerToken {
  const nonce = randomUUID();
  return { nonce, token: answerHash(nonce, answer) };
}
