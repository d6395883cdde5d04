import type { ReactNode } from 'react';

import styles from './skeleton.module.css';

/** Grey shapes under a moving light, where content is on its way. */
export const SkeletonShimmer = ({ children }: { children: ReactNode }) => (
  <div aria-hidden="true">{children}</div>
);

/** Rows in the shape of the list that is coming. */
export function SkeletonList({ rows }: { rows: number }) {
  return (
    <SkeletonShimmer>
      <div className={styles.list}>
        {Array.from({ length: rows }, (_, row) => (
          <div key={row} className={styles.row}>
            <SkeletonCircle diameter={40} />
            <div className={styles.lines}>
              <SkeletonLine widthFactor={0.7 - (row % 3) * 0.08} height={13} />
              <SkeletonLine widthFactor={0.45 + (row % 2) * 0.1} height={10} />
            </div>
          </div>
        ))}
      </div>
    </SkeletonShimmer>
  );
}

/** Stand where the cards of a list will be; the list lays them out. */
export const SkeletonCards = ({ count, height }: { count: number; height: number }) =>
  Array.from({ length: count }, (_, card) => (
    <SkeletonShimmer key={card}>
      <SkeletonBlock height={height} radius={16} />
    </SkeletonShimmer>
  ));

/** A bar over a share of the width. */
export function SkeletonLine({ widthFactor, height }: { widthFactor: number; height: number }) {
  const share = Math.min(Math.max(widthFactor, 0), 1);
  return <SkeletonBlock width={`${share * 100}%`} height={height} radius={4} />;
}

const SkeletonCircle = ({ diameter }: { diameter: number }) => (
  <SkeletonBlock width={diameter} height={diameter} radius={diameter / 2} />
);

export const SkeletonBlock = ({
  width = '100%',
  height,
  radius,
}: {
  width?: number | string;
  height: number;
  radius: number;
}) => <div className={styles.block} style={{ width, height, borderRadius: radius }} />;
