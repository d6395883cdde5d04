import type { SrsFlag } from '../../models/design';
import type { SrsStage } from '../../models/dictionary';
import type { CardState } from '../../models/flashcards';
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
import { cssColor, oklchColor } from '../theme/color';
import { classes } from './classes';

import styles from './badges.module.css';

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
