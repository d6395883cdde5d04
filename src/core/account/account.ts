/*
 * Defines the signed-in account and the states a session can be in, and turns the server's JSON
 * into an Account. readAccount insists on an id and gives the other fields a fallback, handing
 * linked providers and completed tours to two small readers. The two session helpers let callers
 * ask about a session without taking its states apart.
 */
import { ApiFailure } from '../network/failure';
import { enumeration } from '../records/enumeration';
import { family } from '../records/family';
import { readJsonListOf } from '../records/json/readers';
import { requireData } from '../records/json/required';
import { dateOrNull, isTrue, mapOrEmpty, stringOrNull } from '../records/json/values';
import { anything, flag, list, map, optional, text, time, type OneOf } from '../records/kinds';
import { record } from '../records/record';

/** Why an account is blocked. */
const BlockKind = enumeration('BlockKind', ['banned', 'suspended']);
/**
 * Shares its name with the value above, so one import serves both as the list of kinds and as the
 * type of one of them.
 */
type BlockKind = OneOf<typeof BlockKind>;

export class LinkedProvider extends record('LinkedProvider', {
  provider: text,
  email: optional(text),
  displayName: optional(text),
}) {}

/** The signed-in learner, as the server knows them. */
export class Account extends record('Account', {
  id: text,
  email: text,
  displayName: text,
  username: optional(text),
  usernameChangedAt: optional(time),
  usernameForceRenameRequiredAt: optional(time),
  avatarUrl: optional(text),
  country: optional(text),
  createdAt: optional(time),
  emailVerified: flag,
  hasPassword: flag,
  pendingEmail: optional(text),
  linkedAccounts: list(LinkedProvider),
  settings: map(text, anything()),
  completedTours: map(text, text),
}) {}

export class AccountBlock extends record('AccountBlock', {
  kind: BlockKind,
  until: optional(time),
  reason: optional(text),
}) {}

/** Who is using the application. */
export const Session = family('Session', {
  /** Not known yet; the failure says why. */
  resolving: { failure: optional(ApiFailure) },
  guest: {},
  active: { account: Account },
  blocked: { block: AccountBlock },
});
export type Session = OneOf<typeof Session>;

/** Watch the session through this to begin anew when another learner signs in. */
export const accountIdOf = (session: Session): string | null =>
  session.is === 'active' ? session.account.id : null;

/**
 * True for 'resolving' and 'blocked' as well as for 'guest', so it does not mean that the visitor
 * is known to be a guest.
 */
export const isSignedOut = (session: Session): boolean => session.is !== 'active';

/** Throws for what is no account, so that the reply counts as malformed. */
export function readAccount(data: unknown): Account {
  const json = requireData(data);
  const id = stringOrNull(json.id);
  // An empty id is refused like a missing one, since other code keys a learner's data by it.
  if (!id) throw new Error('The account payload carried no id.');
  // Used twice below: whole as the settings, and for the completed tours, which the server nests
  // inside them. The tours therefore stay in the settings map too.
  const settings = mapOrEmpty(json.settings);
  return new Account({
    id,
    email: stringOrNull(json.email) ?? '',
    displayName: stringOrNull(json.displayName) ?? '',
    username: stringOrNull(json.username),
    usernameChangedAt: dateOrNull(json.usernameChangedAt),
    usernameForceRenameRequiredAt: dateOrNull(json.usernameForceRenameRequiredAt),
    avatarUrl: stringOrNull(json.avatarUrl),
    country: stringOrNull(json.country),
    createdAt: dateOrNull(json.createdAt),
    emailVerified: isTrue(json.emailVerified),
    hasPassword: isTrue(json.hasPassword),
    pendingEmail: stringOrNull(json.pendingEmail),
    linkedAccounts: readJsonListOf(json.linkedAccounts, readLinkedProvider),
    settings: new Map(Object.entries(settings)),
    completedTours: readTextMap(settings.completedTours),
  });
}

function readLinkedProvider(value: unknown): LinkedProvider | null {
  const json = mapOrEmpty(value);
  const provider = stringOrNull(json.provider);
  // Returns null instead of throwing, so an entry without a provider does not by itself make the
  // account unreadable, as a missing id does.
  if (!provider) return null;
  return new LinkedProvider({
    provider,
    email: stringOrNull(json.email),
    displayName: stringOrNull(json.displayName),
  });
}

function readTextMap(value: unknown): ReadonlyMap<string, string> {
  const texts = Object.entries(mapOrEmpty(value));
  // Drops entries whose value is no text: { home: '2026-01-01', other: 3 } keeps just home. An
  // empty text is kept.
  return new Map(texts.filter((entry): entry is [string, string] => typeof entry[1] === 'string'));
}
