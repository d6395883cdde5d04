import { accountIdOf } from '../../../core/account/account';
import {
  guestProgressStoreProvider,
  type GuestProgressStore,
} from '../../../core/account/guest-progress';
import { provider } from '../../../core/account/provider';
import { sessionProvider } from '../../../core/account/session';
import type { Store } from '../../../core/data/database/operations';
import { appDatabaseProvider } from '../../../core/data/database/provider';
import type { Outbox } from '../../../core/data/outbox/outbox';
import { outboxProvider } from '../../../core/data/sync/providers';
import type { SyncMutationKind } from '../../../core/models/sync';
import { clockProvider, type Clock } from '../../../core/platform/clock';
import { logger } from '../../../core/platform/log';
import type { JsonObject } from '../../../core/records/json/values';

const log = logger('velunkora.learn');

/** How far a learner has come in a lesson, as this device knows it. */
export interface LessonStanding {
  readonly completedSteps: readonly number[];
  /** Where to go on. */
  readonly currentStep: number;
}

interface StudiedLesson {
  readonly id: string;
  readonly slug: string;
  readonly steps: readonly unknown[];
}

const lessonStepCompletePath = (lessonId: string, step: number): string =>
  `/api/learn/lessons/${encodeURIComponent(lessonId)}/steps/${step}/complete`;

/** What a learner has done of the lessons, also what the server has not heard of yet. */
export class LessonStandings {
  constructor(
    private readonly store: Store,
    private readonly outbox: Outbox,
    private readonly guests: GuestProgressStore,
    private readonly clock: Clock,
    /** Null for a guest. */
    private readonly userId: string | null,
  ) {}

  /** By the ids of the lessons. A store that fails costs no lesson: the server knows most of it. */
  async read(): Promise<ReadonlyMap<string, LessonStanding>> {
    if (this.userId === null) return this.guestStandings();
    try {
      const rows = await this.store.listLessonProgress(this.userId);
      return new Map(rows.map((row) => [row.lessonId, row]));
    } catch (error) {
      log.warning('the progress of the lessons was not read', error);
      return new Map();
    }
  }

  /**
   * Whether this device has kept it. A guest's steps go to the account of whoever signs in. `here`: what home
   * goes by as long as the server has not heard of the step.
   */
  async completeStep(lesson: StudiedLesson, step: number, here: JsonObject = {}): Promise<boolean> {
    const isLast = step === lesson.steps.length - 1;
    if (this.userId === null) {
      return this.guests.addGuestStep(lesson, step, this.clock.now(), isLast);
    }
    const kind: SyncMutationKind = 'lesson.step';
    const change = { kind, path: lessonStepCompletePath(lesson.id, step), here };
    try {
      await this.outbox.enqueue(change, (entry) =>
        this.store.storeLessonStep(entry, lesson.id, step),
      );
      return true;
    } catch (error) {
      log.warning(`step ${step} of ${lesson.slug} was not kept`, error);
      return false;
    }
  }

  private guestStandings(): ReadonlyMap<string, LessonStanding> {
    const lessons = [...this.guests.readGuestProgress().values()];
    return new Map(
      lessons.map((lesson) => {
        const completedSteps = [...lesson.completedSteps.keys()];
        return [lesson.lessonId, { completedSteps, currentStep: Math.max(...completedSteps) + 1 }];
      }),
    );
  }
}

export const lessonStandings = provider(
  'lessonStandings',
  (ref) =>
    new LessonStandings(
      ref.watch(appDatabaseProvider),
      ref.watch(outboxProvider),
      ref.watch(guestProgressStoreProvider),
      ref.watch(clockProvider),
      ref.watch(sessionProvider, accountIdOf),
    ),
);
