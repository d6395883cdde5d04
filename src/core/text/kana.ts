const kanaOnly = /^[ぁ-ゖゝゞァ-ヺーヽヾ]+$/;
const kanji = /[一-龯㐀-䶿\u{20000}-\u{2a6df}々]/u;

/** The middle dot is no kana. */
export const isKanaOnly = (text: string | null | undefined): boolean => kanaOnly.test(text ?? '');

/** Also one that is put to others, such as ～かた. */
export const isKanaWord = (text: string | null | undefined): boolean =>
  isKanaOnly(text?.replace('～', ''));

export const containsKanji = (text: string): boolean => kanji.test(text);

/** Of a text that is in one language. */
export const isJapanese = (text: string): boolean => containsKanji(text) || isKanaWord(text);

/** Of any text. */
export const hasJapanese = (text: string): boolean =>
  /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]/u.test(text);

const betweenScripts = 0x60;
const moved = (letter: string, by: number) => String.fromCharCode(letter.charCodeAt(0) + by);

/** Every character keeps its place; what hiragana does not have stays as it is. */
export const katakanaToHiragana = (text: string): string =>
  text.replace(/[ァ-ヶ]/g, (kana) => moved(kana, -betweenScripts));

export const hiraganaToKatakana = (text: string): string =>
  text.replace(/[ぁ-ゖ]/g, (kana) => moved(kana, betweenScripts));

/** Of では, こんにちは and their like. */
const topic =
  /(?<=^～?(?:こんにち|こんばん|また|じつ|あるい|さいきん|というの|もしく|(?:それ)?で))は(?=$|あり|な[いか])|(?<=^～?て)は(?=いけ)/;

/** With the particle は as it sounds: こんにちわ. */
export const withTopicHeard = (word: string): string => word.replace(topic, 'わ');
