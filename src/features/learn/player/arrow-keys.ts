import { usePageKeys } from '../../../core/router/page-keys';
import type { Paging } from './step-paging';

/** Without a touch screen the arrows turn the pages: a mouse selects their text. */
export function useArrowKeys({ current, pageCount, onPageChanged }: Paging): void {
  usePageKeys((event) => {
    const target = current + (event.key === 'ArrowRight' ? 1 : event.key === 'ArrowLeft' ? -1 : 0);
    if (target === current || target < 0 || target >= pageCount || isMeantElsewhere(event)) return;
    event.preventDefault();
    onPageChanged(target);
  });
}

/** For a field, for something that scrolls to the sides, or for the browser, which goes back with them. */
const isMeantElsewhere = ({ target, ctrlKey, metaKey, altKey, shiftKey }: KeyboardEvent) =>
  ctrlKey ||
  metaKey ||
  altKey ||
  shiftKey ||
  (target instanceof Element && target.closest('input, textarea, [tabindex="0"]') !== null);
