import type { UiLocale } from '../../core/models/account';

/** Texts by their key, first in English, then in Indonesian. */
type HelpKeyMap = ReadonlyMap<string, readonly string[]>;

export const keyMapOf = (texts: Readonly<Record<string, readonly string[]>>): HelpKeyMap =>
  new Map(Object.entries(texts));

/** A key without a text shows itself, so that the gap is seen. */
export const textIn = (map: HelpKeyMap, locale: UiLocale, key: string): string =>
  map.get(key)?.[locale === 'en' ? 0 : 1] ?? key;
