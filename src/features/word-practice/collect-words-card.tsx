import { Button } from '../../core/design/components/button';
import { Card } from '../../core/design/components/card';
import { bookmarkAddIcon, checkIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { counted } from '../../core/text/format';
import { useText } from '../../core/text/language';
import { inCollectionLater } from '../collection/collect-word';
import type { WordPracticeController } from './word-practice-controller';
import type { WordPracticeState } from './word-practice-state';

import styles from './word-practice.module.css';

/** Offers the words of the session that the learner does not study yet. */
export function CollectWordsCard({
  state: { result, collectOutcome, collectWaits, collectFailed, isCollecting },
  practice,
}: {
  state: WordPracticeState;
  practice: WordPracticeController;
}) {
  const t = useText();
  const words = result?.collectible ?? [];
  if (words.length === 0) return null;
  const collect = () => void practice.collectWords(words.map(({ wordId }) => wordId));
  return (
    <section className={styles.section}>
      <Card>
        <p className={styles.offer}>
          <Icon of={bookmarkAddIcon} size={20} />
          {t(
            `${counted(words.length, 'new word')} worth keeping`,
            `${words.length} kata baru yang sayang dilewatkan`,
          )}
        </p>
        {collectOutcome || collectWaits ? (
          <output className={styles.offer}>
            <Icon of={checkIcon} size={20} />
            {collectOutcome
              ? t(
                  `${collectOutcome.collected} added`,
                  `${collectOutcome.collected} ditambahkan ke koleksi`,
                )
              : t(inCollectionLater)}
          </output>
        ) : (
          <Button wide look="tonal" busy={isCollecting} onTap={collect}>
            {t('Add to my collection', 'Tambah ke koleksi')}
          </Button>
        )}
        {collectFailed && (
          <p className={styles.failed} role="alert">
            {t(
              "Couldn't add those words. Try again in a moment.",
              'Kata-kata itu gagal ditambahkan ke koleksi. Coba beberapa saat lagi.',
            )}
          </p>
        )}
      </Card>
    </section>
  );
}
