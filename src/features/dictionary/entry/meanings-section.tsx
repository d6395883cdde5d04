import { lockIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { splitGlosses } from '../../../core/text/glosses';
import { both, useText } from '../../../core/text/language';
import type { WordDetail, WordSense } from '../data/word-detail';
import { EntrySection } from './entry-view';

import styles from './entry.module.css';

/** What the word means. Of a collected word, some meanings have yet to be earned. */
export function MeaningsSection({ word }: { word: WordDetail }) {
  const t = useText();
  const locked = word.senses.filter((sense) => word.isLocked(sense)).length;
  return (
    <EntrySection title={t('Meanings', 'Makna')}>
      <ol className={styles.senses}>
        {word.senses.map((sense, index) => (
          <li key={sense.id}>
            <span className={styles.number} aria-hidden="true">
              {index + 1}
            </span>
            {word.isLocked(sense) ? <LockedSense /> : <OpenSense sense={sense} />}
          </li>
        ))}
      </ol>
      {locked > 0 && <p className={styles.caption}>{t(toUnlock(locked))}</p>}
    </EntrySection>
  );
}

const toUnlock = (count: number) =>
  both(
    count === 1 ? 'One more meaning to unlock' : `${count} more meanings to unlock`,
    `Masih ada ${count} makna yang bisa dibuka`,
  );

function OpenSense({ sense: { glossTexts, partOfSpeech } }: { sense: WordSense }) {
  const { headline, others } = splitGlosses(glossTexts);
  return (
    <div>
      <p className={styles.headline}>{headline}</p>
      {others.length > 0 && <p className={styles.others}>{others.join(', ')}</p>}
      {partOfSpeech.length > 0 && <p className={styles.caption}>{partOfSpeech.join(', ')}</p>}
    </div>
  );
}

function LockedSense() {
  const t = useText();
  return (
    <p className={styles.locked}>
      <Icon of={lockIcon} size={14} />
      {t('Opens as you study this word', 'Terbuka sambil kamu mempelajari kata ini')}
    </p>
  );
}
