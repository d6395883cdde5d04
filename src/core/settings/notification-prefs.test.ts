import { expect, test } from 'vitest';

import { alwaysOnNotificationKinds, toggleableNotificationKinds } from './notification-prefs';

test('some notifications have a switch, some a setting only, and the system is always heard', () => {
  expect(toggleableNotificationKinds).not.toContain('matchResult');
  expect(toggleableNotificationKinds).toHaveLength(7);
  expect(alwaysOnNotificationKinds).toEqual(['system']);
});
