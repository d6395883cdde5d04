import { useSyncExternalStore } from 'react';

/** The boxes that lock what is below them, the top one last. */
const modals: HTMLElement[] = [];
const listeners = new Set<() => void>();

/** Returns the way to tell that the box is closed. */
export function addModal(modal: HTMLElement): () => void {
  modals.push(modal);
  tell();
  return () => {
    modals.splice(modals.indexOf(modal), 1);
    tell();
  };
}

/** Where something has to stand to be pressed and read aloud now; null where nothing is locked. */
export const useTopModal = (): HTMLElement | null =>
  useSyncExternalStore(subscribe, () => modals.at(-1) ?? null);

function subscribe(told: () => void): () => void {
  listeners.add(told);
  return () => void listeners.delete(told);
}

function tell(): void {
  for (const told of listeners) told();
}
