import { useRef } from 'react';

import { useIsBeginner } from '../../../core/account/chosen-level';
import { useWhenSent } from '../../../core/data/sync/caught-up';
import { Button } from '../../../core/design/components/button';
import { ErrorStateView } from '../../../core/design/components/error-state';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { StaleNote } from '../../../core/design/components/stale-note';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { myLocationIcon, routeIcon } from '../../../core/design/icons/catalogue';
import type { ApiFailure } from '../../../core/network/failure';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useWhenShown } from '../../../core/router/page-refresh';
import { useNotifier } from '../../../core/state/react';
import { both, useText, type Both } from '../../../core/text/language';
import { TourAnchor } from '../../../core/tours/tour-anchor';
import { TourLauncher } from '../../../core/tours/tour-launcher';
import { AfterLessons, levelAfterLessons } from './after-lessons';
import { learnControllerProvider, type LearnState } from './learn-controller';
import type { LearnOverview } from './learn-overview';
import { useOpenPathNode } from './node-preview';
import { buildPathNodes, findActiveNodeIndex, type PathNode } from './path-nodes';
import { PathSections } from './path-sections';
import { jumpToPathNode, keepAboveSheet, useJumpOnTrackShown } from './path-spot';
import { TrackChooser } from './track-chooser';

import styles from './learn-path.module.css';

/** The way from the first kana to a first conversation, and where the learner is on it. */
export function LearnPathScreen() {
  const t = useText();
  const [state, learn] = useNotifier(learnControllerProvider);
  useFreshPath(state, learn.refreshLearnOverview);
  return (
    <PullToRefresh onRefresh={learn.refreshLearnOverview}>
      <PageFrame>
        {state ? (
          <LearnPathBody state={state} onRetry={() => void learn.refreshLearnOverview()} />
        ) : (
          <LoadingStateView label={t('Learn', 'Belajar')} />
        )}
      </PageFrame>
    </PullToRefresh>
  );
}

/** Lessons end while the path is covered, and their steps may reach the server later still. */
function useFreshPath(state: LearnState | null, refresh: () => Promise<void>): void {
  useWhenShown(() => {
    if (state) void refresh();
  });
  useWhenSent(() => void refresh());
}

function LearnPathBody({ state, onRetry }: { state: LearnState; onRetry: () => void }) {
  const t = useText();
  const router = useRouter();
  const { overview, failure, stale } = state;
  if (overview) return <LearnPathContent {...{ overview, stale, onRetry }} />;
  if (failure) {
    return (
      <ErrorStateView
        failure={failure}
        titleOverride={t("This part of Learn didn't load", 'Bagian Belajar ini gagal dimuat')}
        onRetry={onRetry}
        onSignIn={() => router.go(to('/auth/login'))}
        onGoHome={() => router.go(to('/'))}
      />
    );
  }
  return (
    <EmptyStateView
      icon={routeIcon}
      title={t('No learning tracks yet', 'Belum ada trek belajar')}
      body={t(
        'Tracks appear here as soon as one is published. Kana practice is open in the meantime.',
        'Trek muncul di sini begitu ada yang terbit. Latihan kana sudah bisa dipakai sekarang.',
      )}
    />
  );
}

function LearnPathContent({
  overview,
  stale,
  onRetry,
}: {
  overview: LearnOverview;
  stale: ApiFailure | null;
  onRetry: () => void;
}) {
  const t = useText();
  const { path, tracks } = overview;
  const nodes = path ? buildPathNodes(path) : [];
  const activeIndex = path ? findActiveNodeIndex(nodes, path) : -1;
  const levelAfter = levelAfterLessons(overview);
  // Who has done all of them goes on behind the last one.
  const spot = levelAfter && path?.track.state.status === 'done' ? nodes.length : activeIndex;
  const isBeginner = useIsBeginner();
  const box = useRef<HTMLDivElement>(null);
  const openPathNode = useOpenPathNode();
  const open = (node: PathNode) => {
    openPathNode(node);
    keepAboveSheet(box.current, nodes.indexOf(node));
  };
  useJumpOnTrackShown(box, path?.track.level.code ?? null, spot);
  return (
    <div ref={box}>
      <TourLauncher tour="learn" />
      <TourAnchor id="learn.path">
        <PageHeader
          title={t('Learn', 'Belajar')}
          caption="学ぶ"
          subtitle={t(isBeginner ? subtitles.beginner : subtitleForReaders(overview))}
          trailing={
            spot >= 0 && <JumpToSpotButton onTap={() => jumpToPathNode(box.current, spot)} />
          }
        />
      </TourAnchor>
      {stale && (
        <div className={styles.stale}>
          <StaleNote cause={stale} onRetry={onRetry} />
        </div>
      )}
      {tracks && tracks.length > 0 && (
        <TourAnchor id="learn.tracks">
          <TrackChooser tracks={tracks} />
        </TourAnchor>
      )}
      {path && nodes.length > 0 ? (
        <>
          <PathSections path={path} nodes={nodes} activeIndex={activeIndex} onOpen={open} />
          {levelAfter && (
            <div data-node={nodes.length}>
              <AfterLessons next={levelAfter} />
            </div>
          )}
        </>
      ) : (
        <EmptyStateView
          icon={routeIcon}
          title={t("This track isn't available yet", 'Trek ini belum tersedia')}
          body={t(
            'Pick another track from the row above, or reload to try again.',
            'Pilih trek lain di baris atas, atau muat ulang untuk mencoba lagi.',
          )}
        />
      )}
    </div>
  );
}

const subtitles = {
  beginner: both(
    'Nothing locks between tracks. Kana and grammar can move the same week.',
    'Trek tidak saling mengunci. Kana dan tata bahasa bisa jalan bersamaan.',
  ),
  reader: both(
    'All lessons are open to you. Pass the exam at the end, and they all count as done.',
    'Semua pelajaran terbuka untukmu. Begitu lulus ujian di akhir, semuanya dihitung tuntas.',
  ),
  knower: both(
    'These count as done at your level. To learn kana here, choose N5 in Settings.',
    'Dihitung tuntas sesuai levelmu. Mau belajar kana di sini? Pilih N5 di Pengaturan.',
  ),
  done: both(
    'All lessons are done. You can do any of them again.',
    'Semua pelajaran selesai. Semuanya bisa kamu ulang kapan saja.',
  ),
};

/** Only what the learner has said can be taken back, not what an exam has shown. */
function subtitleForReaders({ path, tracks }: LearnOverview): Both {
  if (tracks?.at(-1)?.summary.state.status === 'done') return subtitles.done;
  return path?.track.kind === 'foundation' ? subtitles.knower : subtitles.reader;
}

function JumpToSpotButton({ onTap }: { onTap: () => void }) {
  const t = useText();
  return (
    <div className={styles.jump}>
      <Button look="plain" icon={myLocationIcon} onTap={onTap}>
        {t('Jump to your spot', 'Lompat ke posisimu')}
      </Button>
    </div>
  );
}
