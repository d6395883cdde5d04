import { useCallback } from 'react';

import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import type { Person } from '../person';

/** Opens somebody's profile on top of the list. Without a username there is none. */
export function useOpenProfile(): (person: Person) => void {
  const router = useRouter();
  return useCallback(
    ({ username }) => {
      if (username !== null) void router.push(to('/u/:username', { username }));
    },
    [router],
  );
}
