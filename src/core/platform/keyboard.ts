import { useSyncExternalStore } from 'react';

/** The keyboard takes more than this (pixels) of the height; a browser's bars take less. */
const leastKeyboard = 150;

/** The window as it was when nobody was typing. */
let whole = { width: 0, height: 0 };

/** It makes the page smaller; in some browsers it covers a part of it instead. */
function isOpen(): boolean {
  const { innerWidth: width, innerHeight: height, visualViewport: view } = window;
  const isTyping = document.activeElement?.matches('input, textarea') ?? false;
  if (!isTyping || width !== whole.width || height > whole.height) whole = { width, height };
  return whole.height - (view ? view.height * view.scale : height) > leastKeyboard;
}

function subscribe(told: () => void): () => void {
  const view = window.visualViewport;
  view?.addEventListener('resize', told);
  return () => view?.removeEventListener('resize', told);
}

/** Whether the device's own keyboard is there. */
export const useKeyboardOpen = (): boolean => useSyncExternalStore(subscribe, isOpen);
