import { enumeration } from '../enumeration';
import { flag, int, list, optional, real, text } from '../kinds';
import { record } from '../record';
import { ClientConfig, MascotIntensity } from '../test-records';
import { wholeOrNull } from './parse';
import {
  clamped,
  droppingReader,
  from,
  ifPresent,
  lenientReader,
  listOf,
  listOrNull,
  needed,
  or,
  strictReader,
} from './readers';
import {
  booleanOrNull,
  filledOrNull,
  isTrue,
  mapOrEmpty,
  readJsonDoubleOrZero,
  readJsonInt,
  readJsonIntOrZero,
  stringOrNull,
  textOrNull,
  trimmedOrNull,
} from './values';

// Dropping: a class that does not read is left out

const ClassMemberRole = enumeration('ClassMemberRole', {
  owner: 'OWNER',
  coTeacher: 'CO_TEACHER',
  assistant: 'ASSISTANT',
  student: 'STUDENT',
  unknown: '',
});

export class Classroom extends record('Classroom', {
  id: text,
  name: text,
  code: text,
  studentCount: int,
  energy: real,
  leaderboardEnabled: flag,
  myRole: optional(ClassMemberRole),
}) {}

export const readClassroom = droppingReader(Classroom, {
  id: needed(stringOrNull),
  name: needed(filledOrNull),
  code: or(textOrNull, ''),
  studentCount: readJsonIntOrZero,
  energy: readJsonDoubleOrZero,
  leaderboardEnabled: (enabled) => enabled !== false,
  myRole: ifPresent(ClassMemberRole.fromWire),
});

export class TeachingOverview extends record('TeachingOverview', {
  classes: optional(list(Classroom)),
  openTasks: int,
}) {}

export const readTeachingOverview = lenientReader(TeachingOverview, {
  classes: listOrNull(readClassroom),
  openTasks: from('tasks', (tasks) => readJsonIntOrZero(mapOrEmpty(tasks).open)),
});

// Lenient: every field has a default

export class MatchPlayer extends record('MatchPlayer', {
  userId: optional(text),
  displayName: text,
  score: int,
  lives: optional(int),
  connected: flag,
  isBot: flag,
}) {}

export const readMatchPlayer = lenientReader(MatchPlayer, {
  userId: textOrNull,
  displayName: or(textOrNull, ''),
  score: readJsonIntOrZero,
  lives: readJsonInt,
  connected: (connected) => connected !== false,
  isBot: isTrue,
});

const whole = (otherwise: number, least: number, most: number) =>
  clamped(or(wholeOrNull, otherwise), least, most);

export const readClientConfig = lenientReader(ClientConfig, {
  'client.toast.duration': whole(4000, 500, 60_000),
  'client.username.minLength': whole(3, 2, 20),
  'client.help.enabled': or(booleanOrNull, true),
  'client.mascot.intensityCeiling': or(MascotIntensity.fromWire, 'hype'),
  minSupportedBuild: from('mobile.minSupportedVersion', wholeOrNull),
  'mobile.minSupportedVersion': textOrNull,
  'mobile.updateUrl': or(textOrNull, ''),
});

/** A question whose choices keep their places, so that the right index still fits. */
export class ChoiceQuestion extends record('ChoiceQuestion', {
  choices: list(text),
  choiceKana: list(optional(text)),
  completedSteps: list(int),
}) {}

export const readChoiceQuestion = lenientReader(ChoiceQuestion, {
  choices: listOf(or(stringOrNull, '')),
  choiceKana: (kana) => (Array.isArray(kana) ? kana.map((one) => stringOrNull(one)) : []),
  completedSteps: listOf(wholeOrNull),
});

// By hand: a text in two languages, given as one text or as an object

export class LocalizedText extends record('LocalizedText', { en: text, id: text }) {}

export function readLocalizedText(value: unknown): LocalizedText | null {
  const given = typeof value === 'string' ? { en: value, id: value } : mapOrEmpty(value);
  const en = trimmedOrNull(given.en) ?? trimmedOrNull(given.id);
  const id = trimmedOrNull(given.id) ?? en;
  return en && id ? new LocalizedText({ en, id }) : null;
}

// Strict: a value of a wrong kind fails the whole reply

const textIfAny = ifPresent(needed(textOrNull));

export class LeaderboardEntry extends record('LeaderboardEntry', {
  displayName: text,
  username: optional(text),
  rating: int,
}) {}

export const readLeaderboardEntry = strictReader(LeaderboardEntry, {
  displayName: or(textOrNull, ''),
  username: textIfAny,
  rating: (_, _key, { overallMmr, mmr }) => readJsonIntOrZero(overallMmr ?? mmr),
});

export class Leaderboard extends record('Leaderboard', { entries: list(LeaderboardEntry) }) {}

export const readLeaderboard = strictReader(Leaderboard, {
  entries: or(ifPresent(needed(listOrNull(readLeaderboardEntry))), []),
});
