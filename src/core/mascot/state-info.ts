/*
 * Holds the fixed facts about every mascot state, such as its tone, intensity and duration, and
 * decides whether a joke may be shown. Both exported functions read the one table at the end.
 * `resolvePose` uses them together: it looks up the fallback of a state, asks `memeAllowed`, and
 * takes the fallback if the answer is no. The table is built while the module loads, so the
 * helpers it calls must stand above it, whereas the functions that only read it later need not.
 */
import type { UiLocale } from '../models/account';
import { mascotFamilyOf, type MascotIntensity, type MascotState } from '../models/mascot';

/**
 * Independent of the family: `loseTimeout` is 'urgent' among otherwise negative states, and
 * `memePanic` is 'urgent' and not 'playful'.
 */
type MascotTone = 'positive' | 'neutral' | 'negative' | 'playful' | 'urgent';

/**
 * 'decorative' is what `info` fills in, so a state that tells the user something must ask for
 * 'informative' itself.
 */
type MascotA11y = 'decorative' | 'informative';

/**
 * These facts hold for all characters. How a state looks is up to each character's pose table,
 * whose poses may also carry a `holdMs` of their own.
 */
export interface MascotStateInfo {
  readonly tone: MascotTone;
  /**
   * No row has a default of 'hype' under a lower maximum, or of 'normal' under 'subtle'. The types
   * do not enforce this, so a new row has to keep to it.
   */
  readonly defaultIntensity: MascotIntensity;
  readonly maxIntensity: MascotIntensity;
  readonly a11y: MascotA11y;
  /** Then the mascot is idle again. 0: it stays until another state is played. */
  readonly holdMs: number;
  /** Shown in place of a joke that is not told. */
  readonly memeFallback?: MascotState;
  /** The only languages in which a joke works. */
  readonly memeLocales?: readonly UiLocale[];
  /**
   * Left out where it does not apply, so it reads as `undefined` and not as `false`.
   */
  readonly heroMoment?: boolean;
}

/**
 * Returns the shared entry itself, not a copy. There is an entry for every state, so the result
 * needs no check.
 */
export const stateInfo = (state: MascotState): MascotStateInfo => infos[state];

/** `null`: the learner wants no jokes. */
export const memeAllowed = (state: MascotState, language: UiLocale | null): boolean =>
  mascotFamilyOf(state) !== 'meme' ||
  (language !== null && (infos[state].memeLocales?.includes(language) ?? true));

/**
 * `more` is spread last so that it can replace the default for `a11y`. A state that stays but has
 * extras must write out the 0, as in `info('urgent', 'normal', 'normal', 0, informative)`, because
 * `more` comes fifth.
 */
const info = (
  tone: MascotTone,
  defaultIntensity: MascotIntensity,
  maxIntensity: MascotIntensity,
  holdMs = 0,
  more: Partial<MascotStateInfo> = {},
): MascotStateInfo => ({
  tone,
  defaultIntensity,
  maxIntensity,
  holdMs,
  a11y: 'decorative',
  ...more,
});
/**
 * `as const` keeps the literal type. As a plain string it would not fit
 * `Partial<MascotStateInfo>`.
 */
const informative = { a11y: 'informative' } as const;
/**
 * Shares no key with `informative`, so rows that need both can spread them in either order. Every
 * row that uses it holds for 3000 to 3600 ms.
 */
const hero = { heroMoment: true } as const;

/**
 * The `Record` type makes a new state fail to compile until it has a row. `resolvePose` follows a
 * fallback only once, so it must name a state that is not a joke itself, as all of them do here.
 * Example: `memeSkillIssue` is limited to 'en', so with 'id' or `null` it gives way to
 * `loseWrong`, which holds for 1600 ms and not 2200. `memeDeadpan` lists no languages and gives
 * way only to `null`.
 */
const infos: Readonly<Record<MascotState, MascotStateInfo>> = {
  ambientIdle: info('neutral', 'normal', 'normal'), // livelier than other quiet states, or nobody would fidget
  ambientSleep: info('neutral', 'subtle', 'subtle'),
  ambientPeek: info('playful', 'subtle', 'normal'),
  greetMorning: info('positive', 'normal', 'normal', 2600),
  greetAfternoon: info('positive', 'normal', 'normal', 2600),
  greetEvening: info('neutral', 'subtle', 'normal', 2600),
  greetWelcomeFirstTime: info('positive', 'normal', 'hype', 3600),
  greetWelcomeBack: info('positive', 'normal', 'normal', 3000),
  greetFarewell: info('neutral', 'subtle', 'normal', 2400),
  teachExplain: info('neutral', 'subtle', 'normal'),
  teachPoint: info('neutral', 'normal', 'normal'),
  teachRead: info('neutral', 'subtle', 'subtle'),
  teachDemonstrate: info('neutral', 'normal', 'normal'),
  teachHint: info('playful', 'normal', 'normal', 3200),
  teachCorrection: info('neutral', 'subtle', 'normal', 2800),
  teachWarn: info('urgent', 'normal', 'normal', 0, informative),
  winCorrect: info('positive', 'normal', 'normal', 1400),
  winCorrectFast: info('positive', 'normal', 'hype', 1600),
  winStreak: info('positive', 'normal', 'hype', 1800),
  winPerfect: info('positive', 'hype', 'hype', 3200, hero),
  winPass: info('positive', 'normal', 'hype', 3000),
  winMasteryUp: info('positive', 'normal', 'hype', 2400),
  winComeback: info('positive', 'hype', 'hype', 3000),
  winFirstTime: info('positive', 'hype', 'hype', 3600, hero),
  loseWrong: info('negative', 'normal', 'normal', 1600),
  loseWrongAgain: info('negative', 'normal', 'normal', 1800),
  loseFail: info('negative', 'normal', 'normal', 3000),
  loseTimeout: info('urgent', 'normal', 'normal', 2400, informative),
  loseStreakBroken: info('negative', 'normal', 'normal', 3600, { ...informative, ...hero }),
  loseDefeat: info('negative', 'normal', 'normal', 3000, hero),
  loseNearMiss: info('negative', 'subtle', 'normal', 2400),
  effortThinking: info('neutral', 'subtle', 'normal'),
  effortLoading: info('neutral', 'subtle', 'subtle'),
  effortListening: info('neutral', 'normal', 'normal', 0, informative),
  effortWriting: info('neutral', 'subtle', 'subtle'),
  effortSearching: info('neutral', 'subtle', 'subtle'),
  sysEmpty: info('neutral', 'subtle', 'subtle', 0, informative),
  sysAllDone: info('positive', 'normal', 'hype', 0, informative),
  sysError: info('negative', 'normal', 'normal', 0, informative),
  sysNotFound: info('neutral', 'subtle', 'subtle', 0, informative),
  sysOffline: info('urgent', 'subtle', 'normal', 0, informative),
  sysMaintenance: info('neutral', 'subtle', 'subtle', 0, informative),
  sysLocked: info('neutral', 'subtle', 'subtle', 0, informative),
  econXpGain: info('positive', 'normal', 'normal', 1600),
  econLevelUp: info('positive', 'hype', 'hype', 3600, hero),
  econStreakGain: info('positive', 'normal', 'normal', 1800),
  econStreakMilestone: info('positive', 'hype', 'hype', 3600, hero),
  econReward: info('positive', 'normal', 'hype', 2400),
  econUnlock: info('positive', 'normal', 'hype', 2800, informative),
  econGoalMet: info('positive', 'normal', 'hype', 2800),
  vsQueue: info('neutral', 'subtle', 'normal'),
  vsMatchFound: info('urgent', 'normal', 'hype', 2000),
  vsCountdown: info('urgent', 'normal', 'hype'),
  vsLeading: info('positive', 'subtle', 'normal'),
  vsTrailing: info('negative', 'subtle', 'normal'),
  vsVictory: info('positive', 'hype', 'hype', 3600, hero),
  vsPromotion: info('positive', 'hype', 'hype', 3600, { ...informative, ...hero }),
  vsDemotion: info('negative', 'normal', 'normal', 3000, { ...informative, ...hero }),
  vsTournament: info('neutral', 'subtle', 'normal'),
  memeDeadpan: info('playful', 'subtle', 'subtle', 2200, { memeFallback: 'loseWrong' }),
  memeSmug: info('playful', 'normal', 'normal', 2200, { memeFallback: 'winCorrectFast' }),
  memePanic: info('urgent', 'hype', 'hype', 2000, { memeFallback: 'loseTimeout' }),
  memeSus: info('playful', 'subtle', 'normal', 2400, { memeFallback: 'teachWarn' }),
  memeCope: info('playful', 'normal', 'normal', 2600, { memeFallback: 'loseFail' }),
  memeHype: info('playful', 'hype', 'hype', 2600, { memeFallback: 'winPerfect' }),
  memeExhausted: info('playful', 'subtle', 'subtle', 2600, { memeFallback: 'effortThinking' }),
  memeChefsKiss: info('playful', 'normal', 'hype', 2200, { memeFallback: 'winPerfect' }),
  memeSkillIssue: info('playful', 'normal', 'normal', 2200, {
    memeFallback: 'loseWrong',
    memeLocales: ['en'],
  }),
  memeUnbothered: info('playful', 'subtle', 'normal', 2400, {
    memeFallback: 'loseNearMiss',
    memeLocales: ['id'],
  }),
};
