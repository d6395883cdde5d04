import type { ReactNode } from 'react';

import { StaysInSight } from '../design/components/in-sight';
import { SessionPage } from '../design/components/session-page';
import { SkeletonBlock, SkeletonLine, SkeletonShimmer } from '../design/components/skeleton';
import { useLeaveQuestion } from '../design/overlay/ask';
import type { PracticePhase } from '../models/lesson';
import type { ApiFailure } from '../network/failure';
import type { Time } from '../records/time';
import { BackHandlerScope } from '../router/back-handlers';
import { useText, type Both } from '../text/language';
import { DeadlineCountdown } from './deadline-countdown';
import { LiveRegion } from './live-region';
import type {
  PracticeRecovery,
  PracticeSessionState,
  PracticeStatusShape,
  SessionDeadline,
} from './practice-session';
import { PracticeStatusSlot } from './practice-status-notice';
import { practiceHasProgressAtRisk } from './session-figures';

import styles from './practice-frame.module.css';

/** What the frame shows of a session. A practice without one gives it by itself. */
interface FramedSession {
  readonly phase: PracticePhase;
  readonly index?: number;
  /** Without items there is no progress, and the title stands alone. */
  readonly total?: number;
  readonly status?: PracticeStatusShape | null;
  /** Shown where there is no status for it; else it may say how long to wait. */
  readonly failure?: ApiFailure | null;
  readonly deadline?: SessionDeadline | null;
  /** Asks before the learner leaves. */
  readonly confirmLeave?: boolean;
  /** Read aloud as soon as it is there, such as "Correct!". Null until the next result. */
  readonly announcement?: string | null;
}

export interface PracticeFrameProps extends FramedSession {
  /** Tells the showings of an item apart that is asked again. */
  readonly turn?: string | undefined;
  /** What is practised. While items are asked their count stands in its place. */
  readonly title: string;
  readonly onRecovery: (recovery: PracticeRecovery) => void;
  /** The server's time. */
  readonly clock?: () => Time;
  readonly onDeadlinePassed?: () => void;
  /** The next press, under the thumb. */
  readonly footer?: ReactNode;
  readonly onExit: () => void;
  /** What becomes of the answers then; else those that are not saved are lost. */
  readonly whenLeft?: Both;
  readonly children: ReactNode;
}

/** A verdict stands until its question is over, also while answers are sent: else it might be read again. */
export function framedSession(
  session: PracticeSessionState,
  verdict: string | null = null,
): FramedSession {
  const isAsking = ['running', 'feedback', 'submitting'].includes(session.phase);
  return {
    phase: session.phase,
    index: session.index,
    total: isAsking ? session.items.length : 0,
    status: session.status?.placement === 'inline' ? session.status : null,
    failure: session.status?.placement === 'screen' ? null : session.failure,
    deadline: isAsking ? session.deadline : null,
    confirmLeave: practiceHasProgressAtRisk(session),
    announcement: isAsking ? verdict : null,
  };
}

/** The page around every practice: `<PracticeFrame {...framedSession(session)} ...>`. */
export function PracticeFrame(props: PracticeFrameProps) {
  const { phase, index = 0, total = 0, status = null, deadline, clock } = props;
  const t = useText();
  const exitPracticeSession = useExit(props);
  const position = Math.min(index + 1, total);
  const isLoading = phase === 'loading';
  return (
    <SessionPage
      title={total > 0 ? t(`${position} of ${total}`, `${position} dari ${total}`) : props.title}
      turn={props.turn}
      progress={total > 0 ? position / total : undefined}
      closeLabel={t('Leave this session?', 'Keluar dari sesi ini?')}
      onClose={exitPracticeSession}
      trailing={
        deadline &&
        clock && (
          <DeadlineCountdown deadline={deadline} clock={clock} onExpired={props.onDeadlinePassed} />
        )
      }
      footer={props.footer}
    >
      <BackHandlerScope onBack={exitPracticeSession} />
      <LiveRegion text={props.announcement ?? null} />
      {isLoading && <LoadingSkeleton />}
      {/* Hidden, not taken away: what the learner has typed is still there if nothing comes. */}
      <div hidden={isLoading} className={styles.content}>
        <StaysInSight>
          <PracticeStatusSlot
            shape={status}
            failure={props.failure ?? null}
            onRecovery={props.onRecovery}
          />
        </StaysInSight>
        {props.children}
      </div>
    </SessionPage>
  );
}

/** While its question is open, another press changes nothing. */
function useExit({ confirmLeave, onExit, whenLeft }: PracticeFrameProps): () => void {
  const askLeavePracticeSession = useLeaveQuestion(whenLeft);
  const ask = async () => {
    if (await askLeavePracticeSession()) onExit();
  };
  return () => (confirmLeave ? void ask() : onExit());
}

const LoadingSkeleton = () => (
  <SkeletonShimmer>
    <div className={styles.skeleton}>
      <SkeletonLine widthFactor={0.4} height={12} />
      <SkeletonBlock height={120} radius={16} />
      {[1, 2, 3].map((row) => (
        <SkeletonBlock key={row} height={56} radius={16} />
      ))}
    </div>
  </SkeletonShimmer>
);
