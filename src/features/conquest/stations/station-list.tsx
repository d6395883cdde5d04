import { useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { conquestController } from '../conquest-controller';
import type { ConquestRoad, ConquestStationProgress } from '../data/conquest-overview';
import { stationProgressIn } from '../data/roads';
import type { ConquestNetwork } from '../network/conquest-network';
import { StationRow } from './station-row';

import styles from './stations.module.css';

/** All stations of a level in riding order, the next stop on top. */
export function StationList({
  road,
  network,
  onOpenStation,
}: {
  road: ConquestRoad;
  network: ConquestNetwork | null;
  onOpenStation: (id: string) => void;
}) {
  const t = useText();
  const scope = useScope();
  const next = stationProgressIn(road, road.nextStationId);
  const row = (station: ConquestStationProgress) => (
    <StationRow
      station={station}
      placed={network?.stations.get(station.stationId) ?? null}
      highlighted={station === next}
      onTap={() => onOpenStation(station.stationId)}
      onFocus={() => scope.control(conquestController).highlightStation(station.stationId)}
    />
  );
  return (
    <div className={styles.list}>
      {next && (
        <section className={styles.pinned}>
          <h2>{t('Next stop', 'Perhentian berikutnya')}</h2>
          {row(next)}
        </section>
      )}
      <ul>
        {road.stations.map((station) => (
          <li key={station.stationId}>{row(station)}</li>
        ))}
      </ul>
    </div>
  );
}
