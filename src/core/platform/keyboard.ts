import { useSyncExternalStore } from 'react';

/** The keyboard takes more than this (pixels) of the height; a browser's bars take less. */
const leastKeyboard = 150;

/** The window as it was when nobody was typing. */
let whole = { width: 0, height: 0 };

function measure(): void {
  const { innerWidth: width, innerHeight: height } = window;
  const isTyping = document.activeElement?.matches('input, textarea') ?? false;
  if (!isTyping || width !== whole.width || height > whole.height) whole = { width, height };
}

/** It makes the page smaller; in some browsers it covers a part of it instead. */
function isOpen(): boolean {
  const view = window.visualViewport;
  return view !== null && whole.height - view.height * view.scale > leastKeyboard;
}

function subscribe(told: () => void): () => void {
  const view = window.visualViewport;
  // At no other time: while the focus goes from one field to the next, nobody is typing, and the keyboard stays.
  const resized = () => {
    measure();
    told();
  };
  if (whole.height === 0) measure();
  view?.addEventListener('resize', resized);
  return () => view?.removeEventListener('resize', resized);
}

/** Whether the device's own keyboard is there. */
export const useKeyboardOpen = (): boolean => useSyncExternalStore(subscribe, isOpen);
