import { Fragment, type ReactNode } from 'react';

import { Pill } from '../../../core/design/components/badges';
import { SurfaceCard, Card } from '../../../core/design/components/card';
import { CardHeader } from '../../../core/design/components/card-header';
import { ProgressBar } from '../../../core/design/components/progress-bar';
import { percentFromFraction } from '../../../core/design/components/score';
import {
  graphicEqIcon,
  translateIcon,
  trophyIcon,
  wandStarsIcon,
} from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import {
  PracticeSummaryActions,
  PracticeSummaryPanel,
} from '../../../core/practice/practice-summary-panel';
import { counted } from '../../../core/text/format';
import { useText } from '../../../core/text/language';
import type { TranslationAnswerToken, TranslationCheckResult } from '../data/translation';
import { AttemptComparisonCard } from './attempt-comparison-card';
import { scoreDeltaPoints, type TranslationEditorState } from './editor-state';

import styles from './editor.module.css';

/** The learner's own words with their marks, then how well they did. */
export function TranslationResultPanel({
  check,
  state,
  isGuest,
  extraActions,
  onRetry,
}: {
  check: TranslationCheckResult;
  state: TranslationEditorState;
  isGuest: boolean;
  extraActions: ReactNode;
  onRetry: () => void;
}) {
  const delta = scoreDeltaPoints(state);
  return (
    <>
      <AnswerComparison check={check} />
      <div>
        <PracticeSummaryPanel
          fraction={check.score}
          xp={check.persisted ? check.xpEarned : null}
          streakDays={check.streak}
          guest={isGuest}
          details={<ScoreNotes check={check} />}
        >
          <div className={styles.details}>
            <ScoreDetails check={check} />
            {delta !== null && (
              <AttemptComparisonCard delta={delta} previous={state.previousText} />
            )}
          </div>
          <PracticeSummaryActions look="line" onRetry={onRetry}>
            {extraActions}
          </PracticeSummaryActions>
        </PracticeSummaryPanel>
      </div>
    </>
  );
}

function AnswerComparison({ check: { userParagraphs } }: { check: TranslationCheckResult }) {
  const t = useText();
  const count = comparedWordCount(userParagraphs);
  return (
    <SurfaceCard>
      <CardHeader title={t('Your answer', 'Jawabanmu')} caption="訳文" />
      <p className={styles.caption}>
        {t(
          `${counted(count, 'word')} compared with the reference`,
          `${count} kata dibandingkan dengan referensi`,
        )}
      </p>
      <div className={styles.answer} lang="ja">
        {userParagraphs.map(({ tokens }, index) => (
          <p key={index}>
            {tokens.map((token, place) => (
              <Fragment key={place}>
                {isApart(tokens[place - 1], token) && ' '}
                <AnswerTokenView token={token} />
              </Fragment>
            ))}
          </p>
        ))}
      </div>
      <ComparisonLegend />
    </SurfaceCard>
  );
}

/** The words come without the blanks between them, which romaji cannot be read without. */
const isApart = (before: TranslationAnswerToken | undefined, { text }: TranslationAnswerToken) =>
  /[\p{Script=Latin}.,!?]$/u.test(before?.text ?? '') && /^\p{Script=Latin}/u.test(text);

const comparedWordCount = (paragraphs: TranslationCheckResult['userParagraphs']): number =>
  paragraphs.flatMap(({ tokens }) => tokens.filter((one) => !one.isPunctuation)).length;

function ComparisonLegend() {
  const t = useText();
  return (
    <p className={styles.legend}>
      <span>
        <span className={styles.matchMark} aria-hidden="true" />
        {t('Matches the reference', 'Cocok dengan referensi')}
      </span>
      <span>
        <span className={styles.otherMark} aria-hidden="true" />
        {t('Not used in the reference', 'Tidak dipakai referensi')}
      </span>
    </p>
  );
}

function AnswerTokenView({
  token: { text, correct, isPunctuation },
}: {
  token: TranslationAnswerToken;
}) {
  const t = useText();
  if (isPunctuation) return text;
  if (correct) return <span className={styles.match}>{text}</span>;
  return (
    <span className={styles.other}>
      {text}
      <span className="visually-hidden">
        {t(", which the reference doesn't use", ', tidak dipakai referensi')}
      </span>
    </span>
  );
}

function ScoreDetails({ check }: { check: TranslationCheckResult }) {
  const t = useText();
  const { phoneticScore, kanjiCoverage } = check;
  return (
    <div className={styles.metrics}>
      {phoneticScore !== null && (
        <MetricCard
          icon={graphicEqIcon}
          label={t('Phonetic match', 'Kecocokan fonetik')}
          value={phoneticScore}
        />
      )}
      {kanjiCoverage !== null && (
        <MetricCard
          icon={translateIcon}
          label={t('Kanji coverage', 'Cakupan kanji')}
          value={kanjiCoverage}
        />
      )}
    </div>
  );
}

function ScoreNotes({ check }: { check: TranslationCheckResult }) {
  const t = useText();
  return (
    <>
      <BestAndAttemptsRow check={check} />
      <p className={styles.caption}>
        {t(
          'This score compares your wording with one reference translation.',
          'Skor ini membandingkan pilihan katamu dengan satu terjemahan referensi.',
        )}
      </p>
    </>
  );
}

function BestAndAttemptsRow({ check }: { check: TranslationCheckResult }) {
  const t = useText();
  const { bestScore, attemptCount, referenceSeen } = check;
  const isNewBest = check.isNewBest && !referenceSeen;
  const best = bestScore === null ? null : percentFromFraction(bestScore);
  return (
    <p className={styles.best}>
      {isNewBest && (
        <Pill tone="spark" icon={wandStarsIcon}>
          {t('New best', 'Rekor baru')}
        </Pill>
      )}
      {best !== null && (
        <Pill tone="muted" icon={trophyIcon}>
          {t(`Best ${best}%`, `Terbaik ${best}%`)}
        </Pill>
      )}
      {!!attemptCount && (
        <span className={styles.caption}>
          {t(counted(attemptCount, 'attempt'), `${attemptCount} percobaan`)}
        </span>
      )}
    </p>
  );
}

function MetricCard({ icon, label, value }: { icon: IconSource; label: string; value: number }) {
  return (
    <Card>
      <p className={styles.metric}>
        <Icon of={icon} size={18} />
        <span className={styles.metricLabel}>{label}</span>
        <strong>{percentFromFraction(value)}%</strong>
      </p>
      <ProgressBar value={value} label={label} />
    </Card>
  );
}
