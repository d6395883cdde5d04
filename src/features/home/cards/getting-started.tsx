import { Card } from '../../../core/design/components/card';
import { classes } from '../../../core/design/components/classes';
import { Pressable } from '../../../core/design/components/pressable';
import {
  checkCircleFillIcon,
  chevronRightIcon,
  radioButtonUncheckedIcon,
  spaIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { both, useText, type Both } from '../../../core/text/language';
import { hasBegunLesson } from '../data/home-flags';
import { continueRouteOf, hasKanaData, type HomeSummary } from '../data/home-summary';

import styles from './getting-started.module.css';

type HomeChecklistKey = 'lesson' | 'kana' | 'collect' | 'xp';

interface HomeChecklistItem {
  readonly key: HomeChecklistKey;
  readonly title: Both;
  readonly done: boolean;
  readonly route: string;
}

const homeChecklistItems = (summary: HomeSummary): readonly HomeChecklistItem[] => [
  {
    key: 'kana',
    title: both('Drill hiragana or katakana', 'Latih hiragana atau katakana'),
    done: hasKanaData(summary),
    route: to('/kana'),
  },
  {
    key: 'lesson',
    title: both('Start the first lesson', 'Mulai pelajaran pertama'),
    done: hasBegunLesson(summary),
    route: continueRouteOf(summary.learn?.resume),
  },
  {
    key: 'collect',
    title: both('Claim words from the daily pack', 'Klaim kata dari pack harian'),
    done: (summary.stats?.totalCollected ?? 0) > 0,
    route: to('/daily-claim'),
  },
  {
    key: 'xp',
    title: both('Finish one quiz', 'Selesaikan satu kuis'),
    done: (summary.progress?.xp ?? 0) > 0,
    route: to('/quiz'),
  },
];

/** For those who have done nothing yet. It goes away with the first step. */
export const GettingStarted = ({ summary }: { summary: HomeSummary }) => (
  <>
    <NewLearnerGuideCard />
    <GettingStartedChecklist items={homeChecklistItems(summary)} />
  </>
);

function NewLearnerGuideCard() {
  const t = useText();
  const router = useRouter();
  const guide = to('/help/:category/:slug', {
    category: 'getting-started',
    slug: 'first-ten-minutes',
  });
  return (
    <Card look="quiet" onTap={() => router.go(guide)}>
      <span className={styles.title}>{t('New to Velunkora', 'Baru mulai di Velunkora')}</span>
      <span className={styles.text}>
        {t(
          'Five steps through the main features, about ten minutes in all.',
          'Lima langkah mencoba fitur utama, kira-kira sepuluh menit.',
        )}
      </span>
      <span className={styles.more}>
        {t('Read the guide', 'Baca panduannya')}
        <Icon of={chevronRightIcon} size={16} />
      </span>
    </Card>
  );
}

function GettingStartedChecklist({ items }: { items: readonly HomeChecklistItem[] }) {
  const t = useText();
  return (
    <Card>
      <div className={styles.header}>
        <Icon of={spaIcon} size={20} />
        <h2 className={styles.title}>{t('Getting started', 'Langkah awal')}</h2>
        <span>
          {items.filter(({ done }) => done).length}/{items.length}
        </span>
      </div>
      <p className={styles.text}>
        {t(
          'Pick any one to start. This list goes away after your first step.',
          'Pilih salah satu untuk mulai. Daftar ini hilang setelah langkah pertamamu.',
        )}
      </p>
      {items.map((item) => (
        <HomeChecklistRow key={item.key} item={item} />
      ))}
    </Card>
  );
}

function HomeChecklistRow({ item: { title, done, route } }: { item: HomeChecklistItem }) {
  const t = useText();
  const router = useRouter();
  return (
    <Pressable className={classes(styles.step, done && styles.done)} onTap={() => router.go(route)}>
      <Icon
        of={done ? checkCircleFillIcon : radioButtonUncheckedIcon}
        size={20}
        label={done ? t('Done', 'Selesai') : undefined}
      />
      <span>{t(title)}</span>
      {!done && <Icon of={chevronRightIcon} size={18} />}
    </Pressable>
  );
}
