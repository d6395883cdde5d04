import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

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

/** What the server says to a token whose account is there no more. */
export const accountDeleted = 'ACCOUNT_DELETED';
