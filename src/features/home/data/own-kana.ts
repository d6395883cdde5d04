import type { KanaScript } from '../../../core/models/learn';
import type { Ref } from '../../../core/state/ref';
import { kanaByChar } from '../../../core/text/kana-table';
import { reviewLineProvider } from '../../flashcards/data/review-line';
import type { HomeKana } from './home-summary';

/** What is mastered stays so: the signs that the server has told of, or more of the basic ones by now. */
export async function ownKana(scope: Pick<Ref, 'read'>, told: HomeKana): Promise<HomeKana> {
  const { store, ownerId } = scope.read(reviewLineProvider);
  const cards = await store.selectCards(ownerId, { kind: 'kana', isNew: false });
  const mastered = cards
    .filter(({ masteredAt }) => masteredAt !== null)
    .flatMap(({ kana }) => kanaByChar().get(kana ?? '') ?? [])
    .filter(({ category }) => category === 'basic');
  const countsOf = (script: KanaScript) => {
    const count = mastered.filter((one) => one.script === script).length;
    return told[script].copy({ mastered: Math.max(told[script].mastered, count) });
  };
  return told.copy({ hiragana: countsOf('hiragana'), katakana: countsOf('katakana') });
}
