/*
 * Lists the settings that shape studying: goals, pace, how Japanese is written, how answers are
 * given, and the guided tours. The registry places them between the audio and the device entries.
 * Some entries point to a preference and others carry only text and an id, so code that reads this
 * list has to cope with both kinds.
 */
import { preferences } from '../../../core/preferences/definitions';
import { both } from '../../../core/text/language';
import type { SettingEntry } from './setting-entry';

/**
 * Whether an entry has a preference decides its save key. For 'set-furigana' rowKey gives the name
 * of preferences.furigana, while for 'set-pace' it gives 'set-pace' itself. Adding a preference to
 * an entry that had none therefore changes the key under which its saves are tracked. The
 * descriptions also state rules that the behaviour has to match: a new learning goal leaves a
 * daily goal alone that was already set, and passages from N3 up have no furigana.
 */
export const studyEntries: readonly SettingEntry[] = [
  {
    id: 'set-learning-goal',
    section: 'study',
    title: both("What you're here for", 'Tujuanmu di sini'),
    description: both(
      "Used to suggest a daily goal. The goal you've already set stays as it is.",
      'Dipakai untuk menyarankan target harian. Target yang sudah kamu atur tidak ikut berubah.',
    ),
  },
  {
    id: 'set-daily-goal',
    section: 'study',
    title: both('Daily goal', 'Target harian'),
    description: both(
      'Your daily XP target. You can change it in Settings on the web.',
      'Target XP harianmu. Angkanya bisa diubah di Pengaturan versi web.',
    ),
  },
  {
    id: 'set-pace',
    section: 'study',
    title: both('Study pace', 'Kecepatan belajar'),
    description: both(
      'How many new cards a day, and how far apart reviews are.',
      'Jumlah kartu baru per hari dan jarak antar-review.',
    ),
  },
  {
    id: 'set-furigana',
    section: 'study',
    title: both('Furigana readings', 'Bacaan furigana'),
    description: both(
      'Controls the small kana above kanji, everywhere in the app.',
      'Mengatur kana kecil di atas kanji, di seluruh aplikasi.',
    ),
    preference: preferences.furigana,
  },
  {
    id: 'set-reading-display',
    section: 'study',
    title: both('Reading passages', 'Bacaan bertingkat'),
    description: both(
      'How graded reading passages write Japanese. From N3 up, passages use kanji without furigana.',
      'Cara teks Jepang ditampilkan di bacaan bertingkat. Mulai N3, bacaan memakai kanji tanpa furigana.',
    ),
    preference: preferences.readingDisplay,
  },
  {
    id: 'set-grammar-input',
    section: 'study',
    title: both('Grammar answers', 'Jawaban tata bahasa'),
    description: both(
      'In grammar reviews, pick the answer from the options or type it yourself.',
      'Di review tata bahasa, pilih jawaban dari opsi atau ketik sendiri.',
    ),
    preference: preferences.grammarInput,
  },
  {
    id: 'set-audio-recall',
    section: 'study',
    title: both('Audio recall', 'Ingat lewat suara'),
    description: both(
      'Vocabulary cards open on audio alone. The writing appears when you flip.',
      'Kartu kosakata dimulai dari audio saja. Tulisannya muncul setelah kartu dibalik.',
    ),
    preference: preferences.audioRecall,
  },
  {
    id: 'set-tours',
    section: 'study',
    title: both('Guided tours', 'Tur terpandu'),
    description: both(
      "Bring back a tour you've already seen.",
      'Ulangi tur yang sudah pernah kamu lihat.',
    ),
    keywords: [both('Show again', 'Tampilkan lagi')],
  },
];
