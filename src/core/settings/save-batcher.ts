import type { Delivery } from '../data/outbox/outbox';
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
  /** Safe on this device: it reaches the account later. */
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
  /** Takes along what still waits from before. */
  readonly send: (patch: JsonObject) => Promise<Delivery<null>>;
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
  private pending: Batch = new Map();
  /** On their way, however long that takes. */
  private sent: Batch = new Map();
  private last: Promise<void> = Promise.resolve();

  constructor(private readonly line: BatcherLine) {}

  stageSettingsChange(key: string, change: SettingChange): void {
    this.pending = new Map([...this.pending, [key, onTopOf(this.pending.get(key), change)]]);
    this.line.report('saving', this.pending.keys());
    this.line.delayed.schedule(() => this.flushPrefWrites());
  }

  /** One after the other, so that it is known to which choices an answer belongs. */
  flushPrefWrites(): Promise<void> {
    this.last = this.last.then(() => this.sendPending());
    return this.last;
  }

  private async sendPending(): Promise<void> {
    if (this.pending.size === 0) return;
    const { pending, sent } = this;
    const batch = new Map(sent);
    for (const [key, change] of pending) batch.set(key, onTopOf(sent.get(key), change));
    [this.pending, this.sent] = [new Map(), batch];
    const { soon, answer } = await this.line.send(patchOf(pending));
    const known = await soon;
    if (known) return this.settle(batch, known);
    if (this.line.isCurrent()) this.line.report('unreachable', batch.keys());
    void answer.then((late) => this.settle(batch, late));
  }

  /** A later batch has taken an earlier one along, and is answered for both. */
  private settle(batch: Batch, answer: Result<null>): void {
    if (batch !== this.sent || !this.line.isCurrent()) return;
    this.sent = new Map();
    if (answer.is === 'Err') {
      this.putBack(batch);
      this.line.report('refused', batch.keys(), answer.failure);
      return;
    }
    const newer = patchOf(this.pending);
    const taken = Object.entries(patchOf(batch)).filter(([key]) => !(key in newer));
    this.line.saved(Object.fromEntries(taken));
    if (this.pending.size === 0) this.line.report('saved', batch.keys());
  }

  private putBack(batch: Batch): void {
    const pending = new Map(this.pending);
    for (const [key, { previousValue, apply }] of batch) {
      const newer = pending.get(key);
      // The learner has chosen again meanwhile. If that is refused as well, this is what to go back to.
      if (newer) pending.set(key, { ...newer, previousValue });
      else apply(previousValue);
    }
    this.pending = pending;
  }
}

const onTopOf = (earlier: SettingChange | undefined, change: SettingChange): SettingChange =>
  earlier
    ? {
        ...change,
        patch: { ...earlier.patch, ...change.patch },
        previousValue: earlier.previousValue,
      }
    : change;

const patchOf = (batch: Batch): JsonObject =>
  Object.assign({}, ...[...batch.values()].map(({ patch }) => patch));
