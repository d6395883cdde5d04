import { classes } from '../../../core/design/components/classes';
import { checkIcon, closeIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import type { StationMark } from '../data/roads';
import type { ConquestStation } from '../network/conquest-network';

import styles from './stations.module.css';

/** The round sign of a station: its line and number, or how it stands with it. */
export function StationBadge({
  mark,
  placed,
  size,
}: {
  mark: StationMark;
  /** Null where the map does not know the station. */
  placed: ConquestStation | null;
  size: number;
}) {
  return (
    <span
      aria-hidden="true"
      className={classes(styles.badge, styles[mark])}
      style={{ width: size, height: size }}
    >
      {mark === 'stamped' ? (
        <Icon of={checkIcon} size={size / 2} />
      ) : mark === 'closed' ? (
        <Icon of={closeIcon} size={0.42 * size} />
      ) : (
        <>
          {placed?.lineCodes[0] && <span>{placed.lineCodes[0]}</span>}
          {placed?.art.number && <small>{placed.art.number}</small>}
        </>
      )}
    </span>
  );
}
