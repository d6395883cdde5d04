import {
  autoStoriesIcon,
  brushIcon,
  bubbleChartIcon,
  formatQuoteIcon,
  groupsIcon,
  lightbulbIcon,
  menuBookIcon,
  micIcon,
  playCircleIcon,
  quizIcon,
  recordVoiceOverIcon,
  refreshIcon,
  visibilityIcon,
} from '../../../core/design/icons/catalogue';
import type { IconSource } from '../../../core/design/icons/icon';
import { both, type Both } from '../../../core/text/language';
import type { LessonPhase } from '../data/text-blocks';

/** `intake`: something new. `drill`: it is practised. `produce`: the learner writes or speaks. */
type PhaseTone = 'intake' | 'drill' | 'produce';

interface PhaseCopy {
  readonly glyph: string;
  readonly icon: IconSource;
  readonly tone: PhaseTone;
  readonly title: Both;
  readonly intro: Both;
}

/** What a section is called, and what to do in it, where the lesson does not say it itself. */
export const phaseCopy: Readonly<Record<LessonPhase, PhaseCopy>> = {
  bunkei: {
    glyph: '文型',
    icon: menuBookIcon,
    tone: 'intake',
    title: both('Sentence patterns', 'Pola kalimat'),
    intro: both(
      "Read each pattern aloud once. Notice which part changes and which one doesn't.",
      'Baca tiap pola sekali dengan suara keras. Perhatikan bagian mana yang berubah dan mana yang tetap.',
    ),
  },
  reibun: {
    glyph: '例文',
    icon: formatQuoteIcon,
    tone: 'intake',
    title: both('Examples in context', 'Contoh pemakaian'),
    intro: both(
      'Short everyday situations that use the pattern.',
      'Pola tadi dipakai dalam beberapa situasi pendek sehari-hari.',
    ),
  },
  kaiwa: {
    glyph: '会話',
    icon: recordVoiceOverIcon,
    tone: 'intake',
    title: both('Listen to the conversation', 'Dengarkan percakapannya'),
    intro: both(
      'Tap any line to see its meaning, then play the whole scene.',
      'Ketuk baris mana pun untuk melihat terjemahannya, lalu putar dialognya dari awal.',
    ),
  },
  renshuuA: {
    glyph: '練習A',
    icon: refreshIcon,
    tone: 'drill',
    title: both('Substitution drill', 'Latihan substitusi'),
    intro: both(
      'Tap the highlighted parts to swap words. The frame around them stays put.',
      'Ketuk bagian yang disorot untuk menukar katanya. Rangka kalimatnya tidak ikut berubah.',
    ),
  },
  renshuuB: {
    glyph: '練習B',
    icon: groupsIcon,
    tone: 'drill',
    title: both('Question and answer', 'Latihan tanya jawab'),
    intro: both(
      'Each character gives a cue. Reply using the new pattern.',
      'Tiap tokoh melempar satu pertanyaan. Jawab memakai pola yang baru kamu pelajari.',
    ),
  },
  renshuuC: {
    glyph: '練習C',
    icon: bubbleChartIcon,
    tone: 'drill',
    title: both('Use it in a scene', 'Pakai dalam adegan'),
    intro: both(
      "Type what's missing from each scene, then check it.",
      'Ketik bagian yang hilang di tiap adegan, lalu periksa.',
    ),
  },
  mondai: {
    glyph: '問題',
    icon: quizIcon,
    tone: 'drill',
    title: both('Wrap-up questions', 'Soal penutup'),
    intro: both('Mixed questions on this lesson.', 'Soal campuran tentang pelajaran ini.'),
  },
  donyuu: {
    glyph: '導入',
    icon: lightbulbIcon,
    tone: 'intake',
    title: both('Meet the characters', 'Karakter baru'),
    intro: both(
      "Learn each new character's shape and reading, one at a time. Tap a character to hear it.",
      'Kenali bentuk dan cara bacanya satu per satu. Ketuk mana saja untuk mendengar pelafalannya.',
    ),
  },
  hitsujun: {
    glyph: '筆順',
    icon: brushIcon,
    tone: 'produce',
    title: both('Writing practice', 'Latihan menulis'),
    intro: both(
      "Write each one in stroke order. A shape you've written by hand is easier to remember.",
      'Tulis tiap karakter mengikuti urutan goresannya. Bentuk yang pernah kamu tulis sendiri lebih mudah diingat.',
    ),
  },
  ninshiki: {
    glyph: '認識',
    icon: visibilityIcon,
    tone: 'drill',
    title: both('Reading drill', 'Latihan membaca'),
    intro: both(
      'Read it unaided first. Some drills here must be completed before you can move on.',
      'Baca tanpa bantuan dulu. Beberapa latihan di sini harus tuntas sebelum kamu bisa lanjut.',
    ),
  },
  ouyou: {
    glyph: '応用',
    icon: autoStoriesIcon,
    tone: 'drill',
    title: both('Read real words', 'Membaca kosakata'),
    intro: both(
      'Now read whole words using what you learned here.',
      'Sekarang pakai yang baru kamu pelajari untuk membaca kata utuh.',
    ),
  },
  hatsuon: {
    glyph: '発音',
    icon: micIcon,
    tone: 'produce',
    title: both('Say it aloud', 'Ucapkan dengan lantang'),
    intro: both(
      'Record yourself and get scored on your pronunciation.',
      'Rekam suaramu, lalu lihat skor pelafalannya.',
    ),
  },
  eizou: {
    glyph: '映像',
    icon: playCircleIcon,
    tone: 'intake',
    title: both('Video from Sensei', 'Video dari Sensei'),
    intro: both('Sensei talks you through this lesson.', 'Sensei membahas isi pelajaran ini.'),
  },
};
