import { BannerSection, NorenBanner } from '../../../core/design/components/noren-banner';
import {
  doneAllIcon,
  groupsIcon,
  schoolIcon,
  scheduleIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { counted } from '../../../core/text/format';
import { useText } from '../../../core/text/language';
import type { HomeClassroomStudent, HomeSummary } from '../data/home-summary';
import { Counted } from './counted';
import { HomeLinkCard } from './link-card';

import styles from './juku-home-card.module.css';

/** The classes that the learner attends and teaches. */
export function JukuHomeCard({ summary: { classroom } }: { summary: HomeSummary }) {
  const t = useText();
  const router = useRouter();
  const teaching = classroom?.teaching ?? 0;
  const student = classroom?.student;
  return (
    <BannerSection banner={<NorenBanner title={t('Your Juku', 'Juku-mu')} />}>
      {student && (
        <HomeLinkCard
          icon={schoolIcon}
          title={student.className}
          caption={
            <Counted figure="tasks" instead={t('Open class', 'Buka kelas')}>
              <AssignmentsLine student={student} />
            </Counted>
          }
          onTap={() => router.go(to('/juku/:classId', { classId: student.classId }))}
        />
      )}
      {teaching > 0 && (
        <HomeLinkCard
          look="quiet"
          tone="muted"
          icon={groupsIcon}
          title={t(
            `Teaching ${counted(teaching, 'class', 'classes')}`,
            `Mengajar ${teaching} kelas`,
          )}
          caption={t('Manage classes', 'Kelola kelas')}
          onTap={() => router.go(to('/juku'))}
        />
      )}
    </BannerSection>
  );
}

function AssignmentsLine({
  student: { pendingAssignments: count },
}: {
  student: HomeClassroomStudent;
}) {
  const t = useText();
  if (count <= 0) {
    return (
      <span className={styles.done}>
        <Icon of={doneAllIcon} size={13} />
        {t('No assignments waiting', 'Tidak ada tugas yang menunggu')}
      </span>
    );
  }
  return (
    <span className={styles.waiting}>
      <Icon of={scheduleIcon} size={13} />
      {t(`${counted(count, 'assignment')} waiting`, `${count} tugas menunggu`)}
    </span>
  );
}
