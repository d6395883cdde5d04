/*
 * Shows what stands before a practice session begins, and picks one view from the controller's
 * state. An unreachable failure comes first and hides the rest, then a practice with a key, which
 * shows a closed station or nothing, and last the setup with its form. While the sources are
 * absent, a skeleton or a note with a retry takes the place of the form. The views keep no state
 * of their own: their buttons call the controller, the router or the exit callback.
 */
import { isSignedOut } from '../../core/account/account';
import { sessionProvider } from '../../core/account/session';
import { Button } from '../../core/design/components/button';
import { ListRow } from '../../core/design/components/card';
import { Note } from '../../core/design/components/note';
import { SkeletonBlock, SkeletonShimmer } from '../../core/design/components/skeleton';
import { TroubleView } from '../../core/design/components/trouble-view';
import { errorCopyFor } from '../../core/design/error-copy';
import { cloudOffIcon, errorIcon, trainIcon } from '../../core/design/icons/catalogue';
import { isCutOff } from '../../core/network/consequences';
import type { ApiFailure } from '../../core/network/failure';
import { to } from '../../core/places';
import { GuestPracticeBanner } from '../../core/practice/guest-notices';
import { goToSignIn } from '../../core/practice/navigation';
import { ReviewInstead } from '../../core/practice/review-instead';
import { useRouter } from '../../core/router/context';
import { useWatch } from '../../core/state/react';
import { both, useText } from '../../core/text/language';
import type { WordPracticeController } from './word-practice-controller';
import { WordPracticeSetupForm } from './word-practice-setup-form';
import type { WordPracticeState } from './word-practice-state';

import styles from './word-practice.module.css';

interface SetupProps {
  readonly state: WordPracticeState;
  readonly practice: WordPracticeController;
  readonly onExit: () => void;
}

/** What to practise, before it begins. */
export function PracticeSetupView({ onExit, ...props }: SetupProps) {
  const { state, practice } = props;
  const t = useText();
  const router = useRouter();
  // This check has to stand before the one for the key. A keyed practice that could not be reached
  // would otherwise leave the place blank or be called a closed station, with no button to try
  // again.
  if (state.unreachable) {
    return <WordPracticeOfflineCard failure={state.unreachable} practice={practice} />;
  }
  // A practice with a key never gets the form. Null leaves the place empty unless its pool was too
  // small.
  if (practice.key) return state.poolTooSmall ? <ClosedStation onExit={onExit} /> : null;
  return (
    <div className={styles.setup}>
      {state.sources?.guest && <GuestPracticeBanner onSignIn={() => goToSignIn(router)} />}
      {state.sources ? (
        <WordPracticeSetupForm {...props} sources={state.sources}>
          <ListRow
            icon={trainIcon}
            title={t('Conquest', 'Penaklukan')}
            onTap={() => router.go(to('/word-practice/conquest'))}
          />
        </WordPracticeSetupForm>
      ) : (
        <SourcesLoadView {...props} />
      )}
    </div>
  );
}

/**
 * Takes the place of the general error copy when the failure is a cut connection. It has the same
 * `icon` and `title` fields, so the card can take either one apart in the same way.
 */
const needsConnection = {
  icon: cloudOffIcon,
  title: both('Word practice needs a connection', 'Latihan kata butuh internet'),
};

function WordPracticeOfflineCard({
  failure,
  practice,
}: {
  failure: ApiFailure;
  practice: WordPracticeController;
}) {
  const t = useText();
  // A failure that is not a cut-off, such as a 503 for maintenance, keeps its own title, so the
  // connection isn't blamed for it.
  const { icon, title } = isCutOff(failure) ? needsConnection : errorCopyFor(failure);
  // Only the signed-in text speaks of a review deck on this device. A guest gets the first
  // sentence alone, and a filled retry button instead of an outlined one.
  const isGuest = useWatch(sessionProvider, isSignedOut);
  return (
    <TroubleView
      icon={icon}
      tone="info"
      title={t(title)}
      body={
        isGuest
          ? t(
              'Questions are prepared when a session starts.',
              'Soal baru disiapkan saat sesi dimulai.',
            )
          : t(
              'Questions are prepared when a session starts. Your review deck is on this device and works without a signal.',
              'Soal baru disiapkan saat sesi dimulai. Dek reviewmu ada di perangkat ini dan tetap bisa dipakai tanpa sinyal.',
            )
      }
    >
      <ReviewInstead />
      <Button look={isGuest ? 'fill' : 'line'} onTap={() => void practice.open()}>
        {t('Try again', 'Coba lagi')}
      </Button>
    </TroubleView>
  );
}

/** It was opened by a link, before the learner has come so far. */
function ClosedStation({ onExit }: { onExit: () => void }) {
  const t = useText();
  return (
    <TroubleView
      icon={trainIcon}
      tone="info"
      title={t('not yet reachable', 'belum terjangkau')}
      body={t(
        'Clear a station next to this one to open it.',
        'Taklukkan salah satu stasiun di sebelahnya untuk membuka stasiun ini.',
      )}
    >
      <Button onTap={onExit}>{t('Conquest', 'Penaklukan')}</Button>
    </TroubleView>
  );
}

/** Why they did not load stands above: without a connection there is another card. */
function SourcesLoadView({ state, practice }: Omit<SetupProps, 'onExit'>) {
  const t = useText();
  // A failure counts only when no load is running, so a retry brings the skeleton back even if the
  // old failure is still in the session. With no failure at all the skeleton stands too, even if
  // loading has not begun.
  const hasFailed = state.session.failure !== null && !state.sourcesLoading;
  if (!hasFailed) {
    return (
      <SkeletonShimmer>
        <div className={styles.tiles}>
          <SkeletonBlock width="30%" height={20} radius={4} />
          {[1, 2, 3, 4].map((tile) => (
            <SkeletonBlock key={tile} height={54} radius={10} />
          ))}
        </div>
      </SkeletonShimmer>
    );
  }
  return (
    <Note
      tone="warn"
      icon={errorIcon}
      title={t("Practice sources didn't load", 'Sumber latihan gagal dimuat')}
      action={
        <Button look="plain" onTap={() => void practice.loadSources()}>
          {t('Try again', 'Coba lagi')}
        </Button>
      }
    >
      {t('Try again in a moment.', 'Coba beberapa saat lagi.')}
    </Note>
  );
}
