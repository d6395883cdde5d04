import { whenDrawn } from '../platform/when-drawn';

/** For a press that leads to another place of its page: the keyboard and a screen reader go on there, too. */
export function goOnAt(place: HTMLElement | null | undefined): void {
  // A sheet in which it was chosen first gives the focus back.
  whenDrawn(() => {
    if (place && !place.matches('button')) place.tabIndex = -1;
    place?.focus({ preventScroll: true });
  });
}
