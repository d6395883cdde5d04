import type { PrefSaveState } from '../models/settings';
import type { ApiFailure, Result } from '../network/failure';
import type { Delayed } from '../platform/delayed';
import type { JsonObject } from '../records/json/values';

export type Rollback = (previousValue: unknown) => void;

interface PendingSettingWrite {
  readonly patch: JsonObject;
  /** Before the first change that the account has not taken yet. */
  readonly previousValue: unknown;
  readonly rollback: Rollback;
}
type Batch = ReadonlyMap<string, PendingSettingWrite>;

interface BatcherLine {
  /** Until the learner rests. */
  readonly delayed: Delayed;
  readonly send: (patch: JsonObject) => Promise<Result<null>>;
  readonly saved: (patch: JsonObject) => void;
  readonly report: (
    state: PrefSaveState,
    keys: Iterable<string>,
    failure?: ApiFailure | null,
  ) => void;
  /** False once the learner has left: nothing of theirs is put back then. */
  readonly isCurrent: () => boolean;
}

/** Tells the account of changed settings, several in one request, and takes back what it refuses. */
export class PrefSaveBatcher {
  private pending = new Map<string, PendingSettingWrite>();
  private last: Promise<void> = Promise.resolve();

  constructor(private readonly line: BatcherLine) {}

  stageSettingsChange(
    key: string,
    previousValue: unknown,
    patch: JsonObject,
    rollback: Rollback,
  ): void {
    const earlier = this.pending.get(key);
    this.pending.set(key, {
      patch: { ...earlier?.patch, ...patch },
      previousValue: earlier ? earlier.previousValue : previousValue,
      rollback,
    });
    this.line.report('saving', this.pending.keys());
    this.line.delayed.schedule(() => this.flushPrefWrites());
  }

  /** One request after the other: else an older choice could arrive last. */
  flushPrefWrites(): Promise<void> {
    this.last = this.last.then(() => this.sendPending());
    return this.last;
  }

  private async sendPending(): Promise<void> {
    const batch: Batch = this.pending;
    if (batch.size === 0) return;
    this.pending = new Map();
    const patch = patchOf(batch);
    const answer = await this.line.send(patch);
    if (!this.line.isCurrent()) return;
    if (answer.is === 'Err') {
      this.putBack(batch);
      const state = answer.failure.is === 'network' ? 'unreachable' : 'refused';
      this.line.report(state, batch.keys(), answer.failure);
      return;
    }
    const newer = patchOf(this.pending);
    this.line.saved(Object.fromEntries(Object.entries(patch).filter(([key]) => !(key in newer))));
    if (this.pending.size === 0) this.line.report('saved', batch.keys());
  }

  private putBack(batch: Batch): void {
    for (const [key, { previousValue, rollback }] of batch) {
      const newer = this.pending.get(key);
      // The learner has chosen again meanwhile. If that fails as well, this is what to go back to.
      if (newer) this.pending.set(key, { ...newer, previousValue });
      else rollback(previousValue);
    }
  }
}

const patchOf = (batch: Batch): JsonObject =>
  Object.assign({}, ...[...batch.values()].map(({ patch }) => patch));
