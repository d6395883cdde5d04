import { appLog } from '../platform/log';
import { prefsProvider, type Prefs } from '../platform/prefs';
import { keepAgreedChoices } from '../preferences/agreed-choices';
import { preferencesProvider, type PreferencesState } from '../preferences/preferences';
import type { JsonObject } from '../records/json/values';
import { isoText, type Time } from '../records/time';
import { mustOverride } from '../state/missing-override';
import { provider } from '../state/provider';
import type { Ref } from '../state/ref';
import type { Account } from './account';
import { planAdoption, type AdoptionPlan } from './adoption-plan';
import { readCompletedTours, keepCompletedTours } from './completed-tours';
import { GuestProgressStore, guestProgressStoreProvider } from './guest-progress';
import { handOnGuestTexts } from './guest-texts';
import { keepLastAccountId, lastAccountIdOn } from './last-account';

/** The part of the outbox that a sign-in needs. */
export interface AdoptionQueue {
  enqueueMutation(
    clientMutationId: string,
    kind: string,
    path: string,
    body: { readonly [key: string]: unknown },
  ): Promise<unknown>;
  /** So that the device knows of a step before the server has heard of it. */
  keepLessonStep(userId: string, lessonId: string, step: number, at: Time): Promise<unknown>;
  /** What this device has told the account of its settings, and that has not arrived. */
  waitingSettings(userId: string): Promise<JsonObject>;
  patchAccountSettings(patch: JsonObject): Promise<unknown>;
  postTourCompletion(id: string): Promise<unknown>;
  /** Takes out of the way what another account on this device has not sent yet. */
  dropPreviousAccountQueue(): Promise<void>;
}

export const adoptionQueueProvider = provider<AdoptionQueue>(
  'adoptionQueueProvider',
  mustOverride('adoptionQueue'),
);

/** What the steps after a sign-in ask of the session. */
interface AdoptingSession {
  /** The learner may have left, or another one come, while a step was waiting. */
  isSignedIn(account: Account): boolean;
}

/** Carries over to an account what was done and chosen on this device before it signed in. */
export class SignInAdoption {
  private plan!: AdoptionPlan;
  /** Settings that the account has not heard of yet. */
  private waiting: JsonObject = {};
  private patch: JsonObject = {};

  constructor(
    private readonly ref: Ref,
    private readonly account: Account,
    private readonly session: AdoptingSession,
  ) {}

  /** Before anything can be sent in the name of the account. */
  async beforeSignIn(): Promise<void> {
    const { prefs, account } = this;
    const last = lastAccountIdOn(prefs);
    if (last !== null && last !== account.id) await this.queue.dropPreviousAccountQueue();
    keepLastAccountId(prefs, account.id);
    // Nobody was here before: nothing waits, and the first sign-in need not load the store for that.
    if (last !== null) this.waiting = await this.queue.waitingSettings(account.id);
  }

  /** Just before the sign-in: the learner finds the guest's texts as their own. */
  takeOver(): void {
    handOnGuestTexts(this.prefs, this.account.id);
    this.ref.read(guestProgressStoreProvider).handOnLessons(this.lessons);
    this.plan = planAdoption({
      accountId: this.account.id,
      guestProgress: this.lessons.readGuestProgress(),
      localTours: readCompletedTours(this.own),
      accountTours: this.account.completedTours,
    });
  }

  /** Just after it. `before`: what was chosen when the learner was last known, in an earlier run. */
  settleIn(before?: PreferencesState): void {
    const { mergedTours } = this.plan;
    if (mergedTours.size > 0) keepCompletedTours(this.own, mergedTours);
    const settings = { ...Object.fromEntries(this.account.settings), ...this.waiting };
    this.patch = this.ref.control(preferencesProvider).reconcileWith(settings, before);
  }

  async afterSignIn(): Promise<void> {
    await this.keepLessons();
    await this.tellSettings();
    await this.adoptLessons();
    await this.recordCompletedTours();
  }

  /** A lesson goes on where the guest has left it, however slow the line is. */
  private async keepLessons(): Promise<void> {
    const lessons = this.lessons.readGuestProgress().values();
    try {
      for (const { lessonId, completedSteps } of lessons) {
        for (const [step, at] of [...completedSteps].sort(([a], [b]) => a - b)) {
          await this.queue.keepLessonStep(this.account.id, lessonId, step, at);
        }
      }
    } catch (error) {
      appLog.warning("the guest's lessons were not kept on the device", error);
    }
  }

  private async tellSettings(): Promise<void> {
    if (Object.keys(this.patch).length === 0 || !this.isSignedIn) return;
    await this.queue.patchAccountSettings(this.patch);
    if (this.isSignedIn) keepAgreedChoices(this.own, this.patch);
  }

  private async adoptLessons(): Promise<void> {
    const { mutations, adoptedKeys } = this.plan;
    for (const { clientMutationId, kind, path, occurredAt } of mutations) {
      if (!this.isSignedIn) return;
      const body = { occurredAt: isoText(occurredAt) };
      await this.queue.enqueueMutation(clientMutationId, kind, path, body);
    }
    this.lessons.removeGuestLessons(adoptedKeys);
  }

  private async recordCompletedTours(): Promise<void> {
    for (const id of this.plan.toursToRecord) {
      if (!this.isSignedIn) return;
      await this.queue.postTourCompletion(id);
    }
  }

  private get isSignedIn(): boolean {
    return this.session.isSignedIn(this.account);
  }

  private get queue(): AdoptionQueue {
    return this.ref.read(adoptionQueueProvider);
  }

  private get prefs(): Prefs {
    return this.ref.read(prefsProvider);
  }

  /** What the guest has done of lessons, until it is in the outbox. */
  private get lessons(): GuestProgressStore {
    return new GuestProgressStore(this.own);
  }

  private get own(): Prefs {
    return this.prefs.of(this.account.id);
  }
}
