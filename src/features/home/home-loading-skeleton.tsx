import { SkeletonBlock, SkeletonShimmer } from '../../core/design/components/skeleton';

import styles from './home-bodies.module.css';

/** In the shape of the cards, and of the line above them that tells where the learner stands. */
export const HomeLoadingSkeleton = () => (
  <div aria-busy="true">
    <SkeletonShimmer>
      <div className={styles.body}>
        <div className={styles.standing}>
          <SkeletonBlock width="70%" height={43} radius={11} />
        </div>
        <SkeletonBlock height={166} radius={16} />
        <div className={styles.section}>
          <SkeletonBlock width="30%" height={56} radius={4} />
          <div className={styles.tiles}>
            {[0, 1, 2, 3].map((tile) => (
              <SkeletonBlock key={tile} height={112} radius={16} />
            ))}
          </div>
        </div>
      </div>
    </SkeletonShimmer>
  </div>
);
