import type {
  cardFromPull,
  lessonProgressFromPull,
} from '../../src/core/data/stores/pulled-values';
import { isCollected } from '../../src/core/models/flashcards';
import type { SyncScope } from '../../src/core/models/sync';
import { parseTime, type Time } from '../../src/core/records/time';
import type { Json, Told } from '../shared/reply';
import type { Learner, World } from '../shared/world';
import { Progress } from './progress';

/** What devices read of a row. `chosenAt` and `mostReps` are for the server alone. */
export type RowData = Told<
  ReturnType<typeof cardFromPull | typeof lessonProgressFromPull>,
  'chosenAt' | 'mostReps'
>;

/** A row that the devices of a learner share. Without data it was deleted. */
export interface SharedRow {
  readonly scope: SyncScope;
  readonly id: string;
  /** The number of the learner's last change to it. A device asks for what is above its cursor. */
  readonly version: number;
  readonly updatedAt: string;
  readonly data: Json | null;
}

/** One answer to a card, as it was taken. */
export interface TakenReview {
  readonly clientMutationId: string;
  readonly scope: SyncScope;
  readonly cardId: string;
  readonly grade: string;
  readonly mode: string;
  readonly occurredAt: string;
  /** The card before it, so that the review can be taken back. */
  readonly before: Json | null;
}

interface Stored {
  version: number;
  /** Rows up to this one are of a learner who has begun anew since. */
  forgottenAt?: number;
  readonly rows: { [key: string]: SharedRow };
  readonly reviews: TakenReview[];
  /** What each change was answered with: a repeat gets the same answer and changes nothing. */
  readonly answers: { [clientMutationId: string]: unknown };
}

const emptyStudy = (): Stored => ({ version: 0, rows: {}, reviews: [], answers: {} });

/**
 * The same whatever the grade, so that nobody grades better than they know, and no XP for cards that were
 * not due. A word that lay ready comes into the collection with its first review.
 */
const gainOf = ({ before, mode }: TakenReview) => ({
  xpEarned: mode === 'cram' ? 0 : 1,
  reviewsDone: 1,
  wordsCollected: before?.direction === 'jp_to_en' && !isCollected(before) ? 1 : 0,
});

const dayOf = ({ occurredAt }: TakenReview) => parseTime(occurredAt) ?? undefined;

/** What a learner has studied, for all who need it: sync, flashcards, lessons, collection. */
export class Study {
  readonly progress: Progress;
  private readonly stored: Stored;

  constructor(world: World, learner: Learner) {
    this.stored = world.part(learner, 'study', emptyStudy);
    this.progress = new Progress(world, learner);
  }

  get reviews(): readonly TakenReview[] {
    return this.stored.reviews;
  }

  rowsOf(...scopes: readonly SyncScope[]): readonly (SharedRow & { readonly data: Json })[] {
    return Object.values(this.stored.rows).filter(
      (row): row is SharedRow & { readonly data: Json } =>
        scopes.includes(row.scope) && row.data !== null,
    );
  }

  find(scope: SyncScope, id: string): SharedRow | undefined {
    const row = this.stored.rows[`${scope}:${id}`];
    return row && row.version > (this.stored.forgottenAt ?? 0) ? row : undefined;
  }

  /** The learner begins anew. The rows stay as deleted ones, so that all devices are told. */
  forget(): void {
    for (const { scope, id, data } of Object.values(this.stored.rows)) {
      if (data) this.put(scope, id, null);
    }
    this.stored.reviews.length = 0;
    this.stored.forgottenAt = this.stored.version;
  }

  /** Without data the row is deleted, and the devices are told so. */
  put(scope: SyncScope, id: string, data: RowData | null): void {
    const version = ++this.stored.version;
    const updatedAt = new Date().toISOString();
    this.stored.rows[`${scope}:${id}`] = { scope, id, version, updatedAt, data };
    if (data) this.pauseReverseOf(data);
  }

  changedSince(scopes: readonly string[], version: number): readonly SharedRow[] {
    return Object.values(this.stored.rows)
      .filter((row) => scopes.includes(row.scope) && row.version > version)
      .sort((a, b) => a.version - b.version);
  }

  /** Who pauses a word is left alone by it: its reverse card rests and comes back with it. */
  private pauseReverseOf({ direction, wordId, suspendedAt }: Json): void {
    const id = `${wordId}:en_to_jp`;
    const reverse = direction === 'jp_to_en' ? this.find('wordCards', id)?.data : null;
    if (!reverse || reverse.suspendedAt === suspendedAt) return;
    this.put('wordCards', id, { ...reverse, suspendedAt });
  }

  take(review: TakenReview): void {
    this.stored.reviews.push(review);
    this.progress.report(gainOf(review), dayOf(review));
  }

  /**
   * What has brought a word may arrive after a later review of it, which has counted as its first day. The word
   * then counts for the day on which it came.
   */
  countFromThen(cardId: string, source: string, at: Time): void {
    const { reviews } = this.stored;
    const index = reviews.findIndex((one) => one.scope === 'wordCards' && one.cardId === cardId);
    const review = reviews[index];
    if (review?.before?.state !== 'new' || isCollected(review.before)) return;
    const reviewedAt = dayOf(review) ?? at;
    if (reviewedAt <= at) return;
    this.progress.report({ wordsCollected: -1 }, reviewedAt);
    this.progress.report({ wordsCollected: 1 }, at);
    reviews[index] = { ...review, before: { ...review.before, source } };
  }

  /** What was done over a long time, in its order. */
  takePast(reviews: readonly TakenReview[]): void {
    const inOrder = reviews.toSorted((a, b) => (a.occurredAt < b.occurredAt ? -1 : 1));
    for (const review of inOrder) this.take(review);
  }

  /**
   * Takes a scheduled review back, by name or the last one; its card is again as it was. One that its
   * card has gone on from stays. True also when it was taken back before.
   */
  takeBackReview(clientMutationId: string | null): boolean {
    const { reviews } = this.stored;
    const isMeant = (one: TakenReview) =>
      one.before !== null && (clientMutationId ?? one.clientMutationId) === one.clientMutationId;
    const index = reviews.findLastIndex(isMeant);
    const review = reviews[index];
    const hasGoneOn = reviews
      .slice(index + 1)
      .some((one) => one.before && one.scope === review?.scope && one.cardId === review.cardId);
    if (!review || hasGoneOn) return `undone ${clientMutationId}` in this.stored.answers;
    this.stored.answers[`undone ${review.clientMutationId}`] = true;
    reviews.splice(index, 1);
    this.put(review.scope, review.cardId, review.before);
    const { xpEarned, reviewsDone, wordsCollected } = gainOf(review);
    const taken = {
      xpEarned: -xpEarned,
      reviewsDone: -reviewsDone,
      wordsCollected: -wordsCollected,
    };
    this.progress.report(taken, dayOf(review));
    return true;
  }

  /** Does a change once, however often it arrives. One without an id is always done. */
  once<T>(clientMutationId: string, change: () => T): { answer: T; isRepeat: boolean } {
    const { answers } = this.stored;
    const key = `id ${clientMutationId}`; // an id alone could be the name of something inherited
    const isRepeat = key in answers;
    const answer = isRepeat ? (answers[key] as T) : change();
    if (clientMutationId !== '') answers[key] = answer;
    return { answer, isRepeat };
  }
}
