import { useLayoutEffect, useRef, type RefObject } from 'react';

import { travel } from '../../../core/design/motion/travel';
import { usePageShown } from '../../../core/router/context';
import { goOnAt } from '../../../core/router/go-on-at';

/** How far down a node comes to rest, from 0 at the upper edge to 1 at the lower one. */
const usualRest = 0.62;
const aboveSheet = 0.25;

/** Brings a node of the path into view. */
function scrollToPathNode(
  path: HTMLElement | null,
  index: number,
  isAnimated: boolean,
  rest = usualRest,
): void {
  const [node, page] = placesOf(path, index);
  if (!node || !page) return;
  const distance = () => {
    const [own, frame] = [node.getBoundingClientRect(), page.getBoundingClientRect()];
    return own.top - frame.top - (frame.height - own.height) * rest;
  };
  if (isAnimated) travel(page, distance);
  else page.scrollBy({ top: distance(), behavior: 'instant' });
}

/** Where the learner has asked for it. */
export function jumpToPathNode(path: HTMLElement | null, index: number): void {
  scrollToPathNode(path, index, true);
  goOnAt(placesOf(path, index)[0]?.querySelector('button'));
}

/** A sheet about the node covers the lower part of the page: it moves up if it would be below it. */
export function keepAboveSheet(path: HTMLElement | null, index: number): void {
  const [node, page] = placesOf(path, index);
  if (!node || !page) return;
  const frame = page.getBoundingClientRect();
  const isCovered = node.getBoundingClientRect().bottom > frame.top + frame.height * 0.38;
  if (isCovered) scrollToPathNode(path, index, true, aboveSheet);
}

const placesOf = (path: HTMLElement | null, index: number) =>
  [path?.querySelector(`[data-node="${index}"]`), path?.closest('.page')] as const;

/** Once for each track that is shown, also when the learner returns to it. */
export function useJumpOnTrackShown(
  path: RefObject<HTMLElement | null>,
  track: string | null,
  spot: number,
): void {
  const last = useRef<string | null>(null);
  const isShown = usePageShown(); // a page out of sight has no height yet
  useLayoutEffect(() => {
    if (!isShown || track === last.current) return;
    last.current = spot < 0 ? null : track;
    if (spot >= 0) scrollToPathNode(path.current, spot, false);
  }, [path, track, spot, isShown]);
}
