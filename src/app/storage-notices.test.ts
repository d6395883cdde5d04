/*
 * Takes a guest's progress through a storage that by turns refuses and accepts a write, with the
 * real listener between the storage problem and the notice, and checks that a second failure is
 * told like the first.
 */
import { expect, test } from 'vitest';

import { GuestProgressStore } from '../core/account/guest-progress';
import { storageCopy } from '../core/data/database/storage-copy';
import { noticeProvider } from '../core/design/overlay/notices';
import { clockProvider } from '../core/platform/clock';
import { HeldClock } from '../core/platform/held-clock';
import { MemoryStorage } from '../core/platform/memory-storage';
import { prefsProvider } from '../core/platform/prefs';
import { Container } from '../core/state/container';
import { override } from '../core/state/provider';
import { tellStorageProblems, textsIn } from './storage-notices';

test('a guest hears when there is no room for a step, each time', () => {
  const storage = new MemoryStorage();
  const container = new Container([
    override(prefsProvider, textsIn(storage)),
    override(clockProvider, () => new HeldClock()),
  ]);
  tellStorageProblems(container);
  const guest = new GuestProgressStore(container.read(prefsProvider));
  const complete = (step: number) => guest.addGuestStep({ id: 'a', slug: 'a' }, step, 0);
  const { setItem } = storage;
  // Step 1 fails and 2 is written, then 3 fails and 4 is written.
  for (const step of [1, 3]) {
    storage.setItem = () => {
      throw new DOMException('full', 'QuotaExceededError');
    };
    expect(complete(step)).toBe(false);
    expect(container.read(noticeProvider)?.text).toBe(storageCopy.full);
    // Without this the notice would still stand after the write that succeeds, and the null below
    // could not show that this write brings none.
    container.control(noticeProvider).dismiss();
    storage.setItem = setItem;
    expect([complete(step + 1), container.read(noticeProvider)]).toEqual([true, null]);
  }
});
