import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const AuthProviderId = enumeration('AuthProviderId', ['google', 'discord', 'github']);
export type AuthProviderId = OneOf<typeof AuthProviderId>;

/** Why an account is blocked. */
export const BlockKind = enumeration('BlockKind', ['banned', 'suspended']);
export type BlockKind = OneOf<typeof BlockKind>;

/** Why a sign-in through an outside provider did not complete. */
export const SignInProblem = enumeration('SignInProblem', [
  'noBrowser',
  'abandoned',
  'codeRejected',
  'failed',
]);
export type SignInProblem = OneOf<typeof SignInProblem>;

export const ErrorAction = enumeration('ErrorAction', ['retry', 'signIn', 'goHome', 'none']);
export type ErrorAction = OneOf<typeof ErrorAction>;

export const ErrorTone = enumeration('ErrorTone', ['info', 'warn', 'danger']);
export type ErrorTone = OneOf<typeof ErrorTone>;

export const Region = enumeration('Region', {
  jp: 'JP',
  eastAsia: 'EAST_ASIA',
  sea: 'SEA',
  southAsia: 'SOUTH_ASIA',
  eu: 'EU',
  na: 'NA',
  latam: 'LATAM',
  mena: 'MENA',
  africa: 'AFRICA',
  oceaniaOther: 'OCEANIA_OTHER',
});
export type Region = OneOf<typeof Region>;

export const UiLocale = enumeration('UiLocale', ['en', 'id']);
export type UiLocale = OneOf<typeof UiLocale>;

/** Where the interface language in force came from. */
export const LocaleSource = enumeration('LocaleSource', ['device', 'system', 'fallback']);
export type LocaleSource = OneOf<typeof LocaleSource>;

/** How a throttled practice request is presented to the learner. */
export const ThrottleRefusalKind = enumeration('ThrottleRefusalKind', [
  'rate',
  'quota',
  'ourFault',
  'unknown',
]);
export type ThrottleRefusalKind = OneOf<typeof ThrottleRefusalKind>;

export const FormProblem = enumeration('FormProblem', [
  'missing',
  'malformedEmail',
  'tooShort',
  'mismatch',
]);
export type FormProblem = OneOf<typeof FormProblem>;
