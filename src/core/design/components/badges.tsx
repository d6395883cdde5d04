import type { SrsFlag } from '../../models/design';
import type { SrsStage } from '../../models/dictionary';
import type { CardState } from '../../models/flashcards';
import { JlptLevel } from '../../models/jlpt-level';
import type { Time } from '../../records/time';
import { useScope } from '../../state/react';
import { both, useText, type Both } from '../../text/language';
import {
  bedtimeIcon,
  boltIcon,
  grassIcon,
  localFireDepartmentIcon,
  parkIcon,
  pauseCircleIcon,
  refreshIcon,
  repeatIcon,
  spaIcon,
  workspacePremiumIcon,
} from '../icons/catalogue';
import { Icon, type IconSource } from '../icons/icon';
import { noticeProvider } from '../overlay/notices';
import { cssColor, oklchColor } from '../theme/color';
import { jlptLevelColor } from '../theme/palettes';
import { classes } from './classes';

import styles from './badges.module.css';

type LevelBadgeSize = 'small' | 'medium';

/** The level of a word or a text. */
export function LabelChip({ level, size = 'small' }: { level: JlptLevel; size?: LevelBadgeSize }) {
  return (
    <span
      className={classes(styles.level, styles[size])}
      style={{ borderColor: cssColor(jlptLevelColor(level)) }}
    >
      <LevelDot level={level} />
      {JlptLevel.wire[level]}
    </span>
  );
}

export const LevelDot = ({ level }: { level: JlptLevel }) => (
  <span className={styles.dot} style={{ background: cssColor(jlptLevelColor(level)) }} />
);

interface Mark {
  readonly icon: IconSource;
  readonly color: string;
  readonly label: Both;
}
const mark = (icon: IconSource, color: string, en: string, id: string): Mark => ({
  icon,
  color,
  label: both(en, id),
});

/** The same for what a card is, wherever it is counted. */
export const stageColors = {
  new_: cssColor(oklchColor(0.62, 0.12, 250)),
  learning: cssColor(oklchColor(0.7, 0.15, 70)),
  review: cssColor(oklchColor(0.6, 0.14, 150)),
  difficult: cssColor(oklchColor(0.55, 0.18, 350)),
  paused: cssColor(oklchColor(0.62, 0.02, 260)),
};

const stages: Readonly<Record<SrsStage, Mark>> = {
  new_: mark(spaIcon, stageColors.new_, 'New', 'Baru'),
  learning: mark(boltIcon, stageColors.learning, 'Learning', 'Belajar'),
  young: mark(grassIcon, stageColors.review, 'Young', 'Pemula'),
  mature: mark(parkIcon, stageColors.review, 'Mature', 'Mahir'),
  master: mark(workspacePremiumIcon, 'var(--spark)', 'Master', 'Pakar'),
};

const cardStates: Readonly<Record<CardState, Mark>> = {
  new_: stages.new_,
  learning: stages.learning,
  review: mark(repeatIcon, stageColors.review, 'Review', 'Review'),
  relearning: mark(
    refreshIcon,
    cssColor(oklchColor(0.63, 0.17, 35)),
    'Relearning',
    'Belajar ulang',
  ),
};

const flags: Readonly<Record<SrsFlag, Mark>> = {
  suspended: mark(pauseCircleIcon, stageColors.paused, 'Paused', 'Dijeda'),
  leech: mark(localFireDepartmentIcon, stageColors.difficult, 'Difficult', 'Sulit'),
  buried: mark(bedtimeIcon, 'var(--inkFaint)', 'Off today', 'Libur hari ini'),
};

/** How well a word is known. */
export const SrsStageBadge = ({ stage }: { stage: SrsStage }) => <BadgePill of={stages[stage]} />;

/** What the scheduler does with a card. */
export const CardStateBadge = ({ state }: { state: CardState }) => (
  <BadgePill of={cardStates[state]} compact />
);

function BadgePill({ of: { icon, color, label }, compact }: { of: Mark; compact?: boolean }) {
  const t = useText();
  return (
    <span
      className={classes(styles.badge, compact && styles.compact)}
      style={{ borderColor: color }}
    >
      <span style={{ color }}>
        <Icon of={icon} size={compact ? 12 : 13} />
      </span>
      {t(label)}
    </span>
  );
}

/** Why a card does not come up, or comes up too often. */
export function SrsFlagBadge({ flag }: { flag: SrsFlag }) {
  const t = useText();
  const { icon, color, label } = flags[flag];
  return (
    <span className={styles.flag}>
      <span style={{ color }}>
        <Icon of={icon} size={14} />
      </span>
      {t(label)}
    </span>
  );
}

const launchEnd = Date.parse('2026-10-01T00:00:00.000Z');
const joinedEarly = both(
  "Joined during Velunkora's launch",
  'Bergabung saat Velunkora baru diluncurkan',
);

/** For those who came while Velunkora was new. */
export function FoundingMemberBadge({ joinedAt }: { joinedAt: Time | null }) {
  const t = useText();
  const scope = useScope();
  if (joinedAt === null || joinedAt > launchEnd) return null;
  return (
    <span
      className={styles.founding}
      title={t(joinedEarly)}
      // A long press: phones show no titles.
      onContextMenu={(event) => {
        event.preventDefault();
        scope.control(noticeProvider).show({ text: joinedEarly });
      }}
    >
      <Icon of={workspacePremiumIcon} size={12} label={t('Founding member', 'Anggota perintis')} />
    </span>
  );
}

/** A count or a short fact in colour, such as "18 due". */
export function Pill({
  tone = 'accent',
  icon,
  children,
}: {
  tone?: 'accent' | 'spark' | 'info' | 'ok' | 'warn' | 'danger' | 'muted';
  icon?: IconSource;
  children: string;
}) {
  return (
    <span className={classes(styles.pill, styles[tone])}>
      {icon && <Icon of={icon} size={14} />}
      {children}
    </span>
  );
}
