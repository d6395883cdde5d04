import { Button } from '../../../core/design/components/button';
import { AnimatedSeal } from '../../../core/design/components/seal';
import { StatTile } from '../../../core/design/components/stat-tile';
import { EmptyStateIcon, EmptyStateView } from '../../../core/design/components/states';
import { StudySheet } from '../../../core/design/components/study-sheet';
import {
  checkCircleIcon,
  priorityHighIcon,
  styleIcon,
  workspacePremiumIcon,
} from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import { useMediaQuery } from '../../../core/design/media-query';
import { MascotView } from '../../../core/mascot/mascot-view';
import type { Time } from '../../../core/records/time';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { reviewLineProvider } from '../data/review-line';
import { nextCardText } from '../hub/next-review-text';
import { lastNewCard } from './notice-copy';
import { recalledPercent, type ReviewSessionState } from './review-session-state';
import { wasLastNewCard } from './session-steps';

import styles from './session.module.css';

/** Nothing is left to review. */
export function CaughtUpView({
  nextDueAt,
  onStartCram,
  onBackToDecks,
}: {
  nextDueAt: Time | null;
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
        body={
          nextDueAt === null
            ? t(
                'New cards arrive here each time you collect a word.',
                'Kartu baru masuk ke sini setiap kali kamu menambah kata ke koleksi.',
              )
            : t(nextCardText(nextDueAt, now()))
        }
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

/** What a session has brought. */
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
  const { mode, reviewed } = state;
  const recalled = recalledPercent(state);
  const isCram = mode === 'cram';
  // In em: it asks for more room where the text is larger.
  const size = useMediaQuery('(min-width: 23.75em)') ? 'large' : 'medium';
  const title = isCram
    ? t('Cram session complete', 'Sesi bebas selesai')
    : t('Session complete', 'Sesi selesai');
  const schedule = isCram
    ? t("Your schedule hasn't changed.", 'Jadwal review-mu tidak berubah.')
    : t('Your schedule is updated.', 'Jadwal review-mu sudah diperbarui.');
  return (
    <div className={styles.complete}>
      <StudySheet
        paper="ring"
        head={
          <>
            <h2 className={styles.endTitle}>{title}</h2>
            <p>{schedule}</p>
          </>
        }
        foot={<SessionNews state={state} />}
      >
        <div className={styles.figures}>
          <StatTile
            align="center"
            size={size}
            countUp
            label={t('Reviewed', 'Diulang')}
            value={reviewed}
          />
          {recalled !== null && (
            <StatTile
              align="center"
              size={size}
              countUp
              tone="ok"
              label={t('Recalled', 'Teringat')}
              value={recalled}
              percent
            />
          )}
        </div>
      </StudySheet>
      <div className={styles.actions}>
        <Button wide onTap={onReviewMore}>
          {t('Review more', 'Lanjut mengulang')}
        </Button>
        <Button look="line" wide onTap={onBackToDecks}>
          {t('Back to decks', 'Kembali ke dek')}
        </Button>
        <Button look="plain" wide onTap={onStatistics}>
          {t('Statistics', 'Statistik')}
        </Button>
      </div>
    </div>
  );
}

/** Its place is kept free, so that the figures stand where they always do. */
function SessionNews({ state }: { state: ReviewSessionState }) {
  const t = useText();
  const { masteredCount, leechCount } = state;
  const words = masteredCount === 1 ? 'word' : 'words';
  const cards = leechCount === 1 ? 'card' : 'cards';
  return (
    <div className={styles.news}>
      <div>
        {masteredCount > 0 && (
          <SummaryNoticeRow
            icon={workspacePremiumIcon}
            tone="spark"
            text={t(
              `${masteredCount} ${words} mastered this session`,
              `${masteredCount} kata dikuasai pada sesi ini`,
            )}
          />
        )}
        {leechCount > 0 && (
          <SummaryNoticeRow
            icon={priorityHighIcon}
            tone="warn"
            text={t(
              `${leechCount} ${cards} marked difficult`,
              `${leechCount} kartu ditandai sulit`,
            )}
          />
        )}
        {wasLastNewCard(state) && (
          <SummaryNoticeRow icon={styleIcon} tone="info" text={t(lastNewCard)} />
        )}
      </div>
      {masteredCount > 0 && (
        <span className={styles.stamp}>
          <AnimatedSeal glyph="極" size="large" tone="spark" />
        </span>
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
