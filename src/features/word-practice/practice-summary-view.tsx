/*
 * Puts together the end of a session: notices first, then a panel with the figures, the follow-up
 * actions, the missed words and the answer times. Everything is derived from the state while
 * rendering. Retry and replay go to the controller, leaving and signing in to the callbacks. A
 * ride differs in its way out: it gets a button to Conquest in place of the panel's home action.
 */
import { Button } from '../../core/design/components/button';
import { JpText } from '../../core/design/components/jp-text';
import { Note } from '../../core/design/components/note';
import { StatTile } from '../../core/design/components/stat-tile';
import { closeIcon, cloudOffIcon, mapIcon, replayIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { StaggeredColumn } from '../../core/design/motion/staggered-column';
import { LateResultNotice } from '../../core/practice/late-result-notice';
import { PracticeSummaryPanel, sessionFigures } from '../../core/practice/practice-summary-panel';
import { formatDecimal } from '../../core/text/format';
import { both, useText, type Both } from '../../core/text/language';
import { CollectWordsCard } from './collect-words-card';
import { missedWordsOf, type MissedWord } from './missed-words';
import type { WordPracticeController } from './word-practice-controller';
import { answersInOrder, type WordPracticeState } from './word-practice-state';

import styles from './word-practice.module.css';

/** How it went, by the server's count or else by the device's own, and what to look at again. */
export function PracticeSummaryView({
  state,
  practice,
  isRide,
  onExit,
  onSignIn,
}: {
  state: WordPracticeState;
  practice: WordPracticeController;
  isRide: boolean;
  onExit: () => void;
  onSignIn: () => void;
}) {
  const t = useText();
  // `result` may be null, and then XP and streak are null as well. The panel gets the device's
  // figures first and the server's after them, so the later spread overwrites the earlier and
  // their order matters. With `trackingLost` the device's accuracy and counts stay even if a
  // result came, while XP and streak are still read from that result.
  const { result, session, guest, isLate, submitFailed, trackingLost } = state;
  // Worked out once, so the number on the replay button and the rows under "Words to review" come
  // from the same list.
  const missed = missedWordsOf(state);
  const notice = summaryNoticeText(state);
  return (
    <div className={styles.summary}>
      {notice && <SummaryNotice text={notice} />}
      {isLate && !submitFailed && <LateResultNotice xp={result?.xpEarned ?? null} />}
      {result?.xpCapped && <SummaryNotice text={cappedNotice} />}
      <div>
        <PracticeSummaryPanel
          {...sessionFigures(session)}
          {...(result &&
            !trackingLost && {
              fraction: result.accuracy,
              correctCount: result.correctCount,
              totalCount: result.total,
            })}
          unit="question"
          xp={result?.xpEarned ?? null}
          streakDays={result?.streak?.current ?? null}
          guest={guest}
          onSignIn={onSignIn}
          onRetry={() => void practice.restart()}
          {...(!isRide && { onHome: onExit })}
          extraActions={
            <>
              <ReplayMissedButton count={missed.length} onTap={() => practice.replayMissed()} />
              {isRide && (
                <Button wide look="tonal" icon={mapIcon} onTap={onExit}>
                  {t('Conquest', 'Penaklukan')}
                </Button>
              )}
            </>
          }
        >
          <CollectWordsCard state={state} practice={practice} />
          <MissedWordsList words={missed} />
          <AnswerSpeedPanel times={responseTimesOf(state)} />
        </PracticeSummaryPanel>
      </div>
    </div>
  );
}

function ReplayMissedButton({ count, onTap }: { count: number; onTap: () => void }) {
  const t = useText();
  // With nothing missed there is no button, so an empty replay can't be started from here.
  if (count === 0) return null;
  return (
    <Button wide look="line" icon={replayIcon} onTap={onTap}>
      {t(`Replay the ${count} you missed`, `Ulangi ${count} kata yang salah`)}
    </Button>
  );
}

/**
 * Takes the text in both languages and picks one while rendering. That lets the notices be built
 * in constants and plain functions, where no hook may run.
 */
const SummaryNotice = ({ text }: { text: Both }) => {
  const t = useText();
  return (
    <Note tone="warn" icon={cloudOffIcon}>
      {t(text)}
    </Note>
  );
};

const cappedNotice = both(
  "That's today's XP limit for drills. Correct answers earn XP again after the daily reset.",
  'Batas XP latihan hari ini sudah tercapai. Jawaban benar memberi XP lagi setelah reset harian.',
);

/**
 * The first case that matches wins, so at most one of these texts is shown, and null means that
 * there is nothing to tell. The late result and the XP limit are decided in the view itself and
 * can stand beside this one.
 */
function summaryNoticeText(state: WordPracticeState): Both | null {
  if (state.isReplay) {
    return both(
      'This replay ran on this device only. Nothing was sent or scored.',
      'Sesi ulang ini hanya berjalan di perangkat ini. Hasilnya tidak dikirim dan tidak dinilai.',
    );
  }
  // Skipped when the submit failed too, because this text says that the earlier answers earn XP.
  // The next case then tells of the expired session instead.
  if (state.trackingLost && !state.submitFailed) {
    return both(
      'You paused for over half an hour. What you answered before that earns XP, the rest was practice.',
      'Kamu berhenti lebih dari setengah jam. Jawaban sebelum itu mendapat XP, sisanya hanya latihan.',
    );
  }
  if (state.submitFailed) {
    return both(
      'The session expired before saving. Your score is shown below, but progress may not have been recorded.',
      'Sesi kedaluwarsa sebelum tersimpan. Skormu tampil di bawah, tapi progres mungkin tidak tercatat.',
    );
  }
  // Reached only when none of the cases above applied, so a degraded session that also failed to
  // submit gets the text about the failure.
  if (!state.degraded) return null;
  return both(
    "This round was practice only. XP and progress weren't recorded this time, but your score is accurate.",
    'Sesi ini hanya latihan. XP dan progres tidak tercatat kali ini, tapi skormu tetap dihitung.',
  );
}

/**
 * Rows are keyed by their place in the list, so two missed words with the same text don't clash.
 * The rows hold no state that could end up at the wrong word.
 */
function MissedWordsList({ words }: { words: readonly MissedWord[] }) {
  const t = useText();
  if (words.length === 0) return null;
  return (
    <section className={styles.section}>
      <h2 className={styles.label}>{t('Words to review', 'Kata untuk diulang')}</h2>
      <StaggeredColumn>
        {words.map((word, index) => (
          <MissedWordRow key={index} {...word} />
        ))}
      </StaggeredColumn>
    </section>
  );
}

/**
 * An empty kana is passed on as null, which means no reading, and a missing meaning leaves out its
 * line.
 */
const MissedWordRow = ({ word, kana, meaning }: MissedWord) => (
  <div className={styles.missed}>
    <Icon of={closeIcon} size={16} />
    <div>
      <JpText text={word} reading={kana || null} slot="isolated" size={18} />
      {meaning && <p className={styles.caption}>{meaning}</p>}
    </div>
  </div>
);

/**
 * An answer without a recorded time drops out, because `flatMap` flattens the empty array away.
 * Times of 1200, none and 3400 give [1200, 3400]. A time of 0 would stay, since `??` replaces only
 * null and undefined.
 */
const responseTimesOf = (state: WordPracticeState) =>
  answersInOrder(state).flatMap(({ responseMs }) => responseMs ?? []);

function formatAnswerSeconds(ms: number): Both {
  const seconds = ms / 1000;
  return both(`${formatDecimal(seconds, 1, 'en')}s`, `${formatDecimal(seconds, 1, 'id')} dtk`);
}

function AnswerSpeedPanel({ times }: { times: readonly number[] }) {
  const t = useText();
  // A single time would be both the quickest and the slowest, so at least two are needed. This
  // also keeps `Math.min` and `Math.max` from an empty list, for which they give Infinity and
  // -Infinity.
  if (times.length < 2) return null;
  return (
    <section className={styles.section}>
      <h2 className={styles.label}>{t('Answer speed', 'Kecepatan menjawab')}</h2>
      <div className={styles.speeds}>
        <StatTile
          size="small"
          valueText={t(formatAnswerSeconds(Math.min(...times)))}
          label={t('Quickest answer', 'Jawaban tercepat')}
        />
        <StatTile
          size="small"
          valueText={t(formatAnswerSeconds(Math.max(...times)))}
          label={t('Slowest answer', 'Jawaban terlama')}
        />
      </div>
      <p className={styles.caption}>
        {t(
          "Timed on this device. It doesn't change your score or XP.",
          'Diukur di perangkat ini dan tidak memengaruhi skor atau XP.',
        )}
      </p>
    </section>
  );
}
