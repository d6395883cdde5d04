import type { ConquestNetworkSpec } from './network-spec';

/** The neighbours of each station that can be ridden to. */
type StationGraph = ReadonlyMap<string, ReadonlySet<string>>;

export function stationGraph({ lines, transfers }: ConquestNetworkSpec): StationGraph {
  const graph = new Map<string, Set<string>>();
  const neighboursOf = (id: string) => {
    const known = graph.get(id) ?? new Set();
    graph.set(id, known);
    return known;
  };
  const join = (a: string | undefined, b: string | undefined) => {
    if (a === undefined || b === undefined || a === b) return;
    neighboursOf(a).add(b);
    neighboursOf(b).add(a);
  };
  for (const { route, closed, playable } of lines) {
    if (!playable) continue;
    route.forEach((id, index) => join(route[index - 1], id));
    if (closed && route.length > 2) join(route.at(-1), route[0]);
  }
  for (const [a, b] of transfers) join(a, b);
  return graph;
}

/** The stations of a network in the order in which they are ridden. */
export const roadOf = ({ lines }: ConquestNetworkSpec): readonly string[] => [
  ...new Set(lines.flatMap(({ playable, route }) => (playable ? route : []))),
];
