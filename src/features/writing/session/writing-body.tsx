import { ErrorStateView } from '../../../core/design/components/error-state';
import { helpIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { GuestPracticeBanner } from '../../../core/practice/guest-notices';
import { goToSignIn } from '../../../core/practice/navigation';
import { useRouter } from '../../../core/router/context';
import { StrokeDataMissing } from '../../../core/strokes/stroke-source';
import { useText } from '../../../core/text/language';
import { WritingCanvasFrame } from '../panel/writing-canvas-frame';
import type { DrawSessionController } from './draw-session-controller';
import { currentDrawEntry, currentDrawItem, type DrawSessionState } from './draw-session-state';

import styles from './session.module.css';

/** The character that is to be written now. */
export function WritingBody({
  state,
  session,
}: {
  state: DrawSessionState;
  session: DrawSessionController;
}) {
  const router = useRouter();
  const { strokes, strokesFailure } = state;
  const item = currentDrawItem(state);
  const entry = currentDrawEntry(state);
  if (!item || !entry) return null;
  if (strokesFailure instanceof StrokeDataMissing) return <NoGuide character={item.character} />;
  if (strokesFailure) {
    return (
      <ErrorStateView failure={strokesFailure} onRetry={() => void session.loadCurrentStrokes()} />
    );
  }
  if (!strokes) return null;
  return (
    <>
      {state.localOnly && (
        <div className={styles.guest}>
          <GuestPracticeBanner onSignIn={() => goToSignIn(router)} />
        </div>
      )}
      <WritingCanvasFrame
        key={item.character}
        entry={entry}
        strokes={strokes}
        level={item.effectiveLevel}
        passCount={state.localOnly ? null : item.passCount}
        mastered={item.masteredAt !== null}
        submitAttempt={(attempt, id) => session.submitAttempt(attempt, id)}
        now={session.drawNow}
      />
    </>
  );
}

function NoGuide({ character }: { character: string }) {
  const t = useText();
  return (
    <div className={styles.noGuide}>
      <span lang="ja">{character}</span>
      <p>
        <Icon of={helpIcon} size={16} />
        {t(
          'This version of the app has no stroke guide for this character yet.',
          'Versi aplikasi ini belum punya panduan goresan untuk karakter ini.',
        )}
      </p>
    </div>
  );
}
