import { ReadingView } from '../../../core/data/status/reading-view';
import { ChartOutline } from '../../../core/design/components/chart-outline';
import { JpText } from '../../../core/design/components/jp-text';
import { FilterPill } from '../../../core/design/components/level-filter';
import { SkeletonBlock, SkeletonShimmer } from '../../../core/design/components/skeleton';
import { monitoringIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useNotifier } from '../../../core/state/react';
import { formatCount } from '../../../core/text/format';
import { both, useText, useUiLocale, type Both } from '../../../core/text/language';
import { bandLooks } from './mastery-bands';
import {
  masteryFilter,
  masteryKindsPresent,
  pointDisplayText,
  pointsOfKind,
} from './mastery-points';
import type { MasteryPoint, MasteryPointType, SyllabusMastery } from './review-statistics';
import { MasterySummaryBar } from './stats-charts';
import { StatsErrorLine, StatsSection } from './stats-pieces';
import { syllabusMastery } from './stats-repository';

import styles from './review-stats.module.css';

/** What the learner has answered so far, by how surely they know it. */
export function MasteryPanel() {
  const t = useText();
  return (
    <StatsSection
      icon={monitoringIcon}
      title={t("What's sticking", 'Yang sudah melekat')}
      caption={t(
        'Every point you have answered, grouped by how reliably you get it right.',
        'Semua poin yang pernah kamu jawab, dikelompokkan menurut seberapa konsisten kamu benar.',
      )}
    >
      <ReadingView
        of={syllabusMastery}
        note={null}
        skeleton={
          <SkeletonShimmer>
            <SkeletonBlock height={96} radius={16} />
          </SkeletonShimmer>
        }
        failed={(again, failure) => (
          <StatsErrorLine
            failure={failure}
            message={both(
              "Couldn't load this part. Try again in a moment.",
              'Bagian ini gagal dimuat. Coba beberapa saat lagi.',
            )}
            again={again}
          />
        )}
      >
        {(report) => <MasteryBody report={report} />}
      </ReadingView>
    </StatsSection>
  );
}

const kindLabels: Readonly<Record<MasteryPointType, Both>> = {
  kanji: both('Kanji', 'Kanji'),
  vocab: both('Vocabulary', 'Kosakata'),
  grammar: both('Grammar', 'Tata bahasa'),
  unknown: both('Vocabulary', 'Kosakata'),
};

function MasteryBody({ report }: { report: SyllabusMastery }) {
  const t = useText();
  const [chosen, filter] = useNotifier(masteryFilter);
  if (report.isEmpty) {
    return (
      <ChartOutline
        shape="strip"
        text={t(
          'Nothing measured yet. Answer a few questions and this fills in.',
          'Belum ada yang terukur. Jawab beberapa soal dan bagian ini akan terisi.',
        )}
      />
    );
  }
  const kinds = masteryKindsPresent(report.points);
  return (
    <div className={styles.mastery}>
      <MasterySummaryBar summary={report.summary} />
      {kinds.length > 1 && (
        <div className={styles.kinds}>
          {kinds.map((kind) => (
            <FilterPill
              key={kind}
              label={t(kindLabels[kind])}
              selected={kind === chosen}
              onTap={() => filter.selectMasteryKind(kind)}
            />
          ))}
        </div>
      )}
      <ul className={styles.points}>
        {pointsOfKind(report.points, chosen).map((point) => (
          <MasteryPointRow key={point.pointKey} point={point} />
        ))}
      </ul>
    </div>
  );
}

function MasteryPointRow({ point }: { point: MasteryPoint }) {
  const t = useText();
  const locale = useUiLocale();
  const { label, icon, inkColor } = bandLooks[point.band];
  const [correct, attempts] = [point.correct, point.attempts].map((one) =>
    formatCount(one, locale),
  );
  return (
    <li className={styles.point}>
      <span style={{ color: inkColor }}>
        <Icon of={icon} size={20} label={t(label)} />
      </span>
      <JpText text={pointDisplayText(point.pointKey)} slot="isolated" maxLines={1} />
      <span>{t(`${correct} of ${attempts}`, `${correct} dari ${attempts}`)}</span>
    </li>
  );
}
