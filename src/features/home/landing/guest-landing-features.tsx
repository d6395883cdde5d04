import { Card } from '../../../core/design/components/card';
import {
  languageJapaneseKanaIcon,
  menuBookIcon,
  quizIcon,
  styleIcon,
} from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { both, useText, type Both } from '../../../core/text/language';

import styles from './guest-landing.module.css';

interface GuestFeature {
  readonly icon: IconSource;
  readonly title: Both;
  readonly description: Both;
  readonly route: string;
}

const guestFeatures = (): readonly GuestFeature[] => [
  {
    icon: languageJapaneseKanaIcon,
    title: both('Kana Practice', 'Latihan Kana'),
    description: both(
      'Every hiragana and katakana, first in short lessons, then on cards that come back until you know them.',
      'Semua hiragana dan katakana, dimulai dari pelajaran singkat, lalu jadi kartu yang muncul lagi sampai kamu hafal.',
    ),
    route: to('/kana'),
  },
  {
    icon: menuBookIcon,
    title: both('Structured Lessons', 'Pelajaran Terstruktur'),
    description: both(
      'Each lesson opens when you finish the one before. A short test lets you skip a unit you already know.',
      'Pelajaran berikutnya terbuka setelah yang sebelumnya selesai. Unit yang sudah kamu kuasai bisa dilewati dengan tes singkat.',
    ),
    route: to('/learn'),
  },
  {
    icon: quizIcon,
    title: both('JLPT Quiz', 'Kuis JLPT'),
    description: both(
      'JLPT-style questions on particles, word order, kanji readings and vocabulary.',
      'Soal bergaya JLPT tentang partikel, susunan kalimat, cara baca kanji, dan kosakata.',
    ),
    route: to('/quiz'),
  },
  {
    icon: styleIcon,
    title: both('Flashcards & SRS', 'Flashcard & SRS'),
    description: both(
      'Miss a card and it comes back the same day. Know it well and it waits weeks.',
      'Kartu yang salah kamu jawab muncul lagi hari itu juga. Yang sudah hafal baru kembali beberapa minggu kemudian.',
    ),
    route: to('/dictionary'),
  },
];

export function GuestLandingFeatures() {
  const t = useText();
  return (
    <section>
      <h2 className={styles.heading}>{t('What is in here', 'Apa saja isinya')}</h2>
      <div className={styles.features}>
        {guestFeatures().map((feature) => (
          <GuestFeatureCard key={feature.route} feature={feature} />
        ))}
      </div>
    </section>
  );
}

function GuestFeatureCard({ feature }: { feature: GuestFeature }) {
  const t = useText();
  const router = useRouter();
  const { icon, title, description, route } = feature;
  return (
    <Card onTap={() => router.go(route)}>
      <span className={styles.feature}>
        <Icon of={icon} size={24} />
        <span>
          <b>{t(title)}</b>
          <span className={styles.description}>{t(description)}</span>
        </span>
      </span>
    </Card>
  );
}
