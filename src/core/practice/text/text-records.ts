import { JlptLevel, parseJlptLevel } from '../../models/jlpt-level';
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
import { flag, int, optional, real, text } from '../../records/kinds';

// What the records of all practices with texts have, each with the rules that read it. All scores are
// shares from 0 to 1.

export const textFields = { id: text, level: JlptLevel, title: text };

export const textRules = {
  id: or(stringOrNull, ''),
  level: or(parseJlptLevel, 'n5'),
  title: or(stringOrNull, ''),
};

/** A text as the shelf shows it. */
export const summaryFields = {
  ...textFields,
  preview: optional(text),
  bestScore: optional(real),
  attemptCount: optional(int),
};

export const summaryRules = {
  ...textRules,
  preview: stringOrNull,
  bestScore: readOptionalDouble,
  attemptCount: intOrNull,
};

/** What the server makes of an attempt. */
export const verdictFields = {
  score: real,
  bestScore: optional(real),
  attemptCount: optional(int),
  isNewBest: flag,
  xpEarned: int,
  /** The server has kept it. */
  persisted: flag,
  /** In days. */
  streak: optional(int),
};

export const verdictRules = {
  score: readJsonDoubleOrZero,
  bestScore: ifPresent(readJsonDoubleOrZero),
  attemptCount: intOrNull,
  isNewBest: isTrue,
  xpEarned: intOrZero,
  persisted: isTrue,
  streak: (value: unknown) => intOrNull(mapOrEmpty(value).current),
};
