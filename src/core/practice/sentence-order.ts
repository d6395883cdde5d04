// The words of a sentence, as positions in the list of those offered. Gap 0 is before the first one.

export type SentenceOrder = readonly number[];

/** A word under the finger. `from` is its place in the sentence, or null for one not used yet. */
export interface SentenceDragData {
  readonly wordIndex: number;
  readonly from: number | null;
}

export function dropWord(
  order: SentenceOrder,
  { wordIndex, from }: SentenceDragData,
  slot: number,
): SentenceOrder {
  if (from === null) return order.toSpliced(slot, 0, wordIndex);
  const target = from < slot ? slot - 1 : slot; // its own place closes behind it
  return order.toSpliced(from, 1).toSpliced(target, 0, wordIndex);
}
