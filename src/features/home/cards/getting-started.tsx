import { useIsBeginner } from '../../../core/account/chosen-level';
import { Card, List, ListRow } from '../../../core/design/components/card';
import { BannerSection, NorenBanner } from '../../../core/design/components/noren-banner';
import { PracticeSquares } from '../../../core/design/components/practice-squares';
import { Seal } from '../../../core/design/components/seal';
import { chevronRightIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { both, useText, type Both } from '../../../core/text/language';
import { hasBegunLesson } from '../data/home-flags';
import { continueRouteOf, hasKanaData, type HomeSummary } from '../data/home-summary';

import styles from './getting-started.module.css';

interface HomeChecklistItem {
  /** Stands in its square until the step is done. */
  readonly glyph: string;
  readonly title: Both;
  readonly done: boolean;
  readonly route: string;
  /** The one to begin with. */
  readonly isFirst?: boolean;
}

const beginnersItems = (summary: HomeSummary): readonly HomeChecklistItem[] => [
  {
    glyph: 'あ',
    title: both('Drill hiragana or katakana', 'Latih hiragana atau katakana'),
    done: hasKanaData(summary),
    route: to('/kana'),
  },
  {
    glyph: '一',
    title: both('Start the first lesson', 'Mulai pelajaran pertama'),
    done: hasBegunLesson(summary),
    route: continueRouteOf(summary.learn?.resume),
    isFirst: true,
  },
  ...itemsForAll(summary),
];

/** For those who know some Japanese. */
const readersItems = (summary: HomeSummary): readonly HomeChecklistItem[] => [
  {
    glyph: '読',
    title: both('Read a text at your level', 'Baca satu teks di levelmu'),
    done: false,
    route: to('/reading'),
    isFirst: true,
  },
  ...itemsForAll(summary),
];

const itemsForAll = (summary: HomeSummary): readonly HomeChecklistItem[] => [
  {
    glyph: '語',
    title: both('Claim words from the daily pack', 'Klaim kata dari pack harian'),
    done: (summary.stats?.totalCollected ?? 0) > 0,
    route: to('/daily-claim'),
  },
  {
    glyph: '問',
    title: both('Finish one quiz', 'Selesaikan satu kuis'),
    done: (summary.progress?.xp ?? 0) > 0,
    route: to('/quiz'),
  },
];

/** For those who have done nothing yet. It goes away with the first step. */
export function GettingStarted({ summary }: { summary: HomeSummary }) {
  const isBeginner = useIsBeginner();
  if (!isBeginner) return <GettingStartedChecklist items={readersItems(summary)} />;
  return (
    <>
      <NewLearnerGuideCard />
      <GettingStartedChecklist items={beginnersItems(summary)} />
    </>
  );
}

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
  const done = items.filter((item) => item.done).length;
  return (
    <BannerSection
      banner={
        <NorenBanner
          tone="accent"
          title={t('Getting started', 'Langkah awal')}
          trailing={`${done}/${items.length}`}
        />
      }
    >
      <p className={styles.text}>
        {t(
          'Pick any one to start. This list goes away after your first step.',
          'Pilih salah satu untuk mulai. Daftar ini hilang setelah langkah pertamamu.',
        )}
      </p>
      <List>
        {items.map((item) => (
          <HomeChecklistRow key={item.glyph} item={item} />
        ))}
      </List>
    </BannerSection>
  );
}

function HomeChecklistRow({
  item: { glyph, title, done, route, isFirst = false },
}: {
  item: HomeChecklistItem;
}) {
  const t = useText();
  const router = useRouter();
  return (
    <ListRow
      look={isFirst && !done ? 'fill' : 'plain'}
      leading={
        <span className={styles.place}>
          {done ? (
            <Seal glyph="済" caption={t('Done', 'Selesai')} />
          ) : (
            <span aria-hidden="true">
              <PracticeSquares text={glyph} size={26} side={40} />
            </span>
          )}
        </span>
      }
      title={t(title)}
      onTap={() => router.go(route)}
    />
  );
}
