import { appLog } from '../platform/log';
import { prefsProvider, type Prefs } from '../platform/prefs';
import {
  dateOrNull,
  intOrNull,
  isTrue,
  jsonObjectOrNull,
  mapOrEmpty,
  stringOrNull,
  textOrNull,
  type JsonObject,
} from '../records/json/values';
import { flag, initial, int, map, text, time } from '../records/kinds';
import { record } from '../records/record';
import { isoText, type Time } from '../records/time';
import { provider } from '../state/provider';

/** What a guest has done of a lesson. It is handed to the account when the guest signs in. */
export class GuestLessonProgress extends record('GuestLessonProgress', {
  lessonId: text,
  slug: text,
  /** When each step was completed; never empty. */
  completedSteps: map(int, time),
  currentStep: int,
  lastVisitedAt: time,
  /** The last step is done: there is nothing to go on with in this lesson. */
  isFinished: initial(flag, false),
}) {}

type Lessons = ReadonlyMap<string, GuestLessonProgress>;

const key = 'velunkora_guest_progress';

export class GuestProgressStore {
  constructor(private readonly prefs: Prefs) {}

  /** The lessons by their slugs. What is damaged is left out, and stays where it is. */
  readGuestProgress(): Lessons {
    const entries = Object.entries(this.readJson()).flatMap(([slug, value]) => {
      const progress = slug === '' ? null : readGuestLessonProgress(slug, value);
      return progress ? [[slug, progress] as const] : [];
    });
    return new Map(entries);
  }

  /** Keeps a step that a guest has completed. The first time counts. False where there is no room. */
  addGuestStep(
    lesson: { readonly id: string; readonly slug: string },
    step: number,
    at: Time,
    isLast = false,
  ): boolean {
    const lessons = new Map(this.readGuestProgress());
    const before = lessons.get(lesson.slug);
    const steps = before?.completedSteps ?? new Map<number, Time>();
    const progress = new GuestLessonProgress({
      lessonId: lesson.id,
      slug: lesson.slug,
      completedSteps: new Map([[step, at], ...steps]),
      currentStep: step,
      lastVisitedAt: at,
      isFinished: isLast || before?.isFinished === true,
    });
    return this.writeGuestProgress(lessons.set(lesson.slug, progress));
  }

  /** To the store of whoever signs in. From then on they are nobody else's, also when that is broken off. */
  handOnLessons(to: GuestProgressStore): void {
    const [own, theirs] = [this.readGuestProgress(), to.readGuestProgress()];
    if (own.size === 0) return;
    const lessons = [...own].map(([slug, lesson]) => {
      const before = theirs.get(slug)?.completedSteps ?? new Map<number, Time>();
      const completedSteps = new Map([...lesson.completedSteps, ...before]);
      return [slug, lesson.copy({ completedSteps })] as const;
    });
    if (to.writeGuestProgress(new Map([...theirs, ...lessons]))) {
      this.removeGuestLessons([...own.keys()]);
    }
  }

  removeGuestLessons(slugs: readonly string[]): void {
    const lessons = new Map(this.readGuestProgress());
    const removed = slugs.filter((slug) => lessons.delete(slug));
    if (removed.length === 0) return;
    if (lessons.size === 0) this.clearGuestProgress();
    else this.writeGuestProgress(lessons);
  }

  clearGuestProgress(): void {
    this.prefs.remove(key);
  }

  private writeGuestProgress(lessons: Lessons): boolean {
    const entries = [...lessons].map(([slug, progress]) => [slug, guestProgressToJson(progress)]);
    return this.prefs.writeJson(key, Object.fromEntries(entries) as JsonObject);
  }

  private readJson(): JsonObject {
    try {
      return mapOrEmpty(JSON.parse(this.prefs.read(key) || '{}'));
    } catch (error) {
      appLog.warning(`Guest progress was unreadable, ignoring it. ${String(error)}`);
      return {};
    }
  }
}

function readGuestLessonProgress(slug: string, value: unknown): GuestLessonProgress | null {
  const json = jsonObjectOrNull(value);
  const lessonId = stringOrNull(json?.id);
  const completedSteps = readSteps(json?.steps);
  if (!json || !lessonId || completedSteps.size === 0) return null;
  const { currentStep } = json;
  return new GuestLessonProgress({
    lessonId,
    slug: textOrNull(json.slug) ?? slug,
    completedSteps,
    currentStep: isStep(currentStep) ? currentStep : 0,
    lastVisitedAt: dateOrNull(json.lastVisitedAt) ?? Math.max(...completedSteps.values()),
    isFinished: isTrue(json.finished),
  });
}

function readSteps(value: unknown): ReadonlyMap<number, Time> {
  const steps = Object.entries(mapOrEmpty(value)).flatMap(([name, text]) => {
    const [step, at] = [intOrNull(name), dateOrNull(text)];
    return isStep(step) && at !== null ? [[step, at] as const] : [];
  });
  return new Map(steps);
}

const isStep = (value: unknown): value is number =>
  Number.isSafeInteger(value) && Number(value) >= 0;

function guestProgressToJson(progress: GuestLessonProgress): JsonObject {
  const steps = [...progress.completedSteps].map(([step, at]) => [step, isoText(at)]);
  return {
    id: progress.lessonId,
    slug: progress.slug,
    steps: Object.fromEntries(steps) as JsonObject,
    currentStep: progress.currentStep,
    lastVisitedAt: isoText(progress.lastVisitedAt),
    ...(progress.isFinished && { finished: true }),
  };
}

export const guestProgressStoreProvider = provider(
  'guestProgressStoreProvider',
  (ref) => new GuestProgressStore(ref.watch(prefsProvider)),
);
