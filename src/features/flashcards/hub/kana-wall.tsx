import { kanaChart } from '../../../core/text/kana-chart';

import styles from './kana-wall.module.css';

/** The chart that hangs in every first classroom; it goes on further than the eye reaches. */
export const KanaWall = () => (
  <div lang="ja" aria-hidden="true" className={styles.wall}>
    {kanaChart('hiragana', 'basic').map(({ kana, romaji, at: [row, vowel] }) => (
      <span key={kana} className={styles.square} style={{ gridArea: `${row + 1} / ${vowel + 1}` }}>
        {kana}
        <small lang="ja-Latn">{romaji}</small>
      </span>
    ))}
  </div>
);
