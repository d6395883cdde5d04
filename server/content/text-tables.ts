import { readFileSync } from 'node:fs';

/** Japanese with the readings of its kanji: 水[みず]を飲[の]みます。 */
export type AnnotatedText = string;

const reading = /([々\p{Script=Han}]+)\[([^\]]+)\]/gu;

export const withoutReadings = (text: AnnotatedText): string => text.replace(reading, '$1');
export const inKana = (text: AnnotatedText): string => text.replace(reading, '$2');

/** The lines of a content file, each as its columns. Empty lines are left out. */
export function rowsOf(file: string): readonly (readonly string[])[] {
  const text = readFileSync(new URL(file, import.meta.url), 'utf8');
  const lines = text.split('\n').filter((line) => line.trim() !== '');
  return lines.map((line) => line.split('|').map((column) => column.trim()));
}

export const listed = (column: string | undefined): readonly string[] =>
  (column ?? '').split(',').map((one) => one.trim());

/** A number that stays the same when lines are added, moved or translated anew. */
export function stableId(...names: readonly string[]): number {
  let hash = 0x811c9dc5;
  for (const letter of names.join('|')) {
    hash = Math.imul(hash ^ (letter.codePointAt(0) ?? 0), 0x01000193);
  }
  return (hash >>> 1) + 1;
}
