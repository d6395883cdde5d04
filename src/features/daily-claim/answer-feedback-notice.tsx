import { Button } from '../../core/design/components/button';
import { Verdict, type VerdictProps } from '../../core/design/components/verdict';
import {
  boltIcon,
  replayIcon,
  visibilityIcon,
  warningIcon,
} from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { VerdictLater } from '../../core/practice/verdict-later';
import { useText } from '../../core/text/language';
import { isWaiting, type DailyClaimState } from './daily-claim-state';
import type { ClaimCard } from './data/daily-claim-replies';

import styles from './claim-card.module.css';

interface Feedback {
  readonly state: DailyClaimState;
  readonly card: ClaimCard;
}

/** What has become of the last answer. Its place is kept free. */
export function AnswerFeedbackNotice({
  onRetry,
  ...of
}: Feedback & { readonly onRetry: () => void }) {
  const t = useText();
  const { saveFailed, lastXpEarned, wrongPicks, isAnswering } = of.state;
  if (isWaiting(of.state)) return <VerdictLater look="band" />;
  if (saveFailed) {
    const retry = (
      <Button look="plain" onTap={onRetry}>
        {t('Try again', 'Coba lagi')}
      </Button>
    );
    const title = t('Answer not saved. Try again.', 'Jawaban tadi belum tersimpan. Coba lagi.');
    return <Verdict look="band" result="warn" icon={warningIcon} title={title} action={retry} />;
  }
  if (of.card.status === 'claimed') {
    const xp = lastXpEarned > 0 && (
      <span className={styles.xp}>
        <Icon of={boltIcon} size={18} />+{lastXpEarned} XP
      </span>
    );
    return <ClaimedVerdict {...of} action={xp} />;
  }
  if (of.card.status === 'revealed') return <RevealedVerdict {...of} />;
  const isMissed = wrongPicks.size > 0 && !isAnswering;
  return (
    <Verdict
      quiet
      look="band"
      result={isMissed ? 'warn' : null}
      icon={replayIcon}
      title={t('1 attempt left', 'Sisa 1 kesempatan')}
    />
  );
}

function ClaimedVerdict({ state, action }: Feedback & Pick<VerdictProps, 'action'>) {
  const t = useText();
  const note = state.lastCollected
    ? t('Added to your collection.', 'Masuk ke koleksimu.')
    : t(
        'This word was already in your collection. Your answer counts as a review.',
        'Kata ini sudah ada di koleksimu. Jawabanmu dihitung sebagai review.',
      );
  return (
    <Verdict
      quiet
      look="band"
      result="ok"
      title={t('Claimed', 'Diklaim')}
      note={note}
      action={action}
    />
  );
}

function RevealedVerdict({ card: { meaning } }: Feedback) {
  const t = useText();
  return (
    <Verdict
      quiet
      look="band"
      result="info"
      icon={visibilityIcon}
      title={t(
        `Out of attempts. The answer was ${meaning ?? ''}.`,
        `Kesempatan habis. Jawabannya: ${meaning ?? ''}.`,
      )}
      note={t(
        'Still added to your collection for review.',
        'Tetap masuk ke koleksimu dan bisa kamu ulang nanti.',
      )}
    />
  );
}
