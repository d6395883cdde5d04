import { foldJapaneseWidth } from './japanese-width';
import { katakanaToHiragana } from './kana';
import { plainRomaji, romajiToKana } from './romaji';

// How strictly a typed answer is read depends on what is practised: in lessons the script counts, on
// cards it does not, also not romaji, and `normalizeAnswer` takes every spelling of a long vowel.

/** Width, blanks and capitals make no difference. */
const normalizeTypedAnswer = (text: string): string =>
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

/**
 * What a typed answer may stand for. Who has no Japanese keyboard types romaji, with particles and long
 * vowels as they sound: dewa for では, o for を, ikō for いこう.
 */
export function clozeAnswersFor(typed: string): readonly string[] {
  const answer = normalizeClozeAnswer(typed);
  if (!/[a-z]/.test(answer)) return [answer];
  const romaji = plainRomaji(foldJapaneseWidth(typed)); // with its blanks: in "kin en" they part n from e
  const kana = normalizeClozeAnswer(romajiToKana(romaji, { complete: true }));
  const long = kana.replaceAll('ー', 'う');
  const particles = [
    long.replaceAll('わ', 'は'),
    long.replace(/^お/, 'を'),
    long.replace(/^え/, 'へ'),
  ];
  return [...new Set([answer, kana, long, ...particles])];
}
