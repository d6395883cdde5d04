import { Button } from '../../core/design/components/button';
import { Note } from '../../core/design/components/note';
import {
  SkeletonBlock,
  SkeletonLine,
  SkeletonShimmer,
} from '../../core/design/components/skeleton';
import { errorCopyFor } from '../../core/design/error-copy';
import { inboxIcon } from '../../core/design/icons/catalogue';
import type { ApiFailure } from '../../core/network/failure';
import { PracticeSetupPanel } from '../../core/practice/practice-setup-panel';
import { ReviewInstead } from '../../core/practice/review-instead';
import { useText } from '../../core/text/language';
import type { QuizController } from './quiz-controller';
import { QuizOptions } from './quiz-options';
import type { QuizState } from './quiz-state';

import styles from './quiz.module.css';

interface SetupProps {
  readonly state: QuizState;
  readonly quiz: QuizController;
}

/** What to ask, before the quiz begins. */
export function QuizSetupView({ isGuest, ...props }: SetupProps & { isGuest: boolean }) {
  const { state, quiz } = props;
  const t = useText();
  return (
    <>
      <header>
        <h2 className={styles.title}>{t('Set up your quiz', 'Atur kuismu')}</h2>
        <p className={styles.text}>
          {t(
            'JLPT-style questions in seven types. You choose the level and how many.',
            'Soal bergaya JLPT dalam tujuh jenis. Level dan jumlah soalnya kamu yang pilih.',
          )}
        </p>
      </header>
      <section>
        <h3 className={styles.label}>{t('JLPT level', 'Level JLPT')}</h3>
        <PracticeSetupPanel
          level={state.level}
          phase={state.session.phase}
          onChange={(level) => void quiz.setQuizLevel(level)}
          {...(isGuest && { offered: ['n5'] })}
        />
      </section>
      <OptionsOfLevel {...props} />
    </>
  );
}

function OptionsOfLevel({ state, quiz }: SetupProps) {
  const { meta, metaFailure, metaLoading } = state;
  const t = useText();
  if (metaFailure) {
    return <MetaFailure failure={metaFailure} onRetry={() => void quiz.loadQuizMeta()} />;
  }
  if (!meta || metaLoading) return <OptionsSkeleton />;
  if (meta.maxCount > 0) return <QuizOptions state={state} meta={meta} quiz={quiz} />;
  return (
    <Note
      tone="muted"
      icon={inboxIcon}
      title={t('No questions at this level yet', 'Belum ada soal di level ini')}
    >
      {t(
        'Pick another level above to start a quiz.',
        'Pilih level lain di atas untuk memulai kuis.',
      )}
    </Note>
  );
}

function MetaFailure({ failure, onRetry }: { failure: ApiFailure; onRetry: () => void }) {
  const t = useText();
  const { icon, tone, title, body } = errorCopyFor(failure);
  return (
    <div className={styles.failure}>
      <Note tone={tone} icon={icon} title={t(title)}>
        {body && t(body)}
      </Note>
      <Button look="line" onTap={onRetry}>
        {t('Try again', 'Coba lagi')}
      </Button>
      {failure.is === 'network' && <ReviewInstead look="plain" />}
    </div>
  );
}

const OptionsSkeleton = () => (
  <SkeletonShimmer>
    <div className={styles.skeleton}>
      <SkeletonLine widthFactor={0.35} height={12} />
      <SkeletonBlock height={40} radius={16} />
      <SkeletonLine widthFactor={0.45} height={12} />
      <SkeletonBlock height={88} radius={16} />
    </div>
  </SkeletonShimmer>
);
