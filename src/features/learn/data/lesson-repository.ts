import { provider } from '../../../core/account/provider';
import { storedReads, type ServerDocument, type StoredReads } from '../../../core/data/stored-read';
import { Ok, type Result } from '../../../core/network/failure';
import { clockProvider, type Clock } from '../../../core/platform/clock';
import type { Duration } from '../../../core/records/time';
import {
  lessonDocumentPath,
  LessonProgress,
  readLessonDetail,
  type LessonDetail,
} from './lesson-detail';
import { lessonStandings, type LessonStandings } from './lesson-standing';

const day: Duration = 24 * 3_600_000;
/** So long learners may be without a connection. */
const longestPause: Duration = 14 * day;
/** So old a copy may be when that begins: there is no need to fetch it each day. */
const recent: Duration = 3 * day;

const documentOf = (slug: string): ServerDocument<LessonDetail> => ({
  path: lessonDocumentPath(slug),
  read: readLessonDetail,
  isShared: true,
  keepFor: recent + longestPause,
  cacheFor: 300_000,
});

/** Lessons from the server and from this device, each with what the learner has done of it here. */
class LessonRepository {
  constructor(
    private readonly reads: StoredReads,
    private readonly standings: LessonStandings,
    private readonly clock: Clock,
  ) {}

  async fetchLesson(slug: string): Promise<Result<LessonDetail>> {
    const answer = await this.reads.ask(documentOf(slug), true);
    return answer.is === 'Ok' ? Ok(await this.withStanding(answer.value.value)) : answer;
  }

  async readCachedLesson(slug: string): Promise<LessonDetail | null> {
    const copy = await this.reads.readCopy(documentOf(slug));
    // All learners of a device share the copy; where one of them stood means nothing to the next.
    return copy && this.withStanding(copy.value.copy({ progress: null }));
  }

  /** For a time without a connection. Who opens the lesson with one gets a new copy anyway. */
  async keepLesson(slug: string): Promise<void> {
    const of = documentOf(slug);
    const keptAt = (await this.reads.readCopy(of))?.fetchedAt ?? 0;
    if (this.clock.now() - keptAt > recent) await this.reads.ask(of);
  }

  private async withStanding(lesson: LessonDetail): Promise<LessonDetail> {
    const standing = (await this.standings.read()).get(lesson.id);
    if (!standing) return lesson;
    const stepCount = lesson.steps.length;
    const known = lesson.progress ?? new LessonProgress({ ...none, stepCount });
    const isFinished =
      known.completedStepCount >= stepCount || standing.completedSteps.includes(stepCount - 1);
    const progress = known.copy({
      currentStep: isFinished ? 0 : Math.max(known.currentStep, standing.currentStep),
      completedStepCount: isFinished
        ? stepCount
        : Math.max(known.completedStepCount, standing.completedSteps.length),
    });
    return lesson.copy({ progress });
  }
}

const none = { currentStep: 0, completedStepCount: 0, masteredViaTestOut: false };

export const lessonRepositoryProvider = provider(
  'lessonRepositoryProvider',
  (ref) =>
    new LessonRepository(
      ref.watch(storedReads),
      ref.watch(lessonStandings),
      ref.watch(clockProvider),
    ),
);
