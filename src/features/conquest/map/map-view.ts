import type { Size } from '../../../core/design/painters/painter';
import { insideBounds, type View } from '../../../core/design/viewport/bounds';
import type { ConquestRoad } from '../data/conquest-overview';
import { margin } from '../network/compile-network';
import type { ConquestNetwork, ConquestStation, MapPoint } from '../network/conquest-network';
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

/**
 * What the map opens with: a network that fits as a whole, else the view in which most can be seen around
 * the next stop.
 */
export function openingView(
  network: ConquestNetwork,
  viewport: Size,
  nextStationId: string | null,
): View {
  const { stations } = network;
  const next = stations.get(nextStationId ?? '') ?? stations.values().next().value;
  // Its own line counts most.
  const worthOf = ({ lineCodes }: ConquestStation) =>
    lineCodes.some((code) => next?.lineCodes.includes(code)) ? 10 : 1;
  const views = viewsAround(next?.position ?? { x: 0, y: 0 }, network, viewport);
  const worths = views.map((view) =>
    stationsSeen(network, viewport, view).reduce((sum, station) => sum + worthOf(station), 0),
  );
  return views[worths.indexOf(Math.max(...worths))] ?? { offset: { x: 0, y: 0 }, scale: 1 };
}

function viewsAround(
  place: MapPoint,
  { bounds }: ConquestNetwork,
  viewport: Size,
): readonly View[] {
  const width = bounds.width - 2 * (margin - edge);
  const height = bounds.height - 2 * (margin - nameRoom);
  const [across, down] = [viewport.width / width, viewport.height / height];
  const scale = Math.min([Math.min(across, down), across].find((fit) => fit >= smallest) ?? 1, 1);
  const along = (room: number, drawn: number, whole: number, at: number) =>
    room >= drawn * scale - 1
      ? [(room - whole * scale) / 2]
      : places.map((share) => room * share - at * scale);
  const xs = along(viewport.width, width, bounds.width, place.x - bounds.left);
  const ys = along(viewport.height, height, bounds.height, place.y - bounds.top);
  return xs.flatMap((x) =>
    ys.map((y) => insideBounds({ viewport, content: bounds }, { offset: { x, y }, scale })),
  );
}

function stationsSeen(
  { bounds, stations }: ConquestNetwork,
  viewport: Size,
  { offset, scale }: View,
): readonly ConquestStation[] {
  const isInside = (place: number, room: number) => place > nameRoom && place < room - nameRoom;
  return [...stations.values()].filter(
    ({ position, onPlayableLine }) =>
      onPlayableLine &&
      isInside((position.x - bounds.left) * scale + offset.x, viewport.width) &&
      isInside((position.y - bounds.top) * scale + offset.y, viewport.height),
  );
}
