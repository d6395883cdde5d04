import { provider } from '../../../core/account/provider';
import type { Page } from '../../../core/data/paged-list';
import { PagedListController } from '../../../core/data/paged-list-controller';
import { storedReads } from '../../../core/data/stored-read';
import { Ok, type Result } from '../../../core/network/failure';
import { readJsonListOf } from '../../../core/records/json/readers';
import { controller } from '../../../core/state/notifier';
import { readMatchSummary, type MatchSummary } from '../live/wire';
import { VersusMode } from '../versus/modes';

/** The learner's matches, the newest first: of one mode, or of all. */
class MatchHistoryController extends PagedListController<MatchSummary, VersusMode | null> {
  protected readonly pageSize = 10;

  build = () => this.begin(null);

  /** Matches of another mode are no answer, also when none comes. */
  showMode(mode: VersusMode | null): void {
    if (mode === this.state.query) return;
    this.clear(mode);
    void this.load(mode);
  }

  // Where the server names none, a match is only the same as itself.
  protected idOf = (match: MatchSummary): unknown => match.matchId ?? match;

  protected async fetchPage(
    mode: VersusMode | null,
    page: number,
  ): Promise<Result<Page<MatchSummary>>> {
    const answer = await this.ref.read(storedReads).read(
      {
        path: '/api/versus/history',
        query: { page, pageSize: this.pageSize, ...(mode && { mode: VersusMode.wire[mode] }) },
        read: (data, { total }) => ({
          items: readJsonListOf(data, readMatchSummary),
          ...(typeof total === 'number' && { total }),
        }),
      },
      true,
    );
    if (answer.is === 'Err') return answer;
    const { value, failure } = answer.value;
    return Ok({ ...value, stale: failure });
  }
}

export const matchHistoryProvider = provider(
  'matchHistoryProvider',
  controller(() => new MatchHistoryController()),
  { auto: true },
);
