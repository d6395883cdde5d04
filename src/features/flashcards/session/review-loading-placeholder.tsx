import { SkeletonBlock, SkeletonShimmer } from '../../../core/design/components/skeleton';

import styles from './session.module.css';

/** In the shape of the card and its grades. */
export const ReviewLoadingPlaceholder = () => (
  <SkeletonShimmer>
    <div className={styles.placeholder}>
      <SkeletonBlock height={20} radius={4} width="40%" />
      <SkeletonBlock height={440} radius={16} />
      <SkeletonBlock height={60} radius={10} />
    </div>
  </SkeletonShimmer>
);
