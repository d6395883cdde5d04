import type {
  ConquestLineProgress,
  ConquestOverview,
  ConquestRoad,
  ConquestStationProgress,
} from '../../../src/features/conquest/data/conquest-overview';
import { levels, type Level } from '../../content/dictionary';
import { Rides, specOf, type Station } from '../../practice/conquest-rides';
import { ok, type Told } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import { learnerOf } from '../../shared/tokens';

export function conquest(routes: Routes): void {
  routes.get('/api/conquest/overview', async (context) => {
    const rides = new Rides(context.get('world'), learnerOf(context));
    const roads = await Promise.all(levels.map((level) => roadAt(level, rides)));
    return ok<Told<ConquestOverview, 'map'>>(context, {
      map: { roads: roads.map(({ network }) => network) } satisfies Told<ConquestOverview, 'roads'>,
      roads,
      rewards: rides.rewards,
    });
  });
}

async function roadAt(level: Level, rides: Rides): Promise<Told<ConquestRoad>> {
  const spec = specOf(level);
  const stations = spec ? await rides.stationsOf(level, spec) : [];
  const cleared = new Set(stations.flatMap(({ id, status }) => (status === 'cleared' ? id : [])));
  const lines = (spec?.lines ?? []).filter(({ playable }) => playable);
  return {
    network: {
      level,
      networkKey: spec?.key ?? null,
      totalWords: stations.reduce((sum, { words }) => sum + words.length, 0),
      stationCount: stations.length,
      clearedStations: cleared.size,
      totalStars: stations.reduce((sum, { ridden }) => sum + ridden.stars, 0),
      maxStars: 3 * stations.length,
    },
    stations: stations.map(stationJson),
    lines: lines.map(({ code, route }, index): Told<ConquestLineProgress> => {
      const clearedCount = route.filter((id) => cleared.has(id)).length;
      const complete = clearedCount === route.length;
      return { index, code, stationIds: route, clearedCount, complete };
    }),
    nextStationId: stations.find(({ status }) => status === 'available')?.id ?? null,
  };
}

const stationJson = (
  { id, words, status, ridden }: Station,
  index: number,
): Told<ConquestStationProgress> => ({
  stationId: id,
  index,
  wordCount: words.length,
  status,
  ...ridden,
});
