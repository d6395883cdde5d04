import styles from './ranking-sheet.module.css';

const ranks = ['横綱', '大関', '関脇', '小結', '前頭'];

/** The sheet on which sumo wrestlers are ranked: the higher the rank, the larger it is written. */
export const RankingSheet = () => (
  <div className={styles.frame}>
    <div lang="ja" aria-hidden="true" className={styles.sheet}>
      {ranks.map((rank) => (
        <span key={rank}>{rank}</span>
      ))}
    </div>
  </div>
);
