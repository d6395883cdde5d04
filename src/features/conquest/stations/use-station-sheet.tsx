import { useOverlays } from '../../../core/design/overlay/overlays';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useScope } from '../../../core/state/react';
import { conquestController } from '../conquest-controller';
import type { ConquestRoad } from '../data/conquest-overview';
import { stationProgressIn } from '../data/roads';
import type { ConquestNetwork } from '../network/conquest-network';
import { StationSheet } from './station-sheet';

/** Opens the sheet of a station, from which the learner rides there. */
export function useStationSheet(
  road: ConquestRoad,
  network: ConquestNetwork | null,
): (id: string) => Promise<void> {
  const overlays = useOverlays();
  const router = useRouter();
  const scope = useScope();
  return async (id) => {
    scope.control(conquestController).highlightStation(id);
    const station = stationProgressIn(road, id);
    if (!station) return;
    const name = network?.stations.get(id)?.art.name ?? id;
    const rides = await overlays.sheet<boolean>(name, (close) => (
      <StationSheet
        {...{ station, road, network }}
        onRide={() => close(true)}
        onClose={() => close()}
      />
    ));
    const level = JlptLevel.wire[road.network.level];
    if (rides) router.go(to('/word-practice', {}, { station: id, level }));
  };
}
