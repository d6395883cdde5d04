/*
 * Describes which kinds of notification to get and how they arrive, for the registry to place
 * after the device entries.
 */
import { both } from '../../../core/text/language';
import type { SettingEntry } from './setting-entry';

/**
 * With no preference, the id is also the save key. The keywords name the single kinds, so
 * 'Rewards' leads to 'set-notify-kinds' although its title lacks the word.
 */
export const notificationsEntries: readonly SettingEntry[] = [
  {
    id: 'set-notify-kinds',
    section: 'notifications',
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
  },
  {
    id: 'set-notify-delivery',
    section: 'notifications',
    title: both('Delivery', 'Cara pengiriman'),
    description: both(
      'Notifications appear in the bell for now.',
      'Untuk sekarang notifikasi muncul di lonceng.',
    ),
    keywords: [both('Email', 'Email'), both('Push', 'Push')],
  },
];
