import { settingsEthernetIcon } from '../core/design/icons/catalogue';
import { Icon } from '../core/design/icons/icon';

import styles from './start-pages.module.css';

/** For whoever made the build: it stands alone, since nothing of the application can be trusted. */
export function MisconfiguredApp({ message }: { message: string }) {
  return (
    <main className={styles.misconfigured} lang="en">
      <Icon of={settingsEthernetIcon} size={40} />
      <h1>This build is misconfigured</h1>
      <p>{message}</p>
      <footer>See README.md for the run commands.</footer>
    </main>
  );
}
