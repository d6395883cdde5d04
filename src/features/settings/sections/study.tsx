import { preferences } from '../../../core/preferences/definitions';
import { both } from '../../../core/text/language';
import { choiceRow } from '../rows/choice-row';
import { switchRow } from '../rows/preference-row';
import type { SettingEntry } from '../setting-entry';
import { GuidedToursRow } from './guided-tours-row';
import { LevelRow } from './level-row';
import { StudyGoalRow } from './study-goal-row';

export const studySettings: readonly SettingEntry[] = [
  {
    id: 'set-level',
    title: both('Your level', 'Levelmu'),
    description: both(
      'Texts, quizzes and matches open at this level. New cards follow it up to N4.',
      'Bacaan, kuis, dan pertandingan dimulai di level ini. Kartu baru mengikutinya sampai N4.',
    ),
    keywords: [both('JLPT', 'JLPT')],
    Row: LevelRow,
  },
  {
    id: 'set-learning-goal',
    title: both("What you're here for", 'Tujuanmu di sini'),
    description: both(
      "Used to suggest a daily goal. The goal you've already set stays as it is.",
      'Dipakai untuk menyarankan target harian. Target yang sudah kamu atur tidak ikut berubah.',
    ),
    Row: (row) => <StudyGoalRow {...row} field="learningGoal" />,
  },
  {
    id: 'set-daily-goal',
    title: both('Daily goal', 'Target harian'),
    description: both(
      'Your daily XP target. You can change it in Settings on the web.',
      'Target XP harianmu. Angkanya bisa diubah di Pengaturan versi web.',
    ),
    Row: (row) => <StudyGoalRow {...row} field="dailyGoal" />,
  },
  {
    id: 'set-pace',
    title: both('Study pace', 'Kecepatan belajar'),
    description: both(
      'How many new cards you get a day. After lessons there may be more.',
      'Jumlah kartu baru per hari. Setelah pelajaran bisa lebih banyak.',
    ),
    Row: (row) => <StudyGoalRow {...row} field="pace" />,
  },
  {
    id: 'set-furigana',
    title: both('Furigana readings', 'Bacaan furigana'),
    description: both(
      'The small kana above kanji, in questions and in what you read. Answers, the dictionary and matches always show them.',
      'Kana kecil di atas kanji, di soal dan di bacaan. Jawaban, kamus, dan pertandingan selalu menampilkannya.',
    ),
    ...choiceRow(preferences.furigana, [
      {
        value: 'always',
        label: both('Always', 'Selalu'),
        description: both(
          'Shown at once, unless the reading is what you are asked. Best while the kanji are still new.',
          'Langsung tampil, kecuali kalau bacaannya yang ditanyakan. Cocok selagi kanjinya masih baru.',
        ),
      },
      {
        value: 'hover',
        label: both('On hover', 'Saat disorot'),
        description: both(
          'Shown when you point at a word or touch it, so you can guess first.',
          'Tampil saat katanya disorot atau disentuh, supaya kamu sempat menebak dulu.',
        ),
      },
      {
        value: 'off',
        label: both('Hidden', 'Tersembunyi'),
        description: both(
          'Shown only with the answer, so you can test yourself. Reading passages stay without them.',
          'Baru tampil bersama jawabannya, jadi kamu bisa menguji diri. Teks bacaan tetap tanpa furigana.',
        ),
      },
    ]),
  },
  {
    id: 'set-reading-display',
    title: both('Reading passages', 'Bacaan bertingkat'),
    description: both(
      'How graded reading passages write Japanese. From N3 up, passages use kanji without furigana.',
      'Cara teks Jepang ditampilkan di bacaan bertingkat. Mulai N3, bacaan memakai kanji tanpa furigana.',
    ),
    ...choiceRow(preferences.readingDisplay, [
      { value: 'kanji', label: both('Kanji', 'Kanji') },
      { value: 'furigana', label: both('Furigana', 'Furigana') },
      { value: 'romaji', label: both('Romaji', 'Romaji') },
    ]),
  },
  {
    id: 'set-grammar-input',
    title: both('Grammar answers', 'Jawaban tata bahasa'),
    description: both(
      'In grammar reviews, pick the answer from the options or type it yourself.',
      'Di review tata bahasa, pilih jawaban dari opsi atau ketik sendiri.',
    ),
    ...choiceRow(preferences.grammarInput, [
      { value: 'choose', label: both('Choose', 'Pilih') },
      { value: 'type', label: both('Type', 'Ketik') },
    ]),
  },
  {
    id: 'set-audio-recall',
    title: both('Audio recall', 'Ingat lewat suara'),
    description: both(
      'Vocabulary cards open on audio alone. The writing appears when you flip.',
      'Kartu kosakata dimulai dari audio saja. Tulisannya muncul setelah kartu dibalik.',
    ),
    ...switchRow(preferences.audioRecall),
  },
  {
    id: 'set-tours',
    title: both('Guided tours', 'Tur terpandu'),
    description: both(
      "Bring back a tour you've already seen.",
      'Ulangi tur yang sudah pernah kamu lihat.',
    ),
    keywords: [both('Show again', 'Tampilkan lagi')],
    Row: GuidedToursRow,
  },
];
