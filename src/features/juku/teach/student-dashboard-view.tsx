import { ProgressBar } from '../../../core/design/components/progress-bar';
import { StatTile } from '../../../core/design/components/stat-tile';
import { EmptyStateView } from '../../../core/design/components/states';
import { assignmentIcon } from '../../../core/design/icons/catalogue';
import { formatPercent } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import type { StudentDashboard, StudentLevelStat } from '../data/students';
import { ClosedClassNote, useIsClosed } from '../pieces/closed-class';
import { JukuSection } from '../pieces/juku-section';
import type { StudentPlace } from './student-feedback';
import { StudentTaskCard } from './student-task-card';

import styles from './student.module.css';

export function StudentDashboardView({
  student,
  dashboard,
}: {
  student: StudentPlace;
  dashboard: StudentDashboard;
}) {
  const t = useText();
  const { levelStats, weakWords, submissions } = dashboard;
  const isClosed = useIsClosed(student.classId);
  return (
    <div className={styles.page}>
      <Figures dashboard={dashboard} />
      <JukuSection title={t('Mastery per level', 'Penguasaan per level')}>
        {levelStats.map((stat) => (
          <LevelStatRow key={stat.level} stat={stat} />
        ))}
      </JukuSection>
      {weakWords.length > 0 && (
        <JukuSection
          title={t(`${weakWords.length} learning`, `${weakWords.length} sedang dipelajari`)}
        >
          <ul className={styles.words} lang="ja">
            {weakWords.map(({ expression }, index) => (
              <li key={index}>{expression}</li>
            ))}
          </ul>
        </JukuSection>
      )}
      <JukuSection title={t('Tasks', 'Tugas')}>
        {isClosed && <ClosedClassNote />}
        {submissions.map((one) => (
          <StudentTaskCard key={one.assignment.id} student={student} work={one} />
        ))}
        {submissions.length === 0 && (
          <EmptyStateView
            icon={assignmentIcon}
            title={t('No tasks yet', 'Belum ada tugas')}
            body={t(
              "Every class task lands on this student's list, including ones set before they joined.",
              'Setiap tugas kelas otomatis masuk ke daftar murid ini, termasuk yang dibuat sebelum dia bergabung.',
            )}
          />
        )}
      </JukuSection>
    </div>
  );
}

function Figures({ dashboard }: { dashboard: StudentDashboard }) {
  const t = useText();
  const locale = useUiLocale();
  const { xp, streak, srsDue, srsMastered, retention7 } = dashboard;
  return (
    <div className={styles.figures}>
      <StatTile size="small" label="XP" value={xp} />
      <StatTile size="small" label="Streak" value={streak} />
      <StatTile size="small" label={t('SRS due', 'SRS jatuh tempo')} value={srsDue} />
      <StatTile size="small" label={t('Mastered', 'Dikuasai')} value={srsMastered} />
      {retention7 !== null && (
        <StatTile
          size="small"
          label={t('Last 7 days', '7 hari terakhir')}
          valueText={formatPercent(100 * retention7, locale)}
        />
      )}
    </div>
  );
}

const levelStatRatio = ({ mastered, total }: StudentLevelStat): number =>
  total <= 0 ? 0 : Math.min(Math.max(mastered / total, 0), 1);

const LevelStatRow = ({ stat }: { stat: StudentLevelStat }) => (
  <div className={styles.level}>
    <strong>{stat.level}</strong>
    <ProgressBar size="tile" value={levelStatRatio(stat)} label={stat.level} />
    <span>{`${stat.mastered}/${stat.total}`}</span>
  </div>
);
