import { Button } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { RollingNumber } from '../../../core/design/components/numbers';
import { fiberNewIcon, scheduleIcon, updateIcon } from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import { usePassingTime } from '../../../core/platform/passing-time';
import type { Time } from '../../../core/records/time';
import { useWatch } from '../../../core/state/react';
import { counted } from '../../../core/text/format';
import { both, useText } from '../../../core/text/language';
import { reviewLineProvider } from '../data/review-line';
import { mostBesideNew } from '../scheduler/new-budget';
import type { ReviewLaunchRequest } from '../types';
import { nextReviewOf, totalDueCount, type FlashcardHub } from './flashcard-hub';
import { newCardsByChoice, newCardsText, nextReviewText } from './next-review-text';
import { deckCountsOf, scheduledLaunchFor } from './review-launch';

import styles from './review-hub.module.css';

/** What there is to do today, and the way to begin. */
export function DueSummaryCard({
  hub,
  deck,
  onStart,
}: {
  hub: FlashcardHub;
  /** Whose cards are counted and reviewed: one deck has a page of its own. */
  deck: 'all' | 'kana';
  onStart: (request: ReviewLaunchRequest) => void;
}) {
  const t = useText();
  const { due } = deckCountsOf(hub, deck);
  const copy = copies[deck];
  const nextDueAt = deck === 'all' && due === 0 ? nextReviewOf(hub) : null;
  return (
    <Card look="raised">
      <div className={styles.due} data-due={due > 0}>
        <RollingNumber value={due} semanticValue={String(due)} />
        <p>{due > 0 ? t('Due for review', 'Jatuh tempo') : t(copy.noneDue)}</p>
      </div>
      <NewCardsLines hub={hub} />
      {nextDueAt !== null && <NextReviewLine at={nextDueAt} />}
      <div className={styles.start}>
        <Button wide disabled={due === 0} onTap={() => onStart(scheduledLaunchFor(hub, deck))}>
          {t(copy.start)}
        </Button>
      </div>
    </Card>
  );
}

const copies = {
  all: {
    noneDue: both(
      'All caught up. Nothing is due right now.',
      'Semua beres. Tidak ada yang jatuh tempo sekarang.',
    ),
    start: both('Review all decks', 'Mulai review semua dek'),
  },
  kana: {
    noneDue: both('No kana are due right now.', 'Tidak ada kana yang jatuh tempo sekarang.'),
    start: both('Review kana', 'Mulai review kana'),
  },
};

function NextReviewLine({ at }: { at: Time }) {
  const t = useText();
  const { now } = useWatch(reviewLineProvider);
  const time = usePassingTime(now, at);
  return <InfoLine icon={updateIcon} text={t(nextReviewText(at - time))} />;
}

function NewCardsLines({ hub }: { hub: FlashcardHub }) {
  const { newCardAllowance } = hub;
  const t = useText();
  if (!newCardAllowance) return null;
  const { remainingToday: count, resetsAt } = newCardAllowance;
  if (count > 0 && !hasNewCards(hub))
    return <InfoLine icon={fiberNewIcon} text={t(newCardsByChoice)} />;
  const wait =
    totalDueCount(hub) > mostBesideNew
      ? t(
          `New cards come back when ${mostBesideNew} are left`,
          `Kartu baru muncul lagi saat tersisa ${mostBesideNew} kartu`,
        )
      : t(newCardsText(resetsAt));
  return (
    <>
      <InfoLine
        icon={fiberNewIcon}
        text={t(
          `${counted(count, 'new-card slot')} left today`,
          `Sisa ${count} kartu baru untuk hari ini`,
        )}
      />
      {count <= 0 && <InfoLine icon={scheduleIcon} text={wait} />}
    </>
  );
}

/** Words or kana; grammar has places of its own. Nothing is due while a new one may still come. */
function hasNewCards(hub: FlashcardHub): boolean {
  const { due, newAvailable } = deckCountsOf(hub, 'all');
  return due > 0 && newAvailable > deckCountsOf(hub, 'grammar').newAvailable;
}

const InfoLine = ({ icon, text }: { icon: IconSource; text: string }) => (
  <p className={styles.info}>
    <Icon of={icon} size={16} />
    {text}
  </p>
);
