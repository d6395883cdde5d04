import type { ReactNode } from 'react';

import { Button } from '../../../core/design/components/button';
import { StaleNote } from '../../../core/design/components/stale-note';
import { historyIcon, keyboardIcon, swipeIcon } from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import { useHasKeys } from '../../../core/design/media-query';
import { useText } from '../../../core/text/language';
import { onAccountLater } from '../../../core/text/saved-here';
import type { LessonPlayerState } from './lesson-player-state';

import styles from './lesson-player.module.css';

/** At most one line above the steps: what matters most just now. */
export function LessonNotice({
  state,
  isGuest,
  onStartOver,
  onReload,
}: {
  state: LessonPlayerState;
  isGuest: boolean;
  onStartOver: () => void;
  onReload: () => void;
}) {
  const { failure, completed, resumedFrom, current, lesson } = state;
  if (failure) {
    // A guest's steps reach no account before there is one.
    const text =
      failure.is === 'network' && completed.size > 0 && !isGuest ? onAccountLater : undefined;
    return (
      <div className={styles.notice}>
        <StaleNote cause={failure} onRetry={onReload} {...(text && { text })} />
      </div>
    );
  }
  if (resumedFrom !== null) {
    return <LessonResumeBanner stepNumber={resumedFrom + 1} onStartOver={onStartOver} />;
  }
  return current === 0 && lesson && lesson.steps.length > 1 ? <LessonSwipeHint /> : null;
}

function LessonResumeBanner({
  stepNumber,
  onStartOver,
}: {
  stepNumber: number;
  onStartOver: () => void;
}) {
  const t = useText();
  return (
    <NoticeRow icon={historyIcon}>
      <span>
        {t(
          `Picking up at step ${stepNumber}, where you stopped last time.`,
          `Lanjut dari langkah ${stepNumber}, tempat kamu berhenti terakhir kali.`,
        )}
      </span>
      <Button look="plain" onTap={onStartOver}>
        {t('Start over', 'Ulangi dari awal')}
      </Button>
    </NoticeRow>
  );
}

/** By keys for who has a keyboard, else by a finger. */
function LessonSwipeHint() {
  const t = useText();
  return useHasKeys() ? (
    <NoticeRow icon={keyboardIcon}>
      {t(
        'Press the left or right arrow key to move between steps',
        'Tekan panah kiri atau kanan untuk pindah langkah',
      )}
    </NoticeRow>
  ) : (
    <NoticeRow icon={swipeIcon}>
      {t(
        'Swipe left or right to move between steps',
        'Geser ke kiri atau kanan untuk pindah langkah',
      )}
    </NoticeRow>
  );
}

const NoticeRow = ({ icon, children }: { icon: IconSource; children: ReactNode }) => (
  <div className={styles.notice}>
    <Icon of={icon} size={14} />
    {children}
  </div>
);
