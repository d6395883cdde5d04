import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const ThemeChoice = enumeration('ThemeChoice', ['system', 'light', 'dark']);
export type ThemeChoice = OneOf<typeof ThemeChoice>;

/** How Japanese text is displayed. */
export const ReadingDisplayMode = enumeration('ReadingDisplayMode', [
  'kanji',
  'furigana',
  'romaji',
]);
export type ReadingDisplayMode = OneOf<typeof ReadingDisplayMode>;

export const ReadingTextSize = enumeration('ReadingTextSize', ['small', 'medium', 'large', 'huge']);
export type ReadingTextSize = OneOf<typeof ReadingTextSize>;

/** How grammar answers are given. */
export const GrammarInputMode = enumeration('GrammarInputMode', ['choose', 'type']);
export type GrammarInputMode = OneOf<typeof GrammarInputMode>;

export const PrefetchPolicy = enumeration('PrefetchPolicy', {
  wifiOnly: 'wifi_only',
  wifiAndCellular: 'wifi_and_cellular',
  never: 'never',
});
export type PrefetchPolicy = OneOf<typeof PrefetchPolicy>;

/** Who may see the learner's public profile. */
export const ProfileVisibility = enumeration('ProfileVisibility', ['public', 'friends', 'private']);
export type ProfileVisibility = OneOf<typeof ProfileVisibility>;
