import { buildPrefetchPlan } from '../../../core/data/sync/prefetch-plan';
import { preferences } from '../../../core/preferences/definitions';
import { preferencesProvider, preferenceValueOf } from '../../../core/preferences/preferences';
import type { Ref } from '../../../core/state/ref';
import { lessonRepositoryProvider } from './lesson-repository';

/** So many lessons are kept for a time without a connection. */
const ahead = 3;

/** Fetches the next lessons, one by one, where the learner wants anything ahead. */
export async function fetchLessonsAhead(
  ref: Pick<Ref, 'read'>,
  slugs: readonly string[],
): Promise<void> {
  const chosen = ref.read(preferencesProvider);
  const { warmContent } = buildPrefetchPlan(
    preferenceValueOf(chosen, preferences.dataSaver),
    'wifi', // a lesson is smaller than most icons: any line will do
    preferenceValueOf(chosen, preferences.syncOverCellular),
  );
  if (!warmContent) return;
  const lessons = ref.read(lessonRepositoryProvider);
  for (const slug of slugs.slice(0, ahead)) await lessons.keepLesson(slug);
}
