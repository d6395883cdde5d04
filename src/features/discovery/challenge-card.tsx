import { AnswerChoiceGroup } from '../../core/design/components/answer-choice-group';
import { LabelChip } from '../../core/design/components/badges';
import { Button } from '../../core/design/components/button';
import { QuestionScope } from '../../core/design/components/furigana';
import { PracticeSquares } from '../../core/design/components/practice-squares';
import { Seal } from '../../core/design/components/seal';
import { StudySheet } from '../../core/design/components/study-sheet';
import { Verdict } from '../../core/design/components/verdict';
import { boltIcon, cloudOffIcon, historyToggleOffIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { currentItemAnswered } from '../../core/practice/session-figures';
import { VerdictLater } from '../../core/practice/verdict-later';
import { useText } from '../../core/text/language';
import type { DiscoveryChallenge, DiscoveryVerdict } from './data/discovery-replies';
import type { DiscoveryController } from './discovery-controller';
import { canAnswerNow, isExpired, type DiscoveryState } from './discovery-state';

import styles from './discovery.module.css';

interface ChallengeProps {
  readonly challenge: DiscoveryChallenge;
  readonly state: DiscoveryState;
  readonly discovery: DiscoveryController;
  /** False once a guest has had all their words. */
  readonly canSearch: boolean;
}

/** One meaning of the word. The question at the card's foot gives way to the verdict. */
export function ChallengeCard(props: ChallengeProps) {
  const { challenge, state, discovery } = props;
  const t = useText();
  const { chosenSenseId, correctSenseId, isAnswering, isWaiting } = state;
  return (
    <div className={styles.challenge}>
      <ChallengeQuestion {...props} />
      <AnswerChoiceGroup
        label={t('Answer choices', 'Pilihan jawaban')}
        choices={challenge.choices.map(({ senseId, text, subtext }) => ({
          value: senseId,
          label: text,
          caption: subtext,
        }))}
        selected={chosenSenseId}
        correct={correctSenseId}
        revealed={isOver(state)}
        pending={isAnswering || isWaiting}
        onSelect={(senseId) => canAnswerNow(state) && void discovery.answerSense(senseId)}
      />
    </div>
  );
}

const isOver = (state: DiscoveryState) => currentItemAnswered(state.session) || isExpired(state);

function ChallengeQuestion(props: ChallengeProps) {
  const { challenge, state } = props;
  const t = useText();
  const { index, items } = state.session;
  const [place, total] = [index + 1, items.length];
  return (
    <StudySheet
      left={total - place}
      head={
        <div className={styles.head}>
          {index === 0 && (
            <Seal glyph="主" tone="accent" caption={t('Main meaning', 'Makna utama')} />
          )}
          <span>{t(`Meaning ${place} of ${total}`, `Makna ${place} dari ${total}`)}</span>
          {challenge.jlptLevel && <LabelChip level={challenge.jlptLevel} />}
        </div>
      }
      foot={<ChallengeFoot {...props} />}
    >
      <QuestionScope isAnswered={isOver(state)}>
        <PracticeSquares text={challenge.expression} reading={challenge.kana} size={30} />
      </QuestionScope>
    </StudySheet>
  );
}

function ChallengeFoot({ challenge, state, discovery, canSearch }: ChallengeProps) {
  const t = useText();
  const { verdict, session, isWaiting } = state;
  if (isExpired(state)) {
    return (
      <ChallengeExpiredPane onSearchAgain={canSearch && (() => void discovery.searchAgain())} />
    );
  }
  if (verdict) return <ChallengeFeedback verdict={verdict} challenge={challenge} />;
  if (isWaiting) return <VerdictLater look="band" />;
  if (session.failure && !session.status) {
    return (
      <Verdict
        look="band"
        result="warn"
        icon={cloudOffIcon}
        title={t('Your answer did not arrive', 'Jawabanmu belum terkirim')}
        action={
          <Button look="plain" onTap={() => void discovery.retryDiscovery()}>
            {t('Try again', 'Coba lagi')}
          </Button>
        }
      />
    );
  }
  return <p className={styles.question}>{t('What does this mean?', 'Apa arti kata ini?')}</p>;
}

function ChallengeExpiredPane({ onSearchAgain }: { onSearchAgain: (() => void) | false }) {
  const t = useText();
  return (
    <Verdict
      look="band"
      result="info"
      icon={historyToggleOffIcon}
      title={t('This challenge expired', 'Tantangan ini kedaluwarsa')}
      note={t(
        'Search the word again to get new questions.',
        'Cari kata itu lagi untuk mendapat pertanyaan baru.',
      )}
      action={
        onSearchAgain && (
          <Button look="plain" onTap={onSearchAgain}>
            {t('Search again', 'Cari lagi')}
          </Button>
        )
      }
    />
  );
}

function ChallengeFeedback({
  verdict,
  challenge,
}: {
  verdict: DiscoveryVerdict;
  challenge: DiscoveryChallenge;
}) {
  const t = useText();
  const { correct, correctSenseId, persisted, collected, boosted, xpEarned } = verdict;
  const answer = challenge.choices.find(({ senseId }) => senseId === correctSenseId)?.text;
  const isRewarded = persisted && xpEarned > 0;
  const notes = [
    !correct && answer && t(`The correct answer is ${answer}`, `Jawaban yang benar: ${answer}`),
    isRewarded && collected && t('Added to your collection', 'Ditambahkan ke koleksimu'),
    isRewarded && boosted && t('Review boost applied', 'Boost review diterapkan'),
    !persisted &&
      t(
        'Sign in to earn XP and collect words.',
        'Masuk untuk mendapat XP dan menambah kata ke koleksi.',
      ),
  ];
  return (
    <Verdict
      quiet
      look="band"
      result={correct ? 'ok' : 'danger'}
      title={correct ? t('Correct!', 'Benar!') : t('Not this time', 'Belum tepat')}
      note={notes.filter(Boolean).join(' · ')}
      action={
        isRewarded && (
          <span className={styles.xp}>
            <Icon of={boltIcon} size={18} />+{xpEarned} XP
          </span>
        )
      }
    />
  );
}
