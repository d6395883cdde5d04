import type { LessonBlockOf } from '../data/lesson-block';

export type ComicPanel = LessonBlockOf<'ComicBubbleFillBlock'>['panels'][number];

/** One low line alone is no gap. */
const blankPattern = /[＿_]{2,}/g;

/** Something is missing in the line, and it is known what. */
export const hasBlank = ({ japanese, acceptedAnswers }: ComicPanel): boolean =>
  acceptedAnswers.length > 0 && (japanese ?? '').search(blankPattern) >= 0;

/** What stands before, between and behind the gaps. */
export const aroundBlanks = (line: string): readonly string[] => line.split(blankPattern);

export const fillBlanks = (line: string, answer: string): string =>
  line.replace(blankPattern, () => answer);
