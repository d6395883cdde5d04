/*
 * Turns grammar points into cards and builds what a device shows of them. The stored
 * `grammarPointId` leads to the point, the number of reviews picks one of its sentences, and the
 * locale picks the language of the explanations. Typed and chosen answers are checked against
 * hashes that go out with the sentence.
 */
import type { UiLocale } from '../../../src/core/models/account';
import { answerHash, type AnswerToken } from '../../../src/core/text/answer-hash';
import { normalizeClozeAnswer } from '../../../src/core/text/typed-answer';
import type {
  ClozeItem,
  GrammarCardContent,
} from '../../../src/features/flashcards/kinds/grammar-card';
import { allGrammarPoints, type Cloze, type GrammarPoint } from '../../content/grammar';
import { explained } from '../../content/grammar-terms';
import { inKana, stableId, withoutReadings } from '../../content/text-tables';
import type { Json, Told } from '../../shared/reply';
import { cardNamed, type CardBook } from './card-book';

export const grammarCard = ({ id: grammarPointId }: Pick<GrammarPoint, 'id'>) =>
  cardNamed({ kind: 'grammar', grammarPointId });

const byId = new Map(allGrammarPoints.map((point) => [point.id, point]));
/**
 * An id that is no number or belongs to no point gives undefined, which the methods of the book
 * pass on as nothing to show.
 */
const pointOf = ({ grammarPointId }: Json) => byId.get(Number(grammarPointId));

export const grammarBook: CardBook = {
  cards: allGrammarPoints.map(grammarCard),
  pace: 2,
  past: { cards: 12, since: 30, perDay: 0.4 },
  levelOf: (data) => pointOf(data)?.level ?? null,
  contentOf(data, locale) {
    const point = pointOf(data);
    return point && grammarContent(point, Number(data.reps), locale);
  },
  pointKeyOf(data, locale) {
    const point = pointOf(data);
    return point ? `grammar:${explained(point.title, locale)}` : null;
  },
};

/** Each review brings the next sentence, so that no answer is known by heart. */
function grammarContent(
  point: GrammarPoint,
  reviews: number,
  locale: UiLocale,
): Told<GrammarCardContent, 'point'> {
  const { id, level, reading, meaning, clozes } = point;
  const [title, structure] = [point.title, point.structure].map((text) => explained(text, locale));
  // Starts over after the last sentence: with 3 of them, review 4 shows the one at index 1.
  // Without sentences the index is NaN, and the card has a null cloze.
  const cloze = clozes[reviews % clozes.length];
  const [meaningEn, meaningId] = locale === 'en' ? [meaning.en, null] : [null, meaning.id];
  return {
    grammarPointId: id,
    point: {
      id,
      title,
      level,
      reading,
      structure,
      meaningEn,
      meaningId,
    } satisfies Told<GrammarCardContent, 'id' | 'meaningEn' | 'meaningId'>,
    cloze: cloze ? clozeContent(cloze) : null,
  };
}

/**
 * The first of `answers` is the one offered as a choice; the others count only when typed.
 */
function clozeContent({ sentence, answers, wrong, en, id }: Cloze): Told<ClozeItem> {
  const [shown = ''] = answers;
  const placeOf = (choice: string) => stableId(sentence, choice);
  // Ordered by a number made from sentence and choice, so the right answer does not simply stand
  // first.
  const choices = [shown, ...wrong].sort((a, b) => placeOf(a) - placeOf(b));
  const typed = answers.flatMap((answer) => [withoutReadings(answer), inKana(answer)]);
  // Typed text has to be normalized in the same way before hashing, or no token matches. The set
  // drops doubles, as when an answer is written in kana anyway.
  const accepted = new Set(typed.map(normalizeClozeAnswer));
  return {
    sentence: withoutReadings(sentence),
    choices: choices.map(withoutReadings),
    choicesReading: choices.map(inKana),
    reading: inKana(sentence),
    en,
    id,
    answerToken: tokenOf(sentence, withoutReadings(shown)),
    acceptTokens: Array.from(accepted, (answer) => tokenOf(sentence, answer)),
  };
}

/** Lets a device check an answer without being told it. The same each time: devices write what is new. */
function tokenOf(sentence: string, answer: string): AnswerToken {
  // Made from the sentence alone, so all tokens of one sentence share their nonce.
  const nonce = String(stableId(sentence));
  return { nonce, token: answerHash(nonce, answer) };
}
