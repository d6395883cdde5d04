import { containsKanji } from '../../../src/core/text/kana';
import { piecesOf, type AnnotatedText, type Piece } from '../../content/text-tables';
import { anyTokensOf, type Token } from '../tokenizer';
import { isNounLike, type Joint } from './endings';
import { likeliestWords, type Known, type Run, type Step } from './likeliest-words';
import { seenInSentences } from './seen-in-sentences';
import { soundedWords } from './sounded-words';

/**
 * Puts kanji where a text has kana, with their readings: the tokenizer cuts ともだちとえいがをみました anywhere,
 * and knows 友達と映画を見ました. Sentences that have readings stay as they are.
 */
export async function withKanji(text: AnnotatedText): Promise<readonly Piece[]> {
  const known = { words: await soundedWords(), seen: await seenInSentences() };
  const isInKana = !containsKanji(text);
  return text
    .split(/(?<=[。！？\n])/)
    .flatMap((one) => (one.includes('[') ? piecesOf(one) : heardSentence(one, isInKana, known)));
}

/** Where each letter of the pieces stood in the text. */
export function placesIn(text: string, pieces: readonly Piece[]): readonly number[] {
  const places: number[] = [];
  let at = 0;
  for (const { text: written, reading = written } of pieces) {
    const isSame = reading === written || text.startsWith(written, at);
    for (let index = 0; index < written.length; index++) places.push(at + (isSame ? index : 0));
    at += isSame ? written.length : reading.length;
  }
  return places;
}

/** Who writes most words in kanji means the others as they stand, unless the tokenizer finds no words in them. */
function heardSentence(text: string, isInKana: boolean, known: Known): readonly Piece[] {
  const pieces: Piece[] = [];
  const most = Array.from(text).filter(containsKanji).length + 1;
  const least = isInKana ? 0 : isTorn(text) ? 2 : Math.max(3, most);
  const runs = runsOf(text);
  if (runs.reduce((sum, { kana }) => sum + kana.length, 0) < least) return [{ text }];
  let [end, heard] = [0, 0];
  for (const run of runs) {
    const steps = likeliestWords(run, known);
    pieces.push({ text: text.slice(end, run.at) });
    pieces.push(...steps.flatMap(piecesOfStep));
    heard += steps.filter(isInsteadOfKanji).reduce((sum, { kana }) => sum + kana.length, 0);
    end = run.at + run.kana.length;
  }
  return heard < least ? [{ text }] : [...pieces, { text: text.slice(end) }];
}

/** Of にわ and あさ the tokenizer makes に, わ, あ and さ, and begins はこが with a particle. */
function isTorn(text: string): boolean {
  const tokens = anyTokensOf(text);
  const isPart = ({ surface, partOfSpeech, partOfSpeechSubcategory1: kind }: Token, at: number) =>
    partOfSpeech === 'UNK' ||
    (at === 0 && (kind === '非自立' || (partOfSpeech === '助詞' && surface !== 'と'))) ||
    (surface.length === 1 &&
      ['名詞', '副詞', 'フィラー'].includes(partOfSpeech) &&
      !['非自立', '接尾'].includes(kind));
  return tokens.some((token, at) => /^[ぁ-ゖ]+$/.test(token.surface) && isPart(token, at));
}

/** With a blank where a noun and a verb would look like one word: この間 借りた, and not 間借り. */
function piecesOfStep({ before, written, joint }: Step): readonly Piece[] {
  const isApart = before?.written.endsWith(']') && /^\p{Script=Han}/u.test(written);
  const blank = isApart && !isNounLike(joint) ? [{ text: ' ', reading: '' }] : [];
  return [...blank, ...piecesOf(written)];
}

const isInsteadOfKanji = ({ kana, written }: Step) => kana.length > 1 && written.includes('[');

/** The hiragana of a sentence. The first behind a kanji belong to its word. */
function runsOf(text: string): readonly (Run & { readonly at: number })[] {
  const tokens = containsKanji(text) ? tokenEnds(text) : [];
  return [...text.matchAll(/[ぁ-ゖ][ぁ-ゖー]*/g)].flatMap(({ 0: all, index }) => {
    const word = containsKanji(text.charAt(index - 1)) && tokens.find(({ end }) => end >= index);
    // 2つ
    const isCounted = all.startsWith('つ') && /[\d０-９]/.test(text.charAt(index - 1));
    const at = (word ? word.end : index) + (isCounted ? 1 : 0);
    const end = index + all.length;
    // No house: いえ、結構です
    if (at >= end || text.startsWith('いえ、', index)) return [];
    const behind = text.charAt(at - 1);
    const start = word ? word.joint : /[^。、！？\s「『（]/.test(behind) ? 'noun' : 'start';
    const isFollowed = /[\p{L}\p{N}]/u.test(text.charAt(end));
    return [{ at, kana: text.slice(at, end), behind, start, isFollowed }];
  });
}

/** Where the words end that the tokenizer finds, with all that leans on them. */
function tokenEnds(text: string): readonly { readonly end: number; readonly joint: Joint }[] {
  let end = 0;
  return anyTokensOf(text).map(({ surface, baseForm, partOfSpeech }) => {
    end = text.indexOf(surface, end) + surface.length;
    const joint = partOfSpeech === '名詞' ? 'noun' : surface === baseForm ? 'plain' : 'any';
    return { end, joint };
  });
}
