import type { LessonBlockOf } from '../data/lesson-block';

type SelfIntroBuilderBlock = LessonBlockOf<'SelfIntroBuilderBlock'>;

/** What the learner has written, by the key of its slot. */
export type SlotValues = ReadonlyMap<string, string>;

/** What is still missing stays an empty line. */
export const fillSelfIntroTemplate = (template: string, values: SlotValues): string =>
  template.replace(/\{([A-Za-z0-9_]+)\}/g, (_, key: string) => values.get(key)?.trim() || '＿＿＿');

export const allSlotsFilled = (
  { slots }: Pick<SelfIntroBuilderBlock, 'slots'>,
  values: SlotValues,
): boolean => slots.every(({ key }) => !!values.get(key)?.trim());
