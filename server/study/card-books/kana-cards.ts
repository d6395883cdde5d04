import { kanaByChar, kanaTable } from '../../../src/core/text/kana-table';
import type { KanaCardContent } from '../../../src/features/flashcards/kinds/kana-card';
import type { Told } from '../../shared/reply';
import { cardNamed, type CardBook } from './card-book';

export const kanaCard = (kana: string) => cardNamed({ kind: 'kana', kana });

export const kanaBook: CardBook = {
  cards: kanaTable().map(({ kana }) => kanaCard(kana)),
  pace: 10,
  past: { cards: 114, since: 63, perDay: 2 },
  levelOf: () => null,
  contentOf(data) {
    const entry = kanaByChar().get(String(data.kana));
    if (!entry) return null;
    const { kana, romaji, alternatives: alternateRomaji, script } = entry;
    return { kana, romaji, alternateRomaji, script } satisfies Told<KanaCardContent>;
  },
  pointKeyOf: () => null,
};
