import type { SyncScope } from '../../models/sync';

/**
 * What is kept on the device, in the order in which it is pulled; and whether it is fetched over every
 * connection, or waits for one that costs nothing. A new scope begins here.
 */
const isVital = {
  wordCards: true,
  kanaCards: true,
  grammarCards: true,
  lessonProgress: true,
  lessonNotes: false,
  senseUnlocks: false,
} satisfies { readonly [Scope in SyncScope]?: boolean };

export type PullableScope = keyof typeof isVital;

export const pullableScopes = Object.keys(isVital) as readonly PullableScope[];
export const vitalScopes = pullableScopes.filter((scope) => isVital[scope]);
