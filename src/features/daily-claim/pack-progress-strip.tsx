/*
 * Draws one small icon for each card of the pack, in the order of the cards. The status and the
 * open card go into data attributes for the stylesheet, while a hidden line tells screen readers
 * the place in the pack.
 */
import {
  checkIcon,
  questionMarkIcon,
  visibilityIcon,
  wandStarsIcon,
} from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { useText } from '../../core/text/language';
import type { ClaimCard } from './data/daily-claim-replies';

import styles from './claim-card.module.css';

/** What has become of each card, and which one is open. */
export function PackProgressStrip({
  cards,
  index,
}: {
  cards: readonly ClaimCard[];
  index: number;
}) {
  const t = useText();
  // The index counts from 0 and the text from 1: index 0 of 5 cards reads "Card 1 of 5".
  const [place, count] = [index + 1, cards.length];
  return (
    <div className={styles.strip}>
      <span className="visually-hidden">
        {t(`Card ${place} of ${count}`, `Kartu ${place} dari ${count}`)}
      </span>
      {cards.map((card, at) => (
        <span key={card.cardId} data-status={card.status} data-current={at === index}>
          <Icon of={iconOf(card)} size={16} />
        </span>
      ))}
    </div>
  );
}

/**
 * The status goes before the rarity, so a rare card loses its wand once it is claimed or revealed.
 */
function iconOf({ status, rarity }: ClaimCard) {
  if (status === 'claimed') return checkIcon;
  if (status === 'revealed') return visibilityIcon;
  return rarity === 'rare' ? wandStarsIcon : questionMarkIcon;
}
