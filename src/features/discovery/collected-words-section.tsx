import { CardHeader } from '../../core/design/components/card-header';
import { classes } from '../../core/design/components/classes';
import { Pressable } from '../../core/design/components/pressable';
import { Seal } from '../../core/design/components/seal';
import { bookmarkAddedIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { useText } from '../../core/text/language';
import type { CollectedWord } from './discovery-state';

import styles from './discovery.module.css';

/** What this visit has brought. Each word leads to its page in the dictionary. */
export function CollectedWordsSection({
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
        {words.map((word) => (
          <CollectedWordChip key={word.wordId} word={word} onTap={() => openEntry(word.wordId)} />
        ))}
      </div>
    </section>
  );
}

function CollectedWordChip({
  word: { expression, kana },
  onTap,
}: {
  word: CollectedWord;
  onTap: () => void;
}) {
  const t = useText();
  return (
    <Pressable className={classes(styles.chip, styles.collected)} onTap={onTap}>
      <Icon of={bookmarkAddedIcon} size={16} />
      <span lang="ja">{expression}</span>
      {kana && kana !== expression && <small lang="ja">{kana}</small>}
      <span className="visually-hidden">{t('View full details', 'Lihat detail lengkap')}</span>
    </Pressable>
  );
}
