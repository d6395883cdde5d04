import { hasJapanese } from '../../../src/core/text/kana';
import type { LookupToken, TextAnalysis } from '../../../src/features/lookup/text/text-analysis';
import { withOwnReadings } from '../../course/own-readings';
import { meaningsIn } from '../../japanese/meaning/meanings-in-context';
import { textWords } from '../../japanese/text-words';
import { bodyOf, ok, refuse, textOf, type Told } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import { readerOf, summaryOf } from '../../study/word-summaries';

/** Of a longer text, only the beginning is looked at. */
const mostLetters = 2000;

/** Breaks a text into words, each with its entry in the dictionary. */
export function lookup(routes: Routes): void {
  routes.post('/api/dictionary/analyze', async (context) => {
    const text = textOf((await bodyOf(context)).text).toWellFormed();
    if (text.trim() === '') return refuse(context, 400, 'NO_TEXT');
    const letters = Array.from(text);
    const analyzed = letters.slice(0, mostLetters);
    const shown = analyzed.join('').replace(misreadOne, '一');
    const words = hasJapanese(text) ? await textWords(withOwnReadings(shown)) : [];
    const [reader, meanings] = [readerOf(context), meaningsIn(words)];
    return ok<TextAnalysis>(context, {
      tokens: words.map(
        ({ text, reading, baseForm, partOfSpeech, word }, at): Told<LookupToken> => {
          const glosses = meanings[at]?.[reader.locale];
          const meant = glosses && { glosses, primaryMeaning: glosses[0] ?? null };
          const shownWord = word && { ...summaryOf(word, reader), ...meant };
          return { text, reading, baseForm, partOfSpeech, word: shownWord };
        },
      ),
      hasJapanese: hasJapanese(text),
      truncated: letters.length > mostLetters,
      analyzedLength: analyzed.length,
    });
  });
}

/** Cameras take 一人 for ー人. A long vowel stands after kana only. */
const misreadOne = /(?<![ぁ-ゖァ-ヺー])ー(?=[\p{Script=Han}つ])/gu;
