/*
 * Shows how a class ranks over the last seven days, from the first loading to the finished list.
 * The tab gets the reading for one class id, asks for it to be kept fresh, and leaves ReadingView
 * to choose between skeleton, failure and content. What was read goes to Ranking, which needs no
 * state of its own: it decides from the enabled flag first, then from the number of rows, and last
 * from the metric.
 */
import { ReadingView, useKeptFresh } from '../../../core/data/status/reading-view';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { leaderboardIcon } from '../../../core/design/icons/catalogue';
import { formatCount } from '../../../core/text/format';
import { both, useText, useUiLocale, type Both } from '../../../core/text/language';
import type { ClassLeaderboard, LeaderboardMetric } from '../data/classroom';
import { classLeaderboardProvider } from '../data/readings';
import { LoadTrouble } from '../pieces/load-trouble';

import styles from './class.module.css';

/** Who has studied most in the last seven days. */
export function ClassRankingTab({ classId }: { classId: string }) {
  const t = useText();
  const ranking = classLeaderboardProvider(classId);
  useKeptFresh(ranking);
  return (
    <ReadingView
      of={ranking}
      note={null}
      skeleton={<LoadingStateView label={t('Ranking', 'Peringkat')} />}
      failed={() => <LoadTrouble of={ranking} title={notLoaded} />}
    >
      {(known) => <Ranking ranking={known} />}
    </ReadingView>
  );
}

const lastDays = both('Last 7 days', '7 hari terakhir');
/**
 * The Record type asks for a caption per metric, so a metric added to LeaderboardMetric does not
 * compile until it has one here. An unknown metric gets the caption that names just the period,
 * since nothing can be said of what was counted.
 */
const whatCounts: Readonly<Record<LeaderboardMetric, Both>> = {
  weeklyXp: lastDays,
  weeklyReviews: both('Reviews in the last 7 days', 'Review dalam 7 hari terakhir'),
  weeklyLessons: both('Lessons in the last 7 days', 'Pelajaran dalam 7 hari terakhir'),
  unknown: lastDays,
};

const notLoaded = both("The ranking didn't load", 'Peringkat gagal dimuat');

function Ranking({ ranking: { enabled, metric, rows } }: { ranking: ClassLeaderboard }) {
  const t = useText();
  const locale = useUiLocale();
  // This has to come before the test for empty rows: a ranking that is off is read with no rows,
  // and would otherwise look like a week without activity.
  if (!enabled) {
    return (
      <EmptyStateView
        icon={leaderboardIcon}
        title={t('Ranking is off', 'Peringkat dimatikan')}
        body={t(
          'Your Sensei turned off the ranking for this class.',
          'Sensei mematikan peringkat untuk kelas ini.',
        )}
      />
    );
  }
  if (rows.length === 0) {
    return (
      <EmptyStateView
        icon={leaderboardIcon}
        title={t('No activity in the last 7 days', 'Belum ada aktivitas dalam 7 hari terakhir')}
        body={t(
          'The ranking fills in once someone in the class studies.',
          'Peringkat terisi begitu ada yang belajar di kelas ini.',
        )}
      />
    );
  }
  // Reviews and lessons are named in the caption, so their numbers stand bare. A null or unknown
  // metric also gets no unit.
  const unit = metric === 'weeklyXp' ? ' XP' : '';
  // Rows keep the order they came in, and the rank is printed as given, not counted from the
  // position. The index is the key because a row carries no id, and two learners may share a name.
  return (
    <>
      <p className={styles.counted}>{t(whatCounts[metric ?? 'unknown'])}</p>
      <ol className={styles.ranking}>
        {rows.map(({ rank, displayName, value }, index) => (
          <li key={index}>
            <span className={styles.rank}>{rank}</span>
            <span className={styles.name}>{displayName}</span>
            <strong>{formatCount(value, locale) + unit}</strong>
          </li>
        ))}
      </ol>
    </>
  );
}
