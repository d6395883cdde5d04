import { useState } from 'react';

import { useWhenShown } from '../router/page-refresh';
import { useWatch } from '../state/react';
import { guestProgressStoreProvider, type GuestLessonProgress } from './guest-progress';

/** The lessons that a guest has begun on this device, the last one first. */
export function useGuestLessons(): readonly GuestLessonProgress[] {
  const store = useWatch(guestProgressStoreProvider);
  const read = () =>
    [...store.readGuestProgress().values()].sort((a, b) => b.lastVisitedAt - a.lastVisitedAt);
  const [lessons, show] = useState(read);
  useWhenShown(() => show(read()));
  return lessons;
}
