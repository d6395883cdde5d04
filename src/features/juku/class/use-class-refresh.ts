import { useKeptFresh, useRefresh } from '../../../core/data/status/reading-view';
import { useWatch } from '../../../core/state/react';
import {
  classAnnouncementsProvider,
  classAssignmentsProvider,
  classControllerProvider,
  joinRequestsProvider,
  rosterControllerProvider,
} from '../data/readings';

/** Keeps what the tabs of a class show while any of them is open. Gives the way to read it again. */
export function useClassRefresh(classId: string, isStaff: boolean): () => Promise<unknown> {
  const detail = classControllerProvider(classId);
  const tasks = classAssignmentsProvider(classId);
  const announcements = classAnnouncementsProvider(classId);
  useWatch(tasks, () => null);
  useWatch(announcements, () => null);
  useKeptFresh(detail, tasks, announcements);
  const roster = [rosterControllerProvider(classId), joinRequestsProvider(classId)];
  return useRefresh(detail, tasks, announcements, ...(isStaff ? roster : []));
}
