import { useRouter } from '../../router/context';
import { useText } from '../../text/language';
import { arrowBackIcon } from '../icons/catalogue';
import { Button } from './button';

import styles from './page-frame.module.css';

/** Stands above the title of every page below a hub. */
export function BackLink({
  label,
  fallback,
}: {
  /** Where it leads, where "Back" would not do. */
  label?: string;
  /** The page above this one, for those who came by a link from outside. */
  fallback: string;
}) {
  const t = useText();
  const router = useRouter();
  return (
    <div className={styles.back}>
      <Button look="plain" icon={arrowBackIcon} onTap={() => router.popOrGo(fallback)}>
        {label ?? t('Back', 'Kembali')}
      </Button>
    </div>
  );
}
