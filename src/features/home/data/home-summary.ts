import { JlptLevel } from '../../../core/models/jlpt-level';
import { NodeKind } from '../../../core/models/learn';
import { to } from '../../../core/places';
import { enumeration } from '../../../core/records/enumeration';
import { deepEquals } from '../../../core/records/equality';
import {
  clamped,
  droppingReader,
  from,
  lenientReader,
  listOf,
  needed,
  or,
  type Rule,
} from '../../../core/records/json/readers';
import {
  booleanOrNull,
  isTrue,
  mapOrEmpty,
  readJsonInt,
  readJsonIntOrZero,
  stringOrNull,
  type JsonObject,
} from '../../../core/records/json/values';
import { flag, int, list, optional, text, type OneOf } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { isoText, type Time } from '../../../core/records/time';

class HomeStreak extends record('HomeStreak', { currentStreak: int, longestStreak: int }) {}

class HomeToday extends record('HomeToday', {
  /** The server's day; empty where it does not tell. */
  date: text,
  xpEarned: int,
  wordsCollected: int,
  reviewsDone: int,
  discoverySessionsCompleted: int,
  lessonsCompleted: int,
}) {}

export class HomeProgress extends record('HomeProgress', {
  xp: int,
  streak: HomeStreak,
  lessonStreak: int,
  /** Words to collect a day; 0 for no goal. */
  dailyGoal: int,
  freezes: int,
  today: HomeToday,
}) {}

export class HomeNextCard extends record('HomeNextCard', {
  wordId: int,
  word: text,
  reading: text,
}) {}

export class HomeReviews extends record('HomeReviews', {
  vocabDue: int,
  kanaDue: int,
  grammarDue: int,
  newReady: optional(int),
  /** So much has waited for so long that it is worth more than a new lesson. Null where nobody tells. */
  comeFirst: optional(flag),
  nextCard: optional(HomeNextCard),
}) {}

class HomeDailyClaim extends record('HomeDailyClaim', { remaining: int }) {}
export class HomeDraw extends record('HomeDraw', { dueCount: int }) {}
class HomeSpeaking extends record('HomeSpeaking', { dueCount: int }) {}

export class HomeActiveNode extends record('HomeActiveNode', {
  type: NodeKind,
  /** The slug of a lesson. */
  ref: text,
  /** Empty where the server does not tell. */
  title: text,
  lessonStep: optional(int),
}) {}

export class HomeLearnContinue extends record('HomeLearnContinue', {
  activeNode: HomeActiveNode,
  trackTitle: text,
  trackProgressPct: int,
}) {}

export class HomeLearn extends record('HomeLearn', { resume: optional(HomeLearnContinue) }) {}

export class HomeLevelStat extends record('HomeLevelStat', {
  level: JlptLevel,
  collected: int,
  total: int,
}) {}

export class HomeStats extends record('HomeStats', {
  totalCollected: int,
  /** From the easiest level on. */
  levelStats: list(HomeLevelStat),
}) {}

export class HomeKanaCount extends record('HomeKanaCount', { mastered: int, total: int }) {}

export class HomeKana extends record('HomeKana', {
  hiragana: HomeKanaCount,
  katakana: HomeKanaCount,
}) {}

/** `calibrated`: the placement matches are over. */
export class HomeMmr extends record('HomeMmr', { rating: int, calibrated: flag }) {}
export class HomePlay extends record('HomePlay', { mmr: optional(HomeMmr) }) {}
class HomeSocial extends record('HomeSocial', { friendCount: int }) {}

export class HomeClassroomStudent extends record('HomeClassroomStudent', {
  classId: text,
  className: text,
  pendingAssignments: int,
}) {}

export class HomeClassroom extends record('HomeClassroom', {
  /** The number of classes that the learner teaches. */
  teaching: int,
  student: optional(HomeClassroomStudent),
}) {}

class HomePractice extends record('HomePractice', { recentAttemptCount: int }) {}

class HomeWordPractice extends record('HomeWordPractice', {
  weakWords: int,
  conquestStars: int,
}) {}

/**
 * What the server tells of a learner's day. Any part may be missing. A figure that study changes is gone on with
 * in `own-study.ts`, or listed there as unknown.
 */
export class HomeSummary extends record('HomeSummary', {
  progress: optional(HomeProgress),
  reviews: optional(HomeReviews),
  dailyClaim: optional(HomeDailyClaim),
  draw: optional(HomeDraw),
  speaking: optional(HomeSpeaking),
  learn: optional(HomeLearn),
  stats: optional(HomeStats),
  kana: optional(HomeKana),
  play: optional(HomePlay),
  social: optional(HomeSocial),
  classroom: optional(HomeClassroom),
  practice: optional(HomePractice),
  wordPractice: optional(HomeWordPractice),
  unreadNotifications: optional(int),
}) {}

export const isEmptySummary = (summary: HomeSummary): boolean =>
  deepEquals(summary, new HomeSummary());

/** What study changes on the page. */
export const HomeFigure = enumeration('HomeFigure', [
  'next',
  'words',
  'reviews',
  'streak',
  'levels',
  'xp',
  'drills',
  'tasks',
  'packs',
]);
export type HomeFigure = OneOf<typeof HomeFigure>;

const count = readJsonIntOrZero;
const textOrEmpty = or(stringOrNull, '');

const readToday = lenientReader(HomeToday, {
  date: textOrEmpty,
  xpEarned: count,
  wordsCollected: count,
  reviewsDone: count,
  discoverySessionsCompleted: count,
  lessonsCompleted: count,
});

const readProgress = droppingReader(HomeProgress, {
  xp: count,
  streak: lenientReader(HomeStreak, { currentStreak: count, longestStreak: count }),
  lessonStreak: count,
  dailyGoal: count,
  freezes: count,
  today: readToday,
});

const readReviews = droppingReader(HomeReviews, {
  vocabDue: count,
  kanaDue: count,
  grammarDue: count,
  newReady: readJsonInt,
  comeFirst: booleanOrNull,
  nextCard: droppingReader(HomeNextCard, {
    wordId: count,
    word: needed(stringOrNull),
    reading: (value, _key, { word }) => stringOrNull(value) ?? stringOrNull(word) ?? '',
  }),
});

const ofTrack =
  <T>(key: string, rule: Rule<T>): Rule<T> =>
  (_value, _key, { track }) =>
    rule(mapOrEmpty(track)[key], key, mapOrEmpty(track));

const readContinue = droppingReader(HomeLearnContinue, {
  activeNode: needed(
    droppingReader(HomeActiveNode, {
      type: or(NodeKind.fromWire, 'unknown'),
      ref: needed(stringOrNull),
      title: textOrEmpty,
      lessonStep: readJsonInt,
    }),
  ),
  trackTitle: ofTrack('title', textOrEmpty),
  trackProgressPct: ofTrack('progressPct', clamped(count, 0, 100)),
});

const readLevelStat = droppingReader(HomeLevelStat, {
  level: needed(JlptLevel.fromWire),
  collected: count,
  total: count,
});

const readStats = droppingReader(HomeStats, {
  totalCollected: count,
  levelStats: (value) =>
    [...listOf(readLevelStat)(value, '', {})].sort((a, b) => placeOf(a) - placeOf(b)),
});
const placeOf = ({ level }: HomeLevelStat) => JlptLevel.members.indexOf(level);

const readKanaCount = lenientReader(HomeKanaCount, { mastered: count, total: count });

const readClassroom = droppingReader(HomeClassroom, {
  teaching: count,
  student: droppingReader(HomeClassroomStudent, {
    classId: needed(stringOrNull),
    className: textOrEmpty,
    pendingAssignments: count,
  }),
});

/** Never fails: what is damaged is missing, and the rest still fills its cards. */
export const readHomeSummary = lenientReader(HomeSummary, {
  progress: readProgress,
  reviews: readReviews,
  dailyClaim: droppingReader(HomeDailyClaim, { remaining: count }),
  draw: droppingReader(HomeDraw, { dueCount: count }),
  speaking: droppingReader(HomeSpeaking, { dueCount: count }),
  learn: droppingReader(HomeLearn, { resume: from('continue', readContinue) }),
  stats: readStats,
  kana: droppingReader(HomeKana, { hiragana: readKanaCount, katakana: readKanaCount }),
  play: droppingReader(HomePlay, {
    mmr: droppingReader(HomeMmr, { rating: count, calibrated: isTrue }),
  }),
  social: droppingReader(HomeSocial, { friendCount: count }),
  classroom: readClassroom,
  practice: droppingReader(HomePractice, {
    recentAttemptCount: (_value, _key, { recentAttempts }) =>
      Array.isArray(recentAttempts) ? recentAttempts.length : 0,
  }),
  wordPractice: droppingReader(HomeWordPractice, { weakWords: count, conquestStars: count }),
  unreadNotifications: readJsonInt,
});

/** As the server would send it, so that one reader does for both. */
export function homeSummaryJson({ learn, stats, ...others }: HomeSummary): JsonObject {
  return {
    ...others,
    learn: learn && { continue: learn.resume && continueJson(learn.resume) },
    stats: stats && { totalCollected: stats.totalCollected, levelStats: levelsJson(stats) },
  };
}

function continueJson({ activeNode, trackTitle, trackProgressPct }: HomeLearnContinue): JsonObject {
  const { type, ...node } = activeNode;
  return {
    activeNode: { ...node, type: NodeKind.wire[type] },
    track: { title: trackTitle, progressPct: trackProgressPct },
  };
}

const levelsJson = ({ levelStats }: HomeStats): readonly JsonObject[] =>
  levelStats.map(({ level, ...counts }) => ({ ...counts, level: JlptLevel.wire[level] }));

/**
 * What was done today is over when the day is: it must not be shown, or celebrated, tomorrow. Then there may
 * be new words to claim, which only the server knows.
 */
export function asOfDay(summary: HomeSummary, now: Time): HomeSummary {
  const { progress, dailyClaim } = summary;
  const date = isoText(now).slice(0, 10);
  if (!progress || progress.today.date === '' || progress.today.date >= date) return summary;
  return summary.copy({
    progress: progress.copy({ today: readToday({ date }) }),
    dailyClaim: dailyClaim?.remaining ? dailyClaim : null,
  });
}

export const hasKanaData = ({ kana }: HomeSummary): boolean =>
  kana !== null && kana.hiragana.total + kana.katakana.total > 0;

/** So many reviews that have waited for so long come before the next lesson. */
export const longPause = { reviews: 20, wait: 7 * 86_400_000 };

export const reviewsDue = ({ vocabDue, kanaDue, grammarDue }: HomeReviews): number =>
  vocabDue + kanaDue + grammarDue;

/** Whether the learner has done anything on that track. */
export const isBegun = ({ trackProgressPct, activeNode }: HomeLearnContinue): boolean =>
  trackProgressPct > 0 || (activeNode.lessonStep ?? 0) > 0;

/** Straight into the lesson; the path shows everything else. */
export const continueRouteOf = (resume: HomeLearnContinue | null | undefined): string =>
  resume?.activeNode.type === 'lesson'
    ? to('/learn/lesson/:slug', { slug: resume.activeNode.ref })
    : to('/learn');
