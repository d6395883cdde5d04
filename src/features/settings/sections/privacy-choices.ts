import { ProfileVisibility } from '../../../core/models/settings';
import { enumeration } from '../../../core/records/enumeration';
import { booleanOrNull } from '../../../core/records/json/values';
import type { OneOf } from '../../../core/records/kinds';
import { both } from '../../../core/text/language';
import type { ChoiceOption } from '../rows/option-sheet';

/** Who may send the learner friend requests. */
export const FriendRequestPolicy = enumeration('FriendRequestPolicy', {
  everyone: 'everyone',
  friendsOfFriends: 'friends_of_friends',
  nobody: 'nobody',
});
export type FriendRequestPolicy = OneOf<typeof FriendRequestPolicy>;

/** Who may see and reach the learner. What is missing or cannot be read is as open as for everybody. */
export interface PrivacyChoices {
  readonly friendRequestPolicy: FriendRequestPolicy;
  readonly profileVisibility: ProfileVisibility;
  readonly leaderboardVisible: boolean;
  readonly searchable: boolean;
}

export const privacyChoicesFrom = (settings: ReadonlyMap<string, unknown>): PrivacyChoices => ({
  friendRequestPolicy:
    FriendRequestPolicy.fromWire(settings.get('friendRequestPolicy')) ?? 'everyone',
  profileVisibility: ProfileVisibility.fromWire(settings.get('profileVisibility')) ?? 'public',
  leaderboardVisible: booleanOrNull(settings.get('leaderboardVisible')) ?? true,
  searchable: booleanOrNull(settings.get('searchable')) ?? true,
});

export const profileVisibilityOptions: readonly ChoiceOption<ProfileVisibility>[] = [
  {
    value: 'public',
    label: both('Anyone', 'Siapa saja'),
    description: both('Even people not signed in', 'Termasuk yang belum masuk'),
  },
  {
    value: 'friends',
    label: both('Friends', 'Teman'),
    description: both('Only your friends list', 'Hanya daftar temanmu'),
  },
  {
    value: 'private',
    label: both('Only me', 'Hanya aku'),
    description: both('No one else can open it', 'Orang lain tidak bisa membukanya'),
  },
];

export const friendRequestOptions: readonly ChoiceOption<FriendRequestPolicy>[] = [
  {
    value: 'everyone',
    label: both('Anyone', 'Siapa saja'),
    description: both('Any signed-in learner', 'Pembelajar mana pun yang sudah masuk'),
  },
  {
    value: 'friendsOfFriends',
    label: both('Friends of friends', 'Teman dari teman'),
    description: both(
      'Only people you share a friend with',
      'Hanya yang punya teman yang sama denganmu',
    ),
  },
  {
    value: 'nobody',
    label: both('Nobody', 'Tidak ada'),
    description: both('Your current friends stay', 'Pertemananmu yang sekarang tetap ada'),
  },
];
