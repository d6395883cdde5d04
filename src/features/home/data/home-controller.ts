import { accountIdOf, type Session } from '../../../core/account/account';
import { apiClientProvider } from '../../../core/account/api';
import { localeControllerProvider } from '../../../core/account/locale';
import { provider } from '../../../core/account/provider';
import { sessionProvider } from '../../../core/account/session';
import { whenSent } from '../../../core/data/sync/caught-up';
import { outboxProvider, syncEngineProvider, syncStatus } from '../../../core/data/sync/providers';
import { sentWorkProvider } from '../../../core/data/sync/sent-work';
import { waitingIn } from '../../../core/data/sync/sync-status';
import { workKinds } from '../../../core/data/sync/work-days';
import { ApiFailure, type Result } from '../../../core/network/failure';
import { clockProvider } from '../../../core/platform/clock';
import { inTime } from '../../../core/platform/in-time';
import { loadPart } from '../../../core/platform/load-part';
import { isOffline, whenOnline } from '../../../core/platform/online';
import { ownPrefs } from '../../../core/platform/prefs';
import { whenIdle } from '../../../core/platform/when-idle';
import { preferences } from '../../../core/preferences/definitions';
import { preferencesProvider, preferenceValueOf } from '../../../core/preferences/preferences';
import { flag, initial, int, list, optional } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { grace, utcDayWindow } from '../../../core/records/utc-day';
import { controller, RecordController } from '../../../core/state/notifier';
import {
  evaluateCelebrations,
  HomeCelebration,
  readMarks,
  writeChangedMarks,
} from './celebrations';
import { homeRepositoryProvider } from './home-repository';
import { asOfDay, HomeFigure, HomeSummary, isEmptySummary } from './home-summary';

class HomeState extends record('HomeState', {
  /** Without one and without a failure, the first one is on its way. */
  summary: optional(HomeSummary),
  /** Why there is none. */
  failure: optional(ApiFailure),
  /** Why it is no news: the last try to load it has failed. */
  stale: optional(ApiFailure),
  /** Today, on this device, as far as the summary cannot know of it. Null: nobody has looked yet. */
  hasStudied: optional(flag),
  /** Figures that may be old, until this device has counted by itself. */
  counting: initial(list(HomeFigure), []),
  /** Figures that only the server can tell by now. */
  unknown: initial(list(HomeFigure), []),
  refreshing: initial(flag, false),
  /** What the last load has found to celebrate, and nobody has shown yet. */
  pending: initial(list(HomeCelebration), []),
  celebratedLevel: initial(int, 0),
  celebratedMilestone: initial(int, 0),
}) {}

/** A slow device needs seconds to open its store. */
const patience = 8000;

const withoutFigures = ApiFailure.malformed({ detail: 'The summary has no figures.' });

/** The learner's day. It begins with what this device has seen last. */
class HomeController extends RecordController<HomeState> {
  private loads = 0;
  private isLoading = false;
  /** The server has answered the load under way, which only waits for what was done here to be sent. */
  private isAnswered = false;
  /** The server has learned something that the load under way may have missed. */
  private hasNews = false;
  private stopWaiting = () => {};

  build(): HomeState {
    const { ref } = this;
    if (ref.watch(sessionProvider, accountIdOf) === null) return new HomeState();
    ref.listen(localeControllerProvider, () => void this.refreshHome()); // it names the track
    // The first questions are asked on top of home, which has told of another goal by then.
    ref.listen(sessionProvider, () => void this.refreshHome(), learningGoalOf);
    whenOnline(ref, () => {
      if (this.state.failure || this.state.stale) void this.refreshHome();
    });
    whenSent(ref, () => {
      this.hasNews = this.isLoading; // else the page asks, once it is looked at
    });
    ref.onDispose(() => this.stopWaiting());
    this.isLoading = true;
    queueMicrotask(() => void this.loadHome());
    const { lastSeen } = ref.read(homeRepositoryProvider);
    if (!lastSeen) return new HomeState();
    const { summary, hasStudied, unknown, outdated } = lastSeen;
    const isAlone = ref.read(isOffline);
    return new HomeState({
      summary: asOfDay(summary, this.now),
      hasStudied: outdated.includes('words') ? null : hasStudied,
      unknown,
      counting: isAlone ? outdated : [],
      stale: isAlone ? ApiFailure.network({ kind: 'offline' }) : null,
    });
  }

  refreshHome = (): Promise<void> => {
    this.change({ refreshing: true });
    return this.loadHome();
  };

  /** Much may have been studied since the page was last seen. */
  freshen = (): void => {
    if (!this.isLoading) void this.refreshHome();
    else this.hasNews ||= this.isAnswered;
  };

  clearCelebrations(): void {
    if (this.state.pending.length > 0) this.change({ pending: [] });
  }

  private async loadHome(): Promise<void> {
    const { ref } = this;
    if (!ref.alive) return;
    const load = ++this.loads;
    this.isLoading = true;
    this.isAnswered = false;
    const asking = this.askServer();
    // A wifi may lead nowhere, and the work of weeks takes long to arrive: until then this device counts.
    const { summary: shown, hasStudied } = this.state;
    const isOld = hasStudied === null; // what was done since is not in it
    const isLate = shown && (isOld || !(await inTime(ref.read(clockProvider), asking)));
    if (isLate) void this.addOwnStudy(() => load === this.loads && this.isLoading);
    const answer = await asking;
    const isBehind = answer.is === 'Ok' && (await this.hasUnsentWork());
    if (!ref.alive || load !== this.loads) return;
    this.isLoading = false;
    this.awaitTomorrow();
    if (this.hasNews) queueMicrotask(this.freshen);
    this.hasNews = false;
    if (answer.is === 'Err') return this.goOn(load, answer.failure);
    // A reply without figures is as good as none, once there were some.
    if (this.state.summary && isEmptySummary(answer.value)) return this.goOn(load, withoutFigures);
    if (!isBehind) return void this.publishWhole(answer.value);
    this.keep(answer.value);
    this.change(this.celebrate(answer.value)); // the rest may wait for long
    return this.goOn(load, null);
  }

  /** Where the server has told nothing, or not of all that was done here, this device counts from its last figures. */
  private async goOn(load: number, failure: ApiFailure | null): Promise<void> {
    const { summary } = this.state;
    this.change({
      ...(summary ? { summary: asOfDay(summary, this.now), stale: failure } : { failure }),
      refreshing: false,
    });
    if (summary) await this.addOwnStudy(() => load === this.loads);
  }

  /**
   * After a time without a connection the server knows nothing of it yet, and would tell of a streak that has
   * ended. Then what was done here goes first.
   */
  private async askServer(): Promise<Result<HomeSummary>> {
    const { ref } = this;
    const homes = ref.read(homeRepositoryProvider);
    const answer = await homes.fetchHome();
    this.isAnswered = true;
    const engine = ref.alive && this.state.summary ? ref.read(syncEngineProvider) : null;
    if (answer.is === 'Err' || !engine) return answer;
    const sent = await engine.pushOutbox().catch(() => null);
    const isBusy = sent?.skipped === 'busy';
    if (isBusy) await engine.pushed();
    if (!ref.alive) return answer;
    if (!isBusy && !sent?.accepted && !this.hasNews) return answer;
    this.hasNews = this.isAnswered = false;
    return homes.fetchHome();
  }

  /** The line may have lasted for the figures only, or the server fail over what was done here. */
  private async hasUnsentWork(): Promise<boolean> {
    const { ref } = this;
    if (!ref.alive || !this.state.summary || !ref.read(syncStatus)?.isServerBehind) return false;
    return (await ref.read(outboxProvider).waiting(...workKinds)).length > 0;
  }

  /** Who goes on without a connection must not be warned of what they have done already. */
  private async addOwnStudy(isCurrent: () => boolean): Promise<void> {
    const { ref } = this;
    const stopWaiting = ref.read(clockProvider).after(patience, () => {
      if (ref.alive && isCurrent()) this.stopCounting();
    });
    const { mark } = ref.read(sentWorkProvider);
    const part = await loadPart(() => import('./own-study'));
    const own = ref.alive && (await part?.withOwnStudy(ref, this.state.summary));
    stopWaiting();
    if (!ref.alive || !isCurrent()) return;
    if (!own) return this.stopCounting();
    ref.read(homeRepositoryProvider).keepCounted(own, mark);
    this.change({ ...own, counting: [] });
  }

  /** The store does not answer: what it was to count stays unknown. */
  private stopCounting(): void {
    const { counting, unknown } = this.state;
    this.change({ counting: [], unknown: [...new Set([...unknown, ...counting])] });
  }

  /** Not every server tells what comes first after a long pause. Until this device knows, it is as it was. */
  private async publishWhole(summary: HomeSummary): Promise<void> {
    const { ref, loads } = this;
    const { reviews } = summary;
    if (!reviews || reviews.comeFirst !== null) return this.publish(summary);
    const whole = (comeFirst: boolean | null) =>
      summary.copy({ reviews: reviews.copy({ comeFirst }) });
    this.publish(whole(this.state.summary?.reviews?.comeFirst ?? null));
    const part = await loadPart(() => import('./own-study'));
    const comeFirst = ref.alive ? await part?.comeFirstHere(ref).catch(() => null) : null;
    if (!ref.alive || loads !== this.loads) return;
    if (typeof comeFirst === 'boolean') this.change({ summary: whole(comeFirst) });
  }

  private publish(summary: HomeSummary): void {
    // A reply without figures is not to cost the last ones.
    if (!isEmptySummary(summary)) this.keep(summary);
    this.state = new HomeState({
      summary,
      hasStudied: false, // else it would be among the figures
      ...this.celebrate(summary),
    });
  }

  private celebrate(summary: HomeSummary) {
    const { ref } = this;
    const own = ref.read(ownPrefs);
    const isWanted = preferenceValueOf(ref.read(preferencesProvider), preferences.celebrations);
    // Read now, not before the request: two answers must not celebrate the same.
    const before = readMarks(own);
    const { pending, marks, level, milestone } = evaluateCelebrations(isWanted, before, summary);
    writeChangedMarks(own, marks, before);
    const { pending: waiting, celebratedMilestone } = this.state;
    return {
      // What no page has shown yet is marked as celebrated, and would not come again.
      pending: [...new Set([...waiting, ...pending])],
      celebratedLevel: level,
      celebratedMilestone: milestone || celebratedMilestone,
    };
  }

  private keep({ progress }: HomeSummary): void {
    const { ref } = this;
    const homes = ref.read(homeRepositoryProvider);
    // On another device, too: without its cards this one would count the same words once more.
    const hasStudied = progress?.xp !== homes.lastTold?.progress?.xp;
    homes.keepTold(waitingIn(ref.read(syncStatus)) === 0);
    if (hasStudied)
      void whenIdle().then(() => ref.alive && ref.read(syncEngineProvider)?.fetchCards());
  }

  /** The page may be open when the day ends, and a new one begins with a goal of its own. */
  private awaitTomorrow(): void {
    this.stopWaiting();
    const { ref, now } = this;
    const left = utcDayWindow(now).end - now + grace;
    this.stopWaiting = ref.read(clockProvider).after(left, () => void this.refreshHome());
  }

  /** By the server's clock: the days are its own. */
  private get now() {
    return this.ref.read(apiClientProvider).serverNow();
  }
}

const learningGoalOf = (session: Session): unknown =>
  session.is === 'active' ? session.account.settings.get('learningGoal') : undefined;

export const homeControllerProvider = provider(
  'homeControllerProvider',
  controller(() => new HomeController()),
);
