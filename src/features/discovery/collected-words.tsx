import { CardHeader } from '../../core/design/components/card-header';
import { Pressable } from '../../core/design/components/pressable';
import { Seal } from '../../core/design/components/seal';
import { bookmarkAddedIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { useText } from '../../core/text/language';
import type { CollectedWord } from './discovery-state';

import styles from './discovery.module.css';

/** What this visit has brought. Each word leads to its page in the dictionary. */
export function CollectedWords({
  words,
  openEntry,
}: {
  words: readonly CollectedWord[];
  openEntry: (wordId: number) => void;
}) {
  const t = useText();
  if (words.length === 0) return null;
  const title = t('Collected this session', 'Terkoleksi di sesi ini');
  return (
    <section>
      <CardHeader title={title} trailing={<Seal glyph="集" tone="spark" caption={title} />} />
      <div className={styles.chips}>
        {words.map(({ wordId, expression, kana }) => (
          <Pressable key={wordId} className={styles.chip} onTap={() => openEntry(wordId)}>
            <Icon of={bookmarkAddedIcon} size={16} />
            <span lang="ja">{expression}</span>
            {kana && kana !== expression && <small lang="ja">{kana}</small>}
            <span className="visually-hidden">
              {t('View full details', 'Lihat detail lengkap')}
            </span>
          </Pressable>
        ))}
      </div>
    </section>
  );
}
