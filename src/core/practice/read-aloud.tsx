import { useLayoutEffect, useRef, type ReactNode } from 'react';

import { whenDrawn } from '../platform/when-drawn';

import styles from './read-aloud.module.css';

/**
 * A question or an answer, which takes the focus when it comes and so is read aloud. A screen reader has one voice
 * for what has the focus: it is in one language. What else there is to hear stands beside it.
 */
export function ReadAloud({
  isNow,
  japanese,
  children,
}: {
  /** Its turn has come. */
  isNow: boolean;
  /** Said in place of what is seen. */
  japanese?: string;
  children: ReactNode;
}) {
  const said = useRef<HTMLDivElement>(null);
  // Before anything else looks for a place for a focus that was lost.
  useLayoutEffect(
    () => (isNow ? whenDrawn(() => said.current?.focus({ preventScroll: true })) : undefined),
    [isNow],
  );
  return (
    <div ref={said} tabIndex={-1} lang={japanese && 'ja'} className={styles.said}>
      {japanese === undefined ? (
        children
      ) : (
        <>
          {/* A block: in place of what had the focus, a screen reader takes a mere text for what it has said. */}
          <p className="visually-hidden">{withGapsSaid(japanese)}</p>
          <div aria-hidden="true">{children}</div>
        </>
      )}
    </div>
  );
}

/** As a teacher reads them out: a voice passes signs by. */
const withGapsSaid = (text: string) =>
  text.replace(/[＿_]+/g, '、なになに、').replace(/[～〜]/g, 'なになに');
