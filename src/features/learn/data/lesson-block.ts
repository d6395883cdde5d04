import { mapOrEmpty, stringOrNull } from '../../../core/records/json/values';
import { exerciseBlocks } from './exercise-blocks';
import { scriptBlocks } from './script-blocks';
import { textBlocks } from './text-blocks';

/** One that this version does not know, or that lacks what it cannot do without. */
interface UnknownBlock {
  readonly is: 'UnknownBlock';
  readonly type: string;
}

const readers = { ...textBlocks, ...exerciseBlocks, ...scriptBlocks };
type Readers = typeof readers;

/** A part of a lesson: a text, a scene, an exercise. `is` says which. */
export type LessonBlock = NonNullable<ReturnType<Readers[keyof Readers]>> | UnknownBlock;
export type LessonBlockName = LessonBlock['is'];
export type LessonBlockOf<Name extends LessonBlockName> = Extract<
  LessonBlock,
  { readonly is: Name }
>;

/** Never fails: each entry of a lesson's content becomes one block, so that positions stay right. */
export function readLessonBlock(value: unknown): LessonBlock {
  const type = stringOrNull(mapOrEmpty(value).type) ?? '';
  const read = Object.hasOwn(readers, type) ? readers[type as keyof Readers] : null;
  return read?.(value) ?? { is: 'UnknownBlock', type };
}

/** Such a block says `onGatePassed` when the learner may go on. */
export const mustBePassed = (block: LessonBlock): boolean =>
  block.is === 'KanaDrillBlock' && block.passAccuracy > 0;
