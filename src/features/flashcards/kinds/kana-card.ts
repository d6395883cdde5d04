/*
 * Holds a kana card and converts it from and to flat JSON, where the fields keep their names.
 */
import { droppingReader, listOf, needed, or } from '../../../core/records/json/readers';
import { trimmedOrNull } from '../../../core/records/json/values';
import { list, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

export class KanaCardContent extends record('KanaCardContent', {
  kana: text,
  romaji: text,
  alternateRomaji: list(text),
  script: text,
}) {
  get kind() {
    return 'kana' as const;
  }
  get headline() {
    return this.kana;
  }
  /**
   * Kana belong to no level, which the shared content type allows as null.
   */
  get level() {
    return null;
  }
  get json() {
    const { kana, romaji, alternateRomaji, script } = this;
    return { kana, romaji, alternateRomaji, script };
  }
}

/**
 * Only the kana itself is needed. A missing romaji or script becomes empty text, and alternates
 * such as ["", " a ", 3] are read as ["a"].
 */
export const readKanaCard = droppingReader(KanaCardContent, {
  kana: needed(trimmedOrNull),
  romaji: or(trimmedOrNull, ''),
  alternateRomaji: listOf(trimmedOrNull),
  script: or(trimmedOrNull, ''),
});
