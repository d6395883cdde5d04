import { createHash, randomUUID } from 'node:crypto';

import type { UiLocale } from '../src/core/models/account';
import { hiraganaForm } from '../src/core/text/kana';
import { shuffled, type Card } from './cards';
import { grammarPoints, type Cloze, type GrammarPoint } from './content/grammar';
import { allKana, romajiOf } from './content/kana';
import { inKana, withoutReadings } from './content/text-tables';
import { wordClasses, words, type Word } from './content/words';
import type { Json } from './reply';

const wordsById = new Map(words.map((word) => [word.id, word]));
const kanaByName = new Map(allKana.map((one) => [one.kana, one]));
const pointsById = new Map(grammarPoints.map((point) => [point.id, point]));

/** What a card shows. Null for one that is not in our books. */
export function contentOf({ kind, data }: Card, locale: UiLocale): Json | null {
  if (kind === 'kana') {
    const kana = kanaByName.get(String(data.kana));
    return kana ? { cardType: 'kana', ...kana } : null;
  }
  if (kind === 'word') {
    const word = wordsById.get(Number(data.wordId));
    return word ? { ...wordContent(word, locale), direction: data.direction } : null;
  }
  const point = pointsById.get(Number(data.grammarPointId));
  return point ? grammarContent(point) : null;
}

export const wordContent = (
  { id, writing, kana, wordClass, meanings }: Word,
  locale: UiLocale,
): Json => ({
  cardType: 'word',
  wordId: id,
  direction: 'jp_to_en',
  expression: writing,
  kana,
  romaji: romajiOf(kana),
  jlptLevel: 'N5',
  meanings: meanings[locale],
  partOfSpeech: [wordClasses[wordClass][locale]],
});

function grammarContent({ id, title, reading, structure, meaning, clozes }: GrammarPoint): Json {
  const [cloze] = shuffled(clozes);
  return {
    cardType: 'grammar',
    grammarPointId: id,
    point: {
      id,
      title,
      reading,
      structure,
      level: 'N5',
      meaningEn: meaning.en,
      meaningId: meaning.id,
    },
    cloze: cloze && clozeJson(cloze),
  };
}

function clozeJson({ sentence, answers, wrong, en, id }: Cloze): Json {
  const [shown = ''] = answers;
  const choices = shuffled([shown, ...wrong]);
  const accepted = new Set(answers.flatMap((answer) => [withoutReadings(answer), inKana(answer)]));
  return {
    sentence: withoutReadings(sentence),
    reading: inKana(sentence),
    choices: choices.map(withoutReadings),
    choicesReading: choices.map(inKana),
    en,
    id,
    answerToken: tokenOf(withoutReadings(shown)),
    acceptTokens: Array.from(accepted, (answer) => tokenOf(hiraganaForm(answer))),
  };
}

/** Lets a device check an answer without being told it. */
function tokenOf(answer: string): Json {
  const nonce = randomUUID();
  return { nonce, token: createHash('sha256').update(`${nonce}:${answer}`).digest('hex') };
}
