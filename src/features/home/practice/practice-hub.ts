import { provider } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { JlptLevel, parseJlptLevel } from '../../../core/models/jlpt-level';
import { ifPresent, lenientReader, listOf, or } from '../../../core/records/json/readers';
import { intOrZero, isTrue } from '../../../core/records/json/values';
import { flag, int, list, optional } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

export class PracticeHubQuizLevel extends record('PracticeHubQuizLevel', {
  level: JlptLevel,
  available: int,
}) {}
class PracticeHubQuiz extends record('PracticeHubQuiz', {
  levels: list(PracticeHubQuizLevel),
}) {}

/** One for each passage. */
export class PracticeHubPassageSlot extends record('PracticeHubPassageSlot', {
  level: JlptLevel,
}) {}
export class PracticeHubPassages extends record('PracticeHubPassages', {
  passages: list(PracticeHubPassageSlot),
}) {}

class PracticeHubDraw extends record('PracticeHubDraw', { dueCount: int }) {}
class PracticeHubSpeaking extends record('PracticeHubSpeaking', { dueCount: int }) {}

/** What there is to practise with each tool. */
export class PracticeHub extends record('PracticeHub', {
  /** False for a guest. */
  authenticated: flag,
  /** Never empty. */
  allowedLevels: list(JlptLevel),
  quiz: optional(PracticeHubQuiz),
  reading: optional(PracticeHubPassages),
  translate: optional(PracticeHubPassages),
  draw: optional(PracticeHubDraw),
  speaking: optional(PracticeHubSpeaking),
}) {}

const level = or(parseJlptLevel, 'n5');

const readPassages = lenientReader(PracticeHubPassages, {
  passages: listOf(lenientReader(PracticeHubPassageSlot, { level })),
});

const readPracticeHub = lenientReader(PracticeHub, {
  authenticated: isTrue,
  allowedLevels: (value) => {
    const levels = listOf(JlptLevel.fromWire)(value, '', {});
    return levels.length > 0 ? levels : (['n5'] as const);
  },
  quiz: ifPresent(
    lenientReader(PracticeHubQuiz, {
      levels: listOf(lenientReader(PracticeHubQuizLevel, { level, available: intOrZero })),
    }),
  ),
  reading: ifPresent(readPassages),
  translate: ifPresent(readPassages),
  draw: ifPresent(lenientReader(PracticeHubDraw, { dueCount: intOrZero })),
  speaking: ifPresent(lenientReader(PracticeHubSpeaking, { dueCount: intOrZero })),
});

export const practiceHubControllerProvider = provider(
  'practiceHubControllerProvider',
  reading(() => ({ path: '/api/practice/hub', read: readPracticeHub })),
);
