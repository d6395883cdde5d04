import { useEffect, useState, type RefObject } from 'react';

import { scrollBehavior } from '../../../core/design/motion/scroll-behavior';
import { usePageShown } from '../../../core/router/context';
import { goOnAt } from '../../../core/router/go-on-at';

interface ReadingPosition {
  /** The share that is read, from 0 to 1 in whole hundredths. */
  readonly readFraction: number;
  /** The section that is being read; -1 above the first. */
  readonly currentSection: number;
}

/** A section is being read once its heading has come up to here, in pixels below the upper edge. */
const readingLine = 80;
/** Where a section comes to rest that was jumped to: below the header of the page. */
const restingLine = 68;

function readingPosition(
  { scrollTop, scrollHeight, clientHeight }: Element,
  tops: readonly number[],
): ReadingPosition {
  const end = scrollHeight - clientHeight;
  const readFraction = end <= 0 ? 1 : Math.min(Math.max(scrollTop / end, 0), 1);
  // The last sections may be too short to come up to the line: at the end, what can be seen counts.
  const line = scrollTop >= end - 1 ? Math.max(readingLine, clientHeight - 1) : readingLine;
  return {
    readFraction: Math.round(readFraction * 100) / 100,
    currentSection: tops.findLastIndex((top) => top <= line),
  };
}

/** Follows the reader through the sections of a document. */
export function useReadingPosition(
  document: RefObject<HTMLElement | null>,
): readonly [ReadingPosition, (section: number) => void] {
  const [position, setPosition] = useState<ReadingPosition>({
    readFraction: 0,
    currentSection: -1,
  });
  const isShown = usePageShown(); // a page out of sight has no height
  useEffect(() => {
    const page = document.current?.closest('.page');
    if (!isShown || !page) return undefined;
    const updateReadingPosition = () => {
      const next = readingPosition(page, sectionTops(document.current, page));
      setPosition((last) =>
        last.readFraction === next.readFraction && last.currentSection === next.currentSection
          ? last
          : next,
      );
    };
    const sizes = new ResizeObserver(updateReadingPosition);
    sizes.observe(page);
    if (document.current) sizes.observe(document.current);
    page.addEventListener('scroll', updateReadingPosition, { passive: true });
    return () => {
      sizes.disconnect();
      page.removeEventListener('scroll', updateReadingPosition);
    };
  }, [document, isShown]);
  const scrollToDocSection = (section: number) => {
    const page = document.current?.closest('.page');
    if (!page) return;
    const { [section]: top = restingLine } = sectionTops(document.current, page);
    page.scrollBy({ top: top - restingLine, behavior: scrollBehavior() });
    goOnAt(document.current?.querySelector(`[data-section="${section}"] h2`));
  };
  return [position, scrollToDocSection];
}

const sectionTops = (document: Element | null, page: Element): readonly number[] =>
  [...(document?.querySelectorAll('[data-section]') ?? [])].map(
    (section) => section.getBoundingClientRect().top - page.getBoundingClientRect().top,
  );
