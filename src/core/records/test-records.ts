import { enumeration } from './enumeration';
import { family } from './family';
import {
  comparedBy,
  duration,
  flag,
  ignored,
  initial,
  int,
  list,
  map,
  optional,
  real,
  realText,
  same,
  text,
  textOf,
  time,
  unlabelled,
  anything,
  type OneOf,
  type ValueOf,
} from './kinds';
import { record } from './record';

// Enumerations

export const JlptLevel = enumeration('JlptLevel', {
  n5: 'N5',
  n4: 'N4',
  n3: 'N3',
  n2: 'N2',
  n1: 'N1',
});
export type JlptLevel = OneOf<typeof JlptLevel>;

export const ThrottleCode = enumeration('ThrottleCode', {
  rateLimited: 'RATE_LIMITED',
  ipRateLimited: 'IP_RATE_LIMITED',
  quotaExhausted: 'QUOTA_EXHAUSTED',
  costBudgetUser: 'COST_BUDGET_USER',
  costBudgetGlobal: 'COST_BUDGET_GLOBAL',
  antibotPenalty: 'ANTIBOT_PENALTY',
  cooldown: 'COOLDOWN',
  throttleUnavailable: 'THROTTLE_UNAVAILABLE',
  unknown: '',
});
export type ThrottleCode = OneOf<typeof ThrottleCode>;

export const NetworkFailureKind = enumeration('NetworkFailureKind', [
  'offline',
  'timeout',
  'unreachable',
]);
export type NetworkFailureKind = OneOf<typeof NetworkFailureKind>;

export const BlockKind = enumeration('BlockKind', ['banned', 'suspended']);
export type BlockKind = OneOf<typeof BlockKind>;

export const HomeCelebration = enumeration('HomeCelebration', [
  'dailyGoal',
  'streakMilestone',
  'levelUp',
]);
export type HomeCelebration = OneOf<typeof HomeCelebration>;

export const MascotIntensity = enumeration('MascotIntensity', ['subtle', 'normal', 'hype']);
export type MascotIntensity = OneOf<typeof MascotIntensity>;

export const PracticePhase = enumeration('PracticePhase', [
  'setup',
  'loading',
  'running',
  'submitting',
  'feedback',
  'summary',
  'halted',
  'exited',
]);
export type PracticePhase = OneOf<typeof PracticePhase>;

// 1. Variants with and without fields

export const ApiFailure = family('ApiFailure', {
  network: { kind: NetworkFailureKind, detail: optional(text) },
  unauthorized: {},
  forbidden: { code: optional(text), message: optional(text) },
  notFound: { code: optional(text) },
  conflict: {
    code: optional(text),
    message: optional(text),
    meta: optional(map(text, anything())),
  },
  gone: { code: optional(text), message: optional(text) },
  unprocessable: { message: optional(text) },
  badRequest: {
    message: optional(text),
    code: optional(text),
    fieldErrors: optional(map(text, list(text))),
  },
  rateLimited: { code: ThrottleCode, retryAfter: optional(duration), resetsAt: optional(time) },
  maintenance: { message: optional(text), estimatedEnd: optional(text) },
  banned: { until: optional(text), reason: optional(text) },
  suspended: { until: optional(text), reason: optional(text) },
  server: { status: optional(int), detail: optional(text) },
  malformed: { detail: text },
  cancelled: {},
});
export type ApiFailure = OneOf<typeof ApiFailure>;

// 2. A record of the server

export class LinkedProvider extends record('LinkedProvider', {
  provider: text,
  email: optional(text),
  displayName: optional(text),
}) {}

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

// 3. Variants that hold records

export class AccountBlock extends record('AccountBlock', {
  kind: BlockKind,
  until: optional(time),
  reason: optional(text),
}) {}

export const Session = family('Session', {
  resolving: { failure: optional(ApiFailure) },
  guest: {},
  active: { account: Account },
  blocked: { block: AccountBlock },
});
export type Session = OneOf<typeof Session>;

export class AuthCallbackCode extends record('AuthCallbackCode', { code: text }) {
  toString() {
    return 'AuthCallbackCode(<redacted>)';
  }
}

// 4. A text form that leaves fields out; variants that print without labels

export class SyncStatusSnapshot extends record('SyncStatusSnapshot', {
  pending: initial(int, 0),
  sending: initial(int, 0),
  failed: initial(int, 0),
  lastPulledAt: optional(time),
  lastServerTime: optional(time),
  partial: initial(flag, false),
  pulling: initial(flag, false),
}) {
  toString() {
    const counts = `pending: ${this.pending}, sending: ${this.sending}, failed: ${this.failed}`;
    return `SyncStatusSnapshot(${counts}, partial: ${this.partial})`;
  }
}

export const SyncStatus = family('SyncStatus', {
  synced: {},
  pending: { count: unlabelled(int) },
  sending: { count: unlabelled(int) },
  failed: { count: unlabelled(int) },
});

// 5. A stored form

export class CustomPalette extends record('CustomPalette', {
  baseHue: int,
  accentHue: int,
  sparkHue: int,
  intensity: real,
}) {
  get stored() {
    return [this.baseHue, this.accentHue, this.sparkHue, realText(this.intensity)].join('-');
  }
  toString() {
    return `CustomPalette(${this.stored})`;
  }
}

// 6. An equality with rules of its own

const numberOrText = (part: string) => (/^\d+$/.test(part) ? Number(part) : part);

export class SemanticVersion extends record('SemanticVersion', {
  major: int,
  minor: int,
  patch: int,
  preRelease: comparedBy(list(text), (parts) => parts.map(numberOrText)),
}) {
  toString() {
    const release = `${this.major}.${this.minor}.${this.patch}`;
    return this.preRelease.length > 0 ? `${release}-${this.preRelease.join('.')}` : release;
  }
}

// 7. A record over any item type

export class PracticeItemResult extends record('PracticeItemResult', {
  isRight: flag,
  credit: real,
}) {}

export function practiceSession<Item>(itemName: string) {
  return record(`PracticeSessionState<${itemName}>`, {
    items: list(anything<Item>()),
    phase: initial(PracticePhase, 'running'),
    index: initial(int, 0),
    results: initial(map(int, PracticeItemResult), new Map()),
    startedAt: time,
    endedAt: optional(time),
    submitKey: optional(text),
    heldKey: optional(text),
    streak: initial(int, 0),
    failure: optional(anything<Error | ApiFailure>()),
  });
}
export interface PracticeSessionState<Item> extends ValueOf<
  ReturnType<typeof practiceSession<Item>>
> {}

export class QuizQuestion extends record('QuizQuestion', { id: text }) {}
export class QuizSession extends practiceSession<QuizQuestion>('QuizQuestion') {}
export class WordSession extends practiceSession<QuizQuestion>('WordQuestion') {}

/** Works on every kind of session and gives back the same kind. */
export function submitting<S extends PracticeSessionState<unknown>>(session: S, newKey: string): S {
  const key = session.heldKey ?? newKey;
  return session.copy({ phase: 'submitting', submitKey: key, heldKey: key, failure: null });
}

// 8. A state with a list whose order does not matter

export class HomeState extends record('HomeState', {
  summary: optional(anything<object>()),
  failure: optional(ApiFailure),
  stale: initial(flag, false),
  refreshing: initial(flag, false),
  deviceDayAtLoad: optional(text),
  pending: initial(
    comparedBy(list(HomeCelebration), (pending) => new Set(pending)),
    [],
  ),
  celebratedLevel: initial(int, 0),
  celebratedMilestone: initial(int, 0),
}) {}

/** Its detail has no equality by content. */
export class ClassState extends record('ClassState', {
  detail: same(optional(anything<object>())),
  announcements: initial(list(text), []),
  failure: optional(ApiFailure),
}) {}

// 9. Only some fields compare

export class CollectionCard extends record('CollectionCard', {
  wordId: int,
  expression: ignored(text),
  kana: ignored(text),
  romaji: ignored(text),
  jlptLevel: ignored(JlptLevel),
  usuallyKana: ignored(flag),
  wordRetired: flag,
  meanings: ignored(list(text)),
  unlockedCount: int,
  unlockedTotal: int,
  dueAt: optional(time),
}) {}

// 10. A JSON form

export class ClientConfig extends record('ClientConfig', {
  'client.toast.duration': duration,
  'client.username.minLength': int,
  'client.help.enabled': flag,
  'client.mascot.intensityCeiling': MascotIntensity,
  minSupportedBuild: optional(int),
  'mobile.minSupportedVersion': optional(text),
  'mobile.updateUrl': text,
}) {
  toJson() {
    const { minSupportedBuild: _, ...json } = this;
    return { ...json, 'mobile.minSupportedVersion': json['mobile.minSupportedVersion'] ?? '' };
  }
  toString() {
    return `ClientConfig(${textOf(this.toJson())})`;
  }
}
