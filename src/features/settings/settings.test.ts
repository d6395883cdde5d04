/*
 * Checks the settings as data, without rendering a page: the list of entries, the search over
 * them, the notes beside username, email and region, and how saved choices are read. Raw objects
 * go through the same readers as the account and the settings bootstrap, so the cases also cover
 * fields that are absent or odd. The times in them are counted in hours from one fixed moment,
 * which is handed to the notes as the present.
 */
import { expect, test } from 'vitest';

import { readAccount } from '../../core/account/account';
import { allPreferences } from '../../core/preferences/definitions';
import { notificationPrefValue } from '../../core/settings/notification-prefs';
import { readSettingsBootstrap } from '../../core/settings/settings-bootstrap';
import { searchSettings } from './search/search-settings';
import { emailNote, regionNote, usernameNote } from './sections/account-facts';
import { SettingsSection, settingsSections } from './sections/all-sections';
import { privacyChoicesFrom } from './sections/privacy-choices';

const hour = 3_600_000;
const now = Date.parse('2026-05-01T12:00:00Z');
/**
 * Hours from now, negative for the past: at(-24) is noon UTC on 30 April 2026.
 */
const at = (hours: number) => new Date(now + hours * hour).toISOString();

test('every setting has a name of its own, and every choice stands among them', () => {
  const settings = SettingsSection.members.flatMap((section) => settingsSections[section].entries);
  const ids = settings.map(({ id }) => id);
  // A Set drops repeats, so an id used twice makes the right-hand list shorter and the comparison
  // fails.
  expect(ids).toEqual([...new Set(ids)]);
  const changed = new Set(settings.map(({ preference }) => preference));
  // What no entry changes remains, in the order of allPreferences. A new preference without an
  // entry fails here until it gets one or is added to the list below.
  const others = allPreferences.filter((one) => !changed.has(one)).map(({ name }) => name);
  // One belongs to the row of the sound effects. Nobody chooses the others: the device remembers them.
  expect(others).toEqual(['sfxVolume', 'pushAskEarned', 'pushPrimed']);
});

// Case and outer spaces do not count, and a blank query finds nothing rather than everything. The
// search keeps to the language it is given: "dark" finds the theme in English but nothing in
// Indonesian. Where several entries match, their order is checked too.
test.each([
  ['en', ' VOLUME ', 'set-sound'],
  ['en', 'dark', 'set-theme'],
  ['id', 'gelap', 'set-theme'],
  ['id', 'dark', ''],
  ['en', 'saver', 'set-device-prefetch set-device-data-saver'],
  ['en', 'password', 'set-email set-password'],
  ['en', '  ', ''],
] as const)('in %s, %j finds %s', (locale, query, found) => {
  expect(
    searchSettings(query, locale)
      .map(({ entry }) => entry.id)
      .join(' '),
  ).toBe(found);
});

// A name stays locked for 720 hours, which is 30 days. Changed 719 hours ago, it is locked for one
// hour more, until 13:00 UTC on 1 May, which is already 2 May in some time zones; hence [12] in
// the pattern. At exactly 720 hours the note is gone. A rename that a moderator asked for goes
// before the lock.
test.each([
  [{ username: 'dewi', usernameChangedAt: at(-719) }, /^Locked until May\u00a0[12],\u00a02026$/],
  [{ username: 'dewi', usernameChangedAt: at(-720) }, undefined],
  [{ usernameChangedAt: at(-1), usernameForceRenameRequiredAt: at(-1) }, /^A moderator asked/],
  [{}, /^Pick a username/],
])('the username of %j', (account, note) => {
  const text = usernameNote(readAccount({ id: 'a', ...account }), now)?.en;
  if (note) expect(text).toMatch(note);
  else expect(text).toBeUndefined();
});

// An address without emailVerified counts as not verified. While another address is pending, the
// note speaks of that one instead.
test.each([
  [{ email: 'a@b.c', emailVerified: true }, undefined],
  [{ email: 'a@b.c' }, 'Verify a@b.c to secure your account.'],
  [{ email: 'a@b.c', pendingEmail: 'd@e.f' }, 'Waiting for you to confirm d@e.f.'],
])('the address of %j', (account, note) => {
  expect(emailNote(readAccount({ id: 'a', ...account }))?.en).toBe(note);
});

// The days are rounded up, but less than an hour over does not count: 24.5 hours give 1 day and 25
// give 2. A time in the past gives 0, not a negative number, and a pending request goes before the
// date.
test.each([
  [{ nextChangeAvailableAt: at(24.5) }, 'You can change your region again in 1 day.'],
  [{ nextChangeAvailableAt: at(25) }, 'You can change your region again in 2 days.'],
  [{ nextChangeAvailableAt: at(-5) }, 'You can change your region again in 0 days.'],
  [
    { nextChangeAvailableAt: at(25), pendingRequest: {} },
    'Your region change request is waiting for admin review.',
  ],
])('the region with %j', (region, note) => {
  const info = readSettingsBootstrap({ region }).region;
  expect(info && regionNote(info, now)?.en).toBe(note);
});

// The value in settings decides first, then the one in notifications, then on is assumed. So
// broadcast is on although notifications says false, achievement is off through notifications
// alone, and feedbackReply and system, named in neither, are on.
test('a notice is on unless the learner has switched it off, here or before', () => {
  const account = readSettingsBootstrap({
    settings: { social: false, broadcast: true },
    notifications: { broadcast: false, achievement: false },
  });
  const kinds = ['social', 'broadcast', 'achievement', 'feedbackReply', 'system'] as const;
  expect(kinds.map((kind) => notificationPrefValue(account, kind))).toEqual([
    false,
    true,
    false,
    true,
    true,
  ]);
});

// "FRIENDS" in capitals is not recognised and becomes public, while the snake case policy is. A
// missing leaderboardVisible and a searchable that is no boolean both become true.
test('privacy that cannot be read is as for everybody', () => {
  const odd = { profileVisibility: 'FRIENDS', friendRequestPolicy: 'friends_of_friends' };
  expect(
    privacyChoicesFrom(new Map<string, unknown>(Object.entries({ ...odd, searchable: 'no' }))),
  ).toEqual({
    profileVisibility: 'public',
    friendRequestPolicy: 'friendsOfFriends',
    leaderboardVisible: true,
    searchable: true,
  });
});
