/*
 * Turns the short written form of a network into the full `ConquestNetworkSpec`. `readNetwork` is
 * the way in: it sends each line through `readLine`, which splits the route and leaves the legs to
 * `readLegs` and `readLeg`, and the table of stations through `readStations`. The parsing keeps no
 * state and does not compare legs with stations; `compileNetwork` does that later and throws where
 * they disagree.
 */
import type { JlptLevel } from '../../../core/models/jlpt-level';
import type { Compass } from './compass';
import type {
  Cell,
  ConquestLineSpec,
  ConquestNetworkSpec,
  LandmarkArt,
  Leg,
  RailLine,
  StationArt,
} from './network-spec';

/** A network as it is written down, short enough to be read beside a real map. */
export interface NetworkText {
  readonly key: string;
  readonly level: JlptLevel;
  readonly titleJa: string;
  readonly titleEn: string;
  readonly lines: readonly LineText[];
  /** One a line: id | name | reading | romaji | number. */
  readonly stations: string;
  /** The ids of those that stand out. */
  readonly major: string;
  /**
   * Without a path, `readNetwork` fills in null.
   */
  readonly landmarks: readonly (Omit<LandmarkArt, 'path'> & { readonly path?: string })[];
  readonly transfers?: ConquestNetworkSpec['transfers'];
}

interface LineText {
  readonly code: string;
  readonly rail: RailLine;
  readonly nameJa: string;
  readonly nameEn: string;
  readonly isScenery?: true;
  readonly anchor?: Cell;
  readonly startAt?: string;
  readonly route: string;
  /** "2n×3, 4se+4e" are three legs of two cells north, and one with a corner. */
  readonly legs: string;
  /**
   * Its mere presence makes the line a ring.
   */
  readonly closeLeg?: string;
}

export function readNetwork(text: NetworkText): ConquestNetworkSpec {
  const { landmarks, transfers = [], lines } = text;
  // The spread comes first, so that the parsed fields replace the raw text of the same name.
  return {
    ...text,
    lines: lines.map(readLine),
    stations: readStations(text),
    landmarks: landmarks.map((landmark) => ({ path: null, ...landmark })),
    transfers,
  };
}

function readLine(line: LineText): ConquestLineSpec {
  const { isScenery = false, anchor = null, startAt = null, closeLeg } = line;
  return {
    ...line,
    playable: !isScenery,
    anchor,
    startAt,
    route: line.route.split(' '),
    legs: line.legs.split(', ').flatMap(readLegs),
    closed: closeLeg !== undefined,
    closeLeg: closeLeg === undefined ? null : readLeg(closeLeg),
  };
}

function readLegs(text: string): readonly Leg[] {
  // "2n×3" splits into "2n" and "3" and gives three legs; "4se+4e" has no ×, so it counts once.
  const [leg = '', times = '1'] = text.split('×');
  return Array.from({ length: Number(times) }, () => readLeg(leg));
}

/**
 * Each number with its letters is one step, and the plus between them is skipped: "4se+4e" becomes
 * four cells se, then four e.
 */
const readLeg = (text: string): Leg =>
  Array.from(text.matchAll(/(\d+)([a-z]+)/g), ([, count, direction]) => ({
    count: Number(count),
    direction: direction as Compass,
  }));

function readStations({ stations, major }: NetworkText): ReadonlyMap<string, StationArt> {
  // Split into whole ids, because a search in the raw string would also match an id that is only
  // part of another.
  const majorIds = major.split(' ');
  // Without the trim, the line breaks at both ends of the template would become stations with an
  // empty id.
  const rows = stations.trim().split('\n');
  return new Map(
    rows.map((row) => {
      // A row of four columns has no number and leaves it null.
      const [id = '', name = '', reading = '', romaji = '', number = null] = row
        .split('|')
        .map((column) => column.trim());
      return [id, { name, reading, romaji, number, major: majorIds.includes(id) }];
    }),
  );
}
