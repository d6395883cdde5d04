import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

/** How prominently an inbox item is shown. */
export const NotificationWeight = enumeration('NotificationWeight', [
  'routine',
  'notable',
  'urgent',
]);
export type NotificationWeight = OneOf<typeof NotificationWeight>;

export const FeedbackCategory = enumeration('FeedbackCategory', {
  bug: 'bug',
  feature: 'feature',
  general: 'general',
  content: 'content',
  uiUx: 'ui_ux',
  userReport: 'user_report',
});
export type FeedbackCategory = OneOf<typeof FeedbackCategory>;

export const MessageAuthor = enumeration('MessageAuthor', ['learner', 'team']);
export type MessageAuthor = OneOf<typeof MessageAuthor>;

export const RequestDirection = enumeration('RequestDirection', ['incoming', 'outgoing']);
export type RequestDirection = OneOf<typeof RequestDirection>;

export const PersonStanding = enumeration('PersonStanding', ['stranger', 'pending', 'friend']);
export type PersonStanding = OneOf<typeof PersonStanding>;

export const PersonMutation = enumeration('PersonMutation', ['done', 'failed', 'expired']);
export type PersonMutation = OneOf<typeof PersonMutation>;

export const SendOutcome = enumeration('SendOutcome', ['sent', 'autoAccepted']);
export type SendOutcome = OneOf<typeof SendOutcome>;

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

const weights: { readonly [kind in NotificationKind]?: NotificationWeight } = {
  adminAction: 'urgent',
  broadcast: 'notable',
  achievement: 'notable',
  classroom: 'notable',
};

export const notificationWeightOf = (kind: NotificationKind): NotificationWeight =>
  weights[kind] ?? 'routine';

const withoutSetting: readonly NotificationKind[] = ['system', 'unknown'];
const withoutSwitch: readonly NotificationKind[] = [...withoutSetting, 'matchResult', 'tournament'];

/** The account setting that holds a kind's switch; it has the kind's own name. */
export const notificationSettingKey = (kind: NotificationKind): string | null =>
  withoutSetting.includes(kind) ? null : kind;

/** The kinds that the notification settings offer as switches. */
export const toggleableNotificationKinds = NotificationKind.members.filter(
  (kind) => !withoutSwitch.includes(kind),
);

/** The kinds that always arrive. */
export const alwaysOnNotificationKinds = NotificationKind.members.filter(
  (kind) => kind !== 'unknown' && withoutSetting.includes(kind),
);
