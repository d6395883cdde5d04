import { toldLevelOf } from '../../../core/account/chosen-level';
import { localeControllerProvider } from '../../../core/account/locale';
import { provider } from '../../../core/account/provider';
import { sessionProvider } from '../../../core/account/session';
import { storedReads } from '../../../core/data/stored-read';
import { ApiFailure } from '../../../core/network/failure';
import { whenOnline } from '../../../core/platform/online';
import { deepEquals } from '../../../core/records/equality';
import { optional } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { controller, Notifier } from '../../../core/state/notifier';
import { lessonStandings } from '../data/lesson-standing';
import { fetchLessonsAhead } from '../data/lessons-ahead';
import { LearnOverview, type TrackCode } from './learn-overview';
import { withOwnProgress } from './own-progress';
import { overviewOf, trackToFollow } from './path-ahead';
import { lessonsAheadOn } from './path-nodes';
import { selectedTrackProvider } from './selected-track';

export class LearnState extends record('LearnState', {
  /** The last one that loaded, with what was done on this device. */
  overview: optional(LearnOverview),
  /** Why there is none. */
  failure: optional(ApiFailure),
  /** Why it is no news: the last try to load it has failed. */
  stale: optional(ApiFailure),
}) {}

/** The learning path of the track that was chosen. Null until there is something to show. */
class LearnController extends Notifier<LearnState | null> {
  private loads = 0;
  /** In which language it is read, and for which level. */
  private terms = '';
  /** What was read under other terms is old, also on the way from one track to another. */
  private isOld = true;
  /** As the server has sent it. */
  private told: LearnOverview | null = null;
  /** Followed by what this device knows, until the server has said where the learner is. */
  private guessed: TrackCode | null = null;

  build(): LearnState | null {
    const { ref } = this;
    const { locale } = ref.watch(localeControllerProvider);
    const terms = `${locale} ${ref.watch(sessionProvider, toldLevelOf)}`;
    if (terms !== this.terms) this.isOld = true; // else what was read a moment ago is good enough
    this.terms = terms;
    ref.watch(selectedTrackProvider);
    whenOnline(ref, () => {
      if (this.state?.failure || this.state?.stale) void this.refreshLearnOverview();
    });
    this.told = null;
    queueMicrotask(() => void this.loadLearnOverview(this.isOld));
    return this.state ?? null; // another track stays on the screen until the new one is there
  }

  refreshLearnOverview = (): Promise<void> => this.loadLearnOverview(true);

  /** First with what is known here: a lesson that was just finished is done at once. */
  private async loadLearnOverview(isForced: boolean): Promise<void> {
    const { ref } = this;
    if (!ref.alive) return;
    const load = ++this.loads;
    const isCurrent = () => ref.alive && load === this.loads;
    const track = ref.read(selectedTrackProvider);
    if (track?.code !== this.guessed?.code) this.guessed = null; // the learner has chosen since
    const reads = ref.read(storedReads);
    const asking = reads.ask(overviewOf(track), isForced);
    const known = this.told ?? (await reads.readCopy(overviewOf(track)))?.value ?? null;
    if (!isCurrent()) return;
    if (known && this.adoptActiveTrack(track, known)) {
      this.guessed = ref.read(selectedTrackProvider);
      return;
    }
    // Whether that is old stays as it was until the server has answered.
    if (known) await this.publish(known, this.state ?? new LearnState(), isCurrent);
    const answer = await asking;
    if (!isCurrent()) return;
    if (answer.is === 'Ok') {
      const isChosen = track?.code !== this.guessed?.code;
      this.guessed = null;
      if (this.adoptActiveTrack(track, answer.value.value, isChosen)) return;
      this.isOld = false;
      await this.publish(answer.value.value, new LearnState(), isCurrent);
      const path = this.state?.overview?.path;
      if (isCurrent() && path) void fetchLessonsAhead(ref, lessonsAheadOn(path));
    } else {
      const { failure } = answer;
      const overview = known ? (this.state?.overview ?? null) : await this.otherTracks();
      if (!isCurrent()) return;
      this.state = new LearnState(overview ? { overview, stale: failure } : { failure });
    }
  }

  /** Who has chosen a track that is not on this device can still go back to another one. */
  private async otherTracks(): Promise<LearnOverview | null> {
    const shown = this.state?.overview;
    const known = shown ?? (await this.ref.read(storedReads).readCopy(overviewOf(null)))?.value;
    return known?.copy({ path: null }) ?? null;
  }

  private async publish(
    told: LearnOverview,
    state: LearnState,
    isCurrent: () => boolean,
  ): Promise<void> {
    const standings = await this.ref.read(lessonStandings).read();
    if (!isCurrent()) return;
    this.told = told;
    this.state = state.copy({ overview: withOwnProgress(told, standings) });
  }

  /** True when the learner goes on with another track, which is then read. */
  private adoptActiveTrack(...known: Parameters<typeof trackToFollow>): boolean {
    const [selected] = known;
    const track = trackToFollow(...known);
    if (!track) return false;
    // Without a choice the first track was asked for. Who goes on there takes that answer.
    if (deepEquals(overviewOf(track).query, overviewOf(selected).query)) this.isOld = false;
    this.ref.control(selectedTrackProvider).adoptTrack(track);
    return true;
  }
}

export const learnControllerProvider = provider(
  'learnControllerProvider',
  controller(() => new LearnController()),
  { auto: true },
);
