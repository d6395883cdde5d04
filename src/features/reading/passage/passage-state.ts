import { textState } from '../../../core/practice/text/text-state';
import { record } from '../../../core/records/record';
import type { ReadingPassage } from '../data/passage';
import type { ReadingResult } from '../data/reading-results';
import { questionsState } from '../questions/questions-state';

export class PassageState extends record('PassageState', {
  ...textState<ReadingPassage, ReadingResult>('ReadingPassage'),
  ...questionsState,
}) {}
