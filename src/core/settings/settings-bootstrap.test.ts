import { expect, test } from 'vitest';

import { readSettingsBootstrap } from './settings-bootstrap';

test('a reply without anything gives a record without anything', () => {
  for (const data of [null, [1], 'x', {}]) {
    expect(new Set(Object.values(readSettingsBootstrap(data)))).toEqual(new Set([null]));
  }
});

test('each entry of a wrong type falls back by itself', () => {
  const bootstrap = readSettingsBootstrap({
    settings: 'x',
    linkedAccounts: {},
    region: { region: 'XX', nextChangeAvailableAt: 'soon', pendingRequest: {} },
    notifications: { broadcast: 'no', studyReminder: false },
    blockedCount: 3.9,
  });
  expect([bootstrap.settings?.size, bootstrap.linkedAccounts]).toEqual([0, []]);
  expect(`${bootstrap.region}`).toBe(
    'RegionInfo(region: null, nextChangeAvailableAt: null, pendingRequest: RegionChangeRequest())',
  );
  expect(bootstrap.notifications).toMatchObject({ broadcast: true, studyReminder: false });
  expect(bootstrap.notifications).toMatchObject({ achievement: true, emailEnabled: false });
  expect(bootstrap.blockedCount).toBe(3);
});
