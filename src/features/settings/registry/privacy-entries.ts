/*
 * Describes who can see, find or contact the learner, as data for the privacy section. The
 * registry places these entries after the notifications and before the data actions, and their
 * order here is the order entriesOf returns.
 */
import { both } from '../../../core/text/language';
import type { SettingEntry } from './setting-entry';

/**
 * No entry names a preference, so there is no device value to read through one, and rowKey uses
 * the id, for example 'set-searchable'. Each description says what the setting governs, not its
 * present state, so the text stays true whichever choice is in force.
 */
export const privacyEntries: readonly SettingEntry[] = [
  {
    id: 'set-profile-visibility',
    section: 'privacy',
    title: both('Your profile page', 'Halaman profilmu'),
    description: both(
      'Who can open your profile page on the web.',
      'Siapa yang bisa membuka halaman profilmu di web.',
    ),
  },
  {
    id: 'set-friend-requests',
    section: 'privacy',
    title: both('Friend requests', 'Permintaan teman'),
    description: both(
      'Who can send you a friend request.',
      'Siapa yang boleh mengirim permintaan teman kepadamu.',
    ),
  },
  {
    id: 'set-leaderboard-visible',
    section: 'privacy',
    title: both('Leaderboards', 'Papan peringkat'),
    description: both(
      'Show your name on the ranked and country boards.',
      'Tampilkan namamu di papan ranked dan negara.',
    ),
  },
  {
    id: 'set-searchable',
    section: 'privacy',
    title: both('Show up in friend search', 'Muncul di pencarian teman'),
    description: both(
      'People can find you by searching your name or username.',
      'Orang bisa menemukanmu dengan mencari nama atau nama penggunamu.',
    ),
  },
  {
    id: 'set-blocked',
    section: 'privacy',
    title: both('Blocked users', 'Pengguna yang diblokir'),
    description: both(
      "People you've blocked can't add you as a friend, challenge you or join your class.",
      'Orang yang kamu blokir tidak bisa menambahkanmu sebagai teman, menantangmu, atau bergabung ke kelasmu.',
    ),
  },
];
