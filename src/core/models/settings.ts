import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const NotificationChannel = enumeration('NotificationChannel', {
  email: 'emailEnabled',
  push: 'pushEnabled',
});
export type NotificationChannel = OneOf<typeof NotificationChannel>;

export const ThemeChoice = enumeration('ThemeChoice', ['system', 'light', 'dark']);
export type ThemeChoice = OneOf<typeof ThemeChoice>;

/** How Japanese text is displayed. */
export const ReadingDisplayMode = enumeration('ReadingDisplayMode', [
  'kanji',
  'furigana',
  'romaji',
]);
export type ReadingDisplayMode = OneOf<typeof ReadingDisplayMode>;

export const ReadingTextSize = enumeration('ReadingTextSize', ['small', 'medium', 'large', 'huge']);
export type ReadingTextSize = OneOf<typeof ReadingTextSize>;

/** How grammar answers are given. */
export const GrammarInputMode = enumeration('GrammarInputMode', ['choose', 'type']);
export type GrammarInputMode = OneOf<typeof GrammarInputMode>;

export const PrefAction = enumeration('PrefAction', ['none', 'keepDevice', 'adoptAccount']);
export type PrefAction = OneOf<typeof PrefAction>;

export const PrefSaveState = enumeration('PrefSaveState', [
  'idle',
  'saving',
  'saved',
  'refused',
  'unreachable',
]);
export type PrefSaveState = OneOf<typeof PrefSaveState>;

export const PrefetchPolicy = enumeration('PrefetchPolicy', {
  wifiOnly: 'wifi_only',
  wifiAndCellular: 'wifi_and_cellular',
  never: 'never',
});
export type PrefetchPolicy = OneOf<typeof PrefetchPolicy>;

/** Who may send the learner friend requests. */
export const FriendRequestPolicy = enumeration('FriendRequestPolicy', {
  everyone: 'everyone',
  friendsOfFriends: 'friends_of_friends',
  nobody: 'nobody',
});
export type FriendRequestPolicy = OneOf<typeof FriendRequestPolicy>;

/** Who may see the learner's public profile. */
export const ProfileVisibility = enumeration('ProfileVisibility', ['public', 'friends', 'private']);
export type ProfileVisibility = OneOf<typeof ProfileVisibility>;

export const SettingsSection = enumeration('SettingsSection', [
  'account',
  'appearance',
  'audio',
  'study',
  'device',
  'notifications',
  'privacy',
  'data',
]);
export type SettingsSection = OneOf<typeof SettingsSection>;

/** How a device setting relates to the value stored on the account. */
export const SettingsDivergence = enumeration('SettingsDivergence', [
  'none',
  'accountDiffers',
  'unreadableAccountValue',
]);
export type SettingsDivergence = OneOf<typeof SettingsDivergence>;

export const SettingsWriteOutcome = enumeration('SettingsWriteOutcome', ['staged', 'unreachable']);
export type SettingsWriteOutcome = OneOf<typeof SettingsWriteOutcome>;

export const UsernameProblem = enumeration('UsernameProblem', [
  'empty',
  'tooShort',
  'tooLong',
  'shape',
  'unchanged',
]);
export type UsernameProblem = OneOf<typeof UsernameProblem>;

export const SettingsNoteTone = enumeration('SettingsNoteTone', ['info', 'caution']);
export type SettingsNoteTone = OneOf<typeof SettingsNoteTone>;

export const SettingRowLayout = enumeration('SettingRowLayout', ['trailing', 'stacked']);
export type SettingRowLayout = OneOf<typeof SettingRowLayout>;
