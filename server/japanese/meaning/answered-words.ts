import type { TextWord } from '../text-words';
import type { Companion } from './clauses';
import { isSign, namesOf } from './word-kinds';

/**
 * A word that is a sentence by itself answers what was said: 「手伝おうか」「いいよ」. With it go how it ends, then the
 * words before it, the nearest first, and `～` for whatever was said. All have the particle 「.
 */
export function wordsAnswered(words: readonly TextWord[], at: number): readonly Companion[] {
  const ending = endingAt(words, at + 1);
  if (ending === null || !beginsSentence(words, at)) return [];
  // Who asks 悪い？ or thinks 悪いかも does not apologize.
  const said = /^かも|？$/.test(ending) ? [] : [...saidBefore(words, at).map(namesOf), ['～']];
  const names = [[ending], ...said];
  return names.map((some) => ({ names: some, particle: '「' }));
}

/** Also behind うん、 and でも, and after all of 約束を忘れるなんて、. */
function beginsSentence(words: readonly TextWord[], at: number): boolean {
  const before = words[at - 1];
  const opener = before?.text === '、' ? words[at - 2] : before;
  if (!opener || isSign(opener) || opener.text === 'なんて') return true;
  return /^(感動詞|接続詞|フィラー)$/.test(opener.partOfSpeech);
}

/** よ in いいよ, and です？ in いいですか. かも is all of かもしれません. Null where more belongs to the word. */
function endingAt(words: readonly TextWord[], start: number): string | null {
  let end = start;
  while (words[end]?.partOfSpeech.startsWith('助')) end++;
  const [next, ending] = [words[end], words.slice(start, end).map(textOf).join('')];
  if (next && !isSign(next) && next.text !== '、' && !ending.endsWith('けど')) return null;
  if (ending.startsWith('かも')) return 'かも';
  if (next?.text === '？' || ending.endsWith('か')) return `${ending.replace(/か$/, '')}？`;
  return ending || textOf(next);
}

/** How the answer begins, and the sentence before it. */
function saidBefore(words: readonly TextWord[], at: number): readonly TextWord[] {
  const own = words.slice(0, at).findLastIndex(isSign) + 1;
  const end = words.slice(0, own).findLastIndex((word) => !isSign(word)) + 1;
  const start = words.slice(0, end).findLastIndex(isSign) + 1;
  return [...words.slice(start, end), ...words.slice(own, at)].filter(isTelling).reverse();
}

const isTelling = ({ text }: TextWord): boolean => text !== '、';
const textOf = (word: TextWord | undefined): string => word?.text ?? '';
