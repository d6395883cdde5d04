import { plainRomaji, romajiToKana } from './romaji';

interface TypedText {
  readonly text: string;
  readonly cursor: number;
}

/** Turns romaji into kana while it is typed. What stands behind the cursor is left alone. */
export function convertBeforeCursor(typed: TypedText): TypedText {
  const { text, cursor } = typed;
  const before = text.slice(0, cursor);
  const kana = romajiToKana(plainRomaji(before));
  return kana === before ? typed : { text: kana + text.slice(cursor), cursor: kana.length };
}

/** An n at the end has waited for what might follow it. */
export const completeKana = (typed: string): string => typed.replace(/n$/i, 'ん');

/** Does so in a field whose keyboard has nothing half composed, and gives the text that it then has. */
export function writeKana(field: HTMLInputElement): string {
  const { value: text, selectionStart: cursor, selectionEnd } = field;
  if (cursor === null || cursor !== selectionEnd) return text;
  const typed = { text, cursor };
  const converted = convertBeforeCursor(typed);
  if (converted === typed) return text;
  // Set here, because a value that React sets throws the cursor to the end.
  field.value = converted.text;
  field.setSelectionRange(converted.cursor, converted.cursor);
  return converted.text;
}
