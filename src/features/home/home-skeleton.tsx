import {
  SkeletonBlock,
  SkeletonLine,
  SkeletonShimmer,
} from '../../core/design/components/skeleton';

import styles from './home-bodies.module.css';

/** In the shape of the cards. */
export const HomeSkeleton = () => (
  <div aria-busy="true">
    <SkeletonShimmer>
      <div className={styles.body}>
        <SkeletonBlock height={154} radius={16} />
        <SkeletonLine widthFactor={0.3} height={18} />
        <div className={styles.tiles}>
          {[0, 1, 2, 3].map((tile) => (
            <SkeletonBlock key={tile} height={96} radius={16} />
          ))}
        </div>
      </div>
    </SkeletonShimmer>
  </div>
);
