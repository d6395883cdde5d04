/*
 * Turns the description of a network into the finished data that the map draws. Lines are laid out
 * first, since they alone give stations their cells; stations are then joined with their art and
 * their lines. Label sides come last, because a name must avoid lines, transfers, landmarks and
 * the other stations. Checks stand between these steps, so later ones can rely on complete
 * positions.
 */
import { ConquestArtError } from './art-error';
import type { ConquestNetwork, ConquestStation, MapBounds } from './conquest-network';
import { cellSize } from './conquest-network';
import { hasName, labelSides } from './label-sides';
import { landmarkOutline } from './landmark-path';
import { Layout, onMap } from './line-layout';
import type { ConquestNetworkSpec } from './network-spec';

/** Lays a network out. Throws a `ConquestArtError` at the first fault of its description. */
export function compileNetwork(spec: ConquestNetworkSpec): ConquestNetwork {
  const { key, titleEn, landmarks, transfers } = spec;
  const fail = (message: string) => new ConquestArtError(`conquest[${key}]: ${message}`);
  const layout = new Layout(key);
  const codes = new Set<string>();
  // One Layout serves all lines, in the order described: a line with startAt needs its parent
  // station placed by an earlier one.
  const lines = spec.lines.map((line) => {
    if (codes.has(line.code)) throw fail(`duplicate line code "${line.code}"`);
    codes.add(line.code);
    return layout.layoutLine(line);
  });
  const placed = Array.from(layout.positions, ([id, cell]) => {
    const art = spec.stations.get(id);
    if (!art) throw fail(`station "${id}" has no art entry`);
    // Only routes that name the station count. A branch that merely leaves from it through startAt
    // does not make it an interchange.
    const own = spec.lines.filter(({ route }) => route.includes(id));
    return {
      id,
      position: onMap(cell),
      art,
      lineCodes: own.map(({ code }) => code),
      interchange: own.length > 1,
      onPlayableLine: own.some(({ playable }) => playable),
    };
  });
  // The reverse of the check above: art that no line reaches would otherwise vanish without a
  // word.
  for (const id of spec.stations.keys()) {
    if (!layout.positions.has(id)) throw fail(`art entry "${id}" is not on any line`);
  }
  for (const [a, b] of transfers) {
    if (!layout.positions.has(a) || !layout.positions.has(b)) {
      throw fail(`transfer [${a}, ${b}] names an unknown station`);
    }
  }
  // Must come before labels and bounds, where the minimum of no points would be Infinity.
  if (lines.length === 0) throw fail('no lines');
  // Both ends of each transfer, as a short path that names should not cover.
  const walks = transfers.map((ends) =>
    placed.flatMap(({ id, position }) => (ends.includes(id) ? position : [])),
  );
  const obstacles = [...walks, ...landmarks.map(landmarkOutline)];
  const sides = labelSides(placed.filter(hasName), lines, obstacles);
  // Stations without a name were not given a side; they get 'e', which is not used for drawing.
  const stations = placed.map((station): [string, ConquestStation] => [
    station.id,
    { ...station, labelSide: sides.get(station.id) ?? 'e' },
  ]);
  const bounds = boundsOf(lines);
  return { title: titleEn, lines, stations: new Map(stations), landmarks, transfers, bounds };
}

/** Room for names and for the thumb around the outermost lines. */
export const margin = 4 * cellSize;

/**
 * Only line points count, so landmarks do not widen the map. Lines from x 0 to 260 with a margin
 * of 104 give left -104 and width 468.
 */
function boundsOf(lines: ConquestNetwork['lines']): MapBounds {
  const points = lines.flatMap((line) => line.points);
  const [xs, ys] = [points.map(({ x }) => x), points.map(({ y }) => y)];
  const [left, top] = [Math.min(...xs) - margin, Math.min(...ys) - margin];
  return {
    left,
    top,
    width: Math.max(...xs) + margin - left,
    height: Math.max(...ys) + margin - top,
  };
}
