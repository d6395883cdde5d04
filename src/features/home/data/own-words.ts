import { accountIdOf } from '../../../core/account/account';
import { apiClientProvider } from '../../../core/account/api';
import { sessionProvider } from '../../../core/account/session';
import { appDatabaseProvider } from '../../../core/data/database/provider';
import { keyOfWord, newWordsOf, wordKinds, type NewWord } from '../../../core/data/sync/new-words';
import { outboxProvider } from '../../../core/data/sync/providers';
import { sentWorkProvider } from '../../../core/data/sync/sent-work';
import type { Ref } from '../../../core/state/ref';
import { reviewLineProvider } from '../../flashcards/data/review-line';
import type { HomeStats } from './home-summary';

type Scope = Pick<Ref, 'read'>;

/** The words that have come into the collection by what was done here, and the server has not told of. */
export async function ownWords(scope: Scope): Promise<readonly NewWord[]> {
  const line = {
    store: scope.read(appDatabaseProvider),
    api: scope.read(apiClientProvider),
    userId: accountIdOf(scope.read(sessionProvider)) ?? '',
  };
  const waiting = await scope.read(outboxProvider).waiting(...wordKinds);
  // A lesson brings a word once, also where its first review has arrived before the lesson, or the other way.
  const all = [...scope.read(sentWorkProvider).words, ...(await newWordsOf(line, waiting))];
  const latestFirst = all.toSorted((a, b) => b.at - a.at);
  return [...new Map(latestFirst.map((word) => [word.wordId, word])).values()];
}

/** Null where the level of a word is not known here. */
export async function statsWith(
  scope: Scope,
  { totalCollected, levelStats }: HomeStats,
  words: readonly NewWord[],
) {
  const contents = await scope.read(reviewLineProvider).contents.loadCardContentMap();
  const levels = words
    .filter(({ wasKnown }) => !wasKnown)
    .map(({ wordId }) => contents.get(keyOfWord(wordId))?.level);
  const gained = (level: string) => levels.filter((one) => one === level).length;
  return {
    totalCollected: totalCollected + words.length,
    levelStats: levelStats.map((one) => one.copy({ collected: one.collected + gained(one.level) })),
    areLevelsKnown: levels.every((level) => level !== undefined),
  };
}
