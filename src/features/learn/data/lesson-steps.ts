import {
  clamped,
  droppingReader,
  needed,
  readJsonListOf,
  type Rule,
} from '../../../core/records/json/readers';
import {
  jsonObjectOrNull,
  listOrEmpty,
  readJsonInt,
  readJsonIntOrZero,
  stringOrNull,
  textOrNull,
} from '../../../core/records/json/values';
import { anything, int, list, optional, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import type { LessonBlock } from './lesson-block';
import { LessonPhase } from './text-blocks';

/** The blocks of a step: from `blockStart` up to, and without, `blockEnd`. */
export class LessonStepMeta extends record('LessonStepMeta', {
  index: int,
  blockStart: int,
  blockEnd: int,
  phase: optional(text),
  title: anything(),
}) {
  override toString(): string {
    const { index, blockStart, blockEnd, phase } = this;
    return `LessonStepMeta(${index}, blocks ${blockStart}..${blockEnd}, phase ${phase})`;
  }
}

/** A block and its place in the whole lesson, by which notes and gates call it. */
export interface IndexedBlock {
  readonly blockIndex: number;
  readonly block: LessonBlock;
}

/** One page of a lesson. */
export class LessonStep extends record('LessonStep', {
  index: int,
  blocks: list(anything<IndexedBlock>()),
  phase: optional(LessonPhase),
  title: optional(text),
}) {}

/** The words that steps bring into the collection. A server need not say which they are. */
export function wordsTaughtIn(steps: readonly LessonStep[]) {
  const ids = steps
    .flatMap(({ blocks }) => blocks)
    .flatMap(({ block }) => (block.is === 'VocabularyListBlock' ? block.items : []))
    .map(({ wordId }) => wordId);
  const wordIds = ids.filter((id) => id !== null);
  return { wordIds, hasOthers: wordIds.length < ids.length };
}

/** The steps as the server has cut them, or else one for each section. */
export function readStepMetas(
  steps: unknown,
  content: unknown,
  blockCount: number,
): readonly LessonStepMeta[] {
  const position: Rule<number | null> = (value, key, json) =>
    readJsonInt(value) === null
      ? null
      : clamped(readJsonIntOrZero, 0, blockCount)(value, key, json);
  const readMeta = droppingReader(LessonStepMeta, {
    index: readJsonIntOrZero,
    blockStart: needed(position),
    blockEnd: needed(position),
    phase: stringOrNull,
    title: (title) => title ?? null,
  });
  const metas = readJsonListOf(steps, readMeta);
  return metas.length > 0 ? metas : deriveStepMetas(listOrEmpty(content));
}

/** Each section marker opens a step; what stands before the first one is a step as well. */
function deriveStepMetas(content: readonly unknown[]): readonly LessonStepMeta[] {
  const markers = content.flatMap((entry, blockStart) => {
    const json = jsonObjectOrNull(entry);
    if (json?.type !== 'section_marker') return [];
    return [{ blockStart, phase: textOrNull(json.phase), title: json.title ?? null }];
  });
  const start = { blockStart: 0, phase: null, title: null };
  const sections = markers[0]?.blockStart === 0 ? markers : [start, ...markers];
  return sections.map((section, index) => {
    const blockEnd = sections[index + 1]?.blockStart ?? content.length;
    return new LessonStepMeta({ ...section, index, blockEnd });
  });
}

export const buildLessonSteps = (
  metas: readonly LessonStepMeta[],
  blocks: readonly LessonBlock[],
): readonly LessonStep[] =>
  metas.map(({ index, blockStart, blockEnd, phase, title }) => {
    const indexed = blocks.map((block, blockIndex) => ({ blockIndex, block }));
    return new LessonStep({
      index,
      blocks: indexed.slice(blockStart, Math.max(blockStart, blockEnd)),
      phase: LessonPhase.fromWire(phase),
      title: textOrNull(title),
    });
  });
