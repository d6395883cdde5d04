import { useSyncExternalStore } from 'react';

import { deviceClock } from './clock';

/** The keyboard takes more than this (pixels) of the height; a browser's bars take less. */
const leastKeyboard = 150;

/** After a field is left, its keyboard is gone within this time (ms). */
const closing = 1000;

/** The window as it was when nobody was typing. */
let whole = { width: 0, height: 0 };

const isField = (target: EventTarget | null): boolean =>
  target instanceof Element && target.matches('input, textarea');

function measure(): void {
  const { innerWidth: width, innerHeight: height } = window;
  if (!isField(document.activeElement) || width !== whole.width || height > whole.height)
    whole = { width, height };
}

/** It makes the page smaller; in some browsers it covers a part of it instead. */
function isOpen(): boolean {
  const view = window.visualViewport;
  return view !== null && whole.height - view.height * view.scale > leastKeyboard;
}

function subscribe(told: () => void): () => void {
  const view = window.visualViewport;
  const changed = () => {
    measure();
    told();
  };
  // Not at once: while the focus goes from one field to the next, nobody is typing, and the keyboard stays.
  const left = ({ target }: FocusEvent) => {
    if (isField(target)) deviceClock.after(closing, changed);
  };
  if (whole.height === 0) measure();
  view?.addEventListener('resize', changed);
  document.addEventListener('focusout', left);
  return () => {
    view?.removeEventListener('resize', changed);
    document.removeEventListener('focusout', left);
  };
}

/** Whether the device's own keyboard is there. */
export const useKeyboardOpen = (): boolean => useSyncExternalStore(subscribe, isOpen);
