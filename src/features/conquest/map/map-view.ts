import type { Size } from '../../../core/design/painters/painter';
import { insideBounds, type View } from '../../../core/design/viewport/bounds';
import type { ConquestRoad } from '../data/conquest-overview';
import { margin } from '../network/compile-network';
import type { ConquestNetwork, MapPoint } from '../network/conquest-network';
import { edge } from '../network/label-sides';
import { distance } from '../network/polyline';

/** How much of each line is cleared: up to the last of its stations that is, in riding order. */
export function lineProgress(
  { lines }: ConquestNetwork,
  { stations }: ConquestRoad,
): ReadonlyMap<string, number> {
  const cleared = new Set(
    stations.flatMap(({ status, stationId }) => (status === 'cleared' ? stationId : [])),
  );
  return new Map(
    lines.map(({ code, stationIds, fractions }) => {
      const last = stationIds.findLastIndex((id) => cleared.has(id));
      return [code, fractions[last] ?? 0];
    }),
  );
}

/** How far from a station, in pixels of the map, a finger still means it. */
const reach = 22;

export function stationAt({ stations }: ConquestNetwork, point: MapPoint): string | null {
  let [nearest, least]: [string | null, number] = [null, reach];
  for (const { id, position, onPlayableLine } of stations.values()) {
    const away = distance(position, point);
    if (onPlayableLine && away <= least) [nearest, least] = [id, away];
  }
  return nearest;
}

/** Smaller names are hard to read. */
const smallest = 0.9;
/** For the names above and below the lines. */
const nameRoom = 28;

/** What the map opens with: a network that fits as a whole, else the part around the next stop. */
export function openingView(
  { bounds, stations }: ConquestNetwork,
  viewport: Size,
  nextStationId: string | null,
): View {
  const width = bounds.width - 2 * (margin - edge);
  const height = bounds.height - 2 * (margin - nameRoom);
  const [across, down] = [viewport.width / width, viewport.height / height];
  const scale = Math.min([Math.min(across, down), across].find((fit) => fit >= smallest) ?? 1, 1);
  const next = (stations.get(nextStationId ?? '') ?? stations.values().next().value)?.position;
  const along = (room: number, drawn: number, whole: number, place: number) => {
    if (room >= drawn * scale - 1) return (room - whole * scale) / 2;
    // Where it lies on the whole map, so that more of its lines can be seen.
    return room * Math.min(Math.max(place / whole, 0.3), 0.7) - place * scale;
  };
  const x = along(viewport.width, width, bounds.width, (next?.x ?? 0) - bounds.left);
  const y = along(viewport.height, height, bounds.height, (next?.y ?? 0) - bounds.top);
  return insideBounds({ viewport, content: bounds }, { offset: { x, y }, scale });
}
