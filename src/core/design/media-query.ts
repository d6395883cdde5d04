import { useCallback, useSyncExternalStore } from 'react';

/** One for each query: asking the browser anew in each render would take most of its time. */
const lists = new Map<string, MediaQueryList>();

function listOf(query: string): MediaQueryList {
  const list = lists.get(query) ?? matchMedia(query);
  lists.set(query, list);
  return list;
}

/** No browser tells of a keyboard. In a small window texts about keys would find no room. */
const laptop = '(hover: hover) and (pointer: fine) and (min-width: 600px) and (min-height: 500px)';

export const useHasKeys = (): boolean => useMediaQuery(laptop);

/** Whether a media query holds now. */
export function useMediaQuery(query: string): boolean {
  const subscribe = useCallback(
    (told: () => void) => {
      const list = listOf(query);
      list.addEventListener('change', told);
      return () => list.removeEventListener('change', told);
    },
    [query],
  );
  return useSyncExternalStore(subscribe, () => listOf(query).matches);
}
