/*
 * Names the mascots, the states and families of their expressions, how strongly they react, and
 * which parts of their drawings can be exchanged. States and families are tied by their wire
 * texts: the part before the dot is the family. mascotFamilyOf reads it from there, so no separate
 * table of states and families has to be kept.
 */
import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

/** How strongly a mascot reacts. */
export const MascotIntensity = enumeration('MascotIntensity', ['subtle', 'normal', 'hype']);
export type MascotIntensity = OneOf<typeof MascotIntensity>;

/**
 * These are the same seven names as the keys of faceVariants in the crane's rig, where a slot
 * without a drawing of its own still has an empty neutral.
 */
export const MascotShapeSlot = enumeration('MascotShapeSlot', [
  'brows',
  'eyes',
  'lids',
  'beak',
  'hands',
  'prop',
  'glasses',
]);
export type MascotShapeSlot = OneOf<typeof MascotShapeSlot>;

/** The seven who accompany the learner. */
export const MascotCharacter = enumeration('MascotCharacter', [
  'karasu',
  'kitsune',
  'tanuki',
  'tengu',
  'kappa',
  'neko',
  'tsuru',
]);
/**
 * The value is the plain name, such as 'tsuru', with no drawing attached to it.
 */
export type MascotCharacter = OneOf<typeof MascotCharacter>;

/**
 * Each name is also the first part of some wire texts in MascotState and a key of familyPoses in
 * the crane's poses. Renaming one here alone would part its states from their family.
 */
export const MascotFamily = enumeration('MascotFamily', [
  'ambient',
  'greet',
  'teach',
  'win',
  'lose',
  'effort',
  'sys',
  'econ',
  'vs',
  'meme',
]);
export type MascotFamily = OneOf<typeof MascotFamily>;

/** Everything a mascot can express. Screens and texts ask for it by its wire text. */
export const MascotState = enumeration('MascotState', {
  ambientIdle: 'ambient.idle',
  ambientSleep: 'ambient.sleep',
  ambientPeek: 'ambient.peek',
  greetMorning: 'greet.morning',
  greetAfternoon: 'greet.afternoon',
  greetEvening: 'greet.evening',
  greetWelcomeFirstTime: 'greet.welcomeFirstTime',
  greetWelcomeBack: 'greet.welcomeBack',
  greetFarewell: 'greet.farewell',
  teachExplain: 'teach.explain',
  teachPoint: 'teach.point',
  teachRead: 'teach.read',
  teachDemonstrate: 'teach.demonstrate',
  teachHint: 'teach.hint',
  teachCorrection: 'teach.correction',
  teachWarn: 'teach.warn',
  winCorrect: 'win.correct',
  winCorrectFast: 'win.correctFast',
  winStreak: 'win.streak',
  winPerfect: 'win.perfect',
  winPass: 'win.pass',
  winMasteryUp: 'win.masteryUp',
  winComeback: 'win.comeback',
  winFirstTime: 'win.firstTime',
  loseWrong: 'lose.wrong',
  loseWrongAgain: 'lose.wrongAgain',
  loseFail: 'lose.fail',
  loseTimeout: 'lose.timeout',
  loseStreakBroken: 'lose.streakBroken',
  loseDefeat: 'lose.defeat',
  loseNearMiss: 'lose.nearMiss',
  effortThinking: 'effort.thinking',
  effortLoading: 'effort.loading',
  effortListening: 'effort.listening',
  effortWriting: 'effort.writing',
  effortSearching: 'effort.searching',
  sysEmpty: 'sys.empty',
  sysAllDone: 'sys.allDone',
  sysError: 'sys.error',
  sysNotFound: 'sys.notFound',
  sysOffline: 'sys.offline',
  sysMaintenance: 'sys.maintenance',
  sysLocked: 'sys.locked',
  econXpGain: 'econ.xpGain',
  econLevelUp: 'econ.levelUp',
  econStreakGain: 'econ.streakGain',
  econStreakMilestone: 'econ.streakMilestone',
  econReward: 'econ.reward',
  econUnlock: 'econ.unlock',
  econGoalMet: 'econ.goalMet',
  vsQueue: 'vs.queue',
  vsMatchFound: 'vs.matchFound',
  vsCountdown: 'vs.countdown',
  vsLeading: 'vs.leading',
  vsTrailing: 'vs.trailing',
  vsVictory: 'vs.victory',
  vsPromotion: 'vs.promotion',
  vsDemotion: 'vs.demotion',
  vsTournament: 'vs.tournament',
  memeDeadpan: 'meme.deadpan',
  memeSmug: 'meme.smug',
  memePanic: 'meme.panic',
  memeSus: 'meme.sus',
  memeCope: 'meme.cope',
  memeHype: 'meme.hype',
  memeExhausted: 'meme.exhausted',
  memeChefsKiss: 'meme.chefsKiss',
  memeSkillIssue: 'meme.skillIssue',
  memeUnbothered: 'meme.unbothered',
});
/**
 * The value is the member name, 'winStreak', which is also the key in statePoses. The wire text
 * 'win.streak' is got through MascotState.wire.
 */
export type MascotState = OneOf<typeof MascotState>;

/**
 * Takes the wire text of the state and looks up what stands before the dot: winStreak gives
 * 'win.streak', then 'win', then the family win. The member name itself would not do, as it has no
 * dot to split at. A prefix that is no family ends as 'ambient' without an error, so a new state
 * needs a wire text that begins with one of the families.
 */
export const mascotFamilyOf = (state: MascotState): MascotFamily =>
  MascotFamily.fromWire(MascotState.wire[state].split('.')[0]) ?? 'ambient';
