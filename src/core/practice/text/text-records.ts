import { parseJlptLevel } from '../../models/jlpt-level';
import { ifPresent, or } from '../../records/json/readers';
import {
  intOrNull,
  intOrZero,
  isTrue,
  mapOrEmpty,
  readJsonDoubleOrZero,
  readOptionalDouble,
  stringOrNull,
} from '../../records/json/values';

// How all practices with texts read what the server says. All scores are shares from 0 to 1.

export const textRules = {
  id: or(stringOrNull, ''),
  level: or(parseJlptLevel, 'n5'),
  title: or(stringOrNull, ''),
};

/** A text as the shelf shows it. */
export const summaryRules = {
  ...textRules,
  preview: stringOrNull,
  bestScore: readOptionalDouble,
  attemptCount: intOrNull,
};

/** What the server makes of an attempt. */
export const verdictRules = {
  score: readJsonDoubleOrZero,
  bestScore: ifPresent(readJsonDoubleOrZero),
  attemptCount: intOrNull,
  isNewBest: isTrue,
  xpEarned: intOrZero,
  /** The server has kept it. */
  persisted: isTrue,
  /** In days. */
  streak: (value: unknown) => intOrNull(mapOrEmpty(value).current),
};

export type TextVerdict = {
  readonly [K in keyof typeof verdictRules]: ReturnType<(typeof verdictRules)[K]>;
};
