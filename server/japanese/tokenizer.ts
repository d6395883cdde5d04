import { TokenizerBuilder } from 'lindera-wasm-nodejs-ipadic';

import { katakanaToHiragana } from '../../src/core/text/kana';
import { once } from '../../src/core/text/once';

export interface Token {
  readonly surface: string;
  /** As a dictionary lists it. */
  readonly baseForm: string;
  /** In katakana. */
  readonly reading: string;
  readonly partOfSpeech: string;
  readonly partOfSpeechSubcategory1: string;
}

/** Takes a while to load. */
const tokenizer = once(() => {
  const builder = new TokenizerBuilder();
  builder.setDictionary('embedded://ipadic');
  builder.setMode('normal');
  return builder.build();
});

/** The words of a text. It errs on some readings: what learners see has its own in brackets. */
export const tokensOf = (text: string): readonly Token[] =>
  tokenizer().tokenize(text) as readonly Token[];

/** The same for what learners write: also words that nobody knows. */
export const anyTokensOf = (text: string): readonly Token[] => tokensOf(text).map(completed);

/** Of a word that it does not know, the tokenizer says only how it is written. */
const completed = ({ surface, partOfSpeech, ...known }: Partial<Token>): Token => ({
  surface: surface ?? '',
  baseForm: surface ?? '',
  reading: surface ?? '',
  partOfSpeech: /\p{L}/u.test(surface ?? '') ? (partOfSpeech ?? '') : '記号',
  partOfSpeechSubcategory1: '*',
  ...known,
});

export const readingOf = (text: string): string =>
  katakanaToHiragana(
    tokensOf(text)
      .map(({ reading }) => reading)
      .join(''),
  );
