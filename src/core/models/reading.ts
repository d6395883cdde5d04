import { enumeration } from '../records/enumeration';
import { flag, int, real, text, unlabelled, type OneOf } from '../records/kinds';
import { record } from '../records/record';

const Wave5QuestionType = enumeration('Wave5QuestionType', {
  typedProduction: 'typed_production',
  sentenceBuild: 'sentence_build',
  errorIdentification: 'error_identification',
  oddOneOut: 'odd_one_out',
  listeningChoice: 'listening_choice',
  readingComprehension: 'reading_comprehension',
  unknown: '',
});
type Wave5QuestionType = OneOf<typeof Wave5QuestionType>;

/** The position of the answer that was chosen. */
export class Wave5ChoiceAnswer extends record('Wave5ChoiceAnswer', { index: unlabelled(int) }) {}

export class Wave5AnswerResult extends record('Wave5AnswerResult', {
  questionId: text,
  type: Wave5QuestionType,
  correct: flag,
  /** The share of the question's point that the answer earned, from 0 to 1. */
  credit: real,
}) {}
