import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import { sentWorkProvider, type SentWork } from '../../../core/data/sync/sent-work';
import type { ApiClient } from '../../../core/network/client';
import { Ok, type Result } from '../../../core/network/failure';
import { clockProvider, type Clock } from '../../../core/platform/clock';
import { ownPrefs, type Prefs } from '../../../core/platform/prefs';
import type { Time } from '../../../core/records/time';
import { readHomeSummary, type HomeSummary } from './home-summary';

const key = 'velunkora_home';
const changedKey = 'velunkora_home_changed_on';

/** The learner's figures, and the last ones that this device has seen. */
export class HomeRepository {
  private told: unknown = null;
  /** What had reached the server by then, it has told of. */
  private askedAt: Time = 0;

  constructor(
    private readonly api: ApiClient,
    private readonly own: Prefs,
    private readonly clock: Clock,
    private readonly sentWork: SentWork,
  ) {}

  async fetchHome(): Promise<Result<HomeSummary>> {
    const askedAt = this.clock.now();
    const answer = await this.api.getFresh('/api/user/home', (data) => data, undefined, {
      weight: 3,
    });
    if (answer.is === 'Err') return answer;
    this.told = answer.value;
    this.askedAt = askedAt;
    return Ok(readHomeSummary(answer.value));
  }

  /** For the next start, and a time without a connection. */
  keepLast(): void {
    const toldAt = this.api.serverTimeOf(this.askedAt);
    this.own.writeJson(key, { data: this.told, toldAt });
    this.sentWork.forget(this.askedAt);
  }

  /** Something was done here that the last figures may not know of. */
  noteChange(day: Time): void {
    if (!this.hasChanged(day)) this.own.write(changedKey, String(day));
  }

  hasChanged(day: Time): boolean {
    return this.own.read(changedKey) === String(day);
  }

  /** At once, unlike the database: the page is drawn with it. */
  get lastSeen(): HomeSummary | null {
    const kept = this.own.readJson(key);
    return kept && readHomeSummary(kept.data);
  }

  /** Up to when they know of what was done, by the server's clock. */
  get lastToldAt(): Time {
    return Number(this.own.readJson(key)?.toldAt ?? this.api.serverNow());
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
