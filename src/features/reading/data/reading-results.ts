import { LocalizedText, readLocalizedText } from '../../../core/models/system';
import { verdictFields, verdictRules } from '../../../core/practice/text/text-records';
import { lenientReader, listOf, or, readJsonListOf } from '../../../core/records/json/readers';
import { intOrNull, intOrZero, isTrue, stringOrNull } from '../../../core/records/json/values';
import { flag, int, list, map, optional, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

export class GradedToken extends record('GradedToken', {
  text,
  romaji: text,
  /** What the learner typed for it. */
  userInput: optional(text),
  correct: flag,
  isPunctuation: flag,
}) {}

/** How a reading was heard, word by word. */
export class ReadingResult extends record('ReadingResult', {
  ...verdictFields,
  totalTokens: int,
  correctCount: int,
  paragraphs: list(list(GradedToken)),
}) {}

class QuestionReveal extends record('QuestionReveal', {
  explanation: optional(LocalizedText),
  category: optional(LocalizedText),
  correctIndex: optional(int),
  /** The paragraph that has the answer. */
  evidenceParagraph: optional(int),
}) {}

export class ComprehensionBreakdownItem extends record('ComprehensionBreakdownItem', {
  questionId: text,
  correct: flag,
  reveal: QuestionReveal,
}) {}

export class ComprehensionResult extends record('ComprehensionResult', {
  /** A whole percent. */
  score: int,
  correctCount: int,
  totalCount: int,
  xpEarned: int,
  /** By the ids of the questions. */
  breakdown: map(text, ComprehensionBreakdownItem),
}) {}

const orEmpty = or(stringOrNull, '');
const gradedTokens = listOf(
  lenientReader(GradedToken, {
    text: orEmpty,
    romaji: orEmpty,
    userInput: stringOrNull,
    correct: isTrue,
    isPunctuation: isTrue,
  }),
);

export const readReadingResult = lenientReader(ReadingResult, {
  ...verdictRules,
  totalTokens: intOrZero,
  correctCount: intOrZero,
  paragraphs: listOf(gradedTokens),
});

const readItem = lenientReader(ComprehensionBreakdownItem, {
  questionId: orEmpty,
  correct: isTrue,
  reveal: lenientReader(QuestionReveal, {
    explanation: readLocalizedText,
    category: readLocalizedText,
    correctIndex: intOrNull,
    evidenceParagraph: intOrNull,
  }),
});

export const readComprehensionResult = lenientReader(ComprehensionResult, {
  score: intOrZero,
  correctCount: intOrZero,
  totalCount: intOrZero,
  xpEarned: intOrZero,
  breakdown: (value) =>
    new Map(
      readJsonListOf(value, readItem)
        .filter(({ questionId }) => questionId !== '')
        .map((item) => [item.questionId, item]),
    ),
});
