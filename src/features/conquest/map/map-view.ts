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

/** Where the next stop may lie on the screen. The middle is best where all show as much. */
const places = [0.5, 0.35, 0.65, 0.2, 0.8];

/** What the map opens with: a network that fits as a whole, else as much as can be seen around the next stop. */
export function openingView(
  network: ConquestNetwork,
  viewport: Size,
  nextStationId: string | null,
): View {
  const { bounds, stations } = network;
  const width = bounds.width - 2 * (margin - edge);
  const height = bounds.height - 2 * (margin - nameRoom);
  const [across, down] = [viewport.width / width, viewport.height / height];
  const scale = Math.min([Math.min(across, down), across].find((fit) => fit >= smallest) ?? 1, 1);
  const next = (stations.get(nextStationId ?? '') ?? stations.values().next().value)?.position;
  const along = (room: number, drawn: number, whole: number, place: number) =>
    room >= drawn * scale - 1
      ? [(room - whole * scale) / 2]
      : places.map((share) => room * share - place * scale);
  const xs = along(viewport.width, width, bounds.width, (next?.x ?? 0) - bounds.left);
  const ys = along(viewport.height, height, bounds.height, (next?.y ?? 0) - bounds.top);
  const views = xs.flatMap((x) =>
    ys.map((y) => insideBounds({ viewport, content: bounds }, { offset: { x, y }, scale })),
  );
  const seen = views.map((view) => stationsSeen(network, viewport, view));
  return views[seen.indexOf(Math.max(...seen))] ?? { offset: { x: 0, y: 0 }, scale };
}

function stationsSeen({ bounds, stations }: ConquestNetwork, viewport: Size, view: View): number {
  const { offset, scale } = view;
  const isInside = (place: number, room: number) => place > nameRoom && place < room - nameRoom;
  return [...stations.values()].filter(
    ({ position, onPlayableLine }) =>
      onPlayableLine &&
      isInside((position.x - bounds.left) * scale + offset.x, viewport.width) &&
      isInside((position.y - bounds.top) * scale + offset.y, viewport.height),
  ).length;
}
