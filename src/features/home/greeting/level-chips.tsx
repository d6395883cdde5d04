import { Pill } from '../../../core/design/components/badges';
import { CountUpNumber } from '../../../core/design/components/numbers';
import {
  acUnitIcon,
  localFireDepartmentIcon,
  starFillIcon,
} from '../../../core/design/icons/catalogue';
import { counted, formatCount } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import { Counted } from '../cards/counted';
import type { HomeProgress } from '../data/home-summary';
import { levelProgressOf } from '../data/xp-level';

import styles from './level-chips.module.css';

/** Where the learner stands. */
export function HomeLevelChips({ progress }: { progress: HomeProgress }) {
  const t = useText();
  const { xp, streak, freezes } = progress;
  const { level, xpToNext } = levelProgressOf(xp);
  const locale = useUiLocale();
  const missing = formatCount(xpToNext, locale);
  const days = formatCount(streak.currentStreak, locale);
  return (
    <div className={styles.chips}>
      <Pill icon={starFillIcon}>{`Level ${level}`}</Pill>
      <CountUpNumber value={xp} suffix=" XP" />
      {streak.currentStreak > 0 && (
        <Counted figure="streak">
          <Pill tone="warn" icon={localFireDepartmentIcon}>
            {t(`${days} day streak`, `${days} hari streak`)}
          </Pill>
        </Counted>
      )}
      {freezes > 0 && (
        <Counted figure="streak">
          <Pill tone="info" icon={acUnitIcon}>
            {t(counted(freezes, 'streak freeze'), `${freezes} freeze streak`)}
          </Pill>
        </Counted>
      )}
      <Counted figure="xp" instead={t('more XP to come', 'XP baru menyusul')}>
        <span>
          {t(`${missing} XP to Level ${level + 1}`, `${missing} XP menuju Level ${level + 1}`)}
        </span>
      </Counted>
    </div>
  );
}
