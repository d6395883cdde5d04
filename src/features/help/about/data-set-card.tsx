import { Card } from '../../../core/design/components/card';
import { ExternalLink } from '../../../core/design/components/external-link';
import { Seal } from '../../../core/design/components/seal';
import { balanceIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useText, useUiLocale } from '../../../core/text/language';
import type { CreditLink, DataSetCredit } from './data-credits';

import styles from './about.module.css';

export function DataSetCard({ credit }: { credit: DataSetCredit }) {
  const t = useText();
  const { title, glyph, sources, licences, statement } = credit;
  return (
    <Card>
      <div className={styles.credit}>
        <Seal glyph={glyph} tone="ink" tilt={0} />
        <div>
          <h3>{t(title)}</h3>
          <p>
            {t('from', 'dari')} <Links links={sources} />
          </p>
          <p>
            <span className={styles.scales}>
              <Icon of={balanceIcon} size={16} label={t('License:', 'Lisensi:')} />
            </span>{' '}
            <Links links={licences} />
          </p>
          {statement && <p className={styles.statement}>{t(statement)}</p>}
        </div>
      </div>
    </Card>
  );
}

/** As in a sentence: "Figtree, Gabarito and Klee One". */
function Links({ links }: { links: readonly CreditLink[] }) {
  const locale = useUiLocale();
  const parts = new Intl.ListFormat(locale).formatToParts(links.map(({ name }) => name));
  return parts.map(({ type, value }, index) => {
    const link = type === 'element' && links.find(({ name }) => name === value);
    return link ? (
      <ExternalLink key={index} href={link.url}>
        {value}
      </ExternalLink>
    ) : (
      value
    );
  });
}
