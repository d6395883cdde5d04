import { accountIdOf } from '../../../core/account/account';
import { apiClientProvider } from '../../../core/account/api';
import { sessionProvider } from '../../../core/account/session';
import { begunWordsProvider } from '../../../core/data/begun-words';
import { appDatabaseProvider } from '../../../core/data/database/provider';
import { cardEntityKey } from '../../../core/data/stores/card-identity';
import { outboxProvider } from '../../../core/data/sync/providers';
import { wordsOf } from '../../../core/data/sync/words-of';
import { isCollected } from '../../../core/models/flashcards';
import { utcDayWindow } from '../../../core/records/utc-day';
import type { Ref } from '../../../core/state/ref';
import { homeRepositoryProvider } from './home-repository';

/** Changes that say which words they bring into the collection. */
const bringingWords = ['collection.collect', 'lesson.step'];

/** Replies differ by seconds from what the device takes for the server's time. */
const clockError = 60_000;

/** How many words came into the collection today, as the server will count them, and it has not told of. */
export async function ownWords(scope: Pick<Ref, 'read'>): Promise<number> {
  const api = scope.read(apiClientProvider);
  const store = scope.read(appDatabaseProvider);
  const userId = accountIdOf(scope.read(sessionProvider)) ?? '';
  const { start } = utcDayWindow(api.serverNow());
  const toldAt = scope.read(homeRepositoryProvider).lastToldAt + clockError;
  const waiting = await scope.read(outboxProvider).waiting(...bringingWords);
  const named = new Set(
    waiting.filter(({ createdAt }) => api.serverTimeOf(createdAt) >= start).flatMap(wordsOf),
  );
  const keys = Array.from(named, (wordId) =>
    cardEntityKey({ kind: 'word', wordId, direction: 'jp_to_en' }),
  );
  const cards = await store.selectCards(userId, { kind: 'word', keys });
  const known = cards.filter((card) => card.state !== 'new_' || isCollected(card));
  const begun = scope.read(begunWordsProvider).on(start);
  return named.size - known.length + (await store.countWordsBegun(userId, begun, start, toldAt));
}
