import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { counted, formatCount } from '../../../core/text/format';
import { useText } from '../../../core/text/language';
import { reviewsDue, type HomeReviews } from '../data/home-summary';
import { OfferCard } from './offer-card';

import styles from './continue-card.module.css';

/** After a long pause, in the place of the next lesson: it builds on what has faded meanwhile. */
export function ReviewsFirstCard({ reviews }: { reviews: HomeReviews }) {
  const t = useText();
  const router = useRouter();
  const due = reviewsDue(reviews);
  return (
    <OfferCard
      figure="reviews"
      lead={t("First, what you've learned before", 'Segarkan dulu yang pernah kamu pelajari')}
      title={t(
        `${counted(due, 'card')} to review`,
        `${formatCount(due, 'id')} kartu untuk diulang`,
      )}
      action={t('Start', 'Mulai')}
      onTap={() => router.go(to('/flashcard', {}, { deck: 'all' }))}
    >
      <span className={styles.offer}>
        {t(
          'New lessons are easier once these are fresh again.',
          'Pelajaran baru terasa lebih mudah setelah semua ini segar lagi.',
        )}
      </span>
    </OfferCard>
  );
}
