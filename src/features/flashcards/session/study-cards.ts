import type { CardRow } from '../../../core/data/tables/schema';
import type { CardContents } from '../data/card-contents';
import type { StudyCard } from '../types';

/** Leaves out the cards whose content has not arrived. */
export const studyCardsOf = (
  cards: readonly CardRow[],
  contents: CardContents,
): readonly StudyCard[] =>
  cards.flatMap((card) => {
    const content = contents.get(card.entityKey);
    return content ? [{ card, content }] : [];
  });

export const studyKeyOf = ({ card }: StudyCard): string => card.entityKey;

export function focusCardFirst(
  items: readonly StudyCard[],
  leadCardKey: string | null,
): readonly StudyCard[] {
  const lead = items.find((item) => studyKeyOf(item) === leadCardKey);
  return lead ? [lead, ...items.filter((item) => item !== lead)] : items;
}

/** In the order of the keys; what they do not name is left out. */
export function orderCardsByKeys(
  items: readonly StudyCard[],
  keys: readonly string[],
): readonly StudyCard[] {
  const byKey = new Map(items.map((item) => [studyKeyOf(item), item]));
  return keys.flatMap((key) => byKey.get(key) ?? []);
}
