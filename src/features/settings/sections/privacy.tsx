import { ProfileVisibility } from '../../../core/models/settings';
import { both } from '../../../core/text/language';
import type { SettingEntry } from '../setting-entry';
import {
  FriendRequestPolicy,
  friendRequestOptions,
  profileVisibilityOptions,
} from './privacy-choices';
import { BlockedUsersRow, PrivacyChoiceRow, PrivacyToggleRow } from './privacy-rows';

export const privacySettings: readonly SettingEntry[] = [
  {
    id: 'set-profile-visibility',
    title: both('Your profile page', 'Halaman profilmu'),
    description: both(
      'Who can open your profile page on the web.',
      'Siapa yang bisa membuka halaman profilmu di web.',
    ),
    Row: (row) => (
      <PrivacyChoiceRow
        {...row}
        field="profileVisibility"
        wire={ProfileVisibility.wire}
        options={profileVisibilityOptions}
      />
    ),
  },
  {
    id: 'set-friend-requests',
    title: both('Friend requests', 'Permintaan teman'),
    description: both(
      'Who can send you a friend request.',
      'Siapa yang boleh mengirim permintaan teman kepadamu.',
    ),
    Row: (row) => (
      <PrivacyChoiceRow
        {...row}
        field="friendRequestPolicy"
        wire={FriendRequestPolicy.wire}
        options={friendRequestOptions}
      />
    ),
  },
  {
    id: 'set-leaderboard-visible',
    title: both('Leaderboards', 'Papan peringkat'),
    description: both(
      'Show your name on the ranked and country boards.',
      'Tampilkan namamu di papan ranked dan negara.',
    ),
    Row: (row) => <PrivacyToggleRow {...row} field="leaderboardVisible" />,
  },
  {
    id: 'set-searchable',
    title: both('Show up in friend search', 'Muncul di pencarian teman'),
    description: both(
      'People can find you by searching your name or username.',
      'Orang bisa menemukanmu dengan mencari nama atau nama penggunamu.',
    ),
    Row: (row) => <PrivacyToggleRow {...row} field="searchable" />,
  },
  {
    id: 'set-blocked',
    title: both('Blocked users', 'Pengguna yang diblokir'),
    description: both(
      "People you've blocked can't add you as a friend, challenge you or join your class.",
      'Orang yang kamu blokir tidak bisa menambahkanmu sebagai teman, menantangmu, atau bergabung ke kelasmu.',
    ),
    Row: BlockedUsersRow,
  },
];
