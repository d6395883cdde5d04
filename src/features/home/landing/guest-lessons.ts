import { useState } from 'react';

import {
  guestProgressStoreProvider,
  type GuestLessonProgress,
} from '../../../core/account/guest-progress';
import { useWhenShown } from '../../../core/router/page-refresh';
import { useWatch } from '../../../core/state/react';

/** The lessons that a guest has begun on this device, the last one first. */
export function useGuestLessons(): readonly GuestLessonProgress[] {
  const store = useWatch(guestProgressStoreProvider);
  const read = () =>
    [...store.readGuestProgress().values()].sort((a, b) => b.lastVisitedAt - a.lastVisitedAt);
  const [lessons, show] = useState(read);
  useWhenShown(() => show(read()));
  return lessons;
}
