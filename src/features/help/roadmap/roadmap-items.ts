import type { MascotCharacter } from '../../../core/models/mascot';
import { both, type Both } from '../../../core/text/language';

/** From the most certain to the farthest. */
export type RoadmapStage = 'now' | 'next' | 'later';
export type RoadmapRail = 'learn' | 'practice' | 'play' | 'juku' | 'platform';

export interface RoadmapItem {
  readonly id: string;
  readonly stage: RoadmapStage;
  readonly rail: RoadmapRail;
  readonly character: MascotCharacter;
  readonly title: Both;
  readonly body: Both;
  /** It shows who works on it. */
  readonly featured?: true;
}

/** What is not there yet. An item leaves this list when it is released. */
const roadmapItems: readonly RoadmapItem[] = [
  {
    id: 'notices-on-the-phone',
    stage: 'now',
    rail: 'platform',
    character: 'tsuru',
    title: both('Notifications while the app is closed', 'Notifikasi saat aplikasi ditutup'),
    body: both(
      "Friend requests, replies and news from your class reach your phone, even when Velunkora isn't open.",
      'Permintaan teman, balasan, dan kabar dari kelasmu sampai di ponsel, walau Velunkora sedang tidak dibuka.',
    ),
    featured: true,
  },
  {
    id: 'weekly-weak-points',
    stage: 'now',
    rail: 'practice',
    character: 'kitsune',
    title: both(
      'A weekly note about your weak words',
      'Catatan mingguan tentang kata yang sering salah',
    ),
    body: both(
      'Once a week, a short list of the words you keep missing, so you know what to drill first.',
      'Seminggu sekali, daftar singkat kata yang paling sering salah kamu jawab, supaya kamu tahu mana yang perlu dilatih dulu.',
    ),
    featured: true,
  },
  {
    id: 'share-milestones',
    stage: 'now',
    rail: 'play',
    character: 'karasu',
    title: both('Share what you have reached', 'Bagikan capaian yang sudah kamu raih'),
    body: both(
      'Turn a level, a streak or a finished unit into a card worth sharing.',
      'Ubah kenaikan level, streak, atau unit yang tuntas jadi kartu yang layak dibagikan.',
    ),
  },
  {
    id: 'n3-content',
    stage: 'next',
    rail: 'learn',
    character: 'kitsune',
    title: both('Guided N3 lessons', 'Pelajaran N3 yang berurutan'),
    body: both(
      'Lessons for N3 once N4 is finished, built like the N5 path.',
      'Pelajaran N3 setelah N4 rampung, disusun seperti jalur N5.',
    ),
    featured: true,
  },
  {
    id: 'passages-to-hear',
    stage: 'next',
    rail: 'practice',
    character: 'karasu',
    title: both('Passages to listen to', 'Wacana untuk disimak'),
    body: both(
      'Words, sentences and conversations already have sound. Next come whole passages: listen first, then answer the questions.',
      'Kata, kalimat, dan percakapan sudah bisa didengar. Berikutnya wacana utuh: simak dulu, baru jawab soalnya.',
    ),
  },
  {
    id: 'sensei-tools',
    stage: 'next',
    rail: 'juku',
    character: 'tsuru',
    title: both('Better tools for your sensei', 'Perkakas yang lebih baik untuk senseimu'),
    body: both(
      "Easier assignment setup, class invitations by email and ready-made syllabus templates, so preparing a class takes less of a teacher's time.",
      'Penyusunan tugas yang lebih mudah, undangan kelas lewat email, dan templat silabus siap pakai, supaya persiapan kelas tidak menyita waktu guru.',
    ),
    featured: true,
  },
  {
    id: 'offline-drills',
    stage: 'next',
    rail: 'platform',
    character: 'kappa',
    title: both('Quizzes and drills without a connection', 'Kuis dan latihan tanpa koneksi'),
    body: both(
      'Reviews and lessons already work on the train, and a quiz or word drill you have started counts once you are back online. Next, you can start one there, too.',
      'Review dan pelajaran sudah bisa dikerjakan di kereta, dan kuis atau latihan kosakata yang sudah dimulai tetap dihitung begitu kamu online lagi. Berikutnya, kamu juga bisa memulainya di sana.',
    ),
  },
  {
    id: 'jlpt-mock',
    stage: 'later',
    rail: 'learn',
    character: 'kitsune',
    title: both('Full JLPT mock exams', 'Simulasi JLPT utuh'),
    body: both(
      "A timed paper under real exam rules. Once it's scored, you get an estimate of how you'd do on test day.",
      'Paket soal berwaktu dengan aturan ujian asli. Setelah dinilai, kamu dapat perkiraan hasilmu di hari ujian.',
    ),
  },
  {
    id: 'certificates',
    stage: 'later',
    rail: 'juku',
    character: 'tsuru',
    title: both('Certificates for finished courses', 'Sertifikat untuk kursus yang selesai'),
    body: both(
      'Proof of what you finished, issued for a course or a class, in a form a school or an employer will accept.',
      'Bukti atas apa yang kamu selesaikan, untuk kursus atau kelas, dalam bentuk yang diterima sekolah atau pemberi kerja.',
    ),
  },
  {
    id: 'anki-import',
    stage: 'later',
    rail: 'platform',
    character: 'kappa',
    title: both('Bring your Anki deck with you', 'Bawa dek Anki-mu ke sini'),
    body: both(
      'Import the deck you have spent years building, keep your scheduling history, and stop maintaining two systems at once.',
      'Impor dek yang kamu bangun bertahun-tahun, pertahankan riwayat penjadwalannya, dan berhenti merawat dua sistem sekaligus.',
    ),
  },
  {
    id: 'more-languages',
    stage: 'later',
    rail: 'platform',
    character: 'tanuki',
    title: both('More languages to learn Japanese from', 'Lebih banyak bahasa pengantar'),
    body: both(
      'Velunkora teaches Japanese from Indonesian and English today. The same lessons can be opened to more first languages.',
      'Hari ini Velunkora mengajar bahasa Jepang dari bahasa Indonesia dan Inggris. Pelajaran yang sama bisa dibuka untuk bahasa ibu yang lain.',
    ),
  },
  {
    id: 'public-api',
    stage: 'later',
    rail: 'platform',
    character: 'kappa',
    title: both('An open API', 'API terbuka'),
    body: both(
      'A documented way for other tools to read your progress, such as a study tracker or a spreadsheet you build yourself.',
      'Cara resmi bagi aplikasi lain untuk membaca progresmu, misalnya pelacak belajar atau spreadsheet buatanmu sendiri.',
    ),
  },
];

export const itemsOfStage = (stage: RoadmapStage): readonly RoadmapItem[] =>
  roadmapItems.filter((item) => item.stage === stage);

/** Of the news, what the roadmap names as done; the newest first. */
export const shippedIds = [
  'android-app-for-everyone',
  'block-and-report',
  'karasu-new-faces',
  'kanji-week-one',
  'new-cards-follow-your-pace',
  'night-service',
  'the-whole-cast',
  'camera-lookup',
] as const;
