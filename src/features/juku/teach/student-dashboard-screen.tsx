import { ReadingView, useKeptFresh, useRefresh } from '../../../core/data/status/reading-view';
import { BackLink } from '../../../core/design/components/back-link';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { lockIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { classControllerProvider, studentDashboardProvider } from '../data/readings';
import { classroomErrorCodeOf } from '../data/refusal';
import { StudentDashboardView } from './student-dashboard-view';

/** What a Sensei sees of one student, and says to them. */
export function StudentDashboardScreen({
  params: { classId, userId: studentId },
}: {
  params: { readonly classId: string; readonly userId: string };
}) {
  const t = useText();
  const student = { classId, studentId };
  const dashboard = studentDashboardProvider(student);
  const classroom = classControllerProvider(classId);
  const refresh = useRefresh(dashboard, classroom);
  useKeptFresh(dashboard, classroom); // the student learns on, and the class may have closed
  const listedName = useWatch(
    classroom,
    ({ known }) => known?.value.members.find(({ userId }) => userId === studentId)?.displayName,
  );
  const name = useWatch(dashboard, ({ known }) => known?.value.member.displayName) ?? listedName;
  const isLocked = useWatch(
    dashboard,
    ({ failure }) => failure !== null && classroomErrorCodeOf(failure) === 'studentNotVisible',
  );
  const hasFailed = useWatch(dashboard, ({ failure }) => failure !== null);
  const loading = t('Loading this student', 'Memuat data murid');
  return (
    <PullToRefresh onRefresh={refresh}>
      <PageFrame>
        <BackLink fallback={to('/juku/:classId', { classId })} />
        {isLocked ? (
          <StudentLockedView />
        ) : (
          <>
            <PageHeader title={name ?? (hasFailed ? t('Student', 'Murid') : loading)} />
            <ReadingView of={dashboard} skeleton={<LoadingStateView label={loading} />}>
              {(known) => <StudentDashboardView student={student} dashboard={known} />}
            </ReadingView>
          </>
        )}
      </PageFrame>
    </PullToRefresh>
  );
}

function StudentLockedView() {
  const t = useText();
  return (
    <EmptyStateView
      size="large"
      icon={lockIcon}
      title={t(
        "This student's progress isn't open to you",
        'Progres murid ini tidak terbuka untukmu',
      )}
      body={t(
        'You can see it while the student is active in a class you teach and has agreed to share.',
        'Progres terbuka selama murid masih aktif di kelas yang kamu ajar dan sudah setuju berbagi.',
      )}
    />
  );
}
