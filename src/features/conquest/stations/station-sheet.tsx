import { Button } from '../../../core/design/components/button';
import { Note } from '../../../core/design/components/note';
import { StatTile } from '../../../core/design/components/stat-tile';
import { trainIcon } from '../../../core/design/icons/catalogue';
import { useText } from '../../../core/text/language';
import type { ConquestRoad, ConquestStationProgress } from '../data/conquest-overview';
import type { ConquestNetwork } from '../network/conquest-network';
import { StationSheetHeader } from './station-sheet-header';

import styles from './stations.module.css';

/** What there is to know of a station, and the ride there. */
export function StationSheet({
  station,
  road,
  network,
  onRide,
  onClose,
}: {
  station: ConquestStationProgress;
  road: ConquestRoad;
  network: ConquestNetwork | null;
  onRide: () => void;
  onClose: () => void;
}) {
  const t = useText();
  return (
    <div className={styles.sheet}>
      <StationSheetHeader station={station} road={road} network={network} />
      <StationStats station={station} />
      <div className={styles.actions}>
        <StationActions status={station.status} onRide={onRide} />
        <Button wide look="plain" onTap={onClose}>
          {t('Close', 'Tutup')}
        </Button>
      </div>
    </div>
  );
}

function StationStats({ station }: { station: ConquestStationProgress }) {
  const t = useText();
  const { wordCount, clearCount, bestAccuracy } = station;
  return (
    <div className={styles.stats}>
      <StatTile size="small" align="center" value={wordCount} label={t('Words', 'Kata')} />
      {clearCount > 0 ? (
        <>
          <StatTile
            size="small"
            align="center"
            valueText={`${Math.round(bestAccuracy * 100)}%`}
            label={t('Best', 'Terbaik')}
          />
          <StatTile
            size="small"
            align="center"
            value={clearCount}
            label={t('Times cleared', 'Kali ditaklukkan')}
          />
        </>
      ) : (
        <StatTile
          size="small"
          align="center"
          tone="muted"
          value={0}
          label={t('Stars', 'Bintang')}
        />
      )}
    </div>
  );
}

function StationActions({
  status,
  onRide,
}: Pick<ConquestStationProgress, 'status'> & { onRide: () => void }) {
  const t = useText();
  switch (status) {
    case 'locked':
      return (
        <Note>
          {t(
            'Clear a station next to this one to open it.',
            'Taklukkan salah satu stasiun di sebelahnya untuk membuka stasiun ini.',
          )}
        </Note>
      );
    case 'closed':
      return (
        <Note>
          {t(
            "This station doesn't have enough words for a ride yet. The stations past it stay reachable.",
            'Kata di stasiun ini belum cukup untuk satu perjalanan. Stasiun sesudahnya tetap bisa dicapai.',
          )}
        </Note>
      );
    case 'available':
    case 'cleared':
      return (
        <Button wide icon={trainIcon} onTap={onRide}>
          {status === 'cleared' ? t('Ride again', 'Naiki lagi') : t('Depart', 'Berangkat')}
        </Button>
      );
  }
}
