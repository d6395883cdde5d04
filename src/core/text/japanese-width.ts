/**
 * One width for every letter and kana, with its sound mark as a part of it: ＡＢＣ is ABC, ｶﾞ is ガ.
 * A mark that was typed on its own counts as well, as some keyboards write it: か゛ is が.
 */
export const foldJapaneseWidth = (text: string): string =>
  composeSoundMarks(
    text
      .replace(/[\u3000！-～｡-ﾟ]+/g, (wide) => wide.normalize('NFKC'))
      .replaceAll('゛', '\u3099')
      .replaceAll('゜', '\u309a'),
  );

/** Puts a mark and the kana before it into one character, where there is one. */
export const composeSoundMarks = (text: string): string =>
  text.replace(/[ぁ-ヿ][\u3099\u309a]/g, (pair) => pair.normalize('NFC'));
