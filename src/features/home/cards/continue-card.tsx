import { MixedText } from '../../../core/design/components/mixed-text';
import { ProgressBar } from '../../../core/design/components/progress-bar';
import { boltIcon, routeIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { SharedHero } from '../../../core/router/hero';
import { both, useText, type Both } from '../../../core/text/language';
import {
  continueRouteOf,
  isBegun,
  type HomeLearn,
  type HomeLearnContinue,
} from '../data/home-summary';
import { HomeLinkCard } from './link-card';
import { OfferCard } from './offer-card';

import styles from './continue-card.module.css';

/** The lesson that comes next, a press away. */
export function HomeContinueSlot({ learn }: { learn: HomeLearn | null }) {
  const t = useText();
  const router = useRouter();
  if (learn?.resume) return <HomeContinueCard resume={learn.resume} />;
  if (!learn) {
    return (
      <HomeLinkCard
        icon={routeIcon}
        title={t('Open your learning path', 'Buka jalur belajarmu')}
        onTap={() => router.go(to('/learn'))}
      />
    );
  }
  return (
    <HomeLinkCard
      icon={boltIcon}
      title={t('All lessons done', 'Semua pelajaran selesai')}
      caption={t(
        'Go on with texts, quizzes and translations.',
        'Lanjut dengan bacaan, kuis, dan terjemahan.',
      )}
      leadsTo={t('Open Practice', 'Buka Latihan')}
      onTap={() => router.go(to('/practice'))}
    />
  );
}

function HomeContinueCard({ resume }: { resume: HomeLearnContinue }) {
  const t = useText();
  const router = useRouter();
  const { trackTitle, trackProgressPct, activeNode } = resume;
  const isExam = activeNode.type === 'exam';
  const isNew = isExam || !isBegun(resume);
  const card = (
    <OfferCard
      figure="next"
      lead={t(leadOf(resume))}
      title={<MixedText text={activeNode.title || trackTitle} />}
      action={isNew ? t('Start', 'Mulai') : t('Resume', 'Lanjutkan')}
      onTap={() => router.go(continueRouteOf(resume))}
    >
      {isExam ? (
        <span className={styles.offer}>
          {t(
            `Pass it once, and all of ${trackTitle} counts as done.`,
            `Cukup lulus sekali, seluruh ${trackTitle} dihitung tuntas.`,
          )}
        </span>
      ) : (
        <span className={styles.progress}>
          {activeNode.title && <span>{trackTitle}</span>}
          <ProgressBar value={trackProgressPct / 100} />
          <span>{trackProgressPct}%</span>
        </span>
      )}
    </OfferCard>
  );
  return activeNode.type === 'lesson' ? (
    <SharedHero pair="lessonCard" id={activeNode.ref}>
      {card}
    </SharedHero>
  ) : (
    card
  );
}

function leadOf(resume: HomeLearnContinue): Both {
  if (resume.activeNode.type === 'exam') return both('Show what you know', 'Tunjukkan kemampuanmu');
  return isBegun(resume)
    ? both('Continue where you left off', 'Lanjutkan dari terakhir kali')
    : both('Your next lesson', 'Pelajaran berikutnya');
}
