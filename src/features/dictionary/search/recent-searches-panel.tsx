import { Button } from '../../../core/design/components/button';
import { historyIcon } from '../../../core/design/icons/catalogue';
import { useNotifier } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { ActionRow } from './action-row';
import { recentSearchLogProvider } from './recent-searches';
import { WaysToSearch } from './ways-to-search';

import styles from './search.module.css';

/** Before anything is typed: what can be, and what was looked for the last times. */
export function RecentSearchesPanel({ onPick }: { onPick: (text: string) => void }) {
  const t = useText();
  const [entries, log] = useNotifier(recentSearchLogProvider);
  return (
    <div className={styles.start}>
      <WaysToSearch onPick={onPick} />
      {entries.length > 0 && (
        <section className={styles.recent}>
          <h2>{t('Recent searches', 'Pencarian terakhir')}</h2>
          <div>
            {entries.map((text) => (
              <ActionRow
                key={text}
                icon={historyIcon}
                text={text}
                label={text}
                onTap={() => onPick(text)}
              />
            ))}
          </div>
          <Button look="plain" onTap={() => log.clear()}>
            {t('Clear history', 'Hapus riwayat')}
          </Button>
        </section>
      )}
    </div>
  );
}
