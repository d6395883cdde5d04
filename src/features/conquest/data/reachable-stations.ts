import { conquestNetworkSpecs } from '../network/networks';
import { stationGraph } from '../network/station-graph';
import type { ConquestRoad } from './conquest-overview';

/** Opens what lies next to a station that was cleared, or that has too few words to be ridden. */
export function openReachableStations(road: ConquestRoad): ConquestRoad {
  const spec = conquestNetworkSpecs().get(road.network.networkKey);
  if (!spec) return road;
  const passed = road.stations.filter(({ status }) => status === 'cleared' || status === 'closed');
  const graph = stationGraph(spec);
  const reached = new Set(passed.flatMap(({ stationId }) => [...(graph.get(stationId) ?? [])]));
  const isOpened = ({ status, stationId }: ConquestRoad['stations'][number]) =>
    status === 'locked' && reached.has(stationId);
  if (!road.stations.some(isOpened)) return road;
  const stations = road.stations.map((station) =>
    isOpened(station) ? station.copy({ status: 'available' }) : station,
  );
  return road.copy({ stations });
}
