/*
 * Holds the stickers as fixed data, each with an id, an icon name and a label in English and
 * Indonesian; code that walks the array gets them in the order written here.
 */
import { both, type Both } from '../../../core/text/language';

export interface PraiseSticker {
  readonly id: string;
  readonly icon: string;
  readonly label: Both;
}

/** What a Sensei sticks on a student's work. */
export const praiseStickers: readonly PraiseSticker[] = [
  { id: 'ganbatte', icon: 'flame', label: both('Ganbatte!', 'Semangat!') },
  { id: 'subarashii', icon: 'star', label: both('Subarashii!', 'Luar biasa!') },
  { id: 'perfect', icon: 'trophy', label: both('Perfect!', 'Sempurna!') },
  { id: 'keep_going', icon: 'sparkles', label: both('Keep going!', 'Lanjutkan!') },
  { id: 'sensei_proud', icon: 'heart', label: both('Sensei is proud', 'Sensei bangga') },
];
