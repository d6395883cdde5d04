import { family } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { readJsonListOf } from '../../../core/records/json/readers';
import { mapOrEmpty } from '../../../core/records/json/values';
import { readCardContent, type CardContent } from '../kinds/card-content';

/** Some words of a level, others each time. */
export const browseCardsProvider = family(
  'browseCardsProvider',
  reading((_, level: JlptLevel) => ({
    path: '/api/flashcard/browse',
    query: { level: JlptLevel.wire[level], limit: 50 },
    read: readBrowseCards,
    isSteady: true,
  })),
);

/** They are words, unless they say something else. */
const readBrowseCards = (data: unknown): readonly CardContent[] =>
  readJsonListOf(mapOrEmpty(data).cards, (card) =>
    readCardContent({ cardType: 'word', ...mapOrEmpty(card) }),
  );
