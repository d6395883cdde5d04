import { useLayoutEffect, useRef, type FocusEvent, type RefObject } from 'react';

import { useLostFocus } from './lost-focus';

interface PageFocus {
  readonly ref: RefObject<HTMLDivElement | null>;
  readonly onFocus: (event: FocusEvent<HTMLElement>) => void;
  readonly onBlur: (event: FocusEvent<HTMLElement>) => void;
}

/**
 * Moves the focus to a page that comes on screen, so that the keyboard and a screen reader go on
 * there: to where it was on that page before, else to its title.
 */
export function usePageFocus(isShown: boolean): PageFocus {
  const ref = useRef<HTMLDivElement>(null);
  const last = useRef<HTMLElement | null>(null);
  const wasShown = useRef(isShown); // the very first page leaves the focus to the browser
  useLayoutEffect(() => {
    const page = ref.current;
    const isNew = isShown && !wasShown.current;
    wasShown.current = isShown;
    if (!page || !isNew || page.contains(document.activeElement)) return undefined;
    const first = returnTo(last.current) ?? titleOf(page);
    first.focus({ preventScroll: true });
    return first === page ? focusTitleWhenThere(page) : undefined;
  }, [isShown]);
  const follow = useLostFocus(ref, isShown);
  const onFocus = (event: FocusEvent<HTMLElement>) => {
    if (event.target !== event.currentTarget) last.current = event.target;
    follow(event);
  };
  return { ref, onFocus, onBlur: follow };
}

/** Not to a text field: on a phone the keyboard would come up by itself. */
const returnTo = (element: HTMLElement | null) =>
  element?.isConnected && !element.matches('input, textarea') ? element : null;

function titleOf(page: HTMLElement): HTMLElement {
  const title = page.querySelector<HTMLElement>('h1, h2') ?? page;
  title.tabIndex = -1;
  return title;
}

/** A page that is still loading keeps the focus for its title, unless the learner takes it elsewhere. */
function focusTitleWhenThere(page: HTMLElement): () => void {
  const observer = new MutationObserver(() => {
    if (document.activeElement === page) titleOf(page).focus({ preventScroll: true });
    if (document.activeElement !== page) observer.disconnect();
  });
  observer.observe(page, { childList: true, subtree: true });
  return () => observer.disconnect();
}
