import { ListRow } from '../../../core/design/components/card';
import { Spinner } from '../../../core/design/components/spinner';
import {
  checkCircleIcon,
  hourglassTopIcon,
  playCircleIcon,
  scheduleIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useIsBusy } from '../../../core/design/overlay/command';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useStillInFront } from '../../../core/router/page-in-front';
import { useNotifier } from '../../../core/state/react';
import { formatCount } from '../../../core/text/format';
import { both, useText, useUiLocale, type Both } from '../../../core/text/language';
import { savedHere } from '../../../core/text/saved-here';
import {
  answeringChallenge,
  challengesProvider,
  isPlayable,
  scoresOf,
  type Challenge,
} from '../data/challenges';
import { versusModeLabel } from '../versus/modes';

import styles from './challenges.module.css';

const openToAnyone = both('Open to anyone', 'Terbuka untuk siapa saja');

const icons = {
  pending: hourglassTopIcon,
  accepted: playCircleIcon,
  completed: checkCircleIcon,
  expired: scheduleIcon,
};

export function ChallengeTile({
  challenge,
  accountId,
}: {
  challenge: Challenge;
  accountId: string | null;
}) {
  const t = useText();
  const openChallenge = useOpenChallenge(challenge, accountId);
  const isBusy = useIsBusy(answeringChallenge(challenge.id));
  const { status, mode, challenger, challengee } = challenge;
  const locale = useUiLocale();
  const other = challenger.id === accountId ? challengee : challenger;
  const isDone = status === 'completed';
  const scores = scoresOf(challenge, accountId).map((score) => formatCount(score ?? 0, locale));
  return (
    <ListRow
      leading={
        <span className={styles.state} data-mine={status === 'accepted' && !challenge.isWaiting}>
          <Icon of={icons[status]} size={24} />
        </span>
      }
      title={other?.displayName ?? t(openToAnyone)}
      caption={
        <span className={styles.caption}>
          <span>{t(stateOf(challenge, accountId))}</span>
          {mode && <span>{t(versusModeLabel(mode))}</span>}
        </span>
      }
      trailing={
        isBusy ? (
          <Spinner size={20} />
        ) : isDone ? (
          <span className={styles.score}>{scores.join(' - ')}</span>
        ) : undefined
      }
      disabled={isBusy}
      onTap={isPlayable(challenge, accountId) ? () => void openChallenge() : undefined}
    />
  );
}

function stateOf(
  { status, challengee, winnerId, isWaiting }: Challenge,
  accountId: string | null,
): Both {
  if (isWaiting) return savedHere;
  switch (status) {
    case 'pending':
      return challengee ? both('Waiting for an answer', 'Menunggu dijawab') : openToAnyone;
    case 'accepted':
      return both('Your turn', 'Giliranmu');
    case 'expired':
      return both('Expired', 'Kedaluwarsa');
    case 'completed':
      if (winnerId === null) return both('Draw', 'Seri');
      return winnerId === accountId ? both('Win', 'Menang') : both('Loss', 'Kalah');
  }
}

/** Takes up what is open to anyone, and leads to its questions. */
function useOpenChallenge(
  { id, status, challenger, challengee }: Challenge,
  accountId: string | null,
) {
  const router = useRouter();
  const isStillHere = useStillInFront();
  const [, challenges] = useNotifier(challengesProvider);
  return async () => {
    const isOffered = status === 'pending' && !challengee && challenger.id !== accountId;
    if (isOffered && (await challenges.acceptChallenge(id))?.is !== 'Ok') {
      // Somebody else was faster.
      await challenges.refresh();
      return;
    }
    if (isStillHere()) await router.push(to('/play/challenge/:id', { id }));
  };
}
