import { volumeUpIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { romajiOf } from '../../../core/text/romaji-of';

import styles from './script-blocks.module.css';

/** How a word sounds, on what plays it: in kana for kanji, else in romaji. */
export function WordSound({ word, kana }: { word: string; kana: string }) {
  const isKanji = kana !== '' && kana !== word;
  return (
    <span className={styles.sound}>
      <Icon of={volumeUpIcon} size={20} />
      <span lang={isKanji ? 'ja' : 'ja-Latn'}>{isKanji ? kana : romajiOf(word)}</span>
    </span>
  );
}
