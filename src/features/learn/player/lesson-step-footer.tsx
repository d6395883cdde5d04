import { Button } from '../../../core/design/components/button';
import { lockIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useKeyboardOpen } from '../../../core/platform/keyboard';
import { useText } from '../../../core/text/language';

import styles from './lesson-player.module.css';

/** The way on. While an exercise has to be finished first, it says so, or leaves its place to the keyboard. */
export function LessonStepFooter({
  current,
  isLast,
  isBlocked,
  isPassingOver = false,
  isWaiting = false,
  onContinue,
}: {
  current: number;
  isLast: boolean;
  isBlocked: boolean;
  /** An exercise is still open: then that is the thing to do next, and not to go on. */
  isPassingOver?: boolean;
  /** The step cannot be seen yet: nobody should pass it over. */
  isWaiting?: boolean;
  onContinue: () => void;
}) {
  const t = useText();
  const isKeyboardOpen = useKeyboardOpen();
  if (isBlocked && isKeyboardOpen) return null;
  return (
    <div data-turn={current} className={styles.footer}>
      {isBlocked && (
        <p className={styles.blocked}>
          <Icon of={lockIcon} size={14} />
          {t('Finish the exercise first', 'Selesaikan latihan dulu')}
        </p>
      )}
      <Button
        wide
        look={isPassingOver && !isBlocked ? 'line' : 'fill'}
        disabled={isBlocked || isWaiting}
        onTap={onContinue}
      >
        {isLast ? t('Finish', 'Selesai') : t('Continue', 'Lanjut')}
      </Button>
    </div>
  );
}
