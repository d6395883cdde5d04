/*
 * Lists the tasks of a class, or says why there are none. ReadingView hands the tasks it has read
 * to TaskList, or to NoTasks when the list is empty, so TaskList can count on at least one. Each
 * task becomes a ClassTaskCard, which is memoised, and that keeps the second pass over a long list
 * cheap.
 */
import { useDeferredValue } from 'react';

import { ReadingView } from '../../../core/data/status/reading-view';
import { SkeletonBlock, SkeletonShimmer } from '../../../core/design/components/skeleton';
import { EmptyStateView } from '../../../core/design/components/states';
import { assignmentIcon } from '../../../core/design/icons/catalogue';
import { both, useText } from '../../../core/text/language';
import type { Assignment } from '../data/assignment';
import { isClassStaff, type Classroom } from '../data/classroom';
import { classAssignmentsProvider } from '../data/readings';
import { LoadTrouble } from '../pieces/load-trouble';
import { ClassTaskCard } from './class-task-card';

import styles from './class.module.css';

export function ClassTasksTab({ classroom }: { classroom: Classroom }) {
  const tasks = classAssignmentsProvider(classroom.id);
  return (
    <ReadingView
      of={tasks}
      note={null}
      skeleton={<Placeholder />}
      failed={() => <LoadTrouble of={tasks} title={notLoaded} />}
    >
      {(all) =>
        all.length === 0 ? (
          <NoTasks classroom={classroom} />
        ) : (
          <TaskList classId={classroom.id} tasks={all} />
        )
      }
    </ReadingView>
  );
}

/** As many as fill a screen. */
const first = 8;

const notLoaded = both("The tasks didn't load", 'Tugas gagal dimuat');

/**
 * With 30 tasks the first render draws 8 cards, and React then renders all 30 in the background.
 * The short list counts for the first render only: when the tasks change later, the old cards stay
 * until the new list is ready. Cards already drawn are skipped if their task is still the same
 * object.
 */
function TaskList({ classId, tasks }: { classId: string; tasks: readonly Assignment[] }) {
  // The first ones are there at once; the rest of a long list follows while they are read.
  const shown = useDeferredValue(tasks, tasks.slice(0, first));
  return (
    <div className={styles.tasks}>
      {shown.map((task) => (
        <ClassTaskCard key={task.id} classId={classId} task={task} />
      ))}
    </div>
  );
}

/**
 * Staff read what a task will show them, learners where tasks will come from. That promise is made
 * only for an active class; an archived, suspended or unknown one gets the title alone.
 */
function NoTasks({ classroom: { myRole, status } }: { classroom: Classroom }) {
  const t = useText();
  return isClassStaff(myRole) ? (
    <EmptyStateView
      icon={assignmentIcon}
      title={t('No tasks yet', 'Belum ada tugas')}
      body={t(
        'Each task shows how many students have finished it.',
        'Setiap tugas tampil dengan jumlah murid yang sudah menyelesaikannya.',
      )}
    />
  ) : (
    <EmptyStateView
      icon={assignmentIcon}
      title={t('No tasks right now', 'Belum ada tugas saat ini')}
      body={status === 'active' ? t(tasksComeHere) : undefined}
    />
  );
}

const tasksComeHere = both(
  "Tasks from your Sensei land in this list, with what's left to reach each target.",
  'Tugas dari Sensei masuk ke daftar ini bersama sisa targetnya.',
);

/**
 * It uses the same wrapper class as the real list, so the blocks are laid out as the cards will
 * be.
 */
const Placeholder = () => (
  <SkeletonShimmer>
    <div className={styles.tasks}>
      <SkeletonBlock height={106} radius={16} />
      <SkeletonBlock height={106} radius={16} />
    </div>
  </SkeletonShimmer>
);
