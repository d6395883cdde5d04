import { Pips } from '../../../core/design/components/pips';
import {
  arrowBackIcon,
  arrowDownwardIcon,
  arrowForwardIcon,
  arrowUpwardIcon,
} from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import { ReviewGrade } from '../../../core/models/flashcards';
import { both, useText, useUiLocale, type Both } from '../../../core/text/language';
import { intervalLabelText, type IntervalPreviews } from './interval-label';

import styles from './grade-controls.module.css';

interface GradeLook {
  readonly name: Both;
  /** Where a card is swiped for it. */
  readonly arrow: IconSource;
}

const looks: Readonly<Record<ReviewGrade, GradeLook>> = {
  again: { name: both('Again', 'Ulangi'), arrow: arrowBackIcon },
  hard: { name: both('Hard', 'Sulit'), arrow: arrowDownwardIcon },
  good: { name: both('Good', 'Bagus'), arrow: arrowForwardIcon },
  easy: { name: both('Easy', 'Mudah'), arrow: arrowUpwardIcon },
};

/** The four grades, each with the time after which the card would return. */
export function GradeButtonRow({
  previews,
  enabled,
  onGrade,
}: {
  previews: IntervalPreviews | null;
  enabled: boolean;
  onGrade: (grade: ReviewGrade) => void;
}) {
  const locale = useUiLocale();
  return (
    <div className={styles.row}>
      {ReviewGrade.members.map((grade) => (
        <GradeButton
          key={grade}
          grade={grade}
          preview={previews && intervalLabelText(previews[grade], locale)}
          enabled={enabled}
          onTap={() => onGrade(grade)}
        />
      ))}
    </div>
  );
}

function GradeButton({
  grade,
  preview,
  enabled,
  onTap,
}: {
  grade: ReviewGrade;
  preview: string | null;
  enabled: boolean;
  onTap: () => void;
}) {
  const t = useText();
  const { name } = looks[grade];
  const back = preview && t(`, back in ${preview}`, `, muncul lagi dalam ${preview}`);
  return (
    <div data-grade={grade} className={styles.column}>
      <p aria-hidden="true" className={styles.preview}>
        {preview}
      </p>
      <button
        type="button"
        className={styles.grade}
        disabled={!enabled}
        aria-label={t(name) + (back ?? '')}
        onClick={onTap}
      >
        <span>{t(name)}</span>
        <Pips value={ReviewGrade.members.indexOf(grade) + 1} of={ReviewGrade.members.length} />
      </button>
    </div>
  );
}

/** Tells during a swipe what letting go would mean. */
export function SwipeGradeChip({ grade }: { grade: ReviewGrade }) {
  const t = useText();
  const { name, arrow } = looks[grade];
  return (
    <span className={styles.chip} data-grade={grade}>
      <Icon of={arrow} size={16} />
      {t(name)}
    </span>
  );
}
