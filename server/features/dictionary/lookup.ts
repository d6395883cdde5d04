import { katakanaToHiragana } from '../../../src/core/text/kana';
import { wordOfToken } from '../../content/token-words';
import { anyTokensOf, type Token } from '../../content/tokenizer';
import { bodyOf, ok, refuse, textOf, type Json } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import { readerOf, summaryOf, type Reader } from '../../shared/word-summaries';

/** Of a longer text, only the beginning is looked at. */
const mostLetters = 2000;

/** Breaks a text into words, each with its entry in the dictionary. */
export function lookup(routes: Routes): void {
  routes.post('/api/dictionary/analyze', async (context) => {
    const text = textOf((await bodyOf(context)).text).toWellFormed();
    if (text.trim() === '') return refuse(context, 400, 'NO_TEXT');
    const letters = Array.from(text);
    const analyzed = letters.slice(0, mostLetters);
    const hasJapanese = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]/u.test(text);
    const tokens = hasJapanese ? anyTokensOf(analyzed.join('')) : [];
    const reader = readerOf(context);
    return ok(context, {
      tokens: await Promise.all(tokens.map((token) => tokenWithWord(token, reader))),
      hasJapanese,
      truncated: letters.length > mostLetters,
      analyzedLength: analyzed.length,
    });
  });
}

async function tokenWithWord(token: Token, reader: Reader): Promise<Json> {
  const { surface, baseForm, reading, partOfSpeech } = token;
  const word = await wordOfToken(token);
  return {
    text: surface,
    reading: katakanaToHiragana(reading),
    baseForm,
    partOfSpeech,
    word: word ? summaryOf(word, reader) : null,
  };
}
