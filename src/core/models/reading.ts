import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const ReadingGenre = enumeration('ReadingGenre', {
  dailyLife: 'daily-life',
  school: 'school',
  work: 'work',
  travel: 'travel',
  culture: 'culture',
  story: 'story',
  food: 'food',
  nature: 'nature',
  opinion: 'opinion',
  history: 'history',
  unknown: '',
});
export type ReadingGenre = OneOf<typeof ReadingGenre>;

export const TranslationSourceLang = enumeration('TranslationSourceLang', ['id', 'en']);
export type TranslationSourceLang = OneOf<typeof TranslationSourceLang>;

export const Wave5QuestionType = enumeration('Wave5QuestionType', {
  typedProduction: 'typed_production',
  sentenceBuild: 'sentence_build',
  errorIdentification: 'error_identification',
  oddOneOut: 'odd_one_out',
  listeningChoice: 'listening_choice',
  readingComprehension: 'reading_comprehension',
  unknown: '',
});
export type Wave5QuestionType = OneOf<typeof Wave5QuestionType>;
