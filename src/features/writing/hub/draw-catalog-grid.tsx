import { ReadingView } from '../../../core/data/status/reading-view';
import { ChoiceTile } from '../../../core/design/components/choice-tile';
import { SkeletonBlock, SkeletonShimmer } from '../../../core/design/components/skeleton';
import { useText } from '../../../core/text/language';
import type { DrawCatalogEntry } from '../data/draw-records';
import { drawCatalog, type CatalogPage } from './draw-catalog';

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
  if (entries.length === 0) {
    return (
      <p className={styles.none}>{t('No matching characters', 'Tidak ada karakter yang cocok')}</p>
    );
  }
  return (
    <div className={styles.grid}>
      {entries.map((entry) => (
        <DrawCatalogTile
          key={entry.char}
          entry={entry}
          selected={selection.includes(entry.char)}
          onTap={() => onToggle(entry.char)}
        />
      ))}
    </div>
  );
}

const DrawCatalogTile = ({
  entry: { char, romaji },
  ...rest
}: {
  entry: DrawCatalogEntry;
  selected: boolean;
  onTap: () => void;
}) => (
  <ChoiceTile label={char} caption={romaji} {...rest}>
    <span lang="ja" className={styles.character}>
      {char}
    </span>
  </ChoiceTile>
);

const GridSkeleton = () => (
  <SkeletonShimmer>
    <div className={styles.grid}>
      {Array.from({ length: 18 }, (_, index) => (
        <SkeletonBlock key={index} height={72} radius={10} />
      ))}
    </div>
  </SkeletonShimmer>
);
