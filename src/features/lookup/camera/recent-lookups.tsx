import { Button } from '../../../core/design/components/button';
import { Pressable } from '../../../core/design/components/pressable';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { useNotifier } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import { ocrHistoryLog } from './ocr-history';

import styles from './camera.module.css';

export function RecentLookupsSection({ onLookUp }: { onLookUp: (text: string) => void }) {
  const t = useText();
  const overlays = useOverlays();
  const [{ entries }, history] = useNotifier(ocrHistoryLog);
  const clear = () => {
    history.clearOcrHistory();
    overlays.notice(both('List cleared', 'Daftar dikosongkan'));
  };
  return (
    <section className={styles.recent}>
      <header>
        <h2>{t('Looked up recently', 'Baru saja dicari')}</h2>
        {entries.length > 0 && (
          <Button look="plain" onTap={clear}>
            {t('Clear the list', 'Kosongkan daftar')}
          </Button>
        )}
      </header>
      {entries.length === 0 ? (
        <p>
          {t(
            'Text you look up from the camera is kept here to open again later.',
            'Teks yang kamu cari dari kamera tersimpan di sini untuk dibuka lagi nanti.',
          )}
        </p>
      ) : (
        <div className={styles.chips}>
          {entries.map((entry) => (
            <Pressable key={entry} className={styles.chip} onTap={() => onLookUp(entry)}>
              <span lang="ja">{entry}</span>
            </Pressable>
          ))}
        </div>
      )}
    </section>
  );
}
