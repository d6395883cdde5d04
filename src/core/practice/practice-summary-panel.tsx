import type { ReactNode } from 'react';

import { Button } from '../design/components/button';
import { Card } from '../design/components/card';
import { ComesIntoSight } from '../design/components/in-sight';
import { percentFromFraction } from '../design/components/score';
import { StatTile } from '../design/components/stat-tile';
import { refreshIcon } from '../design/icons/catalogue';
import type { Duration } from '../records/time';
import { useText } from '../text/language';
import { GuestResultNotice } from './guest-notices';
import { PracticeScoreCard } from './practice-score-card';
import type { PracticeSessionState } from './practice-session';
import { correctResultCount, practiceElapsed, practiceScorePercent } from './session-figures';
import { elapsedText, type SessionCountUnit } from './summary-copy';

import styles from './practice-summary-panel.module.css';

export interface PracticeSummaryProps {
  /** The score, from 0 to 1; null while the server has judged no answer. */
  readonly fraction: number | null;
  readonly correctCount?: number | null;
  readonly totalCount?: number | null;
  readonly unit?: SessionCountUnit;
  readonly xp?: number | null;
  readonly streakDays?: number | null;
  readonly elapsed?: Duration | null;
  /** Nothing was kept: neither XP nor streak are shown, but the way to sign in. */
  readonly guest: boolean;
  readonly onSignIn?: () => void;
  /** Missing where the ways on stand elsewhere: in the footer, or below what is to be looked at. */
  readonly onRetry?: () => void;
  readonly onHome?: () => void;
  readonly extraActions?: ReactNode;
  /** Beside the score, which is then smaller. */
  readonly details?: ReactNode;
  /** It follows what was practised, which may be long: then the page goes to the score. */
  readonly isBelow?: boolean;
  /** Below all of it, such as what went wrong. */
  readonly children?: ReactNode;
}

/** `<PracticeSummaryPanel {...sessionFigures(session)} ...>`; what the server counted goes over it. */
export const sessionFigures = (session: PracticeSessionState) => ({
  fraction: (practiceScorePercent(session) ?? 0) / 100,
  correctCount: correctResultCount(session),
  totalCount: session.items.length,
  elapsed: session.endedAt && practiceElapsed(session, session.endedAt),
});

/** How a session went, and what comes next. */
export function PracticeSummaryPanel(props: PracticeSummaryProps) {
  const { guest, correctCount = null, totalCount = null, unit = 'item' } = props;
  const t = useText();
  const hasCounts = correctCount !== null && totalCount !== null;
  const score = props.fraction !== null && (
    <PracticeScoreCard
      percent={percentFromFraction(props.fraction)}
      tally={hasCounts ? { correct: correctCount, total: totalCount, unit } : null}
      details={props.details}
    />
  );
  const outcome = (
    <>
      {props.isBelow ? <ComesIntoSight>{score}</ComesIntoSight> : score}
      <PracticeStatsStrip
        xp={guest ? null : (props.xp ?? null)}
        streakDays={guest ? null : (props.streakDays ?? null)}
        elapsed={props.elapsed ?? null}
      />
      {guest && (
        <div className={styles.guest}>
          <GuestResultNotice onSignIn={props.onSignIn} />
        </div>
      )}
    </>
  );
  if (!props.onRetry) {
    return (
      <>
        {outcome}
        {props.children}
      </>
    );
  }
  return (
    <div className={styles.panel}>
      <div>{outcome}</div>
      <PracticeSummaryActions onRetry={props.onRetry}>
        {props.extraActions}
        {props.onHome && (
          <Button wide look="plain" onTap={props.onHome}>
            {t('Home', 'Beranda')}
          </Button>
        )}
      </PracticeSummaryActions>
      <div>{props.children}</div>
    </div>
  );
}

/** What can be done after a session. */
export function PracticeSummaryActions({
  look,
  onRetry,
  children,
}: {
  /** `line` where the main way on stands in the footer. */
  look?: 'line';
  onRetry: () => void;
  children?: ReactNode;
}) {
  const t = useText();
  return (
    <div className={styles.actions}>
      <Button wide icon={refreshIcon} {...(look && { look })} onTap={onRetry}>
        {t('Try again', 'Coba lagi')}
      </Button>
      {children}
    </div>
  );
}

/** The same as a footer, so that what went wrong follows the score at once. */
export function PracticeSummaryBar({
  onRetry,
  onHome,
}: {
  onRetry: () => void;
  onHome: () => void;
}) {
  const t = useText();
  return (
    <div className={styles.bar}>
      <Button look="line" onTap={onHome}>
        {t('Home', 'Beranda')}
      </Button>
      <Button icon={refreshIcon} onTap={onRetry}>
        {t('Try again', 'Coba lagi')}
      </Button>
    </div>
  );
}

function PracticeStatsStrip({
  xp,
  streakDays,
  elapsed,
}: {
  xp: number | null;
  streakDays: number | null;
  elapsed: Duration | null;
}) {
  const t = useText();
  if (xp === null && streakDays === null && !elapsed) return null; // also for no time at all
  const tile = { size: 'small', align: 'center' } as const;
  return (
    <div className={styles.strip}>
      <Card>
        <div className={styles.stats}>
          {xp !== null && (
            <StatTile
              {...tile}
              tone="spark"
              value={xp}
              countUp
              label={t('XP earned', 'XP didapat')}
            />
          )}
          {streakDays !== null && (
            <StatTile
              {...tile}
              tone="spark"
              valueText={t(`${streakDays}d`, `${streakDays}h`)}
              label="Streak"
            />
          )}
          {!!elapsed && (
            <StatTile
              {...tile}
              tone="muted"
              valueText={t(elapsedText(elapsed))}
              label={t('Time', 'Waktu')}
            />
          )}
        </div>
      </Card>
    </div>
  );
}
