/*
 * Declares the two notification entries, one for choosing kinds and one for delivery. Both name
 * their row component directly instead of going through a preference helper.
 */
import { both } from '../../../core/text/language';
import type { SettingEntry } from '../setting-entry';
import { NotificationDeliveryRow, NotificationKindsRow } from './notification-rows';

/**
 * Delivery's description says notifications appear in the bell, matching the row's "Not available
 * yet" note; change the two together.
 */
export const notificationSettings: readonly SettingEntry[] = [
  {
    id: 'set-notify-kinds',
    title: both('Notification types', 'Jenis notifikasi'),
    description: both(
      "Turn off the ones you don't need.",
      'Matikan jenis yang tidak kamu perlukan.',
    ),
    keywords: [
      both('Announcements', 'Pengumuman'),
      both('Rewards', 'Hadiah'),
      both('Juku', 'Juku'),
      both('Account and security', 'Akun dan keamanan'),
    ],
    Row: NotificationKindsRow,
  },
  {
    id: 'set-notify-delivery',
    title: both('Delivery', 'Cara pengiriman'),
    description: both(
      'Notifications appear in the bell for now.',
      'Untuk sekarang notifikasi muncul di lonceng.',
    ),
    keywords: [both('Email', 'Email'), both('Push', 'Push')],
    Row: NotificationDeliveryRow,
  },
];
