import { listOf, or, plainReader, type Rule } from '../../../core/records/json/readers';
import {
  jsonObjectOrNull,
  mapOrEmpty,
  stringOrNull,
  textOrNull,
} from '../../../core/records/json/values';

/** Reads a block of this name; null when it lacks what it cannot do without. */
export const block = <
  const Name extends string,
  const R extends { readonly [key: string]: Rule<unknown> },
>(
  name: Name,
  rules: R,
) => plainReader({ is: () => name, ...rules });

export const orEmpty = or(stringOrNull, '');

export const readStringList = listOf(stringOrNull);

/** On unless it is switched off. */
export const isNotFalse = (value: unknown): boolean => value !== false;

/** The Indonesian text, else the English one, whatever the language of the interface. */
export function pickMeaningText(value: unknown): string | null {
  const { id, en } = mapOrEmpty(value);
  return stringOrNull(value) ?? stringOrNull(id) ?? stringOrNull(en);
}

/** The kana of the words that a block shows. */
export function readReadingsMap(value: unknown): ReadonlyMap<string, string> {
  const entries = Object.entries(jsonObjectOrNull(value) ?? {}).flatMap(([word, kana]) => {
    const reading = textOrNull(kana);
    return reading === null ? [] : [[word, reading] as const];
  });
  return new Map(entries);
}
