/*
 * Lays out the page of one class: header, tabs, the open tab and, for the staff of an active
 * class, the button for a new task. The address holds which tab is open, not a state in here:
 * choosing one goes to its place, and the name comes back as `asked`. The role and the leaderboard
 * setting decide which tabs exist, and a name that is not among them opens the tasks.
 */
import { useId } from 'react';

import { PageHeader } from '../../../core/design/components/page-frame';
import { StaleNote } from '../../../core/design/components/stale-note';
import {
  assignmentIcon,
  campaignIcon,
  checklistIcon,
  groupsIcon,
  leaderboardIcon,
} from '../../../core/design/icons/catalogue';
import { useRouter } from '../../../core/router/context';
import { useNotifier } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { classPlace, type ClassTab } from '../data/class-place';
import { isClassStaff, type ClassDetail } from '../data/classroom';
import { classControllerProvider } from '../data/readings';
import { ClassHeaderCard } from '../pieces/class-header-card';
import { NorenTabs, type NorenTab } from '../pieces/noren-tabs';
import { CreateTaskButton } from '../teach/create-task-button';
import { RosterView } from '../teach/roster-view';
import { ClassAnnouncementsTab } from './class-announcements-tab';
import { ClassMembersTab } from './class-members-tab';
import { ClassMenu } from './class-menu';
import { ClassRankingTab } from './class-ranking-tab';
import { ClassTasksTab } from './class-tasks-tab';

import styles from './class.module.css';

/** `asked` is the tab that the address names. */
export function ClassView({ detail, asked }: { detail: ClassDetail; asked: string | null }) {
  const { classroom } = detail;
  const router = useRouter();
  // The tabs and the panel must carry the same id, as that is what ties them together for
  // assistive technology.
  const panelId = useId();
  // `asked` is any text from the address, so it is looked up in this list before use. A learner
  // who asks for 'overview' gets 'tasks', and so does an address without a tab.
  const tabs = useTabs(detail);
  // The content comes from `detail`; the controller is watched for its stale mark and for the way
  // to read again.
  const [{ stale }, reader] = useNotifier(classControllerProvider(classroom.id));
  // The Sensei may have taken the ranking away meanwhile.
  const shown = tabs.find(({ value }) => value === asked)?.value ?? 'tasks';
  return (
    <>
      <PageHeader title={classroom.name} trailing={<ClassMenu classroom={classroom} />} />
      <div className={styles.page}>
        {stale && <StaleNote cause={stale} onRetry={() => void reader.refresh()} />}
        <NorenTabs
          tabs={tabs}
          value={shown}
          panelId={panelId}
          onSelect={(tab) => router.go(classPlace(classroom.id, tab))}
        />
        <ClassHeaderCard classroom={classroom} />
        <div role="tabpanel" id={panelId}>
          <TabContent tab={shown} detail={detail} />
        </div>
        {isClassStaff(classroom.myRole) && classroom.status === 'active' && (
          <CreateTaskButton classId={classroom.id} />
        )}
      </div>
    </>
  );
}

/**
 * Staff and learners get different sets, and a null or unknown role counts as a learner. Both sets
 * must keep 'tasks', because ClassView falls back to it without checking.
 */
function useTabs({ classroom }: ClassDetail): readonly NorenTab<ClassTab>[] {
  const t = useText();
  const announcements: NorenTab<ClassTab> = {
    value: 'announcements',
    label: t('Announcements', 'Pengumuman'),
    icon: campaignIcon,
  };
  if (isClassStaff(classroom.myRole)) {
    return [
      { value: 'tasks', label: t('Tasks', 'Tugas'), icon: assignmentIcon },
      announcements,
      { value: 'overview', label: t('Overview', 'Ringkasan'), icon: groupsIcon },
    ];
  }
  const ranking: NorenTab<ClassTab> = {
    value: 'ranking',
    label: t('Ranking', 'Peringkat'),
    icon: leaderboardIcon,
  };
  // The ranking is left out when the class has it turned off, so an old address that names it
  // opens the tasks.
  return [
    { value: 'tasks', label: t('My tasks', 'Tugasku'), icon: checklistIcon },
    announcements,
    ...(classroom.leaderboardEnabled ? [ranking] : []),
    { value: 'members', label: t('Members', 'Anggota'), icon: groupsIcon },
  ];
}

/**
 * The tab must be one that useTabs offered: nothing here looks at the role again, so the roster
 * stays with the staff only through that earlier choice.
 */
function TabContent({ tab, detail }: { tab: ClassTab; detail: ClassDetail }) {
  const { classroom } = detail;
  switch (tab) {
    case 'tasks':
      return <ClassTasksTab classroom={classroom} />;
    case 'announcements':
      return <ClassAnnouncementsTab classroom={classroom} />;
    case 'ranking':
      return <ClassRankingTab classId={classroom.id} />;
    case 'members':
      return <ClassMembersTab detail={detail} />;
    case 'overview':
      return <RosterView classroom={classroom} />;
  }
}
