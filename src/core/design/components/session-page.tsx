import { useEffect, useLayoutEffect, useRef, type ReactNode } from 'react';

import { whenDrawn } from '../../platform/when-drawn';
import { useScreenAwake } from '../../senses/screen-awake';
import { useScope } from '../../state/react';
import { useText } from '../../text/language';
import { closeIcon } from '../icons/catalogue';
import { noticeProvider } from '../overlay/notices';
import { IconButton } from './button';
import { classes } from './classes';
import { ProgressBar } from './progress-bar';

import styles from './session-page.module.css';

/**
 * The frame of lessons, reviews and tests: nothing leads away but the way out, what the learner
 * presses next stays under the thumb, and the screen stays on.
 */
export function SessionPage({
  title,
  turn,
  progress,
  progressLabel,
  onClose,
  closeLabel,
  leading,
  trailing,
  footer,
  ownsScroll = false,
  children,
}: {
  title: string;
  /** Tells questions apart that come under the same title. */
  turn?: string | undefined;
  /** The share that is done, from 0 to 1. */
  progress?: number | undefined;
  /** How far it is, read aloud. */
  progressLabel?: string;
  onClose: () => void;
  /** What the way out is called, where "Close" would not do. */
  closeLabel?: string;
  /** Stands beside the title, such as the mascot. */
  leading?: ReactNode;
  trailing?: ReactNode;
  footer?: ReactNode;
  /** The content reaches all edges and scrolls by itself. */
  ownsScroll?: boolean;
  children: ReactNode;
}) {
  const t = useText();
  useScreenAwake();
  const scope = useScope();
  useEffect(() => () => scope.control(noticeProvider).clearUpperEdge(), [scope]);
  const page = useRef<HTMLDivElement>(null);
  const body = useRef<HTMLElement>(null);
  const heading = useRef<HTMLHeadingElement>(null);
  // Another title or another place is another question, step or result: it begins at its top.
  useLayoutEffect(() => {
    page.current?.scrollTo(0, 0);
    body.current?.scrollTo(0, 0);
  }, [title, progress]);
  // What had the focus has gone with it, or led to it: the keyboard and a screen reader go on from the title.
  useEffect(
    () =>
      whenDrawn(() => {
        if (document.activeElement?.matches('body, footer button'))
          heading.current?.focus({ preventScroll: true });
      }),
    [title, turn],
  );
  return (
    <div ref={page} className={styles.page}>
      <header className={styles.header}>
        <IconButton icon={closeIcon} label={closeLabel ?? t('Close', 'Tutup')} onTap={onClose} />
        {leading}
        <div className={styles.middle}>
          <h1 ref={heading} tabIndex={-1}>
            {title}
          </h1>
          {progress !== undefined && (
            <ProgressBar
              value={progress}
              size="session"
              label={progressLabel ?? t('Progress', 'Progres')}
            />
          )}
        </div>
        {trailing}
      </header>
      <main ref={body} className={classes(styles.body, ownsScroll && styles.bare)}>
        {children}
      </main>
      {footer && <footer className={styles.footer}>{footer}</footer>}
    </div>
  );
}
