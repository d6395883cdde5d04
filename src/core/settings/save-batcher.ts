import type { ApiFailure, Result } from '../network/failure';
import type { Delayed } from '../platform/delayed';
import { enumeration } from '../records/enumeration';
import type { JsonObject } from '../records/json/values';
import type { OneOf } from '../records/kinds';

export const PrefSaveState = enumeration('PrefSaveState', [
  'idle',
  'saving',
  'saved',
  'refused',
  'unreachable',
]);
export type PrefSaveState = OneOf<typeof PrefSaveState>;

export interface SettingChange {
  readonly patch: JsonObject;
  readonly value: unknown;
  /** Before the first change that the account has not taken yet. */
  readonly previousValue: unknown;
  /** Puts one of the two values in force on this device. */
  readonly apply: (value: unknown) => void;
}
type Batch = ReadonlyMap<string, SettingChange>;

interface BatcherLine {
  /** Until the learner rests. */
  readonly delayed: Delayed;
  readonly send: (patch: JsonObject) => Promise<Result<null>>;
  readonly saved: (patch: JsonObject) => void;
  /** The answer to a change that was put back never came. */
  readonly lost: (key: string, change: SettingChange) => void;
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
  private pending = new Map<string, SettingChange>();
  private last: Promise<void> = Promise.resolve();

  constructor(private readonly line: BatcherLine) {}

  stageSettingsChange(key: string, change: SettingChange): void {
    const earlier = this.pending.get(key);
    this.pending.set(key, {
      ...change,
      patch: { ...earlier?.patch, ...change.patch },
      previousValue: earlier ? earlier.previousValue : change.previousValue,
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
      const state = answer.failure.is === 'network' ? 'unreachable' : 'refused';
      this.putBack(batch, state === 'unreachable');
      this.line.report(state, batch.keys(), answer.failure);
      return;
    }
    const newer = patchOf(this.pending);
    this.line.saved(Object.fromEntries(Object.entries(patch).filter(([key]) => !(key in newer))));
    if (this.pending.size === 0) this.line.report('saved', batch.keys());
  }

  private putBack(batch: Batch, mayHaveArrived: boolean): void {
    for (const [key, change] of batch) {
      const { previousValue } = change;
      const newer = this.pending.get(key);
      // The learner has chosen again meanwhile. If that fails as well, this is what to go back to.
      if (newer) this.pending.set(key, { ...newer, previousValue });
      else {
        change.apply(previousValue);
        if (mayHaveArrived) this.line.lost(key, change);
      }
    }
  }
}

const patchOf = (batch: Batch): JsonObject =>
  Object.assign({}, ...[...batch.values()].map(({ patch }) => patch));
