import type { TextWord } from '../text-words';

/** Its writing in the text, and in dictionaries, and what it ends in: 高速道路 is a 道路. */
export function namesOf({ text, baseForm, partOfSpeech, word }: TextWord): readonly string[] {
  if (text === 'とき') return [text]; // In 困ったときに no hour is named.
  const names = [text, baseForm, ...(word ? [word.writing, ...word.otherWritings] : [])];
  // 危ない denies nothing.
  const ends = (partOfSpeech === '形容詞' ? [] : [6, 5, 4, 3, 2])
    .filter((length) => length < text.length)
    .filter((length) => !/^([ァ-ヺー]{2}|[ぁ-ゖ]{2})/.test(text.slice(-length - 1)))
    .map((length) => text.slice(-length));
  return [...new Set([...names, ...ends].map(plainName))];
}

/** お金 and 金, ～円 and 円 are the same here. */
export const plainName = (name: string): string =>
  name.replace(/^～(?=.)|^[おご御](?=\p{Script=Han})/gu, '');

export const endOfVerb = /[うくぐすつぬぶむる]$/;

export const isVerb = ({ partOfSpeech, baseForm }: TextWord): boolean =>
  partOfSpeech === '動詞' && (endOfVerb.test(baseForm) || baseForm === 'ください');

/** They tell nothing of the words beside them. */
export const isPlain = ({ baseForm }: TextWord): boolean => /^(する|なる)$/.test(baseForm);

export const isSign = (word: TextWord | undefined): boolean =>
  word?.partOfSpeech === '記号' && !word.word && !/^[、・]$/.test(word.text);

export const isName = (word: TextWord): boolean =>
  !isVerb(word) &&
  (word.text === 'よう' || !['助詞', '助動詞', '接続詞', 'フィラー'].includes(word.partOfSpeech)) &&
  (word.word !== null || word.partOfSpeech !== '記号');

/** な adjectives are nouns to the tokenizer. */
export const isNaAdjective = ({ word }: TextWord): boolean =>
  word?.senses[0]?.classes.includes('な adjective') ?? false;
