import { readFileSync } from 'node:fs';

/** Japanese with the readings of its kanji: 水[みず]を飲[の]みます。 */
export type AnnotatedText = string;

const reading = /([々\p{Script=Han}]+)\[([^\]]+)\]/gu;

export const withoutReadings = (text: AnnotatedText): string => text.replace(reading, '$1');
export const inKana = (text: AnnotatedText): string => text.replace(reading, '$2');

/** With kanji where the learner knows them, else with their reading. */
export const writtenFor = (text: AnnotatedText, knows: (kanji: string) => boolean): string =>
  text.replace(reading, (_, kanji: string, kana: string) => (knows(kanji) ? kanji : kana));

/** Cut where readings begin and end, as devices draw it. */
export const piecesOf = (text: AnnotatedText): readonly Piece[] =>
  text
    .split(/([々\p{Script=Han}]+\[[^\]]+\])/u)
    .filter((part) => part !== '')
    .map((part) => {
      const [written, kana] = [withoutReadings(part), inKana(part)];
      return written === kana ? { text: written } : { text: written, reading: kana };
    });
export interface Piece {
  readonly text: string;
  readonly reading?: string;
}

/** The lines of a file, without empty ones. */
export const linesOf = (file: URL): readonly string[] =>
  readFileSync(file, 'utf8')
    .split('\n')
    .filter((line) => line.trim() !== '');

/** Cuts lines into parts. Each begins with a line that is a head; what stands before the first is lost. */
export function partsOf(
  lines: readonly string[],
  isHead: (line: string) => boolean,
): readonly (readonly [head: string, ...rest: string[]])[] {
  const parts: [string, ...string[]][] = [];
  for (const line of lines) {
    if (isHead(line)) parts.push([line]);
    else parts.at(-1)?.push(line);
  }
  return parts;
}

export const columnsOf = (line: string): readonly string[] =>
  line.split('|').map((column) => column.trim());

/** The lines of a file, each as its columns. A name alone is that of a file in this folder. */
export const rowsOf = (file: string | URL): readonly (readonly string[])[] =>
  linesOf(new URL(file, import.meta.url)).map(columnsOf);

/** A comma between brackets parts nothing. */
export const itemsIn = (column: string | undefined, comma = ','): readonly string[] =>
  (column ?? '')
    .split(new RegExp(`${comma}(?![^(]*\\))`))
    .map((one) => one.trim())
    .filter((one) => one !== '');

/** A number that stays the same when lines are added, moved or translated anew. */
export function stableId(...names: readonly string[]): number {
  let hash = 0x811c9dc5;
  for (const letter of names.join('|')) {
    hash = Math.imul(hash ^ (letter.codePointAt(0) ?? 0), 0x01000193);
  }
  return (hash >>> 1) + 1;
}
