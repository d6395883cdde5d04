import { sessionProvider } from '../../core/account/session';
import { Button } from '../../core/design/components/button';
import { Card, List, ListRow } from '../../core/design/components/card';
import { RollingNumber } from '../../core/design/components/numbers';
import { PageFrame } from '../../core/design/components/page-frame';
import { SkeletonBlock, SkeletonShimmer } from '../../core/design/components/skeleton';
import { EmptyStateView } from '../../core/design/components/states';
import {
  cloudOffIcon,
  styleIcon,
  languageJapaneseKanaIcon,
} from '../../core/design/icons/catalogue';
import { to } from '../../core/places';
import { useRouter } from '../../core/router/context';
import { useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { missingCards, totalDueCount } from '../flashcards/hub/flashcard-hub';
import { useFreshHub } from '../flashcards/hub/fresh-hub';
import { MascotGreetingHeader } from './mascot-greeting-header';

import styles from './home-page.module.css';

/** Leads to what is worth doing today. */
export function HomePage() {
  const t = useText();
  const router = useRouter();
  const isSignedIn = useWatch(sessionProvider, (session) => session.is === 'active');
  return (
    <PageFrame>
      <MascotGreetingHeader />
      <List>
        {isSignedIn ? <DueCard /> : <SignInCard />}
        <ListRow
          icon={styleIcon}
          title={t('Flashcards', 'Flashcard')}
          caption={t('All your decks', 'Semua dekmu')}
          onTap={() => router.go(to('/flashcard'))}
        />
        <ListRow
          icon={languageJapaneseKanaIcon}
          title={t('Kana practice', 'Latihan kana')}
          caption={t('Hiragana and katakana', 'Hiragana dan katakana')}
          onTap={() => router.go(to('/kana'))}
        />
      </List>
    </PageFrame>
  );
}

function DueCard() {
  const t = useText();
  const router = useRouter();
  const [{ hub, isLoading }] = useFreshHub();
  const due = totalDueCount(hub);
  const fresh = hub.newCardAllowance?.remainingToday ?? 0;
  const isDone = due === 0 && fresh === 0;
  if (isLoading && hub.decks.size === 0) {
    return (
      <SkeletonShimmer>
        <SkeletonBlock height={140} radius={16} />
      </SkeletonShimmer>
    );
  }
  if (hub.isMissing) {
    return (
      <EmptyStateView
        icon={cloudOffIcon}
        title={t(missingCards.title)}
        body={t(missingCards.body)}
        surface="dashed"
      />
    );
  }
  return (
    <Card look="raised">
      <div className={styles.due}>
        <RollingNumber
          value={due}
          semanticValue={t(`${due} cards due`, `${due} kartu jatuh tempo`)}
        />
        <p>
          {due > 0
            ? t('cards are waiting for you', 'kartu menunggumu')
            : t('Nothing is due right now', 'Tidak ada yang jatuh tempo sekarang')}
        </p>
      </div>
      <Button wide disabled={isDone} onTap={() => router.go(to('/flashcard', {}, { deck: 'all' }))}>
        {due > 0 ? t('Review now', 'Mulai review') : t('Learn new cards', 'Pelajari kartu baru')}
      </Button>
    </Card>
  );
}

function SignInCard() {
  const t = useText();
  const router = useRouter();
  return (
    <Card look="raised">
      <p className={styles.invitation}>
        {t(
          'Sign in, and your first cards are ready: kana, words and grammar, each back just before you forget it.',
          'Masuk, dan kartu pertamamu sudah siap: kana, kosakata, dan tata bahasa. Tiap kartu kembali tepat sebelum kamu lupa.',
        )}
      </p>
      <Button wide onTap={() => router.go(to('/auth/login'))}>
        {t('Sign in', 'Masuk')}
      </Button>
    </Card>
  );
}
