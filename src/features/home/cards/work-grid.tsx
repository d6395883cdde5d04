import { useIsBeginner } from '../../../core/account/chosen-level';
import { Pill } from '../../../core/design/components/badges';
import { Card } from '../../../core/design/components/card';
import { BannerSection, NorenBanner } from '../../../core/design/components/noren-banner';
import {
  bookmarkIcon,
  boltIcon,
  exploreIcon,
  languageJapaneseKanaIcon,
  menuBookIcon,
  micIcon,
  quizIcon,
  routeIcon,
  styleIcon,
  translateIcon,
} from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { counted, formatCount } from '../../../core/text/format';
import { both, useText, type Both } from '../../../core/text/language';
import type { HomeFigure, HomeSummary } from '../data/home-summary';
import { Counted } from './counted';
import { HomeTileGrid } from './tile-grid';

import styles from './work-grid.module.css';

interface HomeWorkItem {
  readonly route: string;
  readonly icon: IconSource;
  readonly title: Both;
  /** How much waits there, or for `isOwned` how much the learner has. */
  readonly count?: number | undefined;
  readonly unit?: Both;
  /** In English, where it differs. */
  readonly units?: string;
  readonly isOwned?: boolean;
  readonly figure?: HomeFigure;
}

const due = both('due', 'menunggu');

function workItems(
  { reviews, wordPractice, speaking, stats }: HomeSummary,
  isBeginner: boolean,
): readonly HomeWorkItem[] {
  const kanaDue = reviews?.kanaDue ?? 0;
  const kana: HomeWorkItem = {
    route: kanaDue > 0 ? to('/flashcard', {}, { deck: 'kana' }) : to('/kana'),
    icon: languageJapaneseKanaIcon,
    title: both('Kana Practice', 'Latihan Kana'),
    count: kanaDue,
    unit: due,
  };
  return [
    { route: to('/learn'), icon: routeIcon, title: both('Lessons', 'Pelajaran') },
    {
      route: to('/flashcard'),
      icon: styleIcon,
      title: both('Flashcard Review', 'Review Flashcard'),
      count: reviews?.vocabDue,
      unit: due,
    },
    ...(isBeginner || kanaDue > 0 ? [kana] : []),
    {
      route: to('/word-practice'),
      icon: boltIcon,
      title: both('Word Practice', 'Latihan Kata'),
      count: wordPractice?.weakWords,
      unit: both('weak word', 'kata lemah'),
      units: 'weak words',
      figure: 'drills',
    },
    {
      route: to('/speak'),
      icon: micIcon,
      title: both('Speaking Practice', 'Latihan Bicara'),
      count: speaking?.dueCount,
      unit: due,
      figure: 'drills',
    },
    { route: to('/quiz'), icon: quizIcon, title: both('JLPT Quiz', 'Kuis JLPT') },
    {
      route: to('/reading'),
      icon: menuBookIcon,
      title: both('Reading Practice', 'Latihan Membaca'),
    },
    {
      route: to('/translate'),
      icon: translateIcon,
      title: both('Translate Practice', 'Latihan Terjemahan'),
    },
    {
      route: to('/discovery'),
      icon: exploreIcon,
      title: both('Discover Words', 'Eksplorasi Kata'),
    },
    {
      route: to('/collection'),
      icon: bookmarkIcon,
      title: both('My Collection', 'Koleksimu'),
      count: stats?.totalCollected,
      unit: both('word', 'kata'),
      units: 'words',
      isOwned: true,
      figure: 'words',
    },
  ];
}

/** Every way to practise, also while nothing is known of the learner. */
export function HomeWorkGrid({ summary }: { summary: HomeSummary }) {
  const t = useText();
  const isBeginner = useIsBeginner();
  return (
    <BannerSection banner={<NorenBanner title={t('Jump back in', 'Lanjut belajar')} />}>
      <HomeTileGrid>
        {workItems(summary, isBeginner).map((item) => (
          <HomeWorkTile key={item.title.en} {...item} />
        ))}
      </HomeTileGrid>
    </BannerSection>
  );
}

function HomeWorkTile({
  route,
  icon,
  title,
  count = 0,
  unit,
  units = unit?.en,
  isOwned,
  figure = 'reviews',
}: HomeWorkItem) {
  const t = useText();
  const router = useRouter();
  const isCounted = unit && count > 0;
  return (
    <Card onTap={() => router.go(route)}>
      <span className={styles.tile}>
        <span className={styles.icon}>
          <Icon of={icon} size={20} />
        </span>
        <span className={styles.title}>
          {t(title)}
          {isCounted && <span className="visually-hidden">,</span>}
        </span>
        {isCounted && (
          <span className={styles.count}>
            <Counted figure={figure}>
              <Pill tone={isOwned ? 'accent' : 'warn'}>
                {t(counted(count, unit.en, units), `${formatCount(count, 'id')} ${unit.id}`)}
              </Pill>
            </Counted>
          </span>
        )}
      </span>
    </Card>
  );
}
