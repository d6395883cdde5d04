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

/** Romaji that is typed for such an answer has to stay as it is. */
export const asksForLatin = (accepted: readonly string[]): boolean =>
  accepted.some((one) => /[a-z]/.test(normalizeTypedAnswer(one)));

/** Nor does the script. */
export const normalizeClozeAnswer = (text: string): string =>
  katakanaToHiragana(normalizeTypedAnswer(text));
