import { trimmedOrNull, jsonObjectOrNull } from '../records/json/values';
import { text } from '../records/kinds';
import { record } from '../records/record';

/** A text from the server. Where it sent one language only, both hold that. */
export class LocalizedText extends record('LocalizedText', { en: text, id: text }) {}

export function readLocalizedText(value: unknown): LocalizedText | null {
  const json = jsonObjectOrNull(value);
  const en = trimmedOrNull(json ? json.en : value);
  const id = trimmedOrNull(json ? json.id : value);
  const either = en ?? id;
  return either === null ? null : new LocalizedText({ en: en ?? either, id: id ?? either });
}
