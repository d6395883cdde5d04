import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const NotificationKind = enumeration('NotificationKind', {
  adminAction: 'admin_action',
  broadcast: 'broadcast',
  achievement: 'achievement',
  classroom: 'classroom',
  studyReminder: 'study_reminder',
  feedbackReply: 'feedback_reply',
  matchResult: 'match_result',
  tournament: 'tournament',
  social: 'social',
  system: 'system',
  unknown: '',
});
export type NotificationKind = OneOf<typeof NotificationKind>;
