/*
 * Puts together the start page for classes from a single reading, `jukuEntryProvider`. The page
 * hands that provider to the pull gesture, to the hook that keeps it fresh and to the view that
 * chooses between skeleton, trouble and content. Once there is an overview, `JukuHome` picks the
 * sections from it. Meanwhile the code of the class page is fetched in idle time.
 */
import { useEffect } from 'react';

import { ReadingView, useKeptFresh, useRefresh } from '../../../core/data/status/reading-view';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { SkeletonBlock, SkeletonShimmer } from '../../../core/design/components/skeleton';
import { groupsIcon } from '../../../core/design/icons/catalogue';
import { whenIdle } from '../../../core/platform/when-idle';
import { useText } from '../../../core/text/language';
import type { JukuOverview } from '../data/overview';
import { jukuEntryProvider } from '../data/readings';
import { JukuSection } from '../pieces/juku-section';
import { LoadTrouble } from '../pieces/load-trouble';
import { SenseiStatusCard } from '../teach/sensei-status-card';
import { JoinByCodeCard } from './join-by-code-card';
import { JukuClassCard } from './juku-class-card';
import { PendingRequestCard } from './pending-request-card';

import styles from './entry.module.css';

/** The page of a class comes while the learner looks at the list. */
const loadClassPage = (): Promise<unknown> =>
  whenIdle()
    .then(() => import('../class/class-page'))
    .catch(() => null);

/** The class that the learner attends, or the way into one, and the classes that they teach. */
export function JukuPage() {
  const refresh = useRefresh(jukuEntryProvider);
  useKeptFresh(jukuEntryProvider);
  // Runs once after the page mounts. `void` drops the promise, since an effect may return only a
  // cleanup function. `loadClassPage` swallows its own failure, so a failed import here goes
  // unnoticed by the learner.
  useEffect(() => void loadClassPage(), []);
  return (
    <PullToRefresh onRefresh={refresh}>
      <PageFrame>
        <PageHeader icon={groupsIcon} title="Juku" caption="塾" />
        <ReadingView
          of={jukuEntryProvider}
          skeleton={<Placeholder />}
          failed={() => <LoadTrouble of={jukuEntryProvider} isForAll />}
        >
          {(overview) => <JukuHome overview={overview} />}
        </ReadingView>
      </PageFrame>
    </PullToRefresh>
  );
}

/**
 * The sections do not exclude each other. Someone without a class gets the code card; someone in
 * an archived class gets that class and the code card; in an active or suspended one the code card
 * is left out. A learner who also teaches sees both kinds of class.
 */
function JukuHome({ overview }: { overview: JukuOverview }) {
  const t = useText();
  const { asStudent, asSensei, pendingRequest } = overview;
  // Whose class has closed can go on in another.
  const canJoin = !asStudent || asStudent.classroom.status === 'archived';
  return (
    <div className={styles.page}>
      {asStudent && (
        <JukuSection title={t('Tasks', 'Tugas')}>
          <JukuClassCard entry={asStudent} studentView />
        </JukuSection>
      )}
      {pendingRequest && <PendingRequestCard request={pendingRequest} />}
      {canJoin && <JoinByCodeCard />}
      {overview.teachesAny && (
        <JukuSection title={t('Classes you teach', 'Kelas yang kamu ajar')}>
          {asSensei?.map((entry) => (
            <JukuClassCard key={entry.classroom.id} entry={entry} />
          ))}
        </JukuSection>
      )}
      <SenseiStatusCard overview={overview} />
    </div>
  );
}

/**
 * The blocks hold no text, so the label is what a screen reader can announce; `output` has the
 * role of a status.
 */
function Placeholder() {
  const t = useText();
  return (
    <output aria-label={t('Loading your Juku', 'Memuat Juku-mu')}>
      <SkeletonShimmer>
        <SkeletonBlock height={180} radius={16} />
      </SkeletonShimmer>
    </output>
  );
}
