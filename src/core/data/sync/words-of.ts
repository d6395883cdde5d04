import { readJsonListOf } from '../../records/json/readers';
import { readJsonInt } from '../../records/json/values';
import type { OutboxEntry } from '../tables/schema';
import { knownOf } from './push-protocol';

/** The words that a change is about. */
export function wordsOf(change: OutboxEntry): readonly number[] {
  const { wordId, wordIds } = knownOf(change);
  return readJsonListOf(wordIds ?? [wordId], readJsonInt);
}
