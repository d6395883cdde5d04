import { useEffect, useRef, type FocusEvent, type RefObject } from 'react';

import { whenDrawn } from '../platform/when-drawn';

const rows = 'li, article, tr, [role=group]';
const reachable = 'button:not(:disabled), a[href], input:not(:disabled)';

/**
 * What has the focus may vanish with the press on it, as an accepted request does. A screen reader would
 * begin again at the top of the application: it goes on with the next row, else with the title above.
 */
export function useLostFocus(
  page: RefObject<HTMLElement | null>,
  isShown: boolean,
): (event: FocusEvent<HTMLElement>) => void {
  const focused = useRef<Element | null>(null);
  useEffect(() => {
    const shown = page.current;
    if (!shown || !isShown) return undefined;
    let stop = () => {};
    const observer = new MutationObserver((changes) => {
      const lost = focused.current;
      if (!lost || lost.isConnected) return;
      const change = changes.find(({ removedNodes }) =>
        [...removedNodes].some((node) => node.contains(lost)),
      );
      if (!change) return;
      focused.current = null;
      stop();
      // What stands there now may take the focus by itself.
      stop = whenDrawn(() => {
        if (document.activeElement === document.body) goOnFrom(change, shown);
      });
    });
    observer.observe(shown, { childList: true, subtree: true });
    return () => {
      stop();
      observer.disconnect();
    };
  }, [page, isShown]);
  return ({ target, type }) => (focused.current = type === 'focus' ? target : null);
}

function goOnFrom({ nextSibling, previousSibling, target }: MutationRecord, page: Element): void {
  const row = [nextSibling, previousSibling].find(
    (node): node is Element => node instanceof Element && node.isConnected && node.matches(rows),
  );
  const next = row?.querySelector<HTMLElement>(reachable) ?? titleAbove(target, page);
  next?.focus({ preventScroll: row === undefined });
}

/** The last one before that place, or the first where the place has gone too. */
function titleAbove(place: Node, page: Element): HTMLElement | undefined {
  const titles = [...page.querySelectorAll<HTMLElement>('h1, h2, h3')];
  const isAbove = (title: Node) =>
    title.compareDocumentPosition(place) === Node.DOCUMENT_POSITION_FOLLOWING;
  const title = titles.findLast(isAbove) ?? titles[0];
  if (title) title.tabIndex = -1;
  return title;
}
