const kanaOnly = /^[ぁ-ゖゝゞァ-ヺーヽヾ]+$/;
const kanji = /[一-龯㐀-䶿\u{20000}-\u{2a6df}々]/u;

/** The middle dot is no kana. */
export const isKanaOnly = (text: string | null | undefined): boolean => kanaOnly.test(text ?? '');

export const containsKanji = (text: string): boolean => kanji.test(text);

/** Katakana as hiragana; every character keeps its place. */
export const hiraganaForm = (text: string): string =>
  text.replace(/[ァ-ヶ]/g, (kana) => String.fromCharCode(kana.charCodeAt(0) - 0x60));
