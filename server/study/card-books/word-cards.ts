import type { UiLocale } from '../../../src/core/models/account';
import { romajiOf } from '../../../src/core/text/romaji-of';
import type { WordCardContent } from '../../../src/features/flashcards/kinds/word-card';
import { dictionary } from '../../content/dictionary';
import { wordClassIn } from '../../content/word-classes';
import { allWords, wordClasses, type Word } from '../../content/words';
import type { Json, Told } from '../../shared/reply';
import { cardNamed, type CardBook } from './card-book';

export const wordCard = ({ id: wordId }: Pick<Word, 'id'>, direction = 'jp_to_en') =>
  cardNamed({ kind: 'word', wordId, direction });

const byId = new Map(allWords.map((word) => [word.id, word]));
export const wordOf = ({ wordId }: Json) => byId.get(Number(wordId));

export const wordBook: CardBook = {
  cards: allWords.map((word) => wordCard(word)),
  pace: 8,
  past: { cards: 60, since: 35, perDay: 1.6 },
  async levelOf(data) {
    const word = wordOf(data) ?? (await dictionary()).byId.get(Number(data.wordId));
    return word?.level ?? null;
  },
  async contentOf(data, locale) {
    const word = wordOf(data);
    const content = word
      ? wordContent(word, locale)
      : await lookedUpWord(Number(data.wordId), locale);
    return content && ({ ...content, direction: data.direction } satisfies Told<WordCardContent>);
  },
  pointKeyOf(data) {
    const word = wordOf(data);
    return word ? `vocab:${word.writing}` : null;
  },
};

export const wordContent = (
  { id, level, writing, kana, wordClass, meanings }: Word,
  locale: UiLocale,
): Told<WordCardContent> => ({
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
async function lookedUpWord(id: number, locale: UiLocale): Promise<Told<WordCardContent> | null> {
  const word = (await dictionary()).byId.get(id);
  const [sense] = word?.senses ?? [];
  if (!word || !sense) return null;
  return {
    wordId: id,
    expression: word.writing,
    kana: word.kana,
    romaji: romajiOf(word.kana),
    jlptLevel: word.level,
    meanings: sense.glosses[locale],
    partOfSpeech: sense.classes.map((name) => wordClassIn(locale, name)),
  };
}
