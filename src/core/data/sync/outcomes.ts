import { apiFailureCode } from '../../network/consequences';
import { ApiFailure } from '../../network/failure';
import { enumeration } from '../../records/enumeration';
import { flag, initial, int, optional, time, type OneOf } from '../../records/kinds';
import { record } from '../../records/record';

/** Why a push or pull run did nothing. */
const SyncSkipReason = enumeration('SyncSkipReason', ['stopped', 'busy', 'offline', 'nothingToDo']);
type SyncSkipReason = OneOf<typeof SyncSkipReason>;

const codeOf = (failure: ApiFailure | null) => failure && apiFailureCode(failure);

export class SyncPushOutcome extends record('SyncPushOutcome', {
  accepted: initial(int, 0),
  rejected: initial(int, 0),
  stillQueued: initial(int, 0),
  skipped: optional(SyncSkipReason),
  failure: optional(ApiFailure),
}) {
  /** Both together; the first failure is the one to tell of. */
  plus(next: SyncPushOutcome): SyncPushOutcome {
    return new SyncPushOutcome({
      accepted: this.accepted + next.accepted,
      rejected: this.rejected + next.rejected,
      failure: this.failure ?? next.failure,
    });
  }

  toString() {
    const counts = `accepted: ${this.accepted}, rejected: ${this.rejected}, stillQueued: ${this.stillQueued}`;
    return `SyncPushOutcome(${counts}, skipped: ${this.skipped}, failure: ${codeOf(this.failure)})`;
  }
}

/** What became of the rows of a pull. Those over a pending event are counted a second time. */
export class ConflictReport extends record('ConflictReport', {
  adopted: initial(int, 0),
  overPendingEvent: initial(int, 0),
  removed: initial(int, 0),
  ignored: initial(int, 0),
  malformed: initial(int, 0),
}) {
  get isEmpty(): boolean {
    return this.adopted + this.removed + this.ignored + this.malformed === 0;
  }

  plus(other: ConflictReport): ConflictReport {
    return new ConflictReport({
      adopted: this.adopted + other.adopted,
      overPendingEvent: this.overPendingEvent + other.overPendingEvent,
      removed: this.removed + other.removed,
      ignored: this.ignored + other.ignored,
      malformed: this.malformed + other.malformed,
    });
  }
}

export class SyncPullOutcome extends record('SyncPullOutcome', {
  report: initial(ConflictReport, new ConflictReport({})),
  pages: initial(int, 0),
  /** A scope has more than is fetched at once. */
  hasMore: initial(flag, false),
  serverTime: optional(time),
  skipped: optional(SyncSkipReason),
  failure: optional(ApiFailure),
}) {
  toString() {
    const { pages, report, hasMore, skipped } = this;
    return `SyncPullOutcome(pages: ${pages}, ${report}, hasMore: ${hasMore}, skipped: ${skipped}, failure: ${codeOf(this.failure)})`;
  }
}

export class SyncCycleOutcome extends record('SyncCycleOutcome', {
  push: SyncPushOutcome,
  pull: SyncPullOutcome,
}) {
  toString() {
    return `SyncCycleOutcome(${this.push}, ${this.pull})`;
  }
}
