import type { NotificationKind } from '../models/notification-kind';
import { both, type Both } from './language';

const kindLabels: Readonly<Record<NotificationKind, Both>> = {
  adminAction: both('Moderation', 'Moderasi'),
  broadcast: both('Announcements', 'Pengumuman'),
  achievement: both('Rewards', 'Hadiah'),
  classroom: both('Juku', 'Juku'),
  studyReminder: both('Study reminder', 'Pengingat belajar'),
  feedbackReply: both('Feedback replies', 'Balasan masukan'),
  matchResult: both('Match results', 'Hasil pertandingan'),
  tournament: both('Tournaments', 'Turnamen'),
  social: both('Friends', 'Teman'),
  system: both('Account and security', 'Akun dan keamanan'),
  unknown: both('Notice', 'Pemberitahuan'),
};

export const notificationKindLabel = (kind: NotificationKind): Both => kindLabels[kind];
