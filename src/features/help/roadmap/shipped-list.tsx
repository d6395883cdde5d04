import { Button } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { Seal } from '../../../core/design/components/seal';
import { arrowForwardIcon, checkIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useRouter } from '../../../core/router/context';
import { shortDayLabel } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import { whatsNewEntries } from '../content/news';
import { useNewsText } from '../news/news-text';
import { shippedIds } from './roadmap-items';

import styles from './roadmap.module.css';

const shippedEntries = whatsNewEntries.filter(({ id }) =>
  (shippedIds as readonly string[]).includes(id),
);

export function ShippedList() {
  const t = useText();
  const n = useNewsText();
  const locale = useUiLocale();
  const router = useRouter();
  return (
    <Card look="quiet">
      <div className={styles.shipped}>
        <header>
          <div>
            <h2>{t('Already shipped', 'Sudah dirilis')}</h2>
            <p>{t('The latest changes in the app.', 'Perubahan terbaru di aplikasi.')}</p>
          </div>
          <Seal glyph="済" size="medium" tone="ok" />
        </header>
        <ul>
          {shippedEntries.map(({ id, date }) => (
            <li key={id}>
              <Icon of={checkIcon} size={16} />
              <time dateTime={date}>{shortDayLabel(Date.parse(date), locale)}</time>
              <span>{n(`${id}.title`)}</span>
            </li>
          ))}
        </ul>
        <Button
          look="plain"
          icon={arrowForwardIcon}
          onTap={() => void router.push('/help/whats-new')}
        >
          {t('See everything that changed', 'Lihat semua yang berubah')}
        </Button>
      </div>
    </Card>
  );
}
