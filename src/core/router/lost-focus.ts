import { useEffect, useRef, type FocusEvent, type RefObject } from 'react';

import { whenDrawn } from '../platform/when-drawn';

const rows = 'li, article, tr, [role=group]';
const reachable = 'button:not(:disabled), a[href], input:not(:disabled)';

/**
 * What has the focus may vanish or rest with the press on it, as an accepted request does. A screen reader would
 * begin again at the top of the application: it goes on with the next row, else with the title of what has
 * come instead, such as a result, else with the title above.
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
      // What stands there now may take the focus by itself, and a question that was answered still have it.
      const goOn = () => {
        const { activeElement } = document;
        if (activeElement === document.body) return goOnFrom(change, changes, shown);
        if (shown.contains(activeElement) || !activeElement?.closest('dialog')) return;
        const again = () => (stop = whenDrawn(goOn));
        activeElement.addEventListener('blur', again, { once: true });
        stop = () => activeElement.removeEventListener('blur', again);
      };
      stop = whenDrawn(goOn);
    });
    observer.observe(shown, { childList: true, subtree: true });
    return () => {
      stop();
      observer.disconnect();
    };
  }, [page, isShown]);
  return ({ target, type, relatedTarget }) => {
    // A question over the page gives the focus back, but its answer may take away what had it.
    const isAsked = relatedTarget instanceof Element && relatedTarget.closest('dialog') !== null;
    focused.current = type === 'focus' || isAsked ? target : null;
    if (type !== 'blur' || !target.matches(':disabled')) return;
    whenDrawn(() => {
      if (document.activeElement === document.body) goOnBeside(target, page.current);
    });
  };
}

/** What was pressed has nothing more to do, as "Next" on the last page. */
function goOnBeside(rested: HTMLElement, page: Element | null): void {
  const { parentElement: target, previousSibling } = rested;
  if (!target || !page) return;
  const beside = target.querySelector<HTMLElement>(':scope > button:not(:disabled)');
  (beside ?? titleFor({ target, previousSibling }, [], page))?.focus({ preventScroll: true });
}

function goOnFrom(change: MutationRecord, changes: readonly MutationRecord[], page: Element): void {
  const row = [change.nextSibling, change.previousSibling].find(
    (node): node is Element => node instanceof Element && node.isConnected && node.matches(rows),
  );
  const come = changes.flatMap(({ addedNodes }) => [...addedNodes]);
  const next = row?.querySelector<HTMLElement>(reachable) ?? titleFor(change, come, page);
  next?.focus({ preventScroll: row === undefined });
  // Another page in place of a long one would else be seen from its middle.
  if (next?.matches('h1') && come.some((node) => node.contains(next))) page.scrollTo(0, 0);
}

/** What has come may stand far from what has gone. Where that place has gone too, it is the page's first title. */
function titleFor(
  { target, previousSibling }: Pick<MutationRecord, 'target' | 'previousSibling'>,
  come: readonly Node[],
  page: Element,
): HTMLElement | undefined {
  const titles = [...page.querySelectorAll<HTMLElement>('h1, h2, h3')];
  const place = new Range();
  place.setStart(target, 0);
  if (previousSibling?.parentNode === target) place.setStartAfter(previousSibling);
  const isNew = (title: Node) => come.some((node) => node.contains(title));
  const isAbove = (title: Node) => target.isConnected && place.comparePoint(title, 0) < 0;
  const title = titles.find(isNew) ?? titles.findLast(isAbove) ?? titles[0];
  if (title) title.tabIndex = -1;
  return title;
}
