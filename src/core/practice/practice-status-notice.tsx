import { Button } from '../design/components/button';
import { CooldownLine } from '../design/components/cooldown';
import { Note } from '../design/components/note';
import { SlideReveal } from '../design/components/slide-reveal';
import { TroubleView } from '../design/components/trouble-view';
import { errorCopyFor } from '../design/error-copy';
import type { ApiFailure } from '../network/failure';
import { waitOf } from '../network/throttle-refusal';
import { useText } from '../text/language';
import type { PracticeRecovery, PracticeStatusShape } from './practice-session';
import { practiceRecoveryLabel, practiceStatusCopy } from './status-copy';

import styles from './practice-status-notice.module.css';

interface PracticeStatusProps {
  readonly shape: PracticeStatusShape;
  /** Told what the button of the status stands for. */
  readonly onRecovery: (recovery: PracticeRecovery) => void;
}

/** A refusal that leaves the session as it is. */
export function PracticeStatusNotice({
  shape,
  failure = null,
  onRecovery,
}: PracticeStatusProps & {
  /** May say how long to wait. */
  readonly failure?: ApiFailure | null;
}) {
  const t = useText();
  const wait = failure && waitOf(failure);
  const { icon, title, body } = practiceStatusCopy(shape.status);
  const label = practiceRecoveryLabel(shape.recovery);
  return (
    <Note
      tone={shape.tone}
      icon={icon}
      title={t(title)}
      action={
        label && (
          <Button look="plain" onTap={() => onRecovery(shape.recovery)}>
            {t(label)}
          </Button>
        )
      }
    >
      {wait !== null ? <CooldownLine retryAfter={wait} color="inherit" /> : body && t(body)}
    </Note>
  );
}

/** The place above the current item for what went wrong. It takes no room while there is nothing. */
export const PracticeStatusSlot = ({
  shape,
  failure = null,
  onRecovery,
}: Omit<PracticeStatusProps, 'shape'> & {
  readonly shape: PracticeStatusShape | null;
  /** Told in general words where no status explains it: without a connection, say. */
  readonly failure?: ApiFailure | null;
}) => (
  <SlideReveal>
    {shape ? (
      <div className={styles.slot}>
        <PracticeStatusNotice shape={shape} failure={failure} onRecovery={onRecovery} />
      </div>
    ) : (
      failure &&
      failure.is !== 'cancelled' && (
        <div className={styles.slot}>
          <FailureNotice failure={failure} />
        </div>
      )
    )}
  </SlideReveal>
);

function FailureNotice({ failure }: { failure: ApiFailure }) {
  const t = useText();
  const { icon, tone, title, body } = errorCopyFor(failure);
  return (
    <Note tone={tone} icon={icon} title={t(title)}>
      {body && t(body)}
    </Note>
  );
}

/** A refusal that stands in the place of the session. */
export function PracticeStatusView({ shape, onRecovery }: PracticeStatusProps) {
  const t = useText();
  const { icon, title, body } = practiceStatusCopy(shape.status);
  const label = practiceRecoveryLabel(shape.recovery);
  return (
    <TroubleView icon={icon} tone={shape.tone} title={t(title)} body={body && t(body)}>
      {label && <Button onTap={() => onRecovery(shape.recovery)}>{t(label)}</Button>}
    </TroubleView>
  );
}
