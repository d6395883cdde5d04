import { JlptLevel } from '../../../core/models/jlpt-level';
import { ifPresent, lenientReader, listOf, or } from '../../../core/records/json/readers';
import {
  intOrNull,
  intOrZero,
  isTrue,
  mapOrEmpty,
  stringOrNull,
} from '../../../core/records/json/values';
import { flag, ignored, int, list, optional, same, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

export class DiscoverySuggestion extends record('DiscoverySuggestion', {
  expression: text,
  kana: optional(text),
  jlptLevel: optional(JlptLevel),
}) {}

export class DiscoveryChoice extends record('DiscoveryChoice', {
  senseId: int,
  text,
  subtext: optional(text),
}) {}

/** The question for one meaning of a word. */
export class DiscoveryChallenge extends record('DiscoveryChallenge', {
  challengeId: text,
  wordId: ignored(int),
  expression: ignored(text),
  kana: ignored(optional(text)),
  romaji: ignored(optional(text)),
  jlptLevel: ignored(optional(JlptLevel)),
  choices: ignored(list(DiscoveryChoice)),
}) {}

/** The main meaning comes first. Without any the word was not found. */
export class DiscoveryBatch extends record('DiscoveryBatch', {
  challenges: same(list(DiscoveryChallenge)),
}) {}

export class DiscoveryVerdict extends record('DiscoveryVerdict', {
  correct: flag,
  correctSenseId: int,
  xpEarned: int,
  /** New in the collection. */
  collected: flag,
  /** Counted as a review of the word. */
  boosted: flag,
  /** False for a guest. */
  persisted: flag,
  streak: optional(int),
}) {}

const orEmpty = or(stringOrNull, '');
const jlptLevel = (value: unknown) => JlptLevel.fromWire(value);

const readSuggestion = lenientReader(DiscoverySuggestion, {
  expression: orEmpty,
  kana: stringOrNull,
  jlptLevel,
});

export const readSuggestions = (data: unknown): readonly DiscoverySuggestion[] =>
  listOf(readSuggestion)(mapOrEmpty(data).suggestions, '', {});

export const readDiscoveryBatch = lenientReader(DiscoveryBatch, {
  challenges: listOf(
    lenientReader(DiscoveryChallenge, {
      challengeId: orEmpty,
      wordId: intOrZero,
      expression: orEmpty,
      kana: stringOrNull,
      romaji: stringOrNull,
      jlptLevel,
      choices: listOf(
        lenientReader(DiscoveryChoice, {
          senseId: intOrZero,
          text: orEmpty,
          subtext: stringOrNull,
        }),
      ),
    }),
  ),
});

export const readDiscoveryVerdict = lenientReader(DiscoveryVerdict, {
  correct: isTrue,
  correctSenseId: intOrZero,
  xpEarned: intOrZero,
  collected: isTrue,
  boosted: isTrue,
  persisted: (value) => value !== false,
  streak: ifPresent((value) => intOrNull(mapOrEmpty(value).current)),
});
