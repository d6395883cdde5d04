import { percentOfScoreTotal } from '../../core/design/components/score';
import { ScoreDial } from '../../core/design/components/score-ring';
import { AnimatedSeal } from '../../core/design/components/seal';
import { StatTile } from '../../core/design/components/stat-tile';
import { StudySheet } from '../../core/design/components/study-sheet';
import { GuidedOnly } from '../../core/design/density';
import { lockOpenIcon, speedIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { useText } from '../../core/text/language';
import { AnswerReviewCard } from './answer-review-card';
import { hasPartialCredit, totalCredit } from './credit';
import type { AssessmentOutcome, AttemptResult } from './data/assessment-outcome';
import type { AssessmentAnswers, AssessmentPaper } from './data/assessment-paper';

import styles from './assessment.module.css';

/** How an attempt went, what it has opened, and each answer again. */
export function AssessmentResultView({
  paper,
  answers,
  outcome,
}: {
  /** Null when the result has come late, to a device that had no room to keep it. */
  paper: AssessmentPaper | null;
  answers: AssessmentAnswers;
  outcome: AssessmentOutcome;
}) {
  const { result, newlyUnlocked } = outcome;
  const t = useText();
  return (
    <div className={styles.results}>
      <ResultSheet result={result} passingScore={paper?.passingScore} />
      <AssessmentResultStats outcome={outcome} />
      <TimingLine timing={result.timing} />
      {newlyUnlocked.length > 0 && (
        <section className={styles.unlocked}>
          <h2 className={styles.label}>
            <Icon of={lockOpenIcon} size={16} />
            {t('Unlocked', 'Terbuka')}
          </h2>
          {newlyUnlocked.map(({ ref, title }) => (
            <p key={ref}>{title}</p>
          ))}
        </section>
      )}
      {result.breakdown.length > 0 && (
        <section className={styles.review}>
          <h2 className={styles.subtitle}>{t('Review answers', 'Tinjau jawaban')}</h2>
          {result.breakdown.map((item, at) => (
            <AnswerReviewCard
              key={item.questionId}
              number={at + 1}
              item={item}
              answer={answers.get(item.questionId) ?? null}
              question={paper?.questions.find(({ id }) => id === item.questionId) ?? null}
            />
          ))}
        </section>
      )}
    </div>
  );
}

function ResultSheet({
  result,
  passingScore,
}: {
  result: AttemptResult;
  passingScore: number | undefined;
}) {
  const { passed, correctCount, gradableCount, totalCount } = result;
  const t = useText();
  const score = result.score ?? 0;
  return (
    <StudySheet edge={passed ? 'spark' : undefined}>
      {passed && (
        <span className={styles.seal}>
          <AnimatedSeal glyph="合" size="medium" />
        </span>
      )}
      <ScoreDial
        percent={percentOfScoreTotal(gradableCount, totalCredit(result))}
        correct={correctCount}
        total={Math.max(totalCount, gradableCount)}
        label={t(`Score ${score} percent`, `Skor ${score} persen`)}
        mark={passingScore}
      >
        <h2 className={styles.result}>
          {passed ? t('Passed', 'Lulus') : t('Not passed yet', 'Belum lulus')}
        </h2>
      </ScoreDial>
      {hasPartialCredit(result) && (
        <GuidedOnly>
          <p className={styles.text}>
            {t(
              'The percentage counts partly right answers. The tally beside it counts only the fully right ones.',
              'Persentase ikut menghitung jawaban yang benar sebagian. Angka di sebelahnya hanya menghitung yang benar penuh.',
            )}
          </p>
        </GuidedOnly>
      )}
    </StudySheet>
  );
}

function AssessmentResultStats({ outcome: { xpAwarded, streak } }: { outcome: AssessmentOutcome }) {
  const t = useText();
  const days = streak?.incrementedToday ? streak.current : null;
  if (xpAwarded <= 0 && days === null) return null;
  const tile = { size: 'small', align: 'center', tone: 'spark' } as const;
  return (
    <div className={styles.stats}>
      {xpAwarded > 0 && (
        <StatTile {...tile} value={xpAwarded} countUp label={t('XP earned', 'XP didapat')} />
      )}
      {days !== null && (
        <StatTile
          {...tile}
          value={days}
          unit={t(days === 1 ? 'day' : 'days', 'hari')}
          label="Streak"
        />
      )}
    </div>
  );
}

function TimingLine({ timing }: Pick<AttemptResult, 'timing'>) {
  const t = useText();
  if (!timing) return null;
  const seconds = Math.trunc(timing.average / 1000);
  const share = `${timing.withinLimitCount}/${timing.questionCount}`;
  return (
    <p className={styles.timing}>
      <Icon of={speedIcon} size={16} />
      {t(
        `Average ${seconds}s per question, ${share} inside the time limit`,
        `Rata-rata ${seconds} detik per soal, ${share} dalam batas waktu`,
      )}
    </p>
  );
}
