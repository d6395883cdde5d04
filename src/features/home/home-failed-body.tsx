import { Button } from '../../core/design/components/button';
import { Card } from '../../core/design/components/card';
import { ErrorStateView } from '../../core/design/components/error-state';
import { to } from '../../core/places';
import { useRouter } from '../../core/router/context';
import { useNotifier } from '../../core/state/react';
import { both, useText } from '../../core/text/language';
import { HomeWorkGrid } from './cards/work-grid';
import { homeControllerProvider } from './data/home-controller';
import { HomeSummary } from './data/home-summary';

import styles from './home-bodies.module.css';

const notLoaded = both(
  "Your dashboard didn't load. Anything already saved is safe.",
  'Dashboard gagal dimuat. Progres yang sudah tersimpan tetap aman.',
);

/** Where the figures cannot be had. All tools can still be reached. */
export function HomeFailedBody() {
  const t = useText();
  const router = useRouter();
  const [{ failure }, home] = useNotifier(homeControllerProvider);
  const again = () => void home.refreshHome();
  return (
    <div className={styles.body}>
      {failure ? (
        <ErrorStateView
          failure={failure}
          titleOverride={t(notLoaded)}
          {...(failure.is === 'server' && { bodyOverride: '' })} // it would say the same again
          onRetry={again}
          onSignIn={() => router.go(to('/auth/login'))}
        />
      ) : (
        <HomeLoadFailedCard onRetry={again} />
      )}
      <HomeWorkGrid summary={new HomeSummary()} />
    </div>
  );
}

function HomeLoadFailedCard({ onRetry }: { onRetry: () => void }) {
  const t = useText();
  return (
    <Card look="quiet">
      <p>{t(notLoaded)}</p>
      <Button look="plain" onTap={onRetry}>
        {t('Try again', 'Coba lagi')}
      </Button>
    </Card>
  );
}
