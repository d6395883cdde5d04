/*
 * Closes the page with the next stop of the road and a button that opens its sheet. When there is
 * no next stop it shows how many stations are cleared. It keeps nothing itself: everything follows
 * from the road and the network it is given.
 */
import { Button } from '../../core/design/components/button';
import { trainIcon } from '../../core/design/icons/catalogue';
import { useText } from '../../core/text/language';
import type { ConquestRoad } from './data/conquest-overview';
import { stationProgressIn } from './data/roads';
import type { ConquestNetwork } from './network/conquest-network';

import styles from './conquest.module.css';

/** Says where the journey goes on. */
export function DepartureBoard({
  road,
  network,
  onOpenStation,
}: {
  road: ConquestRoad;
  network: ConquestNetwork | null;
  onOpenStation: (id: string) => void;
}) {
  const t = useText();
  // Null when the road names no next station, and also when the named one is not among its
  // stations.
  const next = stationProgressIn(road, road.nextStationId);
  const total = road.stations.length;
  // Closed stations stay in the total but are not counted: 8 cleared and 2 closed read as "8 of
  // 10".
  const cleared = road.stations.filter(({ status }) => status === 'cleared').length;
  if (!next) {
    return (
      <footer className={styles.board}>
        <div className={styles.stop}>
          <p>{t('Departures', 'Keberangkatan')}</p>
          <p>{t(`${cleared} of ${total} stations`, `${cleared} dari ${total} stasiun`)}</p>
        </div>
      </footer>
    );
  }
  const { stationId: id } = next;
  return (
    <footer className={styles.board}>
      <div className={styles.stop}>
        <p>{t('Next stop', 'Perhentian berikutnya')}</p>
        <p lang="ja">{network?.stations.get(id)?.art.name ?? id}</p>
      </div>
      <Button icon={trainIcon} onTap={() => onOpenStation(id)}>
        {t('Depart', 'Berangkat')}
      </Button>
    </footer>
  );
}
