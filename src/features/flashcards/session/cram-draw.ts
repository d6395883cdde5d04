import type { Time } from '../../../core/records/time';
import { fnv1a32 } from '../scheduler/fuzz';
import type { ReviewLaunchRequest, StudyCard } from '../types';
import { studyKeyOf } from './study-cards';

/** Without the server, chance takes the cards; another moment, another order. */
export function drawCards(
  items: readonly StudyCard[],
  { scope, level }: ReviewLaunchRequest,
  now: Time,
): readonly StudyCard[] {
  const isWanted = ({ card, content }: StudyCard) => {
    if (scope === 'leeches') return card.leechAt !== null;
    return scope === 'all' || content.level === level;
  };
  const luckOf = (item: StudyCard) => fnv1a32(`${now}:${studyKeyOf(item)}`);
  return items.filter(isWanted).sort((a, b) => luckOf(a) - luckOf(b));
}
