import type { Time } from '../../../core/records/time';
import type { CardContent } from '../data/card-content';
import { fnv1a32 } from '../scheduler/fuzz';
import type { ReviewLaunchRequest, StudyCard } from '../types';
import { studyKeyOf } from './study-cards';

/** Without the server, chance takes the cards; another moment, another order. */
export function drawCards(
  items: readonly StudyCard[],
  { scope, level }: ReviewLaunchRequest,
  now: Time,
): readonly StudyCard[] {
  const isWanted = ({ card, content }: StudyCard) =>
    scope === 'level' ? levelOf(content) === level : scope === 'all' || card.leechAt !== null;
  const luckOf = (item: StudyCard) => fnv1a32(`${now}:${studyKeyOf(item)}`);
  return items.filter(isWanted).sort((a, b) => luckOf(a) - luckOf(b));
}

/** Kana belong to no level. */
function levelOf(content: CardContent) {
  if (content.is === 'KanaCardContent') return null;
  return content.is === 'WordCardContent' ? content.jlptLevel : content.level;
}
