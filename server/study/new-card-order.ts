import { kanaByChar } from '../../src/core/text/kana-table';
import { once } from '../../src/core/text/once';
import { words, wordsOfN4, type Word } from '../content/words';
import type { Learner } from '../shared/world';
import type { CardName } from './card-books/card-book';
import { allCards } from './card-books/card-books';
import { wordCard } from './card-books/word-cards';
import type { Study } from './study';

/** Where a learner wanted to begin. Above N4 we have no words of our own. */
export const firstLevelOf = ({ settings: { level } }: Learner): Word['level'] =>
  level === undefined || level === 'N5' ? 'N5' : 'N4';

export interface PlacedCard extends CardName {
  /** It only changes when the card comes forward. */
  readonly place: number;
}

/**
 * The new cards for those who follow no lessons, or wait for the next one. Who begins with N4 can read
 * kana. All others first get the words whose kana the lessons have taught.
 */
export function newCardOrder(study: Study, level: Word['level']): readonly PlacedCard[] {
  const order = orders[level]();
  const readable = level === 'N5' ? readableWords(study) : new Set();
  return order
    .map((card, place) => ({ ...card, place: place + (readable.has(card.id) ? 0 : order.length) }))
    .sort((a, b) => a.place - b.place);
}

function readableWords(study: Study): ReadonlySet<string> {
  const cards = study.rowsOf('kanaCards').filter(({ data }) => data.source === 'lesson');
  const taught = new Set(cards.map(({ id }) => id));
  return new Set(words.filter((word) => isReadable(word, taught)).map((word) => wordCard(word).id));
}

const orders = {
  N5: once(() => [
    ...inTurns(mixed(words), false),
    ...mixed(wordsOfN4).map((one) => wordCard(one)),
  ]),
  N4: once(() => inTurns([...mixed(wordsOfN4), ...mixed(words)], true)),
};

/** From ten places of the list in turns: who learns twenty verbs on one day mixes them up on the next. */
function mixed(all: readonly Word[]): readonly Word[] {
  const share = Math.ceil(all.length / 10);
  const turns = new Map(all.map((word, place) => [word, place % share]));
  return all.toSorted((a, b) => (turns.get(a) ?? 0) - (turns.get(b) ?? 0));
}

/** Words between the other cards, and none before its kana. */
function inTurns(all: readonly Word[], canRead: boolean): readonly CardName[] {
  const known = new Set<string>();
  const waiting = new Set(all);
  return allCards.flatMap((card) => {
    if (card.kind === 'grammar' || (card.kind === 'kana' && canRead)) return [];
    if (card.kind === 'kana') known.add(card.id);
    if (card.kind !== 'word') return [card];
    const next = Array.from(waiting).find((word) => canRead || isReadable(word, known));
    if (!next) return [];
    waiting.delete(next);
    return [wordCard(next)];
  });
}

function isReadable({ kana }: Word, known: ReadonlySet<string>): boolean {
  const sounds =
    kana
      .replaceAll('っ', 'つ')
      .replaceAll('ッ', 'ツ')
      .match(/.[ゃゅょャュョ]?/g) ?? [];
  return sounds.every((sound) => known.has(sound) || !kanaByChar().has(sound));
}
