import { Button } from '../../../core/design/components/button';
import { arrowForwardIcon } from '../../../core/design/icons/catalogue';
import { StrokeDataMissing } from '../../../core/strokes/stroke-source';
import { useText } from '../../../core/text/language';
import type { DrawSessionController } from './draw-session-controller';
import { isLastDrawItem, type DrawSessionState } from './draw-session-state';

import styles from './session.module.css';

/** The ways on. The place of the right one is kept free until the character has its verdict. */
export function SessionFooter({
  state,
  session,
}: {
  state: DrawSessionState;
  session: DrawSessionController;
}) {
  const t = useText();
  if (state.strokesFailure instanceof StrokeDataMissing) return null;
  return (
    <div data-turn={state.index} className={styles.footer}>
      <Button look="plain" onTap={() => void session.skipItem()}>
        {t('Skip', 'Lewati')}
      </Button>
      {state.attemptRecorded && (
        <Button icon={arrowForwardIcon} onTap={() => void session.advanceItem()}>
          {isLastDrawItem(state)
            ? t('Finish', 'Selesai')
            : t('Next character', 'Karakter berikutnya')}
        </Button>
      )}
    </div>
  );
}
