import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const AnswerOptionState = enumeration('AnswerOptionState', [
  'idle',
  'selected',
  'pending',
  'correct',
  'wrong',
  'missed',
  'dimmed',
]);
export type AnswerOptionState = OneOf<typeof AnswerOptionState>;

/** How an answer option is marked. */
export const AnswerMarkerStyle = enumeration('AnswerMarkerStyle', ['letter']);
export type AnswerMarkerStyle = OneOf<typeof AnswerMarkerStyle>;

export const AnswerOptionSize = enumeration('AnswerOptionSize', ['base', 'large']);
export type AnswerOptionSize = OneOf<typeof AnswerOptionSize>;

/** Whether a scored answer was chosen from options or typed. */
export const CreditFamily = enumeration('CreditFamily', ['chosen', 'typed']);
export type CreditFamily = OneOf<typeof CreditFamily>;

export const EmptyStateSize = enumeration('EmptyStateSize', ['small', 'medium', 'large']);
export type EmptyStateSize = OneOf<typeof EmptyStateSize>;

export const EmptyStateSurface = enumeration('EmptyStateSurface', ['none', 'dashed']);
export type EmptyStateSurface = OneOf<typeof EmptyStateSurface>;

export const LevelBadgeSize = enumeration('LevelBadgeSize', ['small', 'medium']);
export type LevelBadgeSize = OneOf<typeof LevelBadgeSize>;

export const LoadingStateSize = enumeration('LoadingStateSize', ['small', 'medium']);
export type LoadingStateSize = OneOf<typeof LoadingStateSize>;

export const PageWidth = enumeration('PageWidth', ['narrow', 'regular', 'wide']);
export type PageWidth = OneOf<typeof PageWidth>;

export const PageLayout = enumeration('PageLayout', ['page', 'gate']);
export type PageLayout = OneOf<typeof PageLayout>;

export const PressFeel = enumeration('PressFeel', ['card', 'chip', 'control']);
export type PressFeel = OneOf<typeof PressFeel>;

export const ScoreBand = enumeration('ScoreBand', ['excellent', 'good', 'fair', 'poor']);
export type ScoreBand = OneOf<typeof ScoreBand>;

export const ScoreDialSize = enumeration('ScoreDialSize', ['medium', 'large']);
export type ScoreDialSize = OneOf<typeof ScoreDialSize>;

export const SrsFlag = enumeration('SrsFlag', ['leech', 'suspended', 'buried']);
export type SrsFlag = OneOf<typeof SrsFlag>;

/** How much explanatory text screens show. */
export const CopyDensity = enumeration('CopyDensity', ['guided', 'standard', 'lean']);
export type CopyDensity = OneOf<typeof CopyDensity>;

export const ContrastPreference = enumeration('ContrastPreference', ['system', 'high']);
export type ContrastPreference = OneOf<typeof ContrastPreference>;

export const ColorMode = enumeration('ColorMode', ['light', 'dark']);
export type ColorMode = OneOf<typeof ColorMode>;

export const PaletteScheme = enumeration('PaletteScheme', ['trio', 'duo']);
export type PaletteScheme = OneOf<typeof PaletteScheme>;

export const ContainerStyle = enumeration('ContainerStyle', ['classic', 'desk']);
export type ContainerStyle = OneOf<typeof ContainerStyle>;

export const MotionPreference = enumeration('MotionPreference', ['system', 'reduced', 'full']);
export type MotionPreference = OneOf<typeof MotionPreference>;

export const RouteFamily = enumeration('RouteFamily', [
  'hub',
  'detail',
  'immersive',
  'sheet',
  'dialog',
  'none',
]);
export type RouteFamily = OneOf<typeof RouteFamily>;

export const SheetSnap = enumeration('SheetSnap', ['peek', 'half', 'full']);
export type SheetSnap = OneOf<typeof SheetSnap>;

export const HeroPair = enumeration('HeroPair', [
  'avatar',
  'kanjiGlyph',
  'lessonCard',
  'stationRoundel',
  'versusMode',
  'wordCard',
]);
export type HeroPair = OneOf<typeof HeroPair>;

export const HeroFlightShape = enumeration('HeroFlightShape', ['solid', 'dissolving']);
export type HeroFlightShape = OneOf<typeof HeroFlightShape>;

export const Spectacle = enumeration('Spectacle', [
  'levelUp',
  'masteryReached',
  'stationCleared',
  'tierPromotion',
  'versusResult',
]);
export type Spectacle = OneOf<typeof Spectacle>;

export const SpectacleFigure = enumeration('SpectacleFigure', [
  'ribbon',
  'ring',
  'banner',
  'stamp',
  'bloom',
]);
export type SpectacleFigure = OneOf<typeof SpectacleFigure>;

export const ParticleShape = enumeration('ParticleShape', [
  'chip',
  'dot',
  'petal',
  'ring',
  'star',
  'streak',
]);
export type ParticleShape = OneOf<typeof ParticleShape>;

/** How particles move. */
export const ParticleFlow = enumeration('ParticleFlow', ['burst', 'fountain', 'rain', 'rise']);
export type ParticleFlow = OneOf<typeof ParticleFlow>;

export const ParticleTint = enumeration('ParticleTint', [
  'accent',
  'spark',
  'ok',
  'warn',
  'danger',
  'info',
  'neutral',
]);
export type ParticleTint = OneOf<typeof ParticleTint>;

export const KumikoPattern = enumeration('KumikoPattern', ['asanoha', 'seigaiha']);
export type KumikoPattern = OneOf<typeof KumikoPattern>;

export const KumikoWeight = enumeration('KumikoWeight', ['hair', 'normal', 'strong']);
export type KumikoWeight = OneOf<typeof KumikoWeight>;

export const NorenTone = enumeration('NorenTone', ['base', 'accent', 'spark']);
export type NorenTone = OneOf<typeof NorenTone>;

export const SealTone = enumeration('SealTone', ['accent', 'ink', 'ok', 'spark', 'vermilion']);
export type SealTone = OneOf<typeof SealTone>;

export const SealSize = enumeration('SealSize', ['small', 'medium', 'large']);
export type SealSize = OneOf<typeof SealSize>;

export const StatTone = enumeration('StatTone', [
  'ink',
  'spark',
  'accent',
  'ok',
  'danger',
  'muted',
]);
export type StatTone = OneOf<typeof StatTone>;

export const StatSize = enumeration('StatSize', ['small', 'medium', 'large']);
export type StatSize = OneOf<typeof StatSize>;

export const RailLine = enumeration('RailLine', [
  'jy',
  'g',
  'm',
  'o',
  'jc',
  'jt',
  'ju',
  'mido',
  'nikko',
  'oshu',
  'skTokaido',
  'skSanyo',
  'skTohoku',
  'skKyushu',
  'skHokkaido',
]);
export type RailLine = OneOf<typeof RailLine>;

export const JpRole = enumeration('JpRole', [
  'jp',
  'jpTight',
  'jpFlat',
  'jpRuby',
  'jpTeach',
  'jpTeachRuby',
]);
export type JpRole = OneOf<typeof JpRole>;

export const JpFace = enumeration('JpFace', ['sans', 'teach']);
export type JpFace = OneOf<typeof JpFace>;

export const FontRole = enumeration('FontRole', ['sans', 'display']);
export type FontRole = OneOf<typeof FontRole>;
