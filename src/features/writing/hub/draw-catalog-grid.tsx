import { useState, type CSSProperties } from 'react';

import { ReadingView } from '../../../core/data/status/reading-view';
import { Pressable } from '../../../core/design/components/pressable';
import { SkeletonShimmer } from '../../../core/design/components/skeleton';
import { kanaPlaces, type PlacedKana } from '../../../core/text/kana-chart';
import { useText } from '../../../core/text/language';
import type { DrawCatalogEntry } from '../data/draw-records';
import type { CatalogPage } from '../data/draw-repository';
import { drawCatalog } from './draw-catalog';
import { walkByArrows } from './walk-by-arrows';

import styles from './hub.module.css';

/** All characters of a script; a press picks one, or puts it back. */
export function DrawCatalogGrid({
  page,
  onRetry,
  ...rest
}: {
  page: CatalogPage;
  onRetry: () => void;
  selection: readonly string[];
  onToggle: (character: string) => void;
}) {
  return (
    <ReadingView of={drawCatalog(page)} skeleton={<GridSkeleton />} onRetry={onRetry}>
      {(entries) => <Tiles entries={entries} {...rest} />}
    </ReadingView>
  );
}

function Tiles({
  entries,
  selection,
  onToggle,
}: {
  entries: readonly DrawCatalogEntry[];
  selection: readonly string[];
  onToggle: (character: string) => void;
}) {
  const t = useText();
  const [reached, reach] = useState<string | null>(null);
  if (entries.length === 0) {
    return (
      <p className={styles.none}>{t('No matching characters', 'Tidak ada karakter yang cocok')}</p>
    );
  }
  const places = kanaPlaces();
  const isKana = entries.every(({ char }) => places.has(char));
  const first = entries.find(({ char }) => char === reached) ?? entries[0];
  return (
    <div
      role="toolbar"
      tabIndex={-1}
      aria-label={t('Characters', 'Karakter')}
      className={isKana ? styles.chart : styles.grid}
      onKeyDown={walkByArrows}
    >
      {entries.map(({ char, romaji }) => (
        <Pressable
          key={char}
          lang="ja"
          aria-label={char}
          // One press of Tab leads past all of them: what begins the practice stands above.
          tabIndex={char === first?.char ? 0 : -1}
          onFocus={() => reach(char)}
          selected={selection.includes(char)}
          className={styles.character}
          style={placeOf(places.get(char))}
          onTap={() => onToggle(char)}
        >
          <span lang="ja">{char}</span>
          {romaji && <small>{romaji}</small>}
        </Pressable>
      ))}
    </div>
  );
}

/** The voiced kana have a chart of their own, below the others or beside them. */
function placeOf(kana: PlacedKana | undefined): CSSProperties | undefined {
  if (!kana) return undefined;
  const [row, vowel] = kana.at;
  const chart = kana.category === 'dakuten' ? 1 : 0;
  return { '--chart': chart, '--row': row, '--vowel': vowel } as CSSProperties;
}

const GridSkeleton = () => (
  <SkeletonShimmer>
    <div className={styles.chart}>
      {Array.from({ length: 25 }, (_, index) => (
        <span key={index} className={styles.square} />
      ))}
    </div>
  </SkeletonShimmer>
);
