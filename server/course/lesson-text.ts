import type { Both } from '../../src/core/text/language';
import { columnsOf, linesOf, partsOf } from '../content/text-tables';

/**
 * A lesson as its teacher writes it, with each explanation in English, then in Indonesian:
 *
 *     # title | judul | minutes
 *     > description | deskripsi
 *     == phase of a step | own title | judul
 *     block variant | columns
 *       item of the block | columns
 */
export interface LessonText {
  readonly title: Both;
  readonly description: Both;
  readonly minutes: number;
  readonly steps: readonly StepText[];
}

export interface StepText {
  readonly phase: string;
  readonly title: Both | null;
  readonly blocks: readonly BlockText[];
}

export interface BlockText {
  readonly type: string;
  readonly variant: string | null;
  readonly columns: readonly string[];
  readonly items: readonly (readonly string[])[];
}

export function readLessonText(file: URL): LessonText {
  const [heading = '', summary = '', ...lines] = linesOf(file);
  const [, , minutes] = columnsOf(heading);
  return {
    title: bothOf(columnsOf(heading.slice(2))),
    description: bothOf(columnsOf(summary.slice(2))),
    minutes: Number(minutes),
    steps: partsOf(lines, (line) => line.startsWith('== ')).map(stepOf),
  };
}

export const bothOf = ([en = '', id = '']: readonly string[]): Both => ({ en, id });

function stepOf([head, ...lines]: readonly [string, ...string[]]): StepText {
  const [phase = '', ...title] = columnsOf(head.slice(3));
  const blocks = partsOf(lines, (line) => !isItem(line)).map(blockOf);
  return { phase, title: title.length > 0 ? bothOf(title) : null, blocks };
}

function blockOf([head, ...items]: readonly [string, ...string[]]): BlockText {
  const [first = '', ...columns] = columnsOf(head);
  const [type = '', variant = null] = first.split(' ');
  return { type, variant, columns, items: items.map(columnsOf) };
}

export const isItem = (line: string): boolean => line.startsWith('  ');
