import { Button } from '../../../core/design/components/button';
import { AnimatedSeal } from '../../../core/design/components/seal';
import { StatTile } from '../../../core/design/components/stat-tile';
import { EmptyStateIcon, EmptyStateView } from '../../../core/design/components/states';
import { StudySheet } from '../../../core/design/components/study-sheet';
import { WordScroll } from '../../../core/design/components/word-scroll';
import {
  checkCircleIcon,
  priorityHighIcon,
  styleIcon,
  workspacePremiumIcon,
} from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import { useMediaQuery } from '../../../core/design/media-query';
import { MascotView } from '../../../core/mascot/mascot-view';
import { ReadAloud } from '../../../core/practice/read-aloud';
import type { Time } from '../../../core/records/time';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { reviewLineProvider } from '../data/review-line';
import { nextNewsText } from '../hub/next-review-text';
import { lastNewCard } from './notice-copy';
import { recalledPercent, type ReviewSessionState } from './review-session-state';
import { reviewedWords } from './reviewed-words';
import { wasLastNewCard } from './session-steps';

import styles from './session.module.css';

/** Nothing is left to review. */
export function CaughtUpView({
  nextDueAt,
  nextNewAt,
  onStartCram,
  onBackToDecks,
}: {
  nextDueAt: Time | null;
  nextNewAt: Time | null;
  onStartCram: (() => void) | null;
  onBackToDecks: () => void;
}) {
  const t = useText();
  const { now } = useWatch(reviewLineProvider);
  const title = t("You're all caught up", 'Semua kartu sudah beres');
  return (
    <div className={styles.end}>
      <EmptyStateView
        size="large"
        figure={
          <MascotView
            state="sysAllDone"
            size="lg"
            semanticLabel={title}
            instead={<EmptyStateIcon of={checkCircleIcon} />}
          />
        }
        watermark="完"
        title={title}
        body={t(nextNewsText({ nextDueAt, nextNewAt, now: now() }))}
      />
      <div className={styles.actions}>
        {onStartCram && (
          <Button look="line" wide onTap={onStartCram}>
            {t('Start cram', 'Mulai sesi bebas')}
          </Button>
        )}
        <Button look="plain" wide onTap={onBackToDecks}>
          {t('Back to decks', 'Kembali ke dek')}
        </Button>
      </div>
    </div>
  );
}

/** What a session has brought: its words, written out, and how many of them were remembered. */
export function SessionCompleteView({
  state,
  onReviewMore,
  onBackToDecks,
  onStatistics,
}: {
  state: ReviewSessionState;
  onReviewMore: () => void;
  onBackToDecks: () => void;
  onStatistics: () => void;
}) {
  const t = useText();
  const { mode, hasMore } = state;
  const isCram = mode === 'cram';
  const title = isCram
    ? t('Cram session complete', 'Sesi bebas selesai')
    : t('Session complete', 'Sesi selesai');
  const schedule = isCram
    ? t("Your schedule hasn't changed.", 'Jadwal review-mu tidak berubah.')
    : t('Your schedule is updated.', 'Jadwal review-mu sudah diperbarui.');
  const reviewMore = t('Review more', 'Lanjut mengulang');
  const backToDecks = t('Back to decks', 'Kembali ke dek');
  return (
    <div className={styles.complete}>
      <StudySheet
        paper="ring"
        head={
          <ReadAloud isNow>
            <h2 className={styles.endTitle}>{title}</h2>
            <p>{schedule}</p>
          </ReadAloud>
        }
        foot={
          <div className={styles.brought}>
            <SessionFigures state={state} />
            <SessionNews state={state} />
          </div>
        }
      >
        <WordScroll words={reviewedWords(state)} />
      </StudySheet>
      <div className={styles.actions}>
        <Button wide onTap={hasMore ? onReviewMore : onBackToDecks}>
          {hasMore ? reviewMore : backToDecks}
        </Button>
        <div className={styles.others}>
          <Button look="plain" onTap={hasMore ? onBackToDecks : onReviewMore}>
            {hasMore ? backToDecks : reviewMore}
          </Button>
          <Button look="plain" onTap={onStatistics}>
            {t('Statistics', 'Statistik')}
          </Button>
        </div>
      </div>
    </div>
  );
}

/** Signed as a scroll is, at its lower left. */
function SessionFigures({ state }: { state: ReviewSessionState }) {
  const t = useText();
  const recalled = recalledPercent(state);
  // In em: it asks for more room where the text is larger.
  const size = useMediaQuery('(min-width: 20em)') ? 'medium' : 'small';
  const tile = { align: 'center', size, countUp: true } as const;
  return (
    <div className={styles.figures}>
      {state.masteredCount > 0 ? (
        <AnimatedSeal glyph="極" size="large" tone="spark" />
      ) : (
        <AnimatedSeal glyph="済" size="large" />
      )}
      <StatTile {...tile} label={t('Reviewed', 'Diulang')} value={state.reviewed} />
      {recalled !== null && (
        <StatTile {...tile} tone="ok" label={t('Recalled', 'Diingat')} value={recalled} percent />
      )}
    </div>
  );
}

/** Its place is kept free, so that the figures stand where they always do. */
function SessionNews({ state }: { state: ReviewSessionState }) {
  const t = useText();
  const { masteredCount, leechCount, graded } = state;
  const isWords = graded.every(({ content }) => content.kind === 'word');
  const [one, many, those] = isWords ? ['word', 'words', 'kata'] : ['card', 'cards', 'kartu'];
  const cards = leechCount === 1 ? 'card' : 'cards';
  return (
    <div className={styles.news}>
      {masteredCount > 0 && (
        <SummaryNoticeRow
          icon={workspacePremiumIcon}
          tone="spark"
          text={t(
            `${masteredCount} ${masteredCount === 1 ? one : many} mastered this session`,
            `${masteredCount} ${those} dikuasai pada sesi ini`,
          )}
        />
      )}
      {leechCount > 0 && (
        <SummaryNoticeRow
          icon={priorityHighIcon}
          tone="warn"
          text={t(`${leechCount} ${cards} marked difficult`, `${leechCount} kartu ditandai sulit`)}
        />
      )}
      {wasLastNewCard(state) && (
        <SummaryNoticeRow icon={styleIcon} tone="info" text={t(lastNewCard)} />
      )}
    </div>
  );
}

const SummaryNoticeRow = ({
  icon,
  tone,
  text,
}: {
  icon: IconSource;
  tone: 'spark' | 'warn' | 'info';
  text: string;
}) => (
  <p className={styles.summary} data-tone={tone}>
    <Icon of={icon} size={20} />
    {text}
  </p>
);
