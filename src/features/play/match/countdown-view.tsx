import { both, useText, type Both } from '../../../core/text/language';
import type { MatchState } from '../live/match-state';
import { isLearner } from './players';

import styles from './match.module.css';

export function CountdownView({
  state: { countdownSeconds, lastRound },
  accountId,
}: {
  state: MatchState;
  accountId: string | null;
}) {
  const t = useText();
  const seconds = countdownSeconds ?? 0;
  return (
    <output className={styles.countdown}>
      {lastRound && <span>{t(roundEnding(lastRound, accountId))}</span>}
      <span>{t('Get ready!', 'Bersiaplah!')}</span>
      <strong key={seconds}>{seconds > 0 ? seconds : t('GO!', 'MULAI!')}</strong>
    </output>
  );
}

/** The server tells of others' points, and of the learner's own apart from them. */
function roundEnding(
  { players, score }: Pick<MatchState, 'players' | 'score'>,
  accountId: string | null,
): Both {
  const rivals = players.filter((player) => !isLearner(player, accountId));
  const most = Math.max(...rivals.map((rival) => rival.score));
  if (score > most) return both('You won this round', 'Kamu memenangkan ronde ini');
  const best = rivals.filter((rival) => rival.score === most);
  if (score === most || best.length > 1) return both('This round was a draw', 'Ronde ini seri');
  const name = best[0]?.displayName ?? '';
  return both(`${name} won this round`, `${name} memenangkan ronde ini`);
}
