import { useRefresh } from '../../../core/data/status/reading-view';
import { useWatch } from '../../../core/state/react';
import {
  classAnnouncementsProvider,
  classAssignmentsProvider,
  classDetailProvider,
  classLeaderboardProvider,
} from '../data/readings';

/** Keeps all that the tabs of a class show while one of them is open, and reads it again. */
export function useClassRefresh(classId: string): () => Promise<unknown> {
  const [detail, tasks] = [classDetailProvider(classId), classAssignmentsProvider(classId)];
  const announcements = classAnnouncementsProvider(classId);
  useWatch(tasks, () => null);
  useWatch(announcements, () => null);
  return useRefresh(detail, tasks, announcements, classLeaderboardProvider(classId));
}
