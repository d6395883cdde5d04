import { Button } from '../../../core/design/components/button';
import { checkIcon, refreshIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useText } from '../../../core/text/language';
import { WorksheetRow, type ReadingDrillItem } from './worksheet-row';

import styles from './reading-drill.module.css';

/** What was known, and the answers to look at again. */
export function ReadingDrillSummary({
  items,
  results,
  onAgain,
}: {
  items: readonly ReadingDrillItem[];
  results: ReadonlyMap<string, boolean>;
  onAgain: () => void;
}) {
  const t = useText();
  const known = Array.from(results.values()).filter(Boolean).length;
  return (
    <div className={styles.summary}>
      <h3>{t('Worksheet done', 'Lembar ini selesai')}</h3>
      <p>
        {t(`You knew ${known} of ${items.length}`, `${known} dari ${items.length} sudah kamu tahu`)}
      </p>
      <h4>{t('Answer key', 'Kunci jawaban')}</h4>
      <ol>
        {items.map((item, index) => {
          const isKnown = results.get(item.id) === true;
          return (
            <li key={index}>
              <span>{index + 1}.</span>
              <WorksheetRow item={item} revealed size={18} face="sans" />
              <span className={styles.meaning}>{item.meaning}</span>
              <span className={isKnown ? styles.known : styles.unknown}>
                <Icon
                  of={isKnown ? checkIcon : refreshIcon}
                  size={16}
                  label={isKnown ? t('I knew it', 'Sudah tahu') : t('Not yet', 'Belum tahu')}
                />
              </span>
            </li>
          );
        })}
      </ol>
      <Button look="plain" icon={refreshIcon} onTap={onAgain}>
        {t('Start over', 'Ulangi dari awal')}
      </Button>
    </div>
  );
}
