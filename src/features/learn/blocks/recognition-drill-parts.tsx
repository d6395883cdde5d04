import { Pill } from '../../../core/design/components/badges';
import { CardHeader } from '../../../core/design/components/card-header';
import { PercentText } from '../../../core/design/components/numbers';
import { ProgressBar } from '../../../core/design/components/progress-bar';
import { checkCircleIcon, lockIcon, refreshIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import type { KanaEntry } from '../../../core/text/kana-table';
import { useText } from '../../../core/text/language';
import { CardFan } from './card-fan';
import type { ExerciseRun } from './exercise-run';
import type { LessonBlockViewProps } from './lesson-block-context';

import styles from './recognition-drill.module.css';

export function DrillHeader({ block }: Pick<LessonBlockViewProps<'KanaDrillBlock'>, 'block'>) {
  const t = useText();
  const { title, passAccuracy } = block;
  return (
    <div className={styles.header}>
      <CardHeader
        title={title ?? t('Recognition drill', 'Latihan mengenal huruf')}
        trailing={
          passAccuracy > 0 && (
            <Pill tone="warn" icon={lockIcon}>
              {t(
                `Need ${passAccuracy}% to continue`,
                `Butuh akurasi ${passAccuracy}% untuk lanjut`,
              )}
            </Pill>
          )
        }
      />
    </div>
  );
}

export function DrillIntro({ pool, count }: { pool: readonly KanaEntry[]; count: number }) {
  const t = useText();
  return (
    <>
      <CardFan cards={pool.map(({ kana }) => kana)} />
      <p>
        {t(
          `Answer ${count} quick questions about the characters above.`,
          `Jawab ${count} soal singkat tentang huruf di atas.`,
        )}
      </p>
    </>
  );
}

export function DrillProgress({ run, count }: { run: ExerciseRun<string>; count: number }) {
  const t = useText();
  const answered = run.index + (run.isRight === null ? 0 : 1);
  return (
    <div className={styles.progress}>
      <ProgressBar value={answered / count} size="tile" label={t('Progress', 'Progres')} />
      <p>
        <strong>{run.inARow}</strong> {t('In a row', 'Berturut-turut')}
      </p>
    </div>
  );
}

export function RecognitionDrillResult({
  accuracy,
  passAccuracy,
}: {
  accuracy: number;
  passAccuracy: number;
}) {
  const t = useText();
  const isPassed = accuracy >= passAccuracy;
  return (
    <div className={isPassed ? styles.passed : styles.missed}>
      <Icon of={isPassed ? checkCircleIcon : refreshIcon} size={36} />
      <p className={styles.accuracy}>
        <PercentText value={accuracy} />
        <span>{t('Accuracy', 'Akurasi')}</span>
      </p>
      {passAccuracy > 0 && (
        <p>
          {isPassed
            ? t('Passed. You can move on.', 'Lulus. Kamu bisa lanjut.')
            : t(
                `Not ${passAccuracy}% yet. Try again.`,
                `Belum mencapai ${passAccuracy}%. Coba lagi.`,
              )}
        </p>
      )}
    </div>
  );
}
