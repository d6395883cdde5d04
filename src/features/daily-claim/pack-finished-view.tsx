/*
 * Shows how a finished pack went: a seal and a mascot, the figures, the claimed and the revealed
 * words, and the buttons that lead on. Everything is derived from the state on each render, and
 * nothing is kept here. PackFinishedView sorts the cards by status and works out one percentage,
 * which steers the mascot and the confetti and is handed down to the score ring, so the three
 * cannot disagree. FinishedWordList is used for both groups of words and hides itself when its
 * group is empty.
 */
import { ConfettiBurst } from '../../core/design/celebrations/confetti-burst';
import { Button } from '../../core/design/components/button';
import { SurfaceCard } from '../../core/design/components/card';
import { ScoreRing } from '../../core/design/components/score-ring';
import { Seal } from '../../core/design/components/seal';
import { StatTile } from '../../core/design/components/stat-tile';
import {
  bookmarkAddedIcon,
  localFireDepartmentIcon,
  routeIcon,
  styleIcon,
  visibilityIcon,
} from '../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../core/design/icons/icon';
import { MascotView } from '../../core/mascot/mascot-view';
import { to } from '../../core/places';
import { useRouter } from '../../core/router/context';
import { useText } from '../../core/text/language';
import { cardsOf, type DailyClaimState } from './daily-claim-state';
import type { ClaimCard } from './data/daily-claim-replies';
import { WordRows } from './word-rows';

import styles from './daily-claim.module.css';

/** What the pack has brought, and the ways on. */
export function PackFinishedView({
  state,
  hasReviews,
  onBack,
}: {
  state: DailyClaimState;
  /**
   * Adds the review button and moves the emphasis: with reviews waiting, the button to Learn is
   * drawn as a line, and without them it is the filled one.
   */
  hasReviews: boolean;
  onBack: () => void;
}) {
  const t = useText();
  const router = useRouter();
  const cards = cardsOf(state);
  // A card that is neither claimed nor revealed still counts in the total, but stands in neither
  // list.
  const claimed = cards.filter(({ status }) => status === 'claimed');
  // With no revealed card and at least one claimed, a note takes the place of the second list. A
  // pack without any cards gets neither the note nor a list.
  const revealed = cards.filter(({ status }) => status === 'revealed');
  const percent = percentOf(state, claimed.length);
  // The bound is inclusive: 4 claimed cards of 5 make 80 percent and bring the confetti, 3 of 5
  // make 60 and do not, as long as the completion gives no accuracy of its own.
  const isGreat = percent >= 80;
  const [count, total] = [claimed.length, cards.length];
  return (
    <div className={styles.finished}>
      <div className={styles.result}>
        <div>
          <Seal
            glyph="済"
            size="large"
            filled
            caption={t('Pack finished', 'Pack tuntas')}
            tilt={-0.1}
          />
          <h2>{t('Pack complete', 'Pack selesai')}</h2>
          <p>
            {t(
              `${count} of ${total} cards claimed.`,
              `${count} dari ${total} kartu berhasil diklaim.`,
            )}
          </p>
        </div>
        <MascotView
          character="tanuki"
          size="lg"
          state={isGreat ? 'winFirstTime' : 'effortThinking'}
        />
      </div>
      <PackFigures state={state} percent={percent} tally={{ count, total }} />
      <FinishedWordList
        title={t("Today's new words", 'Kosakata baru hari ini')}
        icon={bookmarkAddedIcon}
        cards={claimed}
      />
      {revealed.length === 0 && count > 0 && (
        <p className={styles.note}>
          {t(
            'Nothing from this pack needs another look.',
            'Tidak ada kata dari pack ini yang perlu dilihat lagi.',
          )}
        </p>
      )}
      <FinishedWordList
        title={t('Worth another look', 'Perlu dilihat lagi')}
        note={t(
          "These got past you. They're already in your collection and scheduled for review.",
          'Kata-kata ini belum tertebak, tapi sudah masuk koleksimu dan terjadwal untuk diulang.',
        )}
        icon={visibilityIcon}
        cards={revealed}
      />
      <div className={styles.actions}>
        {hasReviews && (
          <Button wide icon={styleIcon} onTap={() => router.go(to('/flashcard'))}>
            {t('Review now', 'Mulai review')}
          </Button>
        )}
        <Button
          wide
          look={hasReviews ? 'line' : 'fill'}
          icon={routeIcon}
          onTap={() => router.go(to('/learn'))}
        >
          {t('Continue to Learn', 'Lanjut ke Belajar')}
        </Button>
        <Button wide look="plain" onTap={onBack}>
          {t('Back to daily claim', 'Kembali ke klaim harian')}
        </Button>
      </div>
      <ConfettiBurst active={isGreat} count={24} />
    </div>
  );
}

/**
 * The accuracy in the completion wins, and it is a share of 1, not a percentage. Because of `??`
 * an accuracy of 0 is kept as well, and the cards are counted only where there is none. A pack
 * without cards gives 0 here, where the division would give NaN.
 */
function percentOf(state: DailyClaimState, claimed: number): number {
  const total = cardsOf(state).length;
  const share = state.completion?.accuracy ?? (total > 0 ? claimed / total : 0);
  // Rounded before it is compared with 80, so a share of 0.796 becomes 80 and passes. The learner
  // never sees an 80 that was treated as less.
  return Math.round(share * 100);
}

/**
 * The ring shows the percentage and the small text below it the counted cards. These can differ,
 * since the percentage may come from the completion while the tally is always counted from the
 * cards.
 */
function PackFigures({
  state: { xpTotal, completion },
  percent,
  tally: { count, total },
}: {
  state: DailyClaimState;
  percent: number;
  tally: { readonly count: number; readonly total: number };
}) {
  const t = useText();
  // Without a completion the bonus is 0 and the streak undefined, so both lines stay away. A
  // streak of 0 days is not shown either.
  const { bonusXp = 0, streak } = completion ?? {};
  // The unit is written out only when no XP tile stands above it. A bonus of 10 reads "+10 XP"
  // alone, and "+10" below a total.
  const bonus = xpTotal === null ? `+${bonusXp} XP` : `+${bonusXp}`;
  return (
    <SurfaceCard>
      <div className={styles.stats}>
        <div className={styles.ring}>
          <ScoreRing
            size="medium"
            percent={percent}
            label={t(`Accuracy ${percent} percent`, `Akurasi ${percent} persen`)}
          />
          <small>{t(`${count} of ${total}`, `${count} dari ${total}`)}</small>
        </div>
        <div>
          {xpTotal !== null && (
            <StatTile tone="spark" value={xpTotal} countUp label={t('XP earned', 'XP didapat')} />
          )}
          {bonusXp > 0 && (
            <small className={styles.bonus}>
              {t(`${bonus} for finishing the pack`, `${bonus} bonus menuntaskan pack`)}
            </small>
          )}
          {streak && streak.current > 0 && (
            <>
              <small>
                <Icon of={localFireDepartmentIcon} size={16} />
                {t(`${streak.current} day streak`, `Streak ${streak.current} hari`)}
              </small>
              <small>{t(`Best: ${streak.longest}`, `Terbaik: ${streak.longest}`)}</small>
            </>
          )}
        </div>
      </div>
    </SurfaceCard>
  );
}

function FinishedWordList({
  title,
  note,
  icon,
  cards,
}: {
  title: string;
  note?: string;
  icon: IconSource;
  /**
   * The cards go to WordRows as they are, so a ClaimCard has to keep the fields that a listed word
   * needs.
   */
  cards: readonly ClaimCard[];
}) {
  // The heading and the note go with the list, so the caller can place both lists without checking
  // them first.
  if (cards.length === 0) return null;
  return (
    <section>
      <h2 className={styles.heading}>
        <Icon of={icon} size={20} />
        {title}
      </h2>
      {note && <p className={styles.note}>{note}</p>}
      <WordRows words={cards} />
    </section>
  );
}
