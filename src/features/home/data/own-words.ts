import { accountIdOf } from '../../../core/account/account';
import { apiClientProvider } from '../../../core/account/api';
import { sessionProvider } from '../../../core/account/session';
import { appDatabaseProvider } from '../../../core/data/database/provider';
import {
  firstOfEach,
  keyOfWord,
  newWordsOf,
  wordKinds,
  type NewWord,
} from '../../../core/data/sync/new-words';
import { outboxProvider } from '../../../core/data/sync/providers';
import { SentWords } from '../../../core/data/sync/sent-words';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { ownPrefs } from '../../../core/platform/prefs';
import type { Ref } from '../../../core/state/ref';
import { reviewLineProvider } from '../../flashcards/data/review-line';
import { HomeStats } from './home-summary';

type Scope = Pick<Ref, 'read'>;

/** The words that have come into the collection by what was done here, and the server has not told of. */
export async function ownWords(scope: Scope): Promise<readonly NewWord[]> {
  const line = {
    store: scope.read(appDatabaseProvider),
    api: scope.read(apiClientProvider),
    userId: accountIdOf(scope.read(sessionProvider)) ?? '',
  };
  const waiting = await scope.read(outboxProvider).waiting(...wordKinds);
  // A word may come twice: with a lesson that has arrived, and with its first review, which waits.
  const sent = new SentWords(scope.read(ownPrefs)).all;
  return firstOfEach([...sent, ...(await newWordsOf(line, waiting))]);
}

/** Null for who knew a word before: they are counted there already. Undefined where this device cannot know. */
export async function levelsOf(
  scope: Scope,
  words: readonly NewWord[],
): Promise<readonly (JlptLevel | null | undefined)[]> {
  const contents = await scope.read(reviewLineProvider).contents.loadCardContentMap();
  return words.map(({ wordId, wasKnown, level }) =>
    wasKnown ? null : (JlptLevel.fromWire(level) ?? contents.get(keyOfWord(wordId))?.level),
  );
}

export const statsWith = (
  { totalCollected, levelStats }: HomeStats,
  { length: count }: readonly NewWord[],
  levels: readonly unknown[],
): HomeStats =>
  new HomeStats({
    totalCollected: totalCollected + count,
    levelStats: levelStats.map((one) => {
      const gained = levels.filter((level) => level === one.level).length;
      return one.copy({ collected: one.collected + gained });
    }),
  });
