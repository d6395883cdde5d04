import { List, ListRow } from '../../../core/design/components/card';
import { StatTile } from '../../../core/design/components/stat-tile';
import { drawIcon, menuBookIcon, refreshIcon } from '../../../core/design/icons/catalogue';
import { useWatch } from '../../../core/state/react';
import { both, useText, type Both } from '../../../core/text/language';
import type { DrawQueue } from '../data/draw-records';
import type { DrawIntent } from '../data/draw-repository';
import { drawQueue } from './draw-catalog';

import styles from './hub.module.css';

interface ModesProps {
  /** What the learner has picked from the catalogue. */
  readonly selection: readonly string[];
  readonly onStart: (characters: readonly string[], intent: DrawIntent) => void;
}

export function LearnerModes(props: ModesProps) {
  const queue = useWatch(drawQueue, ({ known }) => known?.value ?? null);
  return (
    <>
      <DrawQueueCounts queue={queue} />
      <DrawModeCards
        {...props}
        queue={queue}
        reviewHint={both(
          'Intervals grow from 1 day to 30 as a character climbs the ladder.',
          'Jeda ulang mulai dari 1 hari dan memanjang sampai 30 hari saat karakter naik tangga bantuan.',
        )}
      />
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
        <StatTile key={figure.label} {...figure} size="small" align="center" />
      ))}
    </div>
  );
}

function DrawModeCards({
  queue,
  reviewHint,
  selection,
  onStart,
}: ModesProps & { queue: DrawQueue | null; reviewHint: Both }) {
  const t = useText();
  const { due = [], suggestedNew = [], dueCount = 0 } = queue ?? {};
  const count = dueCount > 0 ? ` (${dueCount})` : '';
  const picked = selection.length;
  const modes = [
    {
      intent: 'review',
      icon: refreshIcon,
      title: t('Review due', 'Perlu diulang') + count,
      caption: t(reviewHint),
      characters: due,
    },
    {
      intent: 'learnNew',
      icon: menuBookIcon,
      title: t('Learn new', 'Karakter baru'),
      caption: t(
        'Kana first, then the most-used kanji at your level.',
        'Kana dulu, lalu kanji yang paling sering dipakai di levelmu.',
      ),
      characters: suggestedNew,
    },
    {
      intent: 'custom',
      icon: drawIcon,
      title: t('Free practice', 'Latihan bebas'),
      caption:
        picked > 0
          ? t(`${picked} selected, tap to start`, `${picked} dipilih, ketuk untuk mulai`)
          : t(
              'Choose your own set from the gallery.',
              'Pilih sendiri kumpulan karaktermu dari galeri.',
            ),
      characters: selection,
    },
  ] as const;
  return (
    <List>
      {modes.map(({ intent, characters, ...row }) => (
        <ListRow
          key={intent}
          {...row}
          disabled={characters.length === 0}
          onTap={() => onStart(characters, intent)}
        />
      ))}
    </List>
  );
}
