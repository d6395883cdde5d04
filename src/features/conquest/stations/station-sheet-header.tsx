import { arrowBackIcon, arrowForwardIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useTheme } from '../../../core/design/theme/theme-scope';
import type { ConquestRoad, ConquestStationProgress } from '../data/conquest-overview';
import { markOf, stationNeighbours } from '../data/roads';
import { stationColor } from '../map/rail-color';
import type { ConquestNetwork } from '../network/conquest-network';
import { StationBadge } from './station-badge';

import styles from './stations.module.css';

/** As it hangs over a platform: the name, the track in the colour of its line, and the neighbours. */
export function StationSheetHeader({
  station,
  road,
  network,
}: {
  station: ConquestStationProgress;
  road: ConquestRoad;
  network: ConquestNetwork | null;
}) {
  const theme = useTheme();
  const { stationId, status } = station;
  const placed = network?.stations.get(stationId) ?? null;
  const [before, after] = stationNeighbours(network, road, stationId);
  const color = network && placed ? stationColor(network, placed, theme) : 'var(--lineStrong)';
  return (
    <div className={styles.sign}>
      <StationBadge mark={markOf[status]} placed={placed} size={40} />
      {placed && (
        <p className={styles.caption} lang="ja">
          {placed.art.reading}
        </p>
      )}
      <h2 lang="ja">{placed?.art.name ?? stationId}</h2>
      {placed && <p className={styles.romaji}>{placed.art.romaji}</p>}
      <span className={styles.track} style={{ color }} />
      <div className={styles.neighbours} lang="ja">
        <p>
          {before && (
            <>
              <Icon of={arrowBackIcon} size={18} />
              {before.art.name}
            </>
          )}
        </p>
        <p>
          {after && (
            <>
              {after.art.name}
              <Icon of={arrowForwardIcon} size={18} />
            </>
          )}
        </p>
      </div>
    </div>
  );
}
