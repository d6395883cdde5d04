import { classes } from '../../../core/design/components/classes';
import { Pressable } from '../../../core/design/components/pressable';
import { useNotifier } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import type { LearnTrack, LearnTrackSummary, TrackKind } from './learn-overview';
import { selectedTrackProvider } from './selected-track';

import styles from './learn-path.module.css';

const glyphs: Readonly<Record<TrackKind, string | null>> = {
  foundation: '基礎',
  grammar: '文法',
  kanji: '漢字',
  vocab: '語彙',
  unknown: null,
};

export function TrackChooser({ tracks }: { tracks: readonly LearnTrack[] }) {
  const t = useText();
  const [selected, chooser] = useNotifier(selectedTrackProvider);
  return (
    // oxlint-disable-next-line jsx-a11y/prefer-tag-over-role -- a fieldset does not scroll
    <div role="group" aria-label={t('Learning tracks', 'Trek belajar')} className={styles.tracks}>
      {tracks.map(({ summary }) => (
        <TrackTile
          key={summary.id}
          track={summary}
          isSelected={summary.level.code === selected?.code}
          onTap={() => chooser.selectTrack(summary.level)}
        />
      ))}
    </div>
  );
}

const TrackTile = ({
  track: { kind, title, progressPct },
  isSelected,
  onTap,
}: {
  track: LearnTrackSummary;
  isSelected: boolean;
  onTap: () => void;
}) => (
  <Pressable
    feel="chip"
    aria-label={title}
    selected={isSelected}
    className={classes(styles.track, isSelected && styles.selected)}
    onTap={onTap}
  >
    <span className={styles.trackTitle}>
      {glyphs[kind] && <span lang="ja">{glyphs[kind]}</span>}
      {title}
    </span>
    <small>{progressPct}%</small>
  </Pressable>
);
