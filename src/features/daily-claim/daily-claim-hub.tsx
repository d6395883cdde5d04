/*
 * Draws the hub of the daily claim from the day as it was last read and the state its controller
 * keeps. caseOf picks the glyph and the words for the day, and the getters of the day decide
 * whether there is a button at all. That button and the retry in the notice share one handler, and
 * what comes of it returns through the state as isOpening, status or failure. The meter, the
 * countdown and the words claimed today stand below, whatever case was picked. Nothing is kept
 * here, so a new state is all it takes to redraw it.
 */
import { Button } from '../../core/design/components/button';
import { Note } from '../../core/design/components/note';
import { SlideReveal } from '../../core/design/components/slide-reveal';
import { errorCopyFor } from '../../core/design/error-copy';
import {
  cropPortraitIcon,
  libraryBooksIcon,
  playArrowIcon,
  redeemIcon,
  styleIcon,
  wifiOffIcon,
} from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { isCutOff } from '../../core/network/consequences';
import { to } from '../../core/places';
import { practiceStatusCopy } from '../../core/practice/status-copy';
import { useRouter } from '../../core/router/context';
import { counted } from '../../core/text/format';
import { both, useText, type Both } from '../../core/text/language';
import type { DailyClaimController } from './daily-claim-controller';
import type { DailyClaimState } from './daily-claim-state';
import type { DailyClaimToday } from './data/daily-claim-replies';
import { PackSealCard } from './pack-seal-card';
import { ResetCountdown } from './reset-countdown';
import { WordRows } from './word-rows';

import styles from './daily-claim.module.css';

/** Where the day stands, and the pack to open or to go on with. */
export function DailyClaimHub({
  today,
  state,
  claim,
  hasReviews,
}: {
  today: DailyClaimToday;
  state: DailyClaimState;
  claim: DailyClaimController;
  hasReviews: boolean;
}) {
  const t = useText();
  const { glyph, headline, body } = caseOf(today);
  // One button serves both a new pack and one that was begun. The two flags are never true
  // together, since canOpenNewPack asks that no card is open.
  const isOpenable = today.canOpenNewPack || today.hasOpenCards;
  // A failure is told only where a pack can be opened, because the notice offers to try just that
  // again. On a finished day this is false, and the reveal below stays empty.
  const notice = isOpenable && noticeOf(state);
  const open = () => void claim.openTodaysPack();
  return (
    <div className={styles.hub}>
      <p className={styles.intro}>
        {t(
          'A daily pack of new words picked for you',
          'Pack kata harian berisi kata baru pilihan untukmu',
        )}
      </p>
      <PackSealCard glyph={glyph} waits={today.canOpenNewPack} isOpening={state.isOpening} />
      <div className={styles.case}>
        <h2>{t(headline)}</h2>
        <p>{t(body)}</p>
      </div>
      <SlideReveal>
        {notice && (
          <Note
            tone="warn"
            icon={notice.icon}
            action={
              <Button look="plain" onTap={open}>
                {t('Try again', 'Coba lagi')}
              </Button>
            }
          >
            {t(notice.title)}
          </Note>
        )}
      </SlideReveal>
      {isOpenable && (
        <Button
          wide
          busy={state.isOpening}
          icon={today.hasOpenCards ? playArrowIcon : redeemIcon}
          onTap={open}
        >
          {state.isOpening
            ? t('Opening...', 'Membuka...')
            : today.hasOpenCards
              ? t('Carry on', 'Lanjutkan')
              : t("Open today's pack", 'Buka pack hari ini')}
        </Button>
      )}
      <div className={styles.day}>
        <ClaimedTodayMeter today={today} />
        <ResetCountdown next={today.nextResetAt} now={claim.serverNow} onReset={claim.load} />
      </div>
      {today.claimedWords.length > 0 && <TodaysWordsPanel today={today} hasReviews={hasReviews} />}
    </div>
  );
}

/**
 * Shared by the two cases that have cards to answer, a pack begun and a pack still to open.
 */
const guess = both(
  'Guess the meaning for XP. Each card gets two tries, and every card joins your collection.',
  'Tebak artinya untuk dapat XP. Tiap kartu punya dua kesempatan dan tetap masuk koleksimu.',
);

/**
 * The order of the checks matters. Open cards come first, so a pack that was begun can be finished
 * even when the collection is exhausted or nothing remains for today.
 */
function caseOf(today: DailyClaimToday): { glyph: string; headline: Both; body: Both } {
  const { sealedCount, remaining } = today;
  if (today.hasOpenCards) {
    // Counts the cards still sealed, not the size of the pack: with 5 cards of which 2 are
    // settled, it says that 3 are left.
    const headline = both(`${counted(sealedCount, 'card')} left`, `Sisa ${sealedCount} kartu`);
    return { glyph: '開', headline, body: guess };
  }
  if (today.exhausted) {
    return {
      glyph: '全',
      headline: both('Collection complete', 'Koleksi lengkap'),
      body: both(
        'Every word at the levels open to you is already in your collection.',
        'Semua kata di level yang terbuka untukmu sudah ada di koleksimu.',
      ),
    };
  }
  if (today.doneForToday) {
    return {
      glyph: '済',
      headline: both('Done for today', 'Beres untuk hari ini'),
      body: both(
        'Your next pack comes after the daily reset.',
        'Kartu baru tersedia lagi setelah reset harian.',
      ),
    };
  }
  // Only a day with something remaining gets this far, as open cards, an exhausted collection and
  // a finished day have all returned above. So the headline does not promise 0 words.
  const headline = both(
    `${counted(remaining, 'new word')} inside`,
    `Berisi ${remaining} kata baru`,
  );
  return { glyph: '封', headline, body: guess };
}

/**
 * Has the icon and title that the notice reads, like the other copy that noticeOf can return.
 */
const needsConnection = {
  icon: wifiOffIcon,
  title: both(
    'Opening a pack and answering its cards need a connection.',
    'Membuka pack dan menjawab kartunya butuh koneksi.',
  ),
};

/**
 * The status goes first because failed() sets both fields from one failure: where that failure has
 * a practice status, its own copy tells more than the general error copy. With neither set there
 * is no notice.
 */
function noticeOf({ failure, status }: DailyClaimState) {
  if (status) return practiceStatusCopy(status.status);
  if (!failure) return null;
  return isCutOff(failure) ? needsConnection : errorCopyFor(failure);
}

/**
 * Shows the progress as icons and as text. A quota above 10 leaves out the row of icons and keeps
 * the text.
 */
function ClaimedTodayMeter({ today: { claimedToday, quota } }: { today: DailyClaimToday }) {
  const t = useText();
  // Capped, so that text and icons stay within the quota: 7 claimed of a quota of 5 reads as 5 of
  // 5. With 2 claimed, the places 0 and 1 are filled and the other three are empty.
  const count = Math.min(claimedToday, quota);
  return (
    <p className={styles.meter}>
      {quota <= 10 &&
        Array.from({ length: quota }, (_, index) => (
          <span key={index} data-claimed={index < count}>
            <Icon of={index < count ? styleIcon : cropPortraitIcon} size={20} />
          </span>
        ))}
      {t(`${count} of ${quota} today`, `${count} dari ${quota} hari ini`)}
    </p>
  );
}

/**
 * Rendered only when at least one word was claimed today, so the list has no empty case. With
 * reviews waiting, the review button takes the outlined look and the collection steps back to the
 * plain one; without them the collection is the only button and takes the outline itself.
 */
function TodaysWordsPanel({ today, hasReviews }: { today: DailyClaimToday; hasReviews: boolean }) {
  const t = useText();
  const router = useRouter();
  return (
    <>
      <section>
        <h2 className={styles.heading}>{t("Today's words", 'Kosakata hari ini')}</h2>
        <WordRows words={today.claimedWords} />
      </section>
      <div className={styles.pair}>
        {hasReviews && (
          <Button wide look="line" icon={styleIcon} onTap={() => router.go(to('/flashcard'))}>
            {t('Review now', 'Mulai review')}
          </Button>
        )}
        <Button
          wide
          look={hasReviews ? 'plain' : 'line'}
          icon={libraryBooksIcon}
          onTap={() => void router.push(to('/collection'))}
        >
          {t('See collection', 'Lihat koleksi')}
        </Button>
      </div>
    </>
  );
}
