import { LabelChip } from '../../core/design/components/badges';
import { classes } from '../../core/design/components/classes';
import { JpText } from '../../core/design/components/jp-text';
import { Pressable } from '../../core/design/components/pressable';
import { bookmarkFillIcon, bookmarkIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import {
  dictionaryWordHeadword,
  headwordReading,
  type WordSummary,
} from '../../core/models/word-summary';
import { SharedHero } from '../../core/router/hero';
import { useText } from '../../core/text/language';
import { SwipeToCollect } from './swipe-to-collect';

import styles from './dictionary.module.css';

/** A word in a list. It opens its entry, and can be collected where there is an `onCollect`. */
export function DictionaryResultRow({
  word,
  onOpen,
  onCollect,
}: {
  word: WordSummary;
  onOpen: () => void;
  onCollect?: (() => void) | undefined;
}) {
  const t = useText();
  const headword = dictionaryWordHeadword(word);
  const row = (
    <article className={styles.row}>
      <Pressable
        feel="card"
        className={styles.open}
        aria-label={t(`Open ${headword}`, `Buka ${headword}`)}
        onTap={onOpen}
      />
      <div className={styles.word}>
        <SharedHero pair="wordCard" id={String(word.id)}>
          <JpText
            slot="isolated"
            text={headword}
            reading={headwordReading(word)}
            romaji={word.romaji}
            level={word.jlptLevel}
            size={20}
            maxLines={1}
          />
        </SharedHero>
        <p>{word.glosses[0] ?? word.primaryMeaning}</p>
      </div>
      <div className={styles.marks}>
        <LabelChip level={word.jlptLevel} />
        {word.common && <span className={styles.common}>{t('Common', 'Umum')}</span>}
      </div>
      {onCollect && <CollectButton isCollected={word.collected === true} onCollect={onCollect} />}
    </article>
  );
  if (!onCollect) return row;
  return <SwipeToCollect onCollect={word.collected ? null : onCollect}>{row}</SwipeToCollect>;
}

function CollectButton({
  isCollected,
  onCollect,
}: {
  isCollected: boolean;
  onCollect: () => void;
}) {
  const t = useText();
  return (
    <Pressable
      feel="chip"
      className={classes(styles.collect, isCollected && styles.collected)}
      selected={isCollected}
      aria-disabled={isCollected}
      aria-label={
        isCollected
          ? t('In your collection', 'Sudah di koleksi')
          : t('Add to collection', 'Tambah ke koleksi')
      }
      onTap={onCollect}
    >
      <Icon of={isCollected ? bookmarkFillIcon : bookmarkIcon} size={20} />
    </Pressable>
  );
}
