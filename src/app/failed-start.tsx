import { parseUiLocale } from '../core/account/locale';

import styles from './start-pages.module.css';

/** When a step of the start fails that nothing can go on without: a page to read, not a blank one. */
export function FailedStart() {
  const isIndonesian = navigator.languages.map(parseUiLocale).find(Boolean) === 'id';
  return (
    <main className={styles.failed} lang={isIndonesian ? 'id' : 'en'}>
      <h1>{isIndonesian ? 'Velunkora tidak bisa dibuka' : 'Velunkora could not start'}</h1>
      <p>
        {isIndonesian
          ? 'Progresmu aman. Coba muat ulang. Kalau masih begini, tutup tab lain yang membuka Velunkora, lalu coba lagi.'
          : 'Your progress is safe. Try to load it again. If this stays, close other tabs that show Velunkora, then try again.'}
      </p>
      <button type="button" onClick={() => location.reload()}>
        {isIndonesian ? 'Muat ulang' : 'Load again'}
      </button>
    </main>
  );
}
