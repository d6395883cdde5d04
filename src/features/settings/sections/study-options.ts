import type { FuriganaPreference } from '../../../core/models/lesson';
import type { GrammarInputMode, ReadingDisplayMode } from '../../../core/models/settings';
import { both } from '../../../core/text/language';
import type { ChoiceOption } from '../rows/option-sheet';

export const furiganaModeOptions: readonly ChoiceOption<FuriganaPreference>[] = [
  {
    value: 'always',
    label: both('Always', 'Selalu'),
    description: both(
      'Every reading is shown. Best while the kanji are still new.',
      'Semua bacaan ditampilkan. Cocok selagi kanjinya masih baru.',
    ),
  },
  {
    value: 'hover',
    label: both('On hover', 'Saat disorot'),
    description: both(
      'Appears when you point at a word, so you can guess first. Touch screens keep it visible.',
      'Muncul saat kata disorot, supaya kamu sempat menebak dulu. Di layar sentuh, bacaannya tetap terlihat.',
    ),
  },
  {
    value: 'off',
    label: both('Hidden', 'Tersembunyi'),
    description: both(
      'No readings at all, and the line closes up to match.',
      'Tidak ada bacaan sama sekali, dan barisnya ikut merapat.',
    ),
  },
];

export const readingDisplayOptions: readonly ChoiceOption<ReadingDisplayMode>[] = [
  { value: 'kanji', label: both('Kanji', 'Kanji') },
  { value: 'furigana', label: both('Furigana', 'Furigana') },
  { value: 'romaji', label: both('Romaji', 'Romaji') },
];

export const grammarInputOptions: readonly ChoiceOption<GrammarInputMode>[] = [
  { value: 'choose', label: both('Choose', 'Pilih') },
  { value: 'type', label: both('Type', 'Ketik') },
];
