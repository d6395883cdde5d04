import { Verdict } from '../../../core/design/components/verdict';
import {
  boltIcon,
  cancelIcon,
  checkIcon,
  localFireDepartmentIcon,
  timerOffIcon,
  trendingDownIcon,
} from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import { both, useText, type Both } from '../../../core/text/language';
import type { AnswerOutcome } from '../live/match-state';

import styles from './match.module.css';

const verdicts = {
  timedOut: ['warn', both("Time's up!", 'Waktu habis!'), timerOffIcon],
  correct: ['ok', both('Correct!', 'Benar!'), checkIcon],
  wrong: ['danger', both('Wrong!', 'Salah!'), cancelIcon],
} as const;

const verdictOn = ({ correct, timedOut }: AnswerOutcome) =>
  verdicts[timedOut ? 'timedOut' : correct ? 'correct' : 'wrong'];

/** The same for those who hear the page. */
export const outcomeText = (outcome: AnswerOutcome): Both => verdictOn(outcome)[1];

/** Takes the place of the instruction: between the question and the answers, where the eyes are. */
export function AnswerFeedback({ outcome }: { outcome: AnswerOutcome }) {
  const t = useText();
  const { speedBonus, streakBonus, penalty } = outcome;
  const [result, title, icon] = verdictOn(outcome);
  return (
    <Verdict
      quiet
      look="band"
      result={result}
      title={t(title)}
      icon={icon}
      action={
        <span className={styles.bonuses}>
          {speedBonus > 0 && <BonusChip icon={boltIcon} value={speedBonus} />}
          {streakBonus > 0 && <BonusChip icon={localFireDepartmentIcon} value={streakBonus} />}
          {penalty > 0 && <BonusChip icon={trendingDownIcon} value={-penalty} />}
        </span>
      }
    />
  );
}

const BonusChip = ({ icon, value }: { icon: IconSource; value: number }) => (
  <span>
    <Icon of={icon} size={14} />
    {value > 0 ? `+${value}` : value}
  </span>
);
