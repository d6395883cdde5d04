import type { DictionaryWord } from '../content/dictionary';
import { isSpokenEnglish } from './english/forms';
import { wordsInEnglish } from './english/words-in-english';
import { wordsHeard } from './heard/words-heard';
import { indonesianMeanings } from './indonesian/meanings';
import { smallWords, spellingsOf, standardsFor } from './indonesian/spoken';

/** The words of what is no Indonesian: densha ni noru, turn left, went. Empty where it may be. */
export async function wordsInForeign(
  typed: string,
  isEnding: boolean,
): Promise<readonly DictionaryWord[]> {
  const words = typed.split(/\s+/);
  const known = await Promise.all(words.map(isIndonesian));
  const isMeant = words.length === 1 ? await soundsIndonesian(typed) : !known.includes(false);
  if (isMeant && !isSpokenEnglish(typed)) return [];
  const inEnglish = await wordsInEnglish(typed, false);
  if (inEnglish.length > 0 || words.length === 1 || isEnding) return inEnglish;
  const heard = await wordsHeard(typed);
  return heard.length > 0 || known.includes(true) ? heard : wordsInEnglish(typed, true);
}

async function isIndonesian(word: string): Promise<boolean> {
  const { exact, kin } = await indonesianMeanings();
  return (
    smallWords.has(word) ||
    standardsFor(word).length > 0 ||
    exact.of(word).length > 0 ||
    kin.of(word).some(({ stem }) => stem === word)
  );
}

/** Males is malas, and no plural. */
async function soundsIndonesian(word: string): Promise<boolean> {
  const { kin } = await indonesianMeanings();
  return (await isIndonesian(word)) || spellingsOf(word).some((one) => kin.of(one).length > 0);
}
