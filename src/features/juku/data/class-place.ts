import { to } from '../../../core/places';

export type ClassTab = 'tasks' | 'announcements' | 'ranking' | 'members' | 'overview';

/** The page of a class, open at one of its parts. */
export const classPlace = (classId: string, tab: ClassTab = 'tasks'): string =>
  tab === 'tasks' ? to('/juku/:classId', { classId }) : to('/juku/:classId', { classId }, { tab });

/** What the class says about a task, the last of it in sight. */
export const discussionPlace = (classId: string, aid: string): string =>
  to('/juku/:classId/assignments/:aid', { classId, aid }, { at: 'discussion' });
