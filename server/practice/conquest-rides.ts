import { isoText } from '../../src/core/records/time';
import type {
  ConquestRewards,
  ConquestStationStatus,
} from '../../src/features/conquest/data/conquest-overview';
import type { ConquestNetworkSpec } from '../../src/features/conquest/network/network-spec';
import { conquestNetworkSpecs } from '../../src/features/conquest/network/networks';
import { roadOf, stationGraph } from '../../src/features/conquest/network/station-graph';
import type { DictionaryWord, Level } from '../content/dictionary';
import type { Told } from '../shared/reply';
import type { Learner, World } from '../shared/world';
import { fewestWords, wordsByLevel } from './drill-words';

interface Ridden {
  readonly stars: number;
  readonly bestAccuracy: number;
  readonly clearCount: number;
}

interface Reward {
  readonly rewardKey: string;
  readonly xpAwarded: number;
  readonly createdAt: string;
}

interface Stored {
  /** By the network and the station. */
  readonly stations: { [key: string]: Ridden };
  readonly rewards: Reward[];
}

const never: Ridden = { stars: 0, bestAccuracy: 0, clearCount: 0 };

/** From which share of right answers a ride has how many stars. The first of them clears the station. */
const grades = [0.6, 0.8, 0.95];

/** Each is paid once, beside the limit for drills. */
const milestones = { clear: 20, express: 15, line: 60, network: 250 };

const mostWords = 40;

export interface Station {
  readonly id: string;
  readonly words: readonly DictionaryWord[];
  readonly status: ConquestStationStatus;
  readonly ridden: Ridden;
}

export const specOf = (level: Level): ConquestNetworkSpec | undefined =>
  [...conquestNetworkSpecs().values()].find((spec) => spec.level === level.toLowerCase());

/** What a learner has conquered. A guest, who is nobody, has conquered nothing. */
export class Rides {
  private readonly stored: Stored;

  constructor(world: World, learner?: Learner) {
    const nothing = (): Stored => ({ stations: {}, rewards: [] });
    this.stored = learner ? world.part(learner, 'conquest', nothing) : nothing();
  }

  get rewards(): Told<ConquestRewards> {
    const { rewards } = this.stored;
    return { items: rewards, totalXp: rewards.reduce((sum, one) => sum + one.xpAwarded, 0) };
  }

  get stars(): number {
    return Object.values(this.stored.stations).reduce((sum, { stars }) => sum + stars, 0);
  }

  /** The stations of a level in the order of its road, each with its share of the words. */
  async stationsOf(level: Level, spec: ConquestNetworkSpec): Promise<readonly Station[]> {
    const words = (await wordsByLevel()).get(level) ?? [];
    const road = roadOf(spec);
    const share = Math.min(words.length / road.length, mostWords);
    const starts = startsOf(spec);
    const graph = stationGraph(spec);
    const isCleared = (id: string) => this.riddenAt(spec.key, id).stars > 0;
    return road.map((id, index): Station => {
      const own = words.slice(Math.round(index * share), Math.round((index + 1) * share));
      const isOpen = starts.has(id) || Array.from(graph.get(id) ?? []).some(isCleared);
      const status =
        own.length < fewestWords
          ? 'closed'
          : isCleared(id)
            ? 'cleared'
            : isOpen
              ? 'available'
              : 'locked';
      return { id, words: own, status, ridden: this.riddenAt(spec.key, id) };
    });
  }

  /** The best ride is kept. Gives the XP of what was reached with this one. */
  ride(
    { key, lines }: ConquestNetworkSpec,
    station: string,
    accuracy: number,
    pay: (xp: number) => number,
  ): number {
    const stars = grades.filter((least) => accuracy >= least).length;
    const before = this.riddenAt(key, station);
    this.stored.stations[`${key}/${station}`] = {
      stars: Math.max(stars, before.stars),
      bestAccuracy: Math.max(accuracy, before.bestAccuracy),
      clearCount: before.clearCount + (stars > 0 ? 1 : 0),
    };
    const isCleared = (id: string) => this.riddenAt(key, id).stars > 0;
    const playable = lines.filter((line) => line.playable);
    const done = playable.filter(({ route }) => route.every(isCleared));
    const reached: readonly (readonly [string, number])[] = [
      ...(stars > 0 ? [[`clear:${key}/${station}`, milestones.clear] as const] : []),
      ...(stars === grades.length
        ? [[`express:${key}/${station}`, milestones.express] as const]
        : []),
      ...done.map(({ code }) => [`line:${key}/${code}`, milestones.line] as const),
      ...(done.length === playable.length ? [[`network:${key}`, milestones.network] as const] : []),
    ];
    return reached.reduce((sum, [rewardKey, xp]) => sum + this.award(rewardKey, xp, pay), 0);
  }

  private award(rewardKey: string, xpAwarded: number, pay: (xp: number) => number): number {
    if (this.stored.rewards.some((one) => one.rewardKey === rewardKey)) return 0;
    this.stored.rewards.push({ rewardKey, xpAwarded, createdAt: isoText(Date.now()) });
    return pay(xpAwarded);
  }

  riddenAt(network: string, station: string): Ridden {
    return this.stored.stations[`${network}/${station}`] ?? never;
  }
}

/** The first stations of all that no other line leads to. */
function startsOf(spec: ConquestNetworkSpec): ReadonlySet<string> {
  const graph = stationGraph(spec);
  const reached = new Set<string>();
  const reach = (id: string) => {
    if (reached.has(id)) return;
    reached.add(id);
    graph.get(id)?.forEach(reach);
  };
  return new Set(
    roadOf(spec).filter((id) => {
      const isStart = !reached.has(id);
      reach(id);
      return isStart;
    }),
  );
}
