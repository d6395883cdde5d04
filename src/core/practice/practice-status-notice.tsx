import { Button } from '../design/components/button';
import { SlideReveal } from '../design/components/slide-reveal';
import { TroubleView } from '../design/components/trouble-view';
import { Icon } from '../design/icons/icon';
import type { PracticeRecovery } from '../models/lesson';
import { useText } from '../text/language';
import type { PracticeStatusShape } from './practice-session';
import { practiceRecoveryLabel, practiceStatusCopy } from './status-copy';

import styles from './practice-status-notice.module.css';

interface PracticeStatusProps {
  readonly shape: PracticeStatusShape;
  /** Told what the button of the status stands for. */
  readonly onRecovery: (recovery: PracticeRecovery) => void;
}

/** A refusal that leaves the session as it is, above the current item. */
export function PracticeStatusNotice({ shape, onRecovery }: PracticeStatusProps) {
  const t = useText();
  const { icon, title, body } = practiceStatusCopy(shape.status);
  const label = practiceRecoveryLabel(shape.recovery);
  return (
    <div className={`${styles.notice} ${styles[shape.tone]}`}>
      <Icon of={icon} size={18} />
      <div>
        <p className={styles.title}>{t(title)}</p>
        {body && <p className={styles.body}>{t(body)}</p>}
        {label && (
          <Button look="plain" onTap={() => onRecovery(shape.recovery)}>
            {t(label)}
          </Button>
        )}
      </div>
    </div>
  );
}

/** The place of the notice. It takes no room while there is nothing to say. */
export const PracticeStatusSlot = ({
  shape,
  onRecovery,
}: Omit<PracticeStatusProps, 'shape'> & { readonly shape: PracticeStatusShape | null }) => (
  <SlideReveal>
    {shape && <PracticeStatusNotice shape={shape} onRecovery={onRecovery} />}
  </SlideReveal>
);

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
