import { Button } from '../../../core/design/components/button';
import { EmptyStateView } from '../../../core/design/components/states';
import { historyIcon, menuBookIcon } from '../../../core/design/icons/catalogue';
import { useNotifier } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { ActionRow } from './action-row';
import { recentSearchLogProvider } from './recent-searches';

import styles from './search.module.css';

/** Before anything is typed: what was looked for the last times. */
export function RecentSearchesPanel({ onPick }: { onPick: (text: string) => void }) {
  const t = useText();
  const [entries, log] = useNotifier(recentSearchLogProvider);
  const hasSome = entries.length > 0;
  return (
    <EmptyStateView
      size={hasSome ? 'medium' : 'large'}
      icon={menuBookIcon}
      watermark="辞"
      title={t('Type a word to start searching', 'Ketik kata untuk mulai mencari')}
      action={
        hasSome && (
          <div className={styles.recent}>
            <h3>{t('Recent searches', 'Pencarian terakhir')}</h3>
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
          </div>
        )
      }
    />
  );
}
