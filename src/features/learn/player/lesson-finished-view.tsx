import { Button } from '../../../core/design/components/button';
import { MixedText } from '../../../core/design/components/mixed-text';
import { AnimatedSeal } from '../../../core/design/components/seal';
import { StudySheet } from '../../../core/design/components/study-sheet';
import { WordScroll } from '../../../core/design/components/word-scroll';
import { goToSignIn } from '../../../core/practice/navigation';
import { useRouter } from '../../../core/router/context';
import { useText } from '../../../core/text/language';
import type { LessonDetail, LessonLink } from '../data/lesson-detail';
import { learnedIn } from './learned';
import { popOrGoToLearn } from './leave-lesson';
import { LessonMascotCue } from './lesson-mascot-cue';

import styles from './lesson-player.module.css';

/** The last sheet of a lesson, with what was learned in it. */
export function LessonFinishedView({
  lesson,
  isGuest,
}: {
  lesson: LessonDetail;
  isGuest: boolean;
}) {
  const t = useText();
  return (
    <div className={styles.finished}>
      <StudySheet
        head={
          <div className={styles.finishedHead}>
            <LessonMascotCue state="sysAllDone" />
            <div>
              <h2>{t('Lesson complete', 'Pelajaran selesai')}</h2>
              <p>
                <MixedText text={lesson.title} />
              </p>
            </div>
          </div>
        }
        foot={isGuest && <GuestSteps />}
      >
        <WordScroll words={learnedIn(lesson)} stamp={<AnimatedSeal glyph="済" size="large" />} />
      </StudySheet>
    </div>
  );
}

/** The ways on from a finished lesson. */
export function LessonFinishedFooter({
  next,
  onDone,
  onNext,
}: {
  next: LessonLink | null;
  onDone: () => void;
  onNext: (slug: string) => void;
}) {
  const t = useText();
  return (
    <div className={styles.finishedActions}>
      <Button wide onTap={onDone}>
        {t('Back to path', 'Kembali ke jalur')}
      </Button>
      {next && (
        <Button wide look="plain" onTap={() => onNext(next.slug)}>
          {t('Next lesson', 'Pelajaran berikutnya')}
          <small>
            <MixedText text={next.title} />
          </small>
        </Button>
      )}
    </div>
  );
}

function GuestSteps() {
  const t = useText();
  const router = useRouter();
  const signIn = () => {
    popOrGoToLearn(router); // with an account the lesson would begin again
    goToSignIn(router);
  };
  return (
    <div className={styles.guest}>
      <p>
        {t(
          'This lesson is saved on this device. Sign in, and it moves to your account.',
          'Pelajaran ini tersimpan di perangkat ini. Setelah kamu masuk, progresnya pindah ke akunmu.',
        )}
      </p>
      <Button look="tonal" onTap={signIn}>
        {t('Sign in', 'Masuk')}
      </Button>
    </div>
  );
}
