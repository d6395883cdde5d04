import type { NotificationKind } from '../../core/models/notification-kind';
import { both, type Both } from '../../core/text/language';

/** How prominently an inbox item is shown. */
type NotificationWeight = 'routine' | 'notable' | 'urgent';

const weights: { readonly [kind in NotificationKind]?: NotificationWeight } = {
  adminAction: 'urgent',
  broadcast: 'notable',
  achievement: 'notable',
  classroom: 'notable',
};

export const notificationWeightOf = (kind: NotificationKind): NotificationWeight =>
  weights[kind] ?? 'routine';

const weightLabels: Readonly<Record<NotificationWeight, Both>> = {
  urgent: both('Needs attention', 'Perlu perhatian'),
  notable: both('Worth knowing', 'Perlu kamu tahu'),
  routine: both('Notice', 'Pemberitahuan'),
};

export const notificationWeightLabel = (weight: NotificationWeight): Both => weightLabels[weight];
