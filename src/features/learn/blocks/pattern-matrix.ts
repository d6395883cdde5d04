import type { LessonBlockOf } from '../data/lesson-block';

export type PatternMatrixBlock = LessonBlockOf<'PatternMatrixBlock'>;
type SubstitutionSlot = PatternMatrixBlock['slots'][number];
export type SubstitutionAlternative = SubstitutionSlot['alternatives'][number];

/** Literal text, or the position of the slot whose words stand there. */
export type TemplatePart = string | number;

/** Which alternative each position has. */
export type SlotChoices = ReadonlyMap<number, number>;

/** A marker without a slot stays as it is written. */
export function splitPatternTemplate({
  template,
  slots,
}: PatternMatrixBlock): readonly TemplatePart[] {
  const positions = new Set(slots.map(({ position }) => position));
  return template
    .split(/(\{\d+\})/)
    .filter((part) => part !== '')
    .map((part) => {
      const position = /^\{\d+\}$/.test(part) ? Number(part.slice(1, -1)) : null;
      return position !== null && positions.has(position) ? position : part;
    });
}

export const firstChoices = ({ slots }: PatternMatrixBlock): SlotChoices =>
  new Map(slots.map(({ position }) => [position, 0]));

export function chosenAlternative(
  { slots }: PatternMatrixBlock,
  choices: SlotChoices,
  position: number,
): SubstitutionAlternative | null {
  const alternatives = slots.find((one) => one.position === position)?.alternatives ?? [];
  const chosen = alternatives[choices.get(position) ?? 0];
  return chosen ?? alternatives.at(-1) ?? null; // the lesson may have changed meanwhile
}

export const patternSentence = (block: PatternMatrixBlock, choices: SlotChoices): string =>
  splitPatternTemplate(block)
    .map((part) =>
      typeof part === 'string' ? part : (chosenAlternative(block, choices, part)?.japanese ?? ''),
    )
    .join('');

export const patternTranslation = (block: PatternMatrixBlock, choices: SlotChoices): string =>
  block.slots
    .flatMap(({ position }) => chosenAlternative(block, choices, position)?.translation ?? [])
    .join(' · ');

/** The same for the same sentence. */
export const comboKey = (choices: SlotChoices): string =>
  Array.from(choices)
    .sort(([a], [b]) => a - b)
    .map(([position, index]) => `${position}:${index}`)
    .join(',');

export const comboTotal = ({ slots }: PatternMatrixBlock): number =>
  slots.reduce((total, { alternatives }) => total * Math.max(1, alternatives.length), 1);
