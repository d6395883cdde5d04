import { useSyncExternalStore } from 'react';

/** The keyboard takes more than this (pixels) of the height; a browser's bars take less. */
const keyboardHeight = 150;

const isOpen = () => {
  const view = window.visualViewport;
  return view !== null && window.innerHeight - view.height * view.scale > keyboardHeight;
};

function subscribe(told: () => void): () => void {
  const view = window.visualViewport;
  view?.addEventListener('resize', told);
  return () => view?.removeEventListener('resize', told);
}

export const useKeyboardOpen = (): boolean => useSyncExternalStore(subscribe, isOpen);
