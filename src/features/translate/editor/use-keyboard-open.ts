import { useSyncExternalStore } from 'react';

/** Less is a bar of the browser. */
const leastKeyboard = 120;

function subscribe(told: () => void): () => void {
  visualViewport?.addEventListener('resize', told);
  return () => visualViewport?.removeEventListener('resize', told);
}

/** Whether the keyboard of the device covers a part of the page. */
export const useKeyboardOpen = (): boolean =>
  useSyncExternalStore(
    subscribe,
    () => innerHeight - (visualViewport?.height ?? innerHeight) > leastKeyboard,
  );
