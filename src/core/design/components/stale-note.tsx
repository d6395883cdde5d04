import type { ApiFailure } from '../../network/failure';
import { both, useText, type Both } from '../../text/language';
import { errorCopyFor } from '../error-copy';
import { Icon } from '../icons/icon';
import { Button } from './button';

import styles from './stale-note.module.css';

const lastLoaded = both('This is what last loaded.', 'Ini isi terakhir yang dimuat.');

/** Stands above content that is no news any more: why, and what the learner has there instead. */
export function StaleNote({
  cause,
  text = lastLoaded,
  onRetry,
}: {
  cause: ApiFailure;
  text?: Both;
  onRetry: () => void;
}) {
  const t = useText();
  if (cause.is === 'cancelled') return null;
  const { icon, title, action } = errorCopyFor(cause);
  const isOffline = cause.is === 'network' && cause.kind === 'offline';
  return (
    <div className={styles.note}>
      <Icon of={icon} size={15} />
      <p>{`${t(title)}. ${t(text)}`}</p>
      {action === 'retry' && !isOffline && (
        <Button look="plain" onTap={onRetry}>
          {t('Try again', 'Coba lagi')}
        </Button>
      )}
    </div>
  );
}
