import { accountIdOf } from '../../../core/account/account';
import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import { sessionProvider } from '../../../core/account/session';
import type { ApiClient } from '../../../core/network/client';
import { Ok, type Result } from '../../../core/network/failure';
import { prefsProvider, type Prefs } from '../../../core/platform/prefs';
import { isEmptySummary, readHomeSummary, type HomeSummary } from './home-summary';

const key = 'velunkora_home';

/** The learner's figures, and the last ones that this device has seen. */
export class HomeRepository {
  constructor(
    private readonly api: ApiClient,
    private readonly prefs: Prefs,
    private readonly ownerId: string | null,
  ) {}

  /** `force`: not from memory. */
  async fetchHome(force: boolean): Promise<Result<HomeSummary>> {
    const get = force ? 'getFresh' : 'getCached';
    const answer = await this.api[get]('/api/user/home', (data) => data, undefined, { weight: 3 });
    if (answer.is === 'Err') return answer;
    const summary = readHomeSummary(answer.value);
    // A reply without figures is not to cost the last ones.
    if (!isEmptySummary(summary)) {
      this.prefs.writeJson(key, { ownerId: this.ownerId, data: answer.value });
    }
    return Ok(summary);
  }

  /** At once, unlike the database: the page is drawn with it. */
  get lastSeen(): HomeSummary | null {
    const kept = this.prefs.readJson(key);
    return kept && kept.ownerId === this.ownerId ? readHomeSummary(kept.data) : null;
  }
}

export const homeRepositoryProvider = provider(
  'homeRepositoryProvider',
  (ref) =>
    new HomeRepository(
      ref.watch(apiClientProvider),
      ref.watch(prefsProvider),
      ref.watch(sessionProvider, accountIdOf),
    ),
);
