import type { CardKind } from '../src/core/models/sync';
import { isoText, type Time } from '../src/core/records/time';
import { kanaTable } from '../src/core/text/kana-table';
import { cardsOf, isDue, isNew, isReverse } from './cards';
import { newCard } from './collection';
import { grammarPoints } from './content/grammar';
import { words } from './content/words';
import type { Json } from './reply';
import { scopeOfKind, type Study } from './study';

/** How many new cards a day brings. */
export const newPerDay = 20;

/** With so many of each a learner begins: the basic hiragana, the first words and grammar points. */
const basics = { kana: 46, word: 30, grammar: 8 };

/** How many of each belong between the others of a day. */
const pace = { kana: 10, word: 8, grammar: 2 };

/** A card that everybody gets. */
export interface CourseCard {
  readonly kind: CardKind;
  readonly id: string;
  readonly identity: Json;
  /** Among those of its kind. */
  readonly place: number;
}

const direction = 'jp_to_en';

/** All of level N5, in the order in which it is learned. */
export const course: readonly CourseCard[] = [
  ...kanaTable().map(({ kana }, place) => cardFor('kana', kana, { kana }, place)),
  ...words.map(({ id: wordId }, place) =>
    cardFor('word', `${wordId}:${direction}`, { wordId, direction }, place),
  ),
  ...grammarPoints.map(({ id: grammarPointId }, place) =>
    cardFor('grammar', String(grammarPointId), { grammarPointId }, place),
  ),
].sort((a, b) => a.place / pace[a.kind] - b.place / pace[b.kind]);

function cardFor(kind: CardKind, id: string, identity: Json, place: number): CourseCard {
  return { kind, id, identity, place };
}

/** Stands in for the lessons: the new cards of a day are always at hand. Tells whether some came. */
export function supplyNewCards(study: Study, now: Time): boolean {
  const time = isoText(now);
  const unseen = cardsOf(study).filter(
    (card) => isNew(card) && !isReverse(card) && isDue(card, time),
  );
  const next = course
    .filter(({ kind, id }) => !study.find(scopeOfKind[kind], id))
    .filter(({ kind, place }, index) => place < basics[kind] || index < newPerDay - unseen.length);
  return addCards(study, next, 'lesson', now);
}

/** For each word that the learner has from Japanese, one into it. */
export function supplyReverseCards(study: Study, now: Time): boolean {
  const cards = cardsOf(study, 'words').map(({ data: { wordId } }) => {
    const id = `${String(wordId)}:en_to_jp`;
    return { kind: 'word', id, identity: { wordId, direction: 'en_to_jp' } } as const;
  });
  const missing = cards.filter(({ id }) => !study.find('wordCards', id));
  return addCards(study, missing, 'reverse', now);
}

function addCards(
  study: Study,
  cards: readonly Pick<CourseCard, 'kind' | 'id' | 'identity'>[],
  source: string,
  now: Time,
): boolean {
  const begin = now - 60_000; // so that they are due for a device whose clock is a little behind
  for (const [index, { kind, id, identity }] of cards.entries()) {
    study.put(scopeOfKind[kind], id, newCard(identity, source, isoText(begin + index)));
  }
  return cards.length > 0;
}
