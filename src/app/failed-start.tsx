import { parseUiLocale } from '../core/account/locale';
import { both } from '../core/text/language';
import { StorageRefused } from './start';

import styles from './start-pages.module.css';

const heading = both('Velunkora could not start', 'Velunkora tidak bisa dibuka');
const reload = both('Load again', 'Muat ulang');
const anyFault = both(
  'Your progress is safe. Try to load it again. If that fails too, close other tabs that show Velunkora, then try again.',
  'Progresmu aman. Coba muat ulang. Kalau masih gagal, tutup tab lain yang membuka Velunkora, lalu coba lagi.',
);
const noStorage = both(
  'This browser does not let Velunkora keep your progress. Allow cookies and site data for this page, then load it again.',
  'Browser ini tidak mengizinkan Velunkora menyimpan progresmu. Izinkan cookie dan data situs untuk halaman ini, lalu muat ulang.',
);

/** When something fails that nothing can go on without: a page to read, not a blank one. */
export function FailedStart({ error }: { error: unknown }) {
  const locale = navigator.languages.map(parseUiLocale).find(Boolean) ?? 'en';
  return (
    <main className={styles.failed} lang={locale}>
      <h1>{heading[locale]}</h1>
      <p>{(error instanceof StorageRefused ? noStorage : anyFault)[locale]}</p>
      <button type="button" onClick={() => location.reload()}>
        {reload[locale]}
      </button>
    </main>
  );
}
