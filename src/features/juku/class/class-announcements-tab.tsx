import { ReadingView } from '../../../core/data/status/reading-view';
import { IconButton } from '../../../core/design/components/button';
import { LoadingStateView, EmptyStateView } from '../../../core/design/components/states';
import { campaignIcon, flagIcon } from '../../../core/design/icons/catalogue';
import { both, useText } from '../../../core/text/language';
import { isClassStaff, type Classroom } from '../data/classroom';
import { classAnnouncementsProvider } from '../data/readings';
import { LoadTrouble } from '../pieces/load-trouble';
import { useClassReport } from '../report/use-class-report';
import { AnnouncementComposer } from '../teach/announcement-composer';
import { AnnouncementCard } from './announcement-card';

import styles from './class.module.css';

export function ClassAnnouncementsTab({ classroom }: { classroom: Classroom }) {
  const t = useText();
  const announcements = classAnnouncementsProvider(classroom.id);
  const isStaff = isClassStaff(classroom.myRole);
  const isOpen = classroom.status === 'active';
  const report = useClassReport(classroom.id);
  const reportButton = (id: string) => (
    <IconButton
      icon={flagIcon}
      size={20}
      label={t('Report announcement', 'Laporkan pengumuman')}
      onTap={() => report({ kind: 'announcement', id })}
    />
  );
  return (
    <div className={styles.announcements}>
      {isStaff && <AnnouncementComposer classId={classroom.id} isOpen={isOpen} />}
      <ReadingView
        of={announcements}
        note={null}
        skeleton={<LoadingStateView label={t('Announcements', 'Pengumuman')} />}
        failed={() => <LoadTrouble of={announcements} title={notLoaded} />}
      >
        {(all) =>
          all.length === 0 ? (
            <NoAnnouncements isStaff={isStaff} isOpen={isOpen} />
          ) : (
            <div className={styles.announcements}>
              {all.map((one) => (
                <AnnouncementCard
                  key={one.id}
                  announcement={one}
                  action={!isStaff && reportButton(one.id)}
                />
              ))}
            </div>
          )
        }
      </ReadingView>
    </div>
  );
}

const notLoaded = both("The announcements didn't load", 'Pengumuman gagal dimuat');

function NoAnnouncements({ isStaff, isOpen }: { isStaff: boolean; isOpen: boolean }) {
  const t = useText();
  return (
    <EmptyStateView
      icon={campaignIcon}
      title={t('No announcements yet', 'Belum ada pengumuman')}
      body={isOpen ? t(isStaff ? allAreTold : newestFirst) : undefined}
    />
  );
}

const allAreTold = both(
  'Every student in the class gets what you post here as a notification.',
  'Semua murid di kelas menerima yang kamu tulis di sini sebagai notifikasi.',
);
const newestFirst = both(
  'Announcements from your Sensei appear here, newest first.',
  'Pengumuman dari Sensei muncul di sini, yang terbaru paling atas.',
);
