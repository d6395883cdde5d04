/*
 * Lists the sound settings as data: effects, speech speed and automatic playback. The registry
 * places them between the appearance and the study entries, and entriesOf finds them by their
 * section.
 */
import { preferences } from '../../../core/preferences/definitions';
import { both } from '../../../core/text/language';
import type { SettingEntry } from './setting-entry';

/**
 * All three carry a preference, so rowKey gives the preference's name, for 'set-sound' that of
 * preferences.sfxEnabled, and not the id. 'Volume' is a keyword because neither the title nor the
 * description has that word.
 */
export const audioEntries: readonly SettingEntry[] = [
  {
    id: 'set-sound',
    section: 'audio',
    title: both('Sound effects', 'Efek suara'),
    description: both(
      'Short sounds for answers, rewards and celebrations across the app.',
      'Bunyi singkat untuk jawaban, hadiah dan perayaan di seluruh aplikasi.',
    ),
    keywords: [both('Volume', 'Volume')],
    preference: preferences.sfxEnabled,
  },
  {
    id: 'set-tts-rate',
    section: 'audio',
    title: both('Speech speed', 'Kecepatan ucapan'),
    description: both(
      "Changes how fast all Japanese audio plays. A voice that's slow to begin with stays slower than the rest.",
      'Mengubah kecepatan semua audio Jepang. Suara yang sejak awal pelan tetap lebih pelan dari yang lain.',
    ),
    preference: preferences.ttsRate,
  },
  {
    id: 'set-audio-autoplay',
    section: 'audio',
    title: both('Play audio automatically', 'Putar audio otomatis'),
    description: both(
      'Listening questions play as soon as they appear, in kana drills, word practice and lessons.',
      'Soal menyimak langsung berbunyi saat muncul, di drill kana, latihan kosakata dan pelajaran.',
    ),
    preference: preferences.audioAutoplay,
  },
];
