import { Card } from '../../../core/design/components/card';
import { MixedText } from '../../../core/design/components/mixed-text';
import { ProgressBar } from '../../../core/design/components/progress-bar';
import { playArrowIcon, routeIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { SharedHero } from '../../../core/router/hero';
import { useText } from '../../../core/text/language';
import { continueRouteOf, type HomeLearn, type HomeLearnContinue } from '../data/home-summary';
import { HomeLinkCard } from './link-card';

import styles from './continue-card.module.css';

/** The lesson that comes next, a press away. */
export function HomeContinueSlot({ learn }: { learn: HomeLearn | null }) {
  const t = useText();
  const router = useRouter();
  if (learn?.resume) return <HomeContinueCard resume={learn.resume} />;
  const openPath = () => router.go(to('/learn'));
  if (!learn) {
    return (
      <HomeLinkCard
        icon={routeIcon}
        title={t('Open your learning path', 'Buka jalur belajarmu')}
        onTap={openPath}
      />
    );
  }
  return (
    <HomeLinkCard
      icon={routeIcon}
      title={t('No lesson in progress', 'Belum ada pelajaran berjalan')}
      caption={t(
        'The learning path shows which lesson opens next.',
        'Jalur belajar menunjukkan pelajaran yang terbuka berikutnya.',
      )}
      leadsTo={t('Open learning path', 'Buka jalur belajar')}
      onTap={openPath}
    />
  );
}

function HomeContinueCard({ resume }: { resume: HomeLearnContinue }) {
  const t = useText();
  const router = useRouter();
  const { trackTitle, trackProgressPct, activeNode } = resume;
  const card = (
    <Card
      paper
      look="raised"
      onTap={() => router.go(continueRouteOf(resume))}
      foot={
        <>
          <Icon of={playArrowIcon} size={20} />
          {t('Resume', 'Lanjutkan')}
        </>
      }
    >
      <span className={styles.lead}>
        {t('Continue where you left off', 'Lanjutkan dari terakhir kali')}
      </span>
      <span className={styles.title}>
        <MixedText text={activeNode.title || trackTitle} />
      </span>
      <span className={styles.progress}>
        {activeNode.title && <span>{trackTitle}</span>}
        <ProgressBar value={trackProgressPct / 100} />
        <span>{trackProgressPct}%</span>
      </span>
    </Card>
  );
  return activeNode.type === 'lesson' ? (
    <SharedHero pair="lessonCard" id={activeNode.ref}>
      {card}
    </SharedHero>
  ) : (
    card
  );
}
