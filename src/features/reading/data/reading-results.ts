import { readLocalizedText } from '../../../core/models/system';
import { verdictRules } from '../../../core/practice/text/text-records';
import {
  dataReader,
  fieldsReader,
  listOf,
  needed,
  or,
  plainReader,
  readJsonListOf,
} from '../../../core/records/json/readers';
import {
  intOrNull,
  intOrZero,
  isTrue,
  mapOrEmpty,
  stringOrNull,
} from '../../../core/records/json/values';

const gradedToken = plainReader({
  romaji: or(stringOrNull, ''),
  /** What the learner typed for it. */
  userInput: stringOrNull,
  correct: isTrue,
  isPunctuation: isTrue,
});
export type GradedToken = NonNullable<ReturnType<typeof gradedToken>>;

/** How a reading was heard, word by word. */
export const readReadingResult = dataReader({
  ...verdictRules,
  totalTokens: intOrZero,
  correctCount: intOrZero,
  paragraphs: listOf(listOf(gradedToken)),
});
export type ReadingResult = ReturnType<typeof readReadingResult>;

const reveal = fieldsReader({
  explanation: readLocalizedText,
  category: readLocalizedText,
  correctIndex: intOrNull,
  /** The paragraph that has the answer. */
  evidenceParagraph: intOrNull,
});
const gradedAnswer = plainReader({
  questionId: needed(stringOrNull),
  correct: isTrue,
  reveal: (value) => reveal(mapOrEmpty(value)),
});
export type GradedAnswer = NonNullable<ReturnType<typeof gradedAnswer>>;

export const readComprehensionResult = dataReader({
  /** A whole percent. */
  score: intOrZero,
  correctCount: intOrZero,
  totalCount: intOrZero,
  xpEarned: intOrZero,
  /** By the ids of the questions. */
  breakdown: (value) =>
    new Map(readJsonListOf(value, gradedAnswer).map((one) => [one.questionId, one])),
});
export type ComprehensionResult = ReturnType<typeof readComprehensionResult>;
