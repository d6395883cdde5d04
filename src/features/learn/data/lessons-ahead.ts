import { buildPrefetchPlan } from '../../../core/data/sync/prefetch-plan';
import { networkClassProvider } from '../../../core/platform/connectivity';
import { preferences } from '../../../core/preferences/definitions';
import { preferencesProvider, preferenceValueOf } from '../../../core/preferences/preferences';
import type { Ref } from '../../../core/state/ref';
import { lessonRepositoryProvider } from './lesson-repository';

/** So many lessons are kept for a time without a connection: a few over any line, more where data is cheap. */
const ahead = { few: 3, many: 6 };

/** Fetches the next lessons, one by one, where the learner wants anything ahead. */
export async function fetchLessonsAhead(
  ref: Pick<Ref, 'read'>,
  slugs: readonly string[],
): Promise<void> {
  const chosen = ref.read(preferencesProvider);
  const savesData = preferenceValueOf(chosen, preferences.dataSaver);
  const policy = preferenceValueOf(chosen, preferences.syncOverCellular);
  if (savesData || policy === 'never') return;
  const { warmContent } = buildPrefetchPlan(savesData, ref.read(networkClassProvider), policy);
  const count = warmContent ? ahead.many : ahead.few;
  const lessons = ref.read(lessonRepositoryProvider);
  for (const slug of slugs.slice(0, count)) await lessons.keepLesson(slug);
}
