import type { Size } from '../../../core/design/painters/painter';
import { insideBounds, type View } from '../../../core/design/viewport/bounds';
import type { ConquestRoad } from '../data/conquest-overview';
import { margin } from '../network/compile-network';
import type { ConquestNetwork, MapPoint } from '../network/conquest-network';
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

/** The lines need less room than their map: so much around them is enough for the outer stations. */
const edge = 14;
/** Smaller names are hard to read. */
const smallest = 0.9;

/** What the map opens with: a network that fits as a whole, else the next stop in the middle. */
export function openingView(
  { bounds, stations }: ConquestNetwork,
  viewport: Size,
  nextStationId: string | null,
): View {
  const empty = 2 * (margin - edge);
  const fit = viewport.width / (bounds.width - empty);
  const scale = fit < smallest ? 1 : Math.min(fit, 1);
  const next = (stations.get(nextStationId ?? '') ?? stations.values().next().value)?.position;
  const along = (room: number, whole: number, place: number) =>
    room >= (whole - empty) * scale - 1 ? (room - whole * scale) / 2 : room / 2 - place * scale;
  const x = along(viewport.width, bounds.width, (next?.x ?? 0) - bounds.left);
  const y = along(viewport.height, bounds.height, (next?.y ?? 0) - bounds.top);
  return insideBounds({ viewport, content: bounds }, { offset: { x, y }, scale });
}
