/*
 * Lists words with their readings and meanings, one row after another. The component asks only for
 * the fields it draws, so cards of a pack fit as they are. The rarity goes into a data attribute
 * for the stylesheet, and a rare word also gets an icon with a spoken label.
 */
import { JpText } from '../../core/design/components/jp-text';
import { wandStarsIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { StaggeredColumn } from '../../core/design/motion/staggered-column';
import { useText } from '../../core/text/language';
import type { CardRarity } from './data/daily-claim-replies';

import styles from './daily-claim.module.css';

interface ListedWord {
  /**
   * Used as the key of the row, so a word may stand in a list only once.
   */
  readonly wordId: number;
  readonly expression: string;
  /**
   * It may be missing or null; a missing one becomes null before it is handed to JpText.
   */
  readonly kana?: string | null;
  readonly meaning: string | null;
  readonly rarity: CardRarity;
}

/** Words of the day with their meanings. A rare one shines. */
export function WordRows({ words }: { words: readonly ListedWord[] }) {
  const t = useText();
  return (
    <StaggeredColumn gap={8}>
      {words.map(({ wordId, expression, kana = null, meaning, rarity }) => (
        <div key={wordId} className={styles.word} data-rarity={rarity}>
          <JpText text={expression} reading={kana} slot="isolated" size={20} />
          {rarity === 'rare' && <Icon of={wandStarsIcon} size={16} label={t('Rare', 'Langka')} />}
          <span className={styles.wordMeaning}>{meaning}</span>
        </div>
      ))}
    </StaggeredColumn>
  );
}
