import type { ReactNode } from 'react';

import { Button } from '../../../core/design/components/button';
import { SurfaceCard } from '../../../core/design/components/card';
import { CardHeader } from '../../../core/design/components/card-header';
import { MixedText } from '../../../core/design/components/mixed-text';
import { refreshIcon } from '../../../core/design/icons/catalogue';
import { useText } from '../../../core/text/language';

import styles from './exercise.module.css';

/** The question on its sheet, and what answers it below, under the thumb. */
export const Exercise = ({
  title,
  score,
  prompt,
  question,
  children,
}: {
  title: string;
  /** How far the learner is, or how many answers were right. */
  score?: string;
  prompt?: string | null;
  question?: ReactNode;
  children?: ReactNode;
}) => (
  <section className={styles.exercise}>
    <SurfaceCard>
      <div className={styles.question}>
        <div className={score ? undefined : styles.centred}>
          <CardHeader title={title} trailing={score} />
          {prompt && (
            <p className={styles.prompt}>
              <MixedText text={prompt} />
            </p>
          )}
        </div>
        {question}
      </div>
    </SurfaceCard>
    {children}
  </section>
);

/** A Japanese line with what plays it. Where another one follows, it is read aloud. */
export const SpokenLine = ({ play, children }: { play: ReactNode; children: ReactNode }) => (
  <div className={styles.spoken}>
    <div aria-live="polite">{children}</div>
    {play}
  </div>
);

/** What the questions came to. */
export function ExerciseEnd({ result, onAgain }: { result: string; onAgain?: () => void }) {
  const t = useText();
  return (
    <div className={styles.end}>
      <p>{result}</p>
      {onAgain && (
        <Button look="plain" icon={refreshIcon} onTap={onAgain}>
          {t('Try again', 'Ulangi')}
        </Button>
      )}
    </div>
  );
}
