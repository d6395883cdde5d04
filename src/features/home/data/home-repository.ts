import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import { SentWords } from '../../../core/data/sync/sent-words';
import { sentWorkProvider, type SentWork } from '../../../core/data/sync/sent-work';
import type { ApiClient } from '../../../core/network/client';
import { Ok, type Result } from '../../../core/network/failure';
import { clockProvider, type Clock } from '../../../core/platform/clock';
import { ownPrefs, type Prefs } from '../../../core/platform/prefs';
import { readJsonListOf } from '../../../core/records/json/readers';
import { isTrue, readJsonIntOrZero, type JsonObject } from '../../../core/records/json/values';
import type { Time } from '../../../core/records/time';
import { utcDayWindow } from '../../../core/records/utc-day';
import { HomeFigure, homeSummaryJson, readHomeSummary, type HomeSummary } from './home-summary';

const key = 'velunkora_home';
const ownKey = 'velunkora_home_here';
const day = 86_400_000;

/** The figures of a learner, as far as this device can tell. */
export interface KnownHome {
  readonly summary: HomeSummary;
  /** Today, on this device, as far as the server has not told of it. */
  readonly hasStudied: boolean;
  /** What only the server can tell by now. */
  readonly unknown: readonly HomeFigure[];
}

/** The learner's figures, and the last ones that this device has seen. */
class HomeRepository {
  private told: unknown = null;
  /** What had reached the server by then, it has told of. */
  private askedAt: Time = 0;
  private mark = '';

  constructor(
    private readonly api: ApiClient,
    private readonly own: Prefs,
    private readonly clock: Clock,
    private readonly sentWork: SentWork,
  ) {}

  async fetchHome(): Promise<Result<HomeSummary>> {
    const [askedAt, { mark }] = [this.clock.now(), this.sentWork];
    const answer = await this.api.getFresh('/api/user/home', (data) => data, undefined, {
      weight: 3,
    });
    if (answer.is === 'Err') return answer;
    Object.assign(this, { told: answer.value, askedAt, mark });
    return Ok(readHomeSummary(answer.value));
  }

  /** For the next start, and a time without a connection. `isComplete`: nothing waits to be sent. */
  keepTold(isComplete: boolean): void {
    const { told: data, askedAt, mark } = this;
    this.own.writeJson(key, {
      data,
      toldAt: this.api.serverTimeOf(askedAt),
      ...(isComplete && { mark }),
    });
    this.own.remove(ownKey);
    this.sentWork.forget(askedAt);
    new SentWords(this.own).forget(askedAt);
  }

  /** What this device has counted since. `mark` is that of the work from before. */
  keepCounted({ summary, ...known }: KnownHome, mark: string): void {
    const [data, toldAt] = [homeSummaryJson(summary), this.api.serverNow()];
    this.own.writeJson(ownKey, { data, toldAt, mark, ...known });
  }

  /** At once, unlike the database: the page is drawn with it. */
  get lastTold(): HomeSummary | null {
    const kept = this.own.readJson(key);
    return kept && readHomeSummary(kept.data);
  }

  /** With what this device had counted, and what may have changed since. */
  get lastSeen(): (KnownHome & { readonly outdated: readonly HomeFigure[] }) | null {
    const kept = this.own.readJson(ownKey) ?? this.own.readJson(key);
    if (!kept) return null;
    const { start: today } = utcDayWindow(this.api.serverNow());
    return {
      summary: readHomeSummary(kept.data),
      hasStudied: readJsonIntOrZero(kept.toldAt) >= today && isTrue(kept.hasStudied),
      unknown: readJsonListOf(kept.unknown, HomeFigure.fromWire),
      outdated: this.outdatedIn(kept, today),
    };
  }

  private outdatedIn({ mark, toldAt }: JsonObject, today: Time): readonly HomeFigure[] {
    if (mark !== this.sentWork.mark) return HomeFigure.members;
    const age = today - readJsonIntOrZero(toldAt);
    if (age <= 0) return [];
    // After a long pause reviews come before the next lesson.
    return age <= day ? ['reviews', 'streak'] : ['reviews', 'streak', 'next'];
  }
}

export const homeRepositoryProvider = provider(
  'homeRepositoryProvider',
  (ref) =>
    new HomeRepository(
      ref.watch(apiClientProvider),
      ref.watch(ownPrefs),
      ref.watch(clockProvider),
      ref.watch(sentWorkProvider),
    ),
);
