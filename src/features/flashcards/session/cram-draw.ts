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
  const hasCollected = items.some(isCollected); // who begins has only what lies ready
  const isWanted = (item: StudyCard) => {
    if (scope === 'leeches') return item.card.leechAt !== null;
    const isOwn = isCollected(item) || !hasCollected;
    return isOwn && (scope === 'all' || item.content.level === level);
  };
  const luckOf = (item: StudyCard) => fnv1a32(`${now}:${studyKeyOf(item)}`);
  return items.filter(isWanted).sort((a, b) => luckOf(a) - luckOf(b));
}

/** The server sends new cards a month ahead. They are the learner's once they were seen. */
const isCollected = ({ card: { source, state } }: StudyCard) =>
  source !== 'supply' || state !== 'new_';
