import { formatCount } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import type { DeckCounts } from './flashcard-hub';

import styles from './deck-figures.module.css';

/** How many cards a deck has. As a legend, each figure carries the look that its cards have on the map. */
export function DeckFigures({
  counts: { due, newAvailable, total },
  look = 'row',
}: {
  counts: DeckCounts;
  look?: 'row' | 'legend';
}) {
  const t = useText();
  return (
    <dl className={styles[look]}>
      <Figure value={due} label={t('due', 'jatuh tempo')} />
      <Figure value={newAvailable} label={t('new', 'baru')} />
      <Figure value={total} label={t('total', 'total')} />
    </dl>
  );
}

const Figure = ({ value, label }: { value: number; label: string }) => (
  <div>
    <dt>{label}</dt>
    <dd>{formatCount(value, useUiLocale())}</dd>
  </div>
);
