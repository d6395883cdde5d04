import { ReadingView, useKeptFresh } from '../../../core/data/status/reading-view';
import { List } from '../../../core/design/components/card';
import { LongList } from '../../../core/design/components/long-list';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { backHandIcon, groupsIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useWatch } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import type { Classroom } from '../data/classroom';
import { joinRequestsProvider, rosterControllerProvider } from '../data/readings';
import type { RosterProgress } from '../data/students';
import { howToJoin } from '../pieces/how-to-join';
import { JukuSection } from '../pieces/juku-section';
import { LoadTrouble } from '../pieces/load-trouble';
import { JoinRequestRow } from './join-request-row';
import { RosterStudentTile } from './roster-student-tile';

import styles from './teach.module.css';

/** Who wants to come in, who needs help, and how everybody is getting on. */
export function RosterView({ classroom }: { classroom: Classroom }) {
  const t = useText();
  const roster = rosterControllerProvider(classroom.id);
  const asking = joinRequestsProvider(classroom.id);
  const requests = useWatch(asking, ({ known }) => known?.value) ?? [];
  useKeptFresh(roster, asking);
  return (
    <div className={styles.roster}>
      {requests.length > 0 && (
        <JukuSection title={t('Join requests', 'Permintaan bergabung')}>
          <List>
            {requests.map((request) => (
              <JoinRequestRow key={request.userId} classId={classroom.id} request={request} />
            ))}
          </List>
        </JukuSection>
      )}
      <ReadingView
        of={roster}
        note={null}
        skeleton={<LoadingStateView label={t('Overview', 'Ringkasan')} />}
        failed={() => <LoadTrouble of={roster} title={notLoaded} />}
      >
        {(progress) =>
          progress.rows.length + requests.length === 0 ? (
            <NoStudents classroom={classroom} />
          ) : (
            <>
              {progress.rows.length > 0 && <Students classId={classroom.id} progress={progress} />}
              <p className={styles.code}>{t(howToJoin(classroom))}</p>
            </>
          )
        }
      </ReadingView>
    </div>
  );
}

const notLoaded = both("The overview didn't load", 'Ringkasan gagal dimuat');

function Students({
  classId,
  progress: { rows, assignmentColumns },
}: {
  classId: string;
  progress: RosterProgress;
}) {
  const t = useText();
  const count = rows.filter(({ needsAttention }) => needsAttention).length;
  return (
    <>
      {count > 0 && (
        <p className={styles.attention}>
          <Icon of={backHandIcon} size={20} />
          {t(
            count === 1 ? '1 student needs attention' : `${count} students need attention`,
            `${count} murid perlu perhatian`,
          )}
        </p>
      )}
      <JukuSection title={t('Overview', 'Ringkasan')}>
        <LongList>
          {rows.map((row) => (
            <RosterStudentTile
              key={row.member.userId}
              classId={classId}
              row={row}
              total={assignmentColumns}
            />
          ))}
        </LongList>
      </JukuSection>
    </>
  );
}

function NoStudents({ classroom }: { classroom: Classroom }) {
  const t = useText();
  return (
    <EmptyStateView
      icon={groupsIcon}
      title={t('No students yet', 'Belum ada murid')}
      body={t(howToJoin(classroom))}
    />
  );
}
