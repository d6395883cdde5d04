import { ReadingView } from '../../../core/data/status/reading-view';
import { BackLink } from '../../../core/design/components/back-link';
import { PageFrame } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { SkeletonBlock, SkeletonShimmer } from '../../../core/design/components/skeleton';
import { to } from '../../../core/places';
import type { At } from '../../../core/router/places';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { isClassStaff } from '../data/classroom';
import { classControllerProvider } from '../data/readings';
import { LoadTrouble } from '../pieces/load-trouble';
import { NotInClass } from '../pieces/not-in-class';
import { ClassView } from './class-view';
import { useClassRefresh } from './use-class-refresh';

import styles from './class.module.css';

/** One class, as its students or as its teachers see it. */
export function ClassPage({
  params: { classId },
  query,
}: Pick<At<'/juku/:classId'>, 'params' | 'query'>) {
  const detail = classControllerProvider(classId);
  const isForbidden = useWatch(detail, ({ failure }) => failure?.is === 'forbidden');
  const isStaff = useWatch(detail, ({ known }) =>
    isClassStaff(known?.value.classroom.myRole ?? null),
  );
  const refresh = useClassRefresh(classId, isStaff);
  if (isForbidden) {
    return (
      <PageFrame layout="gate">
        <NotInClass />
      </PageFrame>
    );
  }
  return (
    <PullToRefresh onRefresh={refresh}>
      <PageFrame>
        <BackLink fallback={to('/juku')} />
        <ReadingView
          of={detail}
          note={null}
          skeleton={<Placeholder />}
          failed={() => <LoadTrouble of={detail} />}
        >
          {(known) => <ClassView detail={known} asked={query.get('tab')} />}
        </ReadingView>
      </PageFrame>
    </PullToRefresh>
  );
}

function Placeholder() {
  const t = useText();
  return (
    <output aria-label={t('Loading the class', 'Memuat kelas')}>
      <SkeletonShimmer>
        <div className={styles.page}>
          <SkeletonBlock width="60%" height={32} radius={8} />
          <SkeletonBlock height={58} radius={0} />
          <SkeletonBlock height={52} radius={16} />
          <SkeletonBlock height={106} radius={16} />
          <SkeletonBlock height={106} radius={16} />
        </div>
      </SkeletonShimmer>
    </output>
  );
}
