import { localeControllerProvider } from '../account/locale';
import { saysGone } from '../network/consequences';
import type { ApiFailure, Result } from '../network/failure';
import { clockProvider } from '../platform/clock';
import { inTime } from '../platform/in-time';
import { whenOnline } from '../platform/online';
import { deepEquals } from '../records/equality';
import type { Key } from '../state/key';
import { controller, Notifier } from '../state/notifier';
import type { Build } from '../state/provider';
import type { Ref } from '../state/ref';
import { storedReads, type ServerDocument, type Sourced, type StoredReads } from './stored-read';
import { whenCaughtUp } from './sync/caught-up';

/** What is known of something that the server tells, and how the last try to read it went. */
export interface Reading<T> {
  /** Stays while it is read again, and when that fails. */
  readonly known: Sourced<T> | null;
  /** Why nothing is known. */
  readonly failure: ApiFailure | null;
  /** Why what is known is no news: the last try has failed. */
  readonly stale: ApiFailure | null;
  readonly isLoading: boolean;
}

/** Where to read. */
export interface ReadingOf<T> extends ServerDocument<T> {
  /** Never from memory, as the learner has often just changed it. */
  readonly isFresh?: boolean;
  /** No work of the learner changes it: it stays as it is while they look at it. */
  readonly isSteady?: boolean;
}

const unread: Reading<never> = { known: null, failure: null, stale: null, isLoading: true };

export class Reader<T, K> extends Notifier<Reading<T>, K> {
  private reads!: StoredReads;
  private of!: ReadingOf<T>;
  private loads = 0;

  constructor(private readonly describe: (ref: Ref, key: K) => ReadingOf<T>) {
    super();
  }

  build(): Reading<T> {
    const { ref, reads: readsBefore, of: before } = this;
    this.reads = ref.watch(storedReads);
    ref.watch(localeControllerProvider, ({ locale }) => locale); // the server answers in it
    this.of = this.describe(ref, this.key);
    // Another learner, or another page, has nothing to do with what is shown.
    const isSame = readsBefore === this.reads && isSamePlace(before, this.of);
    queueMicrotask(() => void this.load(this.of.isFresh || isSame));
    whenOnline(ref, () => {
      const { failure, stale, isLoading } = this.state;
      if ((failure || stale) && !isLoading) void this.refresh();
    });
    if (!this.of.isSteady) whenCaughtUp(ref, () => this.renew());
    return isSame ? { ...this.state, isLoading: true } : unread;
  }

  /** Asks the server again. Done when the answer is there. */
  refresh(): Promise<void> {
    return this.load(true);
  }

  /** Shows a change before the server has confirmed it, or what it has answered to one. */
  update(change: (value: T) => T): void {
    const { known } = this.state;
    if (known) this.publish({ known: known.copy({ value: change(known.value) }) });
  }

  /** A page that nobody looks at any more costs no data: it is read when somebody comes back. */
  private renew(): void {
    const { node } = this.ref;
    if (node.isWatched) void this.refresh();
    else this.ref.invalidate(node.provider);
  }

  protected async load(isForced: boolean): Promise<void> {
    const { ref, reads, of } = this;
    if (!ref.alive) return;
    const load = ++this.loads;
    const isCurrent = () => ref.alive && load === this.loads;
    this.publish({ isLoading: true, failure: null });
    const asking = this.state.known ? reads.ask(of, isForced) : reads.read(of, isForced);
    if (!(await inTime(ref.read(clockProvider), asking)) && !this.state.known) {
      const copy = await reads.readCopy(of);
      if (copy && isCurrent()) this.publish({ known: copy });
    }
    const answer = await asking;
    if (isCurrent()) this.publish({ ...outcomeOf(answer, this.state.known), isLoading: false });
  }

  protected publish(changes: Partial<Reading<T>>): void {
    this.state = { ...this.state, ...changes };
  }
}

function outcomeOf<T>(answer: Result<Sourced<T>>, before: Sourced<T> | null): Partial<Reading<T>> {
  if (answer.is === 'Ok') return { known: answer.value, stale: answer.value.failure };
  const { failure } = answer;
  return before && !saysGone(failure) ? { stale: failure } : { known: null, failure, stale: null };
}

const isSamePlace = (a: ServerDocument<unknown>, b: ServerDocument<unknown>) =>
  a.path === b.path && deepEquals(a.query, b.query);

/**
 * Something that the server tells, read when it is first watched and kept for a time without a
 * connection:
 *
 *     export const wordOfTheDay = provider(
 *       'wordOfTheDay',
 *       reading(() => ({ path: '/api/dictionary/daily', read: readWord })),
 *       { auto: true },
 *     );
 *
 * `ReadingView` draws it; its controller reads it again.
 */
export const reading = <T, K extends Key | void = void>(
  describe: (ref: Ref, key: K) => ReadingOf<T>,
): Build<Reading<T>, K, Reader<T, K>> => controller(() => new Reader(describe));
