import { expect, test } from 'vitest';

import { MemoryStorage } from '../platform/memory-storage';
import { Prefs } from '../platform/prefs';
import { keepLastAccountId, lastAccountIdOn, markDeleted } from './last-account';

test('the last account has its plain id, and whoever was here before can still come back', () => {
  const prefs = new Prefs(new MemoryStorage());
  prefs.write('velunkora_last_account_id', 'ani budi'); // by an older build
  keepLastAccountId(prefs, 'citra');
  expect(prefs.read('velunkora_last_account_id')).toBe('citra');
  for (const id of ['citra', 'ani', 'budi']) {
    expect(lastAccountIdOn(prefs)).toBe(id);
    markDeleted(prefs, id);
  }
  expect(lastAccountIdOn(prefs)).toBe(null);
});
