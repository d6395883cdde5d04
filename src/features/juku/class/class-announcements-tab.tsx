import { ReadingView } from '../../../core/data/status/reading-view';
import { LoadingStateView, EmptyStateView } from '../../../core/design/components/states';
import { campaignIcon } from '../../../core/design/icons/catalogue';
import { useText } from '../../../core/text/language';
import { isStaffRole, type Classroom } from '../data/classroom';
import { classAnnouncementsProvider } from '../data/readings';
import { LoadTrouble } from '../pieces/load-trouble';
import { AnnouncementCard } from './announcement-card';

import styles from './class.module.css';

export function ClassAnnouncementsTab({ classroom }: { classroom: Classroom }) {
  const t = useText();
  const announcements = classAnnouncementsProvider(classroom.id);
  return (
    <ReadingView
      of={announcements}
      note={null}
      skeleton={<LoadingStateView label={t('Announcements', 'Pengumuman')} />}
      failed={() => <LoadTrouble of={announcements} />}
    >
      {(all) =>
        all.length === 0 ? (
          <NoAnnouncements isStaff={isStaffRole(classroom.myRole)} />
        ) : (
          <div className={styles.announcements}>
            {all.map((one) => (
              <AnnouncementCard key={one.id} announcement={one} />
            ))}
          </div>
        )
      }
    </ReadingView>
  );
}

function NoAnnouncements({ isStaff }: { isStaff: boolean }) {
  const t = useText();
  return (
    <EmptyStateView
      icon={campaignIcon}
      title={t('No announcements yet', 'Belum ada pengumuman')}
      body={
        isStaff
          ? t(
              'Every student in the class gets what you post here as a notification.',
              'Semua murid di kelas menerima yang kamu tulis di sini sebagai notifikasi.',
            )
          : t(
              'Announcements from your Sensei appear here, newest first.',
              'Pengumuman dari Sensei muncul di sini, yang terbaru paling atas.',
            )
      }
    />
  );
}
