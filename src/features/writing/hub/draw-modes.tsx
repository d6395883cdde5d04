import { useKeptFresh, useRefresh } from '../../../core/data/status/reading-view';
import { useWhenSent } from '../../../core/data/sync/caught-up';
import { SkeletonBlock, SkeletonShimmer } from '../../../core/design/components/skeleton';
import { StatTile } from '../../../core/design/components/stat-tile';
import { useWatch } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import type { DrawQueue } from '../data/draw-records';
import { drawQueue } from './draw-catalog';
import { DrawModeCards, type ModesProps } from './draw-mode-cards';

import styles from './hub.module.css';

export function LearnerModes(props: ModesProps) {
  const refresh = useRefresh(drawQueue);
  useKeptFresh(drawQueue);
  useWhenSent(() => void refresh()); // the last character may still be on its way
  const { known, isLoading } = useWatch(drawQueue);
  const queue = known?.value ?? null;
  return (
    <>
      {queue || !isLoading ? (
        <DrawModeCards
          {...props}
          queue={queue}
          reviewHint={both(
            'Intervals grow from 1 day to 30 as a character climbs the ladder.',
            'Jarak ulangnya mulai dari 1 hari dan makin panjang sampai 30 hari, seiring bantuannya berkurang.',
          )}
        />
      ) : (
        <ModesSkeleton />
      )}
      <DrawQueueCounts queue={queue} />
    </>
  );
}

export const GuestModes = (props: ModesProps) => (
  <DrawModeCards
    {...props}
    queue={null}
    reviewHint={both('Sign in to keep a review schedule.', 'Masuk untuk menyimpan jadwal review.')}
  />
);

function DrawQueueCounts({ queue }: { queue: DrawQueue | null }) {
  const t = useText();
  const figures = [
    { label: t('Mastered', 'Dikuasai'), value: queue?.masteredCount, tone: 'spark' },
    { label: t('Due for review', 'Perlu diulang'), value: queue?.dueCount, tone: 'accent' },
    { label: t('In progress', 'Sedang dipelajari'), value: queue?.inProgressCount, tone: 'ink' },
  ] as const;
  return (
    <div className={styles.figures}>
      {figures.map((figure) => (
        <StatTile
          key={figure.label}
          {...figure}
          tone={figure.value ? figure.tone : 'muted'}
          size="small"
          align="center"
        />
      ))}
    </div>
  );
}

const ModesSkeleton = () => (
  <SkeletonShimmer>
    <div className={styles.modes}>
      <SkeletonBlock height={180} radius={16} />
      <SkeletonBlock height={67} radius={10} />
      <SkeletonBlock height={67} radius={10} />
    </div>
  </SkeletonShimmer>
);
