import { AnswerOptionTile } from '../../core/design/components/answer-option-tile';
import { LabelChip, Pill } from '../../core/design/components/badges';
import { QuestionScope } from '../../core/design/components/furigana';
import { ComesIntoSight } from '../../core/design/components/in-sight';
import { PracticeSquares } from '../../core/design/components/practice-squares';
import { Seal } from '../../core/design/components/seal';
import { StudySheet } from '../../core/design/components/study-sheet';
import {
  favoriteFillIcon,
  heartBrokenIcon,
  radioButtonUncheckedIcon,
  starHalfIcon,
  wandStarsIcon,
} from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import type { AnswerOptionState } from '../../core/models/design';
import { counted } from '../../core/text/format';
import { both, useText } from '../../core/text/language';
import { AnswerFeedbackNotice } from './answer-feedback-notice';
import {
  canAnswer,
  cardsOf,
  currentCard,
  isWaiting,
  nextSealedIndex,
  type DailyClaimState,
} from './daily-claim-state';
import type { CardRarity, ClaimCard } from './data/daily-claim-replies';

import styles from './claim-card.module.css';

const edges = { rare: 'spark', uncommon: 'accent', common: undefined } as const;

/** A word. The foot of its sheet says what has become of the answer. */
export function ClaimCardView({ state, onRetry }: { state: DailyClaimState; onRetry: () => void }) {
  const card = currentCard(state);
  if (!card) return null;
  return (
    <div className={styles.card}>
      <StudySheet
        edge={edges[card.rarity]}
        left={cardsOf(state).length - state.cardIndex - 1}
        head={<CardHead card={card} />}
        foot={
          <ComesIntoSight news={newsOf(state)}>
            <AnswerFeedbackNotice state={state} card={card} onRetry={onRetry} />
          </ComesIntoSight>
        }
      >
        <ClaimCardFace card={card} isLast={nextSealedIndex(state) === null} />
      </StudySheet>
    </div>
  );
}

function newsOf(state: DailyClaimState): string | null {
  if (isWaiting(state)) return 'saved';
  return state.saveFailed ? 'failed' : state.verdict;
}

/** What the word may mean. */
export function ClaimChoices({
  state,
  onAnswer,
}: {
  state: DailyClaimState;
  onAnswer: (senseId: number) => void;
}) {
  const t = useText();
  const card = currentCard(state);
  if (!card) return null;
  return (
    <fieldset className={styles.choices} aria-label={t('Answer choices', 'Opsi jawaban')}>
      {card.choices.map(({ senseId, text, subtext }, index) => (
        <AnswerOptionTile
          key={senseId}
          index={index}
          caption={subtext ?? undefined}
          state={optionStateOf(state, card, senseId)}
          onTap={canAnswer(state) ? () => onAnswer(senseId) : undefined}
        >
          {text}
        </AnswerOptionTile>
      ))}
    </fieldset>
  );
}

function ClaimCardFace({ card, isLast }: { card: ClaimCard; isLast: boolean }) {
  const t = useText();
  return (
    <>
      <div className={styles.squares}>
        <QuestionScope isAnswered={card.status !== 'sealed'}>
          <PracticeSquares text={card.expression} reading={card.kana} size={36} />
        </QuestionScope>
        <CardStatusSeal card={card} />
      </div>
      <p className={styles.question}>
        {isLast && card.status !== 'sealed'
          ? t('Pack finished', 'Pack tuntas')
          : t('What does this word mean?', 'Apa arti kata ini?')}
      </p>
    </>
  );
}

/** Right or wrong at once by its hash; the server's word follows. */
function optionStateOf(
  { wrongPicks, chosenSenseId, correctSenseId, localVerdict, isAnswering }: DailyClaimState,
  { status }: ClaimCard,
  senseId: number,
): AnswerOptionState {
  const isChosen = senseId === chosenSenseId;
  if (wrongPicks.has(senseId)) return 'wrong';
  if (status !== 'sealed') {
    if (senseId !== correctSenseId) return 'dimmed';
    return isChosen ? 'correct' : 'missed';
  }
  if (!isChosen) return 'idle';
  if (localVerdict !== null) return localVerdict ? 'correct' : 'wrong';
  return isAnswering ? 'pending' : 'selected';
}

const rarities = {
  rare: { icon: wandStarsIcon, tone: 'spark', label: both('Rare', 'Langka') },
  uncommon: { icon: starHalfIcon, tone: 'accent', label: both('Uncommon', 'Jarang') },
  common: { icon: radioButtonUncheckedIcon, tone: 'muted', label: both('Common', 'Umum') },
} as const satisfies Record<CardRarity, object>;

const CardHead = ({ card }: { card: ClaimCard }) => (
  <div className={styles.head}>
    {card.jlptLevel && <LabelChip level={card.jlptLevel} />}
    <RarityChip rarity={card.rarity} />
    <AttemptHearts card={card} />
  </div>
);

function RarityChip({ rarity }: { rarity: CardRarity }) {
  const t = useText();
  const { icon, tone, label } = rarities[rarity];
  return (
    <Pill tone={tone} icon={icon}>
      {t(label)}
    </Pill>
  );
}

function AttemptHearts({ card: { status, wrongAttempts } }: { card: ClaimCard }) {
  const t = useText();
  const left = status === 'revealed' ? 0 : Math.min(Math.max(2 - wrongAttempts, 0), 2);
  const label =
    left === 0
      ? t('No attempts left', 'Kesempatan habis')
      : t(`${counted(left, 'attempt')} left`, `Sisa ${left} kesempatan`);
  return (
    <span className={styles.hearts}>
      <span className="visually-hidden">{label}</span>
      {[0, 1].map((heart) => (
        <span key={heart} data-whole={heart < left}>
          <Icon of={heart < left ? favoriteFillIcon : heartBrokenIcon} size={18} />
        </span>
      ))}
    </span>
  );
}

function CardStatusSeal({ card: { status, rarity } }: { card: ClaimCard }) {
  const t = useText();
  const seal = {
    claimed: (
      <Seal glyph="得" size="medium" filled caption={t('Claimed', 'Diklaim')} tilt={-0.12} />
    ),
    revealed: (
      <Seal
        glyph="見"
        size="medium"
        tone="ink"
        caption={t('Revealed', 'Belum tertebak')}
        tilt={0.08}
      />
    ),
    sealed: rarity === 'rare' && <Seal glyph="稀" tone="spark" caption={t('Rare', 'Langka')} />,
  }[status];
  return (
    <span key={status} className={styles.seal}>
      {seal}
    </span>
  );
}
