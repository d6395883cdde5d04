import { useEffect, useRef, type ReactNode } from 'react';

import { Button, type ButtonProps } from '../../../core/design/components/button';
import { classes } from '../../../core/design/components/classes';
import { MixedText } from '../../../core/design/components/mixed-text';
import { Verdict } from '../../../core/design/components/verdict';
import { scrollBehavior } from '../../../core/design/motion/scroll-behavior';
import { useText } from '../../../core/text/language';

import styles from './exercise.module.css';

/** Whether an answer was right, in a place kept free for it. What lies below the edge comes into view. */
export function AnswerFeedback({
  isRight,
  note,
  ask,
  action,
  brief = false,
}: {
  isRight: boolean | null;
  note?: string | null;
  /** Asks for the verdict. */
  ask?: ReactNode;
  /** Goes on from it. */
  action?: ReactNode;
  /** There is never a note. */
  brief?: boolean;
}) {
  const t = useText();
  const place = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (isRight === null) return;
    place.current?.scrollIntoView({ block: 'nearest', behavior: scrollBehavior() });
  }, [isRight]);
  return (
    <div ref={place} className={classes(styles.feedback, brief && styles.brief)}>
      <Verdict
        result={isRight === null ? null : isRight ? 'ok' : 'danger'}
        title={isRight ? t('Correct!', 'Tepat!') : t('Not quite', 'Belum tepat')}
        note={note && <MixedText text={note} />}
        ask={ask}
        action={action}
      />
    </div>
  );
}

/** Asks for the verdict or goes on from it. A field in which somebody types keeps the cursor. */
export const FeedbackButton = (props: ButtonProps) => (
  <div className={styles.firm}>
    <Button
      look="tonal"
      onMouseDown={(event) => {
        if (document.activeElement instanceof HTMLInputElement) event.preventDefault();
      }}
      {...props}
    />
  </div>
);
