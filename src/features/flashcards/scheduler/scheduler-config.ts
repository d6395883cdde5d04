import { readJsonListOf, lenientReader, or, type Rule } from '../../../core/records/json/readers';
import { intOrNull, readOptionalDouble, trimmedOrNull } from '../../../core/records/json/values';
import { int, list, real, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

/** What the memory model can be told. */
export class FsrsParams extends record('FsrsParams', {
  /** How likely a card should still be remembered when it returns. */
  requestRetention: real,
  maximumIntervalDays: real,
}) {}

/** How cards return, as the server wants it for this learner. */
export class SchedulerConfig extends record('SchedulerConfig', {
  /** "fsrs", or anything else for the ease factor. */
  algorithm: text,
  fsrsParams: FsrsParams,
  learningStepsMinutes: list(int),
  relearningStepsMinutes: list(int),
  graduatingIntervalDays: int,
  easyIntervalDays: int,
  maxIntervalDays: int,
  /** So many lapses make a card a difficult one. */
  leechThreshold: int,
  masteryIntervalDays: int,
}) {}

/** Whole numbers, of which there has to be at least one. */
const readStepList =
  (otherwise: readonly number[]): Rule<readonly number[]> =>
  (value) => {
    const read = readJsonListOf(value, intOrNull);
    return read.length > 0 ? read : otherwise;
  };

export const readSchedulerConfig = lenientReader(SchedulerConfig, {
  algorithm: or(trimmedOrNull, 'fsrs'),
  fsrsParams: lenientReader(FsrsParams, {
    requestRetention: or(readOptionalDouble, 0.9),
    maximumIntervalDays: or(readOptionalDouble, 36_500),
  }),
  learningStepsMinutes: readStepList([1, 10]),
  relearningStepsMinutes: readStepList([10]),
  graduatingIntervalDays: or(intOrNull, 1),
  easyIntervalDays: or(intOrNull, 4),
  maxIntervalDays: or(intOrNull, 36_500),
  leechThreshold: or(intOrNull, 8),
  masteryIntervalDays: or(intOrNull, 21),
});

export const defaultSchedulerConfig = readSchedulerConfig({});
