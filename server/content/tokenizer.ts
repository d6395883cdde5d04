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

export const readingOf = (text: string): string =>
  katakanaToHiragana(
    tokensOf(text)
      .map(({ reading }) => reading)
      .join(''),
  );
