import { foldJapaneseWidth } from './japanese-width';
import { katakanaToHiragana } from './kana';

// How strictly a typed answer is read depends on what is practised: in lessons the script counts, on
// cards it does not, and `normalizeAnswer` also takes a word in romaji.

/** Width, blanks and capitals make no difference. */
export const normalizeTypedAnswer = (text: string): string =>
  foldJapaneseWidth(text).replace(/\s+/g, '').toLowerCase();

/** For a typed answer in a lesson. */
export function isAcceptedAnswer(typed: string, accepted: readonly string[]): boolean {
  const answer = normalizeTypedAnswer(typed);
  return accepted.some((one) => normalizeTypedAnswer(one) === answer);
}

/** Nor does the script. */
export const normalizeClozeAnswer = (text: string): string =>
  katakanaToHiragana(normalizeTypedAnswer(text));
