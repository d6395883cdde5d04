import { matchesAnswerHash } from '../../../core/text/answer-hash';
import { alignReading, type RubySegment } from '../../../core/text/ruby';
import { clozeAnswersFor } from '../../../core/text/typed-answer';
import { blank, type ClozeItem } from '../kinds/grammar-card';

/** Stands for the answer as long as it is open. */
export const openBlank = '＿＿＿';

export interface ClozeAnswer {
  /** What the learner chose or typed; null for who only wanted to see the answer. */
  readonly given: string | null;
  readonly isCorrect: boolean;
}

function splitAtBlank(sentence: string): readonly [before: string, after: string] {
  const at = sentence.indexOf(blank);
  return [sentence.slice(0, at), sentence.slice(at + blank.length)];
}

export const acceptsTypedClozeAnswer = ({ acceptTokens }: ClozeItem, typed: string): boolean =>
  clozeAnswersFor(typed).some(
    (answer) => answer !== '' && acceptTokens.some((token) => matchesAnswerHash(token, answer)),
  );

/** Choices are compared as they are written. Null when none of them is right. */
export function correctClozeChoiceIndex({ choices, answerToken }: ClozeItem): number | null {
  const index = choices.findIndex((choice) => matchesAnswerHash(answerToken, choice));
  return index < 0 ? null : index;
}

/** The sentence as it is written, with its answer only where the learner may see it. */
export const clozeText = (cloze: ClozeItem, isRevealed: boolean): string =>
  cloze.sentence.replace(blank, () => (isRevealed && clozeAnswerText(cloze)) || openBlank);

/** The sentence with its readings, and `answer` in the place of the blank. */
export function clozeSegments(
  { sentence, reading }: ClozeItem,
  answer: string,
): readonly RubySegment[] {
  const [before, after] = splitAtBlank(sentence);
  const [readBefore, readAfter] = reading?.includes(blank) ? splitAtBlank(reading) : ['', ''];
  return [
    ...alignReading(before, readBefore),
    { text: answer, isTarget: true },
    ...alignReading(after, readAfter),
  ];
}

export const clozeAnswerText = (cloze: ClozeItem): string | null =>
  cloze.choices[correctClozeChoiceIndex(cloze) ?? -1] ?? null;
