import type { ReactNode } from 'react';

import { useIsBeginner } from '../../../core/account/chosen-level';
import { Card } from '../../../core/design/components/card';
import { classes } from '../../../core/design/components/classes';
import { CountUpNumber } from '../../../core/design/components/numbers';
import { ProgressBar } from '../../../core/design/components/progress-bar';
import {
  flagIcon,
  localFireDepartmentIcon,
  redeemIcon,
  styleIcon,
} from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { counted, formatCount } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import {
  reviewsDue,
  type HomeFigure,
  type HomeProgress,
  type HomeReviews,
} from '../data/home-summary';
import { Counted } from './counted';

import styles from './today-tiles.module.css';

type Tone = 'accent' | 'spark' | 'warn' | 'muted';

function HomeStatTile({
  figure,
  icon,
  title,
  tone,
  value,
  isUrgent = false,
  onTap,
  children,
}: {
  figure: HomeFigure;
  icon: IconSource;
  title: string;
  tone: Tone;
  value: ReactNode;
  isUrgent?: boolean;
  onTap?: () => void;
  /** What the figure means. */
  children: ReactNode;
}) {
  const t = useText();
  const instead = (
    <>
      <span className={styles.value}>–</span>
      <span className={styles.caption}>{t('Waiting for a connection', 'Menunggu koneksi')}</span>
    </>
  );
  return (
    <Card edge={isUrgent ? 'warn' : undefined} onTap={onTap}>
      <span className={classes(styles.tile, isUrgent && styles.urgent)}>
        <span className={styles.title}>
          <span className={styles[tone]}>
            <Icon of={icon} size={16} />
          </span>
          <b>{title}</b>
        </span>
        <Counted figure={figure} instead={instead}>
          <span className={styles.value}>{value}</span>
          <span className={styles.caption}>{children}</span>
        </Counted>
      </span>
    </Card>
  );
}

export function GoalTile({ progress: { dailyGoal, today } }: { progress: HomeProgress }) {
  const t = useText();
  const share = dailyGoal > 0 ? today.wordsCollected / dailyGoal : 0;
  const title = t('Daily goal', 'Target harian');
  return (
    <HomeStatTile
      figure="words"
      icon={flagIcon}
      title={title}
      tone="accent"
      value={
        <>
          <CountUpNumber value={today.wordsCollected} />
          <small> / {dailyGoal}</small>
        </>
      }
    >
      {t('words collected', 'kata tersimpan')}
      <ProgressBar value={share} label={title} size="tile" tone={share >= 1 ? 'ok' : 'accent'} />
    </HomeStatTile>
  );
}

export function ReviewsTile({ reviews }: { reviews: HomeReviews }) {
  const t = useText();
  const router = useRouter();
  const locale = useUiLocale();
  const { vocabDue, kanaDue, grammarDue } = reviews;
  const due = reviewsDue(reviews);
  const isBeginner = useIsBeginner();
  const parts = [
    `${formatCount(vocabDue, locale)} ${t('vocab', 'kosakata')}`,
    ...(isBeginner || kanaDue > 0 ? [`${kanaDue} kana`] : []),
    ...(grammarDue > 0 ? [`${grammarDue} ${t('grammar', 'tata bahasa')}`] : []),
  ];
  return (
    <HomeStatTile
      figure="reviews"
      icon={styleIcon}
      title={t('Reviews due', 'Review menunggu')}
      tone={due > 0 ? 'accent' : 'muted'}
      value={<CountUpNumber value={due} />}
      onTap={() => router.go(reviewRouteOf(reviews))}
    >
      {parts.map((part) => part.replaceAll(' ', '\u00a0')).join(' · ')}
    </HomeStatTile>
  );
}

/** To the deck that has something due. */
function reviewRouteOf({ vocabDue, kanaDue, grammarDue }: HomeReviews): string {
  if (vocabDue > 0) return to('/flashcard');
  if (kanaDue > 0) return to('/flashcard', {}, { deck: 'kana' });
  return grammarDue > 0 ? to('/learn/grammar') : to('/flashcard');
}

export function StreakTile({
  progress: { streak, freezes },
  isAtRisk,
}: {
  progress: HomeProgress;
  isAtRisk: boolean;
}) {
  const t = useText();
  const locale = useUiLocale();
  const { currentStreak: days, longestStreak: longest } = streak;
  const [run, best] = [days, longest].map((count) => formatCount(count, locale));
  const caption = () => {
    if (days <= 0) return t('Earn XP to start a streak', 'Raih XP untuk memulai streak');
    if (!isAtRisk) return t(`Best: ${counted(longest, 'day')}`, `Terbaik: ${best} hari`);
    return freezes > 0
      ? t(
          'Study today, or a streak freeze is used',
          'Belajar hari ini, atau satu freeze streak terpakai',
        )
      : t(
          `Study today to keep your ${run}-day streak`,
          `Belajar hari ini agar streak ${run} harimu tidak putus`,
        );
  };
  const tone = days > 0 ? 'spark' : 'muted';
  return (
    <HomeStatTile
      figure="streak"
      icon={localFireDepartmentIcon}
      title={t('Streak', 'Streak belajar')}
      tone={isAtRisk ? 'warn' : tone}
      isUrgent={isAtRisk}
      value={<CountUpNumber value={days} />}
    >
      {caption()}
    </HomeStatTile>
  );
}

export function ClaimTile({ packs }: { packs: number }) {
  const t = useText();
  const router = useRouter();
  return (
    <HomeStatTile
      figure="packs"
      icon={redeemIcon}
      title={t('Daily Claim', 'Klaim Harian')}
      tone="spark"
      value={<CountUpNumber value={packs} />}
      onTap={() => router.go(to('/daily-claim'))}
    >
      {t(packs === 1 ? 'pack left today' : 'packs left today', 'paket tersisa hari ini')}
    </HomeStatTile>
  );
}
