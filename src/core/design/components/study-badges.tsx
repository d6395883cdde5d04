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
const mark = (icon: IconSource, color: string, label: Both): Mark => ({ icon, color, label });

/** The same for what a card is, wherever it is counted. */
export const stageColors = {
  new_: cssColor(oklchColor(0.62, 0.12, 250)),
  learning: cssColor(oklchColor(0.7, 0.15, 70)),
  review: cssColor(oklchColor(0.6, 0.14, 150)),
  difficult: cssColor(oklchColor(0.55, 0.18, 350)),
  paused: cssColor(oklchColor(0.62, 0.02, 260)),
};

export const stageNames: Readonly<Record<SrsStage, Both>> = {
  new_: both('New', 'Baru'),
  learning: both('Learning', 'Belajar'),
  young: both('Young', 'Pemula'),
  mature: both('Mature', 'Mahir'),
  master: both('Master', 'Pakar'),
};

const stages: Readonly<Record<SrsStage, Mark>> = {
  new_: mark(spaIcon, stageColors.new_, stageNames.new_),
  learning: mark(boltIcon, stageColors.learning, stageNames.learning),
  young: mark(grassIcon, stageColors.review, stageNames.young),
  mature: mark(parkIcon, stageColors.review, stageNames.mature),
  master: mark(workspacePremiumIcon, 'var(--spark)', stageNames.master),
};

const cardStates: Readonly<Record<CardState, Mark>> = {
  new_: stages.new_,
  learning: stages.learning,
  review: mark(repeatIcon, stageColors.review, both('Review', 'Review')),
  relearning: mark(
    refreshIcon,
    cssColor(oklchColor(0.63, 0.17, 35)),
    both('Relearning', 'Belajar ulang'),
  ),
};

const flags: Readonly<Record<SrsFlag, Mark>> = {
  suspended: mark(pauseCircleIcon, stageColors.paused, both('Paused', 'Dijeda')),
  leech: mark(localFireDepartmentIcon, stageColors.difficult, both('Difficult', 'Sulit')),
  buried: mark(bedtimeIcon, 'var(--inkFaint)', both('Off today', 'Libur hari ini')),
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
