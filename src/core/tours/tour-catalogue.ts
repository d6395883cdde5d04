import { both, type Both } from '../text/language';

export type TourId = 'welcome' | 'help-home' | 'flashcard' | 'learn' | 'play';

export interface TourStep {
  /** Names its texts in the help centre: "Help.Tours.welcome.steps.hello.title". */
  readonly key: string;
  /** What it points at; without one it stands in the middle. */
  readonly anchorId?: string;
  readonly title: Both;
  readonly body: Both;
  /** What follows for who has a keyboard. */
  readonly keys?: Both;
}

type TourSteps = readonly [TourStep, ...TourStep[]];

/** All tours in the order in which the settings list them. */
export const tourCatalogue: Readonly<Record<TourId, TourSteps>> = {
  welcome: [
    {
      key: 'hello',
      title: both('Welcome to Velunkora', 'Selamat datang di Velunkora'),
      body: both(
        "Hi, I'm Tsuru. This tour is a few steps, and you can skip it any time.",
        'Hai, aku Tsuru. Tur ini cuma beberapa langkah, dan bisa dilewati kapan saja.',
      ),
    },
    {
      key: 'learn',
      anchorId: 'nav.learn',
      title: both('Start here', 'Mulai dari sini'),
      body: both(
        'Learn and Play are in the menu. More, at its end, also has Practice and Library.',
        'Belajar dan Bermain ada di menu. Latihan dan Pustaka ada di Lainnya, di ujung menu.',
      ),
    },
    {
      key: 'daily',
      anchorId: 'home.today',
      title: both('Your daily reward', 'Hadiah harianmu'),
      body: both(
        'Claim each day for a pack of new words. Answers earn XP, and XP keeps your streak going.',
        'Klaim tiap hari untuk mendapat pack kata baru. Jawabannya memberi XP, dan XP menjaga streak-mu.',
      ),
    },
    {
      key: 'help',
      anchorId: 'nav.help',
      title: both('Help is always near', 'Bantuan selalu dekat'),
      body: both(
        'Open More and choose Help & guide whenever you need a hand.',
        'Buka Lainnya, lalu pilih Bantuan & panduan kapan pun kamu butuh bantuan.',
      ),
    },
  ],
  'help-home': [
    {
      key: 'search',
      anchorId: 'help.search',
      title: both('Search anything', 'Cari apa saja'),
      body: both('Look up any feature or question.', 'Cari fitur atau pertanyaan apa pun.'),
      keys: both(
        'Ctrl K opens search from anywhere here.',
        'Di sini, Ctrl K juga membuka pencarian.',
      ),
    },
    {
      key: 'categories',
      anchorId: 'help.categories',
      title: both('Browse by topic', 'Telusuri per topik'),
      body: both(
        'Articles are grouped by part of the app, such as Learn, Practice and Play.',
        'Artikel dikelompokkan per bagian aplikasi, seperti Belajar, Latihan, dan Bermain.',
      ),
    },
    {
      key: 'handbook',
      anchorId: 'help.handbook',
      title: both('Handbooks', 'Buku panduan'),
      body: both(
        'See what the handbooks for students and Sensei cover.',
        'Lihat isi buku panduan untuk murid dan Sensei.',
      ),
    },
  ],
  flashcard: [
    {
      key: 'intro',
      anchorId: 'review.card',
      title: both('Flashcards', 'Flashcard'),
      body: both(
        'This is where you review words so they stick.',
        'Di sini kamu mengulang kata supaya tetap ingat.',
      ),
    },
    {
      key: 'hero',
      anchorId: 'review.grades',
      title: both('Grade by what you remembered', 'Nilai sesuai ingatanmu'),
      body: both(
        'Grade each card by how easily you remembered it. That grade decides when it comes back.',
        'Nilai tiap kartu sesuai seberapa mudah kamu mengingatnya. Nilai itu menentukan kapan kartunya muncul lagi.',
      ),
    },
  ],
  learn: [
    {
      key: 'intro',
      anchorId: 'learn.path',
      title: both('The learning path', 'Jalur belajar'),
      body: both(
        'Follow a guided path to your goal, one small lesson at a time.',
        'Ikuti jalur belajar menuju tujuanmu, pelajaran demi pelajaran.',
      ),
    },
    {
      key: 'tracks',
      anchorId: 'learn.tracks',
      title: both('Pick a track', 'Pilih trek'),
      body: both(
        "Switch tracks here, for example when you're done with Foundation.",
        'Pindah trek di sini, misalnya setelah Fondasi selesai.',
      ),
    },
  ],
  play: [
    {
      key: 'intro',
      anchorId: 'play.header',
      title: both('The Play hub', 'Pusat Play'),
      body: both(
        'Play is where matches, ranks and tournaments live.',
        'Bermain adalah tempat pertandingan, peringkat, dan turnamen.',
      ),
    },
    {
      key: 'rank',
      anchorId: 'play.rank',
      title: both('Your rank', 'Peringkatmu'),
      body: both(
        "This card shows your tier and today's Versus XP. Play Ranked to climb.",
        'Kartu ini menampilkan tier dan XP Versus-mu hari ini. Main Ranked untuk naik tier.',
      ),
    },
  ],
};

export const tourControls = {
  back: both('Back', 'Kembali'),
  done: both('Got it', 'Paham'),
  next: both('Next', 'Lanjut'),
  skip: both('Skip', 'Lewati'),
};
