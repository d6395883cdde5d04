import { amountAhead } from '../../../core/data/sync/amount-ahead';
import type { Ref } from '../../../core/state/ref';
import { lessonRepositoryProvider } from './lesson-repository';

/** So many lessons are kept for a time without a connection. */
const ahead = { nothing: 0, few: 3, many: 6 };

/** Fetches the next lessons, one by one, where the learner wants anything ahead. */
export async function fetchLessonsAhead(
  ref: Pick<Ref, 'read'>,
  slugs: readonly string[],
): Promise<void> {
  const lessons = ref.read(lessonRepositoryProvider);
  for (const slug of slugs.slice(0, ahead[amountAhead(ref)])) await lessons.keepLesson(slug);
}
