import { Icon } from '../../core/design/icons/icon';
import { useText } from '../../core/text/language';
import { matchesPathPrefix } from './paths';
import {
  accountDestinations,
  visibleSections,
  type NavDestination,
  type Visitor,
} from './sections';

import styles from './all-sections-sheet.module.css';

/** The map of the whole application. It only tells which place was chosen. */
export function AllSectionsSheet({
  visitor,
  currentPath,
  onSelect,
}: {
  visitor: Visitor;
  currentPath: string;
  onSelect: (path: string) => void;
}) {
  const t = useText();
  const grid = (destinations: readonly NavDestination[]) => (
    <ul className={styles.tiles}>
      {destinations.map((destination) => (
        <li key={destination.path}>
          <Tile
            destination={destination}
            isCurrent={matchesPathPrefix(currentPath, destination.path)}
            onSelect={onSelect}
          />
        </li>
      ))}
    </ul>
  );
  return (
    <>
      <h2 className={styles.title}>{t('All sections', 'Semua bagian')}</h2>
      <nav className={styles.body} aria-label={t('All sections', 'Semua bagian')}>
        {visibleSections(visitor).map(({ category, label, glyph, destinations }) => (
          <section key={category}>
            <h3 className={styles.heading}>
              {t(label)}
              <span lang="ja" aria-hidden="true">
                {glyph}
              </span>
            </h3>
            {grid(destinations)}
          </section>
        ))}
        {grid(accountDestinations(visitor))}
      </nav>
    </>
  );
}

function Tile({
  destination: { path, label, icon },
  isCurrent,
  onSelect,
}: {
  destination: NavDestination;
  isCurrent: boolean;
  onSelect: (path: string) => void;
}) {
  const t = useText();
  return (
    <button
      type="button"
      className={styles.tile}
      aria-current={isCurrent ? 'page' : undefined}
      onClick={() => onSelect(path)}
    >
      <Icon of={icon} size={18} />
      <span>{t(label)}</span>
    </button>
  );
}
