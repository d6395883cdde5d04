import { storedReads, type ServerDocument } from '../../../core/data/stored-read';
import type { Ref } from '../../../core/state/ref';
import { lessonStandings } from '../data/lesson-standing';
import { fetchLessonsAhead } from '../data/lessons-ahead';
import { readLearnOverview, type LearnOverview, type TrackCode } from './learn-overview';
import { withOwnProgress } from './own-progress';
import { lessonsAheadOn } from './path-nodes';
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
  const selected = ref.read(selectedTrackProvider);
  const first = await reads.ask(overviewOf(selected));
  const other = first.is === 'Ok' ? trackToFollow(selected, first.value.value) : null;
  const answer = other ? await reads.ask(overviewOf(other)) : first;
  if (answer.is === 'Err') return;
  const standings = await ref.read(lessonStandings).read();
  const { path } = withOwnProgress(answer.value.value, standings);
  if (path) await fetchLessonsAhead(ref, lessonsAheadOn(path));
}
