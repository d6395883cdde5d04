import { cardScopes } from '../../models/card-kinds';
import type { PrefetchPolicy } from '../../models/settings';
import type { NetworkClass, SyncScope } from '../../models/sync';
import { letsOthersPass, passesByItself } from '../../network/consequences';
import { logger } from '../../platform/log';
import type { TakeTurn } from '../../platform/turns';
import { pullableScopes } from '../stores/pullable-scopes';
import { pullScopes, pushPending } from './exchange';
import type { LearnerLine } from './learner-line';
import { SyncCycleOutcome, SyncPullOutcome, SyncPushOutcome } from './outcomes';
import { buildPrefetchPlan } from './prefetch-plan';
import { RetryTimer } from './retry-timer';
import { StatusBoard } from './status-board';
import { queuedWriteOf, type QueuedWrite } from './sync-status';

const log = logger('velunkora.sync');

interface SyncEngineParts extends LearnerLine {
  readonly network: () => NetworkClass;
  readonly preferences: () => { readonly dataSaver: boolean; readonly policy: PrefetchPolicy };
  readonly takeTurn: TakeTurn;
}

/**
 * Keeps one learner's changes and the server in step, as long as they are signed in. It pushes and
 * it pulls; each of the two runs once at a time.
 */
export class SyncEngine {
  readonly status = new StatusBoard();
  private readonly line: LearnerLine;
  private readonly retry: RetryTimer;
  private network: NetworkClass;
  private isStopped = false;
  private pushing: Promise<SyncPushOutcome> | null = null;
  private isPushWanted = false;
  private pulling: Promise<SyncPullOutcome> | null = null;
  /** How many changes the last push has left behind, if it has failed. */
  private unsent = 0;
  /** How many changes the server has taken from this device in this run. */
  private accepted = 0;
  /** A pull has brought cards from before a review that was under way. */
  private hasOlderCards = false;

  constructor(private readonly parts: SyncEngineParts) {
    this.line = { ...parts, isWanted: () => !this.isStopped && parts.isWanted() };
    this.retry = new RetryTimer(parts.clock, () => this.startSync());
    this.network = parts.network();
  }

  /** Finds what an earlier run of the application has left, and goes on with it. */
  async start(): Promise<void> {
    await this.parts.store.claimOwnerlessOutbox(this.parts.userId);
    await this.publishSyncStatus(true);
    const isBehind = await this.parts.store.hasMoreToPull(this.parts.userId);
    const hasWork = this.status.snapshot.pending > 0 || isBehind;
    if (hasWork && this.network !== 'none') await this.syncNow();
  }

  stop(): void {
    this.isStopped = true;
    this.retry.cancel();
    this.status.close();
  }

  async syncNow(): Promise<SyncCycleOutcome> {
    // A pull beside a push would bring the cards from before it.
    await this.pushed();
    const push = await this.pushOutbox();
    return new SyncCycleOutcome({ push, pull: await this.pullChanges() });
  }

  /** Something was queued: sends it at once where there is a connection. */
  kickSync(): void {
    this.run(this.pushOutbox());
  }

  /** The server has changed cards by itself: fetches them, after what is on its way already. */
  fetchCards(): void {
    this.pullNext(cardScopes);
  }

  /** Waits until what is being sent has been answered. */
  async pushed(): Promise<void> {
    await this.pushing?.catch(() => {});
  }

  /** Waits until what is on its way to this device has arrived. */
  async pulled(): Promise<void> {
    await this.pulling?.catch(() => {});
  }

  async pushOutbox(): Promise<SyncPushOutcome> {
    if (this.isStopped) return new SyncPushOutcome({ skipped: 'stopped' });
    if (this.pushing) {
      this.isPushWanted = true;
      return new SyncPushOutcome({ skipped: 'busy' });
    }
    if (this.parts.network() === 'none') {
      this.parts.answers.delay();
      await this.publishSyncStatus(true);
      return new SyncPushOutcome({ skipped: 'offline' });
    }
    this.pushing = this.pushUntilDone();
    return this.pushing;
  }

  async pullChanges(asked?: Iterable<SyncScope>): Promise<SyncPullOutcome> {
    if (this.isStopped) return new SyncPullOutcome({ skipped: 'stopped' });
    if (this.pulling) return new SyncPullOutcome({ skipped: 'busy' });
    const { dataSaver, policy } = this.parts.preferences();
    const plan = buildPrefetchPlan(dataSaver, this.parts.network(), policy);
    const requested = new Set(asked ?? plan.scopes);
    const scopes = pullableScopes.filter((scope) => requested.has(scope));
    if (scopes.length === 0) {
      return new SyncPullOutcome({ skipped: plan.scopes.size === 0 ? 'offline' : 'nothingToDo' });
    }
    this.pulling = this.pullUntilNewest(scopes);
    this.status.publish({ pulling: true });
    try {
      const outcome = await this.pulling;
      // A new device goes on until it has everything. Others have their turn in between.
      if (outcome.hasMore && !outcome.report.isEmpty) this.pullNext(scopes);
      return outcome;
    } finally {
      this.pulling = null;
      this.status.publish({ pulling: false });
    }
  }

  networkChanged(next: NetworkClass): void {
    const isBack = this.network === 'none' && next !== 'none';
    this.network = next;
    if (!isBack || this.isStopped) return;
    this.retry.reset();
    this.startSync();
  }

  async listQueuedWrites(): Promise<readonly QueuedWrite[]> {
    return (await this.parts.store.listRejectedOutbox(this.parts.userId)).map(queuedWriteOf);
  }

  async listLateWrites(): Promise<readonly QueuedWrite[]> {
    return (await this.parts.store.listLateOutbox(this.parts.userId)).map(queuedWriteOf);
  }

  /** False when there is no such change that was refused or is late. */
  discardOutboxEntry = async (id: number): Promise<boolean> => (await this.discard(id)) > 0;

  discardAllOutboxEntries = (): Promise<number> => this.discard(null);

  private pullNext(scopes: readonly SyncScope[]): void {
    this.run(this.pulled().then(() => this.pullChanges(scopes)));
  }

  private async discard(id: number | null): Promise<number> {
    const { store, userId, clock } = this.parts;
    const discarded = await store.discardOutbox(userId, clock.now(), id);
    for (const entry of discarded) log.info(`outbox entry ${entry.id} discarded by the person`);
    await this.publishSyncStatus();
    // The cards go back to how the server has them.
    if (discarded.length > 0) this.startSync();
    return discarded.length;
  }

  private async pushUntilDone(): Promise<SyncPushOutcome> {
    const { takeTurn, userId } = this.parts;
    const onSending = (sending: number) => this.status.publish({ sending });
    let total = new SyncPushOutcome({});
    try {
      do {
        this.isPushWanted = false;
        const pass = await takeTurn(`push.${userId}`, () => pushPending(this.line, onSending));
        total = total.plus(pass);
        this.accepted += pass.accepted;
        await this.publishSyncStatus(pass.failure !== null);
      } while (this.isPushWanted && (!total.failure || letsOthersPass(total.failure)));
    } finally {
      // Without a wait since the last look: a change that is queued from here on begins a new push.
      this.pushing = null;
      this.parts.answers.delay();
      this.status.publish({ sending: 0 });
    }
    this.settlePush(total);
    if (this.hasOlderCards && total.accepted > 0) this.run(this.pullChanges(cardScopes));
    return total.copy({ stillQueued: this.status.snapshot.pending });
  }

  private async pullUntilNewest(scopes: readonly SyncScope[]): Promise<SyncPullOutcome> {
    const { takeTurn, userId, clock } = this.parts;
    let outcome: SyncPullOutcome;
    let acceptedBefore: number;
    do {
      acceptedBefore = this.accepted;
      outcome = await takeTurn(`pull.${userId}`, () => pullScopes(this.line, scopes));
    } while (this.accepted !== acceptedBefore && !outcome.failure);
    const { failure, hasMore: partial, serverTime, report } = outcome;
    this.hasOlderCards = report.overPendingEvent > 0;
    this.settlePull(outcome);
    this.status.publish({
      partial,
      ...(serverTime === null ? {} : { serverTime }),
      ...(failure ? {} : { lastSyncedAt: clock.now() }),
    });
    await this.publishSyncStatus();
    return outcome;
  }

  /** `isLate`: what waits could not be sent at once. */
  private async publishSyncStatus(isLate = false): Promise<void> {
    const { refused: failed, ...waiting } = await this.parts.store.countOutbox(this.parts.userId);
    const wasBehind = this.status.snapshot.isServerBehind;
    const isServerBehind = (isLate || wasBehind) && waiting.pending > 0;
    // What is in memory, or still on its way, is from before.
    if (wasBehind && !isServerBehind) this.parts.api.invalidateCachedPath('');
    this.status.publish({ ...waiting, failed, isServerBehind });
  }

  private settlePush({ failure }: SyncPushOutcome): void {
    if (this.isStopped) return;
    const unsent = failure ? this.status.snapshot.pending : 0;
    // What is new may arrive beside a change that always fails, and is no reason to hurry with that.
    if (unsent < this.unsent) this.retry.reset();
    if (failure) this.retry.schedule(failure);
    this.unsent = unsent;
  }

  /** Whatever becomes of a pull, changes that could not be sent are tried again. */
  private settlePull({ failure }: SyncPullOutcome): void {
    if (this.isStopped) return;
    // A refused token may have been renewed by then.
    const isWorthwhile = failure && (passesByItself(failure) || failure.is === 'unauthorized');
    if (isWorthwhile) this.retry.schedule(failure);
    else if (this.unsent > 0) return;
    else if (failure) this.retry.cancel();
    else this.retry.reset();
  }

  private startSync(): void {
    this.run(this.syncNow());
  }

  /** For what nobody waits for. A store that fails has told the learner itself. */
  private run(work: Promise<unknown>): void {
    work.catch((error: unknown) => log.severe('sync failed', error));
  }
}
