import { useEffect, useState, type ReactNode } from 'react';

import { isSignedOut } from '../../../core/account/account';
import { sessionProvider } from '../../../core/account/session';
import { ReadingView, useKeptFresh, useRefresh } from '../../../core/data/status/reading-view';
import { LevelFilterStrip } from '../../../core/design/components/level-filter';
import { OverlineLabel } from '../../../core/design/components/overline-label';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { SkeletonCards } from '../../../core/design/components/skeleton';
import { EmptyStateView } from '../../../core/design/components/states';
import { menuBookIcon } from '../../../core/design/icons/catalogue';
import type { JlptLevel } from '../../../core/models/jlpt-level';
import { to } from '../../../core/places';
import { whenIdle } from '../../../core/platform/when-idle';
import { GuestPracticeBanner } from '../../../core/practice/guest-notices';
import { goToSignIn } from '../../../core/practice/navigation';
import { useRouter } from '../../../core/router/context';
import { useScope, useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import type { PassageSummary } from '../data/passage';
import { readingRepositoryProvider, readingShelf } from '../data/reading-repository';
import { PassageCard } from './passage-card';

import styles from './shelf.module.css';

/** The page of a text comes while the learner chooses one; who opens it without a connection is told then. */
const loadPassagePage = (): Promise<unknown> =>
  whenIdle()
    .then(() => import('../passage/passage-screen'))
    .catch(() => null);

/** The texts of a level, to choose one from. */
export function ReadingShelfScreen() {
  const t = useText();
  const router = useRouter();
  const isGuest = useWatch(sessionProvider, isSignedOut);
  const [level, selectShelfLevel] = useState<JlptLevel>('n5');
  const shelf = readingShelf(level);
  useEffect(() => void loadPassagePage(), []);
  const refresh = useRefresh(shelf);
  useKeptFresh(shelf); // a text that was just read has another best score
  return (
    <PullToRefresh onRefresh={refresh}>
      <PageFrame width="wide">
        <PageHeader
          title={t('Reading practice', 'Latihan membaca')}
          subtitle={t(
            'Read graded passages and type their reading in romaji.',
            'Baca wacana berjenjang dan ketik cara bacanya dalam romaji.',
          )}
          caption="読"
          icon={menuBookIcon}
        />
        {isGuest && <GuestPracticeBanner onSignIn={() => goToSignIn(router)} />}
        <LevelFilterStrip level={level} onSelect={selectShelfLevel} />
        <ReadingView key={level} of={shelf} skeleton={<Shelf>{placeholder}</Shelf>}>
          {(passages) => <ShelfList passages={passages} />}
        </ReadingView>
      </PageFrame>
    </PullToRefresh>
  );
}

const placeholder = <SkeletonCards count={4} height={158} />;

function Shelf({ children }: { children: ReactNode }) {
  const t = useText();
  return (
    <section className={styles.shelf}>
      <OverlineLabel text={t('On the shelf', 'Di rak')} />
      {children}
    </section>
  );
}

function ShelfList({ passages }: { passages: readonly PassageSummary[] }) {
  const t = useText();
  const router = useRouter();
  const scope = useScope();
  const open = (id: string) => {
    scope.read(readingRepositoryProvider).expectPassage(id);
    router.go(to('/reading/:id', { id }));
  };
  if (passages.length === 0) {
    return (
      <EmptyStateView
        title={t('No passages for this level yet', 'Belum ada wacana untuk level ini')}
        body={t(
          'Try another level or check back later.',
          'Coba level lain atau kembali lagi nanti.',
        )}
        icon={menuBookIcon}
        watermark="読"
      />
    );
  }
  return (
    <Shelf>
      {passages.map((passage) => (
        <PassageCard key={passage.id} passage={passage} onOpen={() => open(passage.id)} />
      ))}
    </Shelf>
  );
}
