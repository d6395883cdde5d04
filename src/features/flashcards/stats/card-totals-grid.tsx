import { stageColors } from '../../../core/design/components/study-badges';
import {
  bedtimeIcon,
  boltIcon,
  pauseCircleIcon,
  repeatIcon,
  spaIcon,
  warningIcon,
  workspacePremiumIcon,
} from '../../../core/design/icons/catalogue';
import type { IconSource } from '../../../core/design/icons/icon';
import { formatCount } from '../../../core/text/format';
import { both, useText, useUiLocale, type Both } from '../../../core/text/language';
import type { StatsTotals } from './review-statistics';
import { StatsValueTile } from './stats-pieces';

import styles from './review-stats.module.css';

type CountName = keyof ConstructorParameters<typeof StatsTotals>[0];
type CardTotal = readonly [key: CountName, label: Both, icon: IconSource, color: string];

const cardTotals: readonly CardTotal[] = [
  ['new', both('New', 'Baru'), spaIcon, stageColors.new_],
  ['learning', both('Learning', 'Belajar'), boltIcon, stageColors.learning],
  ['review', both('Review', 'Review'), repeatIcon, stageColors.review],
  ['mastered', both('Mastered', 'Dikuasai'), workspacePremiumIcon, 'var(--spark)'],
  ['leeches', both('Difficult', 'Sulit'), warningIcon, stageColors.difficult],
  ['suspended', both('Paused', 'Dijeda'), pauseCircleIcon, stageColors.paused],
  ['buried', both('Off today', 'Libur hari ini'), bedtimeIcon, 'var(--inkFaint)'],
];

/** How many cards are at which stage, and which rest. */
export function CardTotalsGrid({ totals }: { totals: StatsTotals }) {
  const t = useText();
  const locale = useUiLocale();
  return (
    <div className={styles.totals}>
      {cardTotals.map(([key, label, icon, iconColor]) => (
        <StatsValueTile
          key={key}
          value={formatCount(totals[key], locale)}
          label={t(label)}
          icon={icon}
          iconColor={iconColor}
        />
      ))}
    </div>
  );
}
