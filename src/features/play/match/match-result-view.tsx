import { AnimatedSeal } from '../../../core/design/components/seal';
import { StudySheet } from '../../../core/design/components/study-sheet';
import { doNotDisturbIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import type { UiLocale } from '../../../core/models/account';
import { formatCount } from '../../../core/text/format';
import { both, useText, useUiLocale, type Both } from '../../../core/text/language';
import { BlockReportMenu } from '../../social/block-report-menu';
import type { MatchCancelReason, MatchState } from '../live/match-state';
import type { MatchPlayer, MatchSummary } from '../live/wire';
import { endingOf, isWalkover, remarksOn, roundsWon } from './endings';
import { isLearner } from './players';
import { RatingChangeCard } from './rating-change-card';

import styles from './match.module.css';

/** How it ended. After a defeat there is a bow: a match ends with thanks. */
export function MatchResultView({
  state,
  accountId,
}: {
  state: MatchState;
  accountId: string | null;
}) {
  const { cancelReason, summary, mmrChanges } = state;
  if (cancelReason || !summary) return <UnfinishedMatchView why={whyUnfinished(state)} />;
  return (
    <div className={styles.result}>
      <ResultSheet summary={summary} accountId={accountId} />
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

/** The same in one text, for those who hear the page. */
export function resultText(state: MatchState, accountId: string | null): Both {
  const { cancelReason, summary } = state;
  if (cancelReason || !summary) return whyUnfinished(state);
  const [, headline] = endings[endingOf(summary, accountId)];
  const scores = both(scoresText(summary, 'en'), scoresText(summary, 'id'));
  const told = [
    headline,
    ...(isWalkover(summary) ? [] : [scores]),
    ...remarksOn(summary, accountId),
  ];
  return both(told.map(({ en }) => en).join(' '), told.map(({ id }) => id).join(' '));
}

function scoresText({ players, isSeries }: MatchSummary, locale: UiLocale): string {
  const scores = players.map(
    ({ displayName, score }) => `${displayName} ${formatCount(score, locale)}`,
  );
  return `${isSeries ? `${roundsWon[locale]}: ` : ''}${scores.join(', ')}.`;
}

function ResultSheet({ summary, accountId }: { summary: MatchSummary; accountId: string | null }) {
  const t = useText();
  const locale = useUiLocale();
  const [glyph, headline] = endings[endingOf(summary, accountId)];
  const scores = (
    <>
      {summary.isSeries && <p className={styles.scoresTitle}>{t(roundsWon)}</p>}
      <ul className={styles.scores}>
        {summary.players.map((player, index) => (
          <li key={index} data-mine={isLearner(player, accountId)}>
            <span>{player.displayName}</span>
            <strong>{formatCount(player.score, locale)}</strong>
            {accountId !== null && <PlayerMenu player={player} accountId={accountId} />}
          </li>
        ))}
      </ul>
    </>
  );
  return (
    <StudySheet foot={!isWalkover(summary) && scores}>
      <AnimatedSeal glyph={glyph} size="large" />
      <h2 className={styles.headline}>{t(headline)}</h2>
      {remarksOn(summary, accountId).map((remark, place) => (
        <p key={place}>{t(remark)}</p>
      ))}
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

const goneOn = both(
  'This match went on without you, or ended long ago.',
  'Pertandingan ini berlanjut tanpamu, atau sudah lama selesai.',
);
const leaveOtherFirst = both(
  "You're still in another match or waiting room. Leave that one first.",
  'Kamu masih ada di pertandingan atau ruang tunggu lain. Keluar dulu dari sana.',
);
const whyUnfinished = ({ cancelReason, isElsewhere }: MatchState): Both =>
  cancelReason ? reasons[cancelReason] : isElsewhere ? leaveOtherFirst : goneOn;

function UnfinishedMatchView({ why }: { why: Both }) {
  const t = useText();
  return (
    <div className={styles.cancelled}>
      <Icon of={doNotDisturbIcon} size={48} />
      <p>{t(why)}</p>
    </div>
  );
}
