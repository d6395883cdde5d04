import { classes } from '../../../core/design/components/classes';
import { Pressable } from '../../../core/design/components/pressable';
import { starFillIcon, starIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useText } from '../../../core/text/language';
import type { ConquestStationProgress } from '../data/conquest-overview';
import { markOf } from '../data/roads';
import type { ConquestStation } from '../network/conquest-network';
import { StationBadge } from './station-badge';
import { stationSemanticsLabel, underAdjustment, wordCountOf } from './station-words';

import styles from './stations.module.css';

export function StationRow({
  station,
  placed,
  highlighted,
  onTap,
  onFocus,
}: {
  station: ConquestStationProgress;
  placed: ConquestStation | null;
  highlighted: boolean;
  onTap: () => void;
  onFocus: () => void;
}) {
  const t = useText();
  const name = placed?.art.name ?? station.stationId;
  return (
    <Pressable
      className={classes(styles.row, highlighted && styles.highlighted)}
      aria-label={t(stationSemanticsLabel(name, station))}
      onTap={onTap}
      onFocus={onFocus}
    >
      <StationBadge mark={markOf[station.status]} placed={placed} size={34} />
      <span className={styles.names}>
        <span className={styles.name} lang="ja">
          {name}
        </span>
        {placed && <span className={styles.caption}>{placed.art.romaji}</span>}
      </span>
      <StationRowStatus station={station} />
    </Pressable>
  );
}

function StationRowStatus({ station }: { station: ConquestStationProgress }) {
  const t = useText();
  const { status, stars } = station;
  if (status !== 'cleared') {
    const text = status === 'closed' ? underAdjustment : wordCountOf(station);
    return <span className={styles.caption}>{t(text)}</span>;
  }
  return (
    <span className={styles.stars}>
      {[1, 2, 3].map((star) => (
        <span key={star} className={classes(star <= stars && styles.earned)}>
          <Icon of={star <= stars ? starFillIcon : starIcon} size={16} />
        </span>
      ))}
    </span>
  );
}
