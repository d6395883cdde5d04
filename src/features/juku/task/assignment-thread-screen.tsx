import { useRef, useState } from 'react';

import { ReadingView, useKeptFresh, useRefresh } from '../../../core/data/status/reading-view';
import { BackLink } from '../../../core/design/components/back-link';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { useEndInSight } from '../../../core/design/end-in-sight';
import { searchOffIcon } from '../../../core/design/icons/catalogue';
import { saysGone } from '../../../core/network/consequences';
import { to } from '../../../core/places';
import type { At } from '../../../core/router/places';
import { useWatch } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import type { Assignment } from '../data/assignment';
import {
  assignmentThreadControllerProvider,
  classAssignmentsProvider,
  classControllerProvider,
} from '../data/readings';
import { LoadTrouble } from '../pieces/load-trouble';
import { AssignmentThreadView } from './assignment-thread-view';
import { CommentComposer } from './comment-composer';
import type { TaskPlace } from './task-commands';

import styles from './task.module.css';

/** One task: how far the learner is with it, and what the class says about it. */
export function AssignmentThreadScreen({
  params: { classId, aid: assignmentId },
  query,
}: Pick<At<'/juku/:classId/assignments/:aid'>, 'params' | 'query'>) {
  const t = useText();
  const place = { classId, assignmentId };
  const thread = assignmentThreadControllerProvider(place);
  const assignment = useTask(place);
  const classroom = classControllerProvider(classId); // it may have closed meanwhile
  const refresh = useRefresh(thread, classroom);
  useKeptFresh(thread, classroom);
  const page = useRef<HTMLDivElement>(null);
  const [posted, setPosted] = useState<number | null>(null);
  useEndInSight(page, posted);
  return (
    <div className={styles.screen}>
      <div ref={page} className={styles.thread}>
        <PullToRefresh onRefresh={refresh}>
          <PageFrame>
            <BackLink fallback={to('/juku/:classId', { classId })} />
            <PageHeader title={assignment?.title ?? t('My tasks', 'Tugasku')} />
            {assignment ? (
              <AssignmentThreadView
                place={place}
                assignment={assignment}
                atDiscussion={query.get('at') === 'discussion'}
              />
            ) : (
              <ReadingView
                of={thread}
                skeleton={<LoadingStateView label={t('Loading the task', 'Memuat tugas')} />}
                missing={<TaskNotFoundView />}
                failed={() => <LoadTrouble of={thread} title={notLoaded} />}
              >
                {() => null}
              </ReadingView>
            )}
          </PageFrame>
        </PullToRefresh>
      </div>
      {assignment && (
        <CommentComposer place={place} onPosted={() => setPosted((count) => (count ?? 0) + 1)} />
      )}
    </div>
  );
}

const notLoaded = both("The task didn't load", 'Tugas gagal dimuat');

/** The list of its class knows a task before it was ever opened. */
function useTask(place: TaskPlace): Assignment | undefined {
  const { classId, assignmentId } = place;
  const thread = assignmentThreadControllerProvider(place);
  const opened = useWatch(thread, ({ known }) => known?.value.assignment);
  const isGone = useWatch(thread, ({ failure }) => failure !== null && saysGone(failure));
  const listed = useWatch(classAssignmentsProvider(classId), ({ known }) =>
    known?.value.find(({ id }) => id === assignmentId),
  );
  return opened ?? (isGone ? undefined : listed);
}

function TaskNotFoundView() {
  const t = useText();
  return (
    <EmptyStateView
      size="large"
      icon={searchOffIcon}
      title={t('Task not found', 'Tugas tidak ditemukan')}
      body={t(
        'It may have been deleted, or the link points at another class.',
        'Mungkin sudah dihapus, atau tautannya menunjuk ke kelas lain.',
      )}
    />
  );
}
