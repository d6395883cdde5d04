import { storedReads, type ServerDocument } from '../../../core/data/stored-read';
import type { Ref } from '../../../core/state/ref';
import { lessonStandings } from '../data/lesson-standing';
import { fetchLessonsAhead } from '../data/lessons-ahead';
import {
  readLearnOverview,
  type LearnOverview,
  type LearnPath,
  type LearnTrackSummary,
  type TrackCode,
} from './learn-overview';
import { withOwnProgress } from './own-progress';
import { buildPathNodes, findActiveNodeIndex, lessonsAheadOn, type PathNode } from './path-nodes';
import { selectedTrackProvider } from './selected-track';

export const overviewOf = (track: TrackCode | null): ServerDocument<LearnOverview> => ({
  path: '/api/learn/overview',
  query: { level: track?.code ?? 'N5' },
  read: readLearnOverview,
  cacheFor: 300_000,
});

/** Who has chosen no track, or one that is gone, goes on where the server says they were. Null: they are there. */
export function trackToFollow(
  selected: TrackCode | null,
  { path, tracks, resume }: LearnOverview,
  isChosen = selected !== null,
): TrackCode | null {
  const isOffered =
    tracks === null || tracks.some(({ summary }) => summary.level.code === selected?.code);
  const track = resume?.level ?? lastOf(tracks) ?? path?.track.level;
  return !track || track.code === selected?.code || (isChosen && isOffered) ? null : track;
}

/** Where there is nothing left to do, nobody begins anew with the first track. */
function lastOf(tracks: LearnOverview['tracks']): TrackCode | undefined {
  const isDone = tracks?.every(({ summary }) => summary.state.status === 'done');
  return isDone ? tracks?.at(-1)?.summary.level : undefined;
}

/** Keeps the path and its next lessons on the device, for whoever opens it first where no connection is. */
export async function fetchPathAhead(ref: Pick<Ref, 'read'>): Promise<void> {
  const reads = ref.read(storedReads);
  const path = await followPath(ref, async (track) => {
    const answer = await reads.ask(overviewOf(track));
    return answer.is === 'Ok' ? answer.value.value : null;
  });
  if (path) await fetchLessonsAhead(ref, lessonsAheadOn(path));
}

/** What comes next on the path, and on which track, as this device knows it. */
export async function nextHere(
  ref: Pick<Ref, 'read'>,
): Promise<{ readonly node: PathNode; readonly track: LearnTrackSummary } | null> {
  const reads = ref.read(storedReads);
  const path = await followPath(ref, async (track) => {
    return (await reads.readCopy(overviewOf(track)))?.value ?? null;
  });
  if (!path) return null;
  const nodes = buildPathNodes(path);
  const node = nodes[findActiveNodeIndex(nodes, path)];
  return node ? { node, track: path.track } : null;
}

/** The path of the track on which the learner goes on. */
async function followPath(
  ref: Pick<Ref, 'read'>,
  read: (track: TrackCode | null) => Promise<LearnOverview | null>,
): Promise<LearnPath | null> {
  const selected = ref.read(selectedTrackProvider);
  const first = await read(selected);
  const other = first && trackToFollow(selected, first);
  const found = other ? await read(other) : first;
  return found && withOwnProgress(found, await ref.read(lessonStandings).read()).path;
}
