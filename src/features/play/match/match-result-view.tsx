import { AnimatedSeal } from '../../../core/design/components/seal';
import { StudySheet } from '../../../core/design/components/study-sheet';
import { doNotDisturbIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { both, useText, type Both } from '../../../core/text/language';
import { BlockReportMenu } from '../../social/block-report-menu';
import type { MatchCancelReason, MatchState } from '../live/match-state';
import type { MatchPlayer, MatchSummary } from '../live/wire';
import { isLearner } from './players';
import { RatingChangeCard } from './rating-change-card';

import styles from './match.module.css';

/** How it ended. After a defeat there is a bow: a match ends with thanks. */
export function MatchResultView({
  state: { cancelReason, summary, mmrChanges },
  accountId,
}: {
  state: MatchState;
  accountId: string | null;
}) {
  if (cancelReason) return <CancelledMatchView reason={cancelReason} />;
  return (
    <div className={styles.result}>
      {summary && <ResultSheet summary={summary} accountId={accountId} />}
      {mmrChanges
        .filter(({ userId }) => userId === accountId)
        .map((change) => (
          <RatingChangeCard key={change.userId} change={change} />
        ))}
    </div>
  );
}

const endings = {
  win: ['勝', both('Victory!', 'Menang!')],
  loss: ['礼', both('Defeat', 'Kalah')],
  draw: ['分', both('Draw!', 'Seri!')],
} as const;

export function endingOf(
  { isDraw, winnerId }: Pick<MatchSummary, 'isDraw' | 'winnerId'>,
  accountId: string | null,
): keyof typeof endings {
  if (isDraw) return 'draw';
  return winnerId === accountId ? 'win' : 'loss';
}

/** The same in one sentence, for those who hear the page. */
export function resultText({ cancelReason, summary }: MatchState, accountId: string | null): Both {
  if (cancelReason || !summary) return reasons[cancelReason ?? 'unknown'];
  const [, headline] = endings[endingOf(summary, accountId)];
  const scores = summary.players.map(({ displayName, score }) => `${displayName} ${score}`);
  return both(`${headline.en} ${scores.join(', ')}`, `${headline.id} ${scores.join(', ')}`);
}

function ResultSheet({ summary, accountId }: { summary: MatchSummary; accountId: string | null }) {
  const t = useText();
  const [glyph, headline] = endings[endingOf(summary, accountId)];
  const scores = (
    <ul className={styles.scores}>
      {summary.players.map((player, index) => (
        <li key={index} data-mine={isLearner(player, accountId)}>
          <span>{player.displayName}</span>
          <strong>{player.score}</strong>
          {accountId !== null && <PlayerMenu player={player} accountId={accountId} />}
        </li>
      ))}
    </ul>
  );
  return (
    <StudySheet foot={scores}>
      <AnimatedSeal glyph={glyph} size="large" />
      <h2 className={styles.headline}>{t(headline)}</h2>
    </StudySheet>
  );
}

/** Only for people, and not for the learner themselves. */
function PlayerMenu({ player, accountId }: { player: MatchPlayer; accountId: string }) {
  const { userId, displayName, isBot } = player;
  if (isBot || userId === null || userId === accountId) return null;
  return <BlockReportMenu target={{ userId, displayName }} />;
}

const idle = both(
  'Room closed because nobody played for a while.',
  'Ruang ditutup karena lama tidak ada yang bermain.',
);
const reasons: Readonly<Record<MatchCancelReason, Both>> = {
  serverShutdown: both(
    "Match stopped for maintenance and won't count.",
    'Pertandingan dihentikan untuk pemeliharaan dan tidak dihitung.',
  ),
  staleLobby: idle,
  staleActive: idle,
  unknown: both('Match cancelled', 'Pertandingan dibatalkan'),
};

function CancelledMatchView({ reason }: { reason: MatchCancelReason }) {
  const t = useText();
  return (
    <div className={styles.cancelled}>
      <Icon of={doNotDisturbIcon} size={48} />
      <p>{t(reasons[reason])}</p>
    </div>
  );
}
