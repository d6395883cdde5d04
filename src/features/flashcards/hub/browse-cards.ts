import { apiClientProvider } from '../../../core/account/api';
import { family } from '../../../core/account/provider';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { readJsonListOf } from '../../../core/records/json/readers';
import { mapOrEmpty } from '../../../core/records/json/values';
import { later } from '../../../core/state/async';
import { type CardContent, readCardContent } from '../kinds/card-content';

/** The words of a level; none when the server does not answer. */
export const browseCardsProvider = family(
  'browseCardsProvider',
  later(async (ref, level: JlptLevel): Promise<readonly CardContent[]> => {
    const query = { level: JlptLevel.wire[level], limit: 50 };
    const api = ref.read(apiClientProvider);
    const answer = await api.getCached('/api/flashcard/browse', readBrowseCards, query);
    return answer.is === 'Ok' ? answer.value : [];
  }),
);

/** They are words, unless they say something else. */
export const readBrowseCards = (data: unknown): readonly CardContent[] =>
  readJsonListOf(mapOrEmpty(data).cards, (card) =>
    readCardContent({ cardType: 'word', ...mapOrEmpty(card) }),
  );
