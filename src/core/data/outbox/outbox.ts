import type { ChoiceOrder } from '../../account/choice-order';
import type { Arrival } from '../../network/arrival';
import { ignoreData } from '../../network/client';
import { decodeResponse, type DataReader } from '../../network/envelope';
import { ApiFailure, err, Ok, type Result } from '../../network/failure';
import { inTime } from '../../platform/in-time';
import type { JsonObject } from '../../records/json/values';
import type { NewOutboxEntry } from '../stores/outbox-store';
import type { LearnerLine } from '../sync/learner-line';
import { requestBodyOf } from '../sync/push-protocol';
import type { OutboxEntry } from '../tables/schema';
import { queuedChange, type Change, type ChangeMethod } from './queued-change';

/** What becomes of a change. */
export interface Delivery<T> {
  /** It is safe on this device, whatever happens; else it is not done before the server says so. */
  readonly isKept: boolean;
  /** The server's answer; null when it is not to be had now. Then the change waits. */
  readonly soon: Promise<Result<T> | null>;
  /** The same, however late it comes, as long as the application runs. */
  readonly answer: Promise<Result<T>>;
}

/** Gets null first where the answer takes longer: then what was given is safe, and the answer follows. */
export type Hear<T> = (answer: Result<T> | null) => void;

type Keep = (entry: NewOutboxEntry) => Promise<OutboxEntry>;

/**
 * The one way for what the server must learn, with or without a connection. It belongs to the learner
 * who has it when they act. A change is kept first, and then sent once:
 *
 *     const outbox = ref.read(outboxProvider);
 *     await outbox.enqueue({ kind: 'note.remove', path, method: 'DELETE' });
 *
 * A button takes `deliver`, a page that needs the server's judgement `ask`, whoever else waits for the
 * answer `send`. Only a change that goes out together with others, as a review, is made with `studyChange`
 * and handed to an operation of the store.
 */
export class Outbox {
  constructor(
    private readonly line: LearnerLine,
    private readonly choices: ChoiceOrder,
    private readonly changed: () => void,
  ) {}

  /** As `enqueue`. */
  enqueueMutation(
    clientMutationId: string,
    kind: string,
    path: string,
    body: JsonObject = {},
    method: ChangeMethod = 'POST',
  ): Promise<void> {
    return this.enqueue({ clientMutationId, kind, path, body, method });
  }

  /**
   * Done once the change is safe on the device. It reaches the server later, and once. `keep` stores it
   * together with what it is about. Fails where neither the device nor the server can take it.
   */
  async enqueue(
    change: Change,
    keep: (entry: NewOutboxEntry) => Promise<unknown> = this.keepAlone(change),
  ): Promise<void> {
    const entry = this.entryOf(change);
    try {
      await keep(entry);
    } catch (error) {
      const answer = await this.sendUnkept(entry, ignoreData);
      if (answer.is === 'Err') throw error;
    }
    this.changed();
  }

  /**
   * Gives what becomes of the change once it is safe. Who waits for the answer also tells the learner when
   * that is a refusal; one that comes later is listed with the others.
   */
  async send<T>(change: Change, read: DataReader<T>): Promise<Delivery<T>> {
    const queued = this.entryOf(change);
    const entry = await this.keepAnew(change, queued).catch(() => null);
    if (!entry) {
      const answer = this.sendUnkept(queued, read);
      return { isKept: false, soon: answer, answer };
    }
    const { answer, isDelayed } = this.expect(entry, read);
    this.changed();
    const first = Promise.race([inTime(this.line.clock, answer), isDelayed]);
    const soon = first.then((known) => this.withoutRefused(entry, known));
    return { isKept: true, soon, answer };
  }

  /** For a page that needs the server's judgement to go on. Of a guest nothing is kept. */
  async ask<T>(change: Change, read: DataReader<T>, hear: Hear<T>): Promise<void> {
    if (this.line.userId === '') return hear(await this.sendDirectly(this.entryOf(change), read));
    const { soon, answer } = await this.send(change, read);
    const first = await soon;
    hear(first);
    if (!first) void answer.then(hear);
  }

  /**
   * For a command that is done once it is safe here, and whose answer says nothing more. `arrived` runs
   * when the server has it, however late.
   */
  async deliver(change: Change, arrived = () => {}): Promise<Result<Arrival>> {
    const { soon, answer } = await this.send(change, ignoreData);
    void answer.then(({ is }) => is === 'Ok' && arrived());
    const first = await soon;
    return first?.is === 'Err' ? first : Ok(first ? 'arrived' : 'waiting');
  }

  /** The changes of these kinds that have not arrived yet, the oldest first. */
  async waiting(...kinds: readonly string[]): Promise<readonly OutboxEntry[]> {
    const { store, userId } = this.line;
    const rows = await store.listOutboxOf(userId, ...kinds).catch(() => []); // the learner is told elsewhere
    return rows.filter(({ status }) => status !== 'rejected');
  }

  private entryOf(change: Change): NewOutboxEntry {
    const { userId, clock } = this.line;
    const { isChoice, isDated, body = {} } = change;
    const id = (isChoice || isDated) && { clientMutationId: this.choices.idFor(body) };
    return queuedChange({ ...change, ...id }, userId, clock.now());
  }

  /** Who sends once more what was refused has not heard of that, or it can be taken by now. */
  private async keepAnew(change: Change, queued: NewOutboxEntry): Promise<OutboxEntry> {
    const entry = await this.keepAlone(change)(queued);
    return entry.status === 'rejected' ? this.line.store.renewOutboxEntry(entry.id) : entry;
  }

  private keepAlone({ isChoice }: Change): Keep {
    const { store } = this.line;
    return isChoice ? store.insertOutboxChoice : store.insertOutboxEntry;
  }

  private expect<T>({ clientMutationId }: OutboxEntry, read: DataReader<T>) {
    let delay = () => {};
    const isDelayed = new Promise<null>((resolve) => (delay = () => resolve(null)));
    const answer = new Promise<Result<T>>((resolve) =>
      this.line.answers.expect(clientMutationId, (told) =>
        told ? resolve(decodeResponse(told, read)) : delay(),
      ),
    );
    return { answer, isDelayed };
  }

  private async withoutRefused<T>(
    { id }: OutboxEntry,
    known: Result<T> | null,
  ): Promise<Result<T> | null> {
    if (known?.is !== 'Err') return known;
    const { store, userId, clock } = this.line;
    await store.discardOutbox(userId, clock.now(), id).catch(() => {}); // then it is listed
    this.changed();
    return known;
  }

  /** The device is full, or keeps nothing: then it is done when the server says so. */
  private async sendUnkept<T>(entry: NewOutboxEntry, read: DataReader<T>): Promise<Result<T>> {
    const answer = await this.sendDirectly(entry, read);
    // The device has told the learner.
    return answer.is === 'Err' && answer.failure.is === 'network'
      ? err(ApiFailure.cancelled())
      : answer;
  }

  private sendDirectly<T>(entry: NewOutboxEntry, read: DataReader<T>): Promise<Result<T>> {
    const { api, isWanted } = this.line;
    const { method, path } = entry;
    return api.sendMutation(method, path, read, requestBodyOf(entry), { isWanted });
  }
}
