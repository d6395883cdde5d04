import { cardScopes } from '../../models/card-kinds';
import type { SyncScope } from '../../models/sync';

/** Fetched over every connection. */
export const vitalScopes = [
  ...cardScopes,
  'lessonProgress',
] as const satisfies readonly SyncScope[];

/**
 * What is kept on the device, in the order in which it is pulled. The last ones wait for a connection
 * that costs nothing. A new scope begins here.
 */
export const pullableScopes = [
  ...vitalScopes,
  'lessonNotes',
  'senseUnlocks',
] as const satisfies readonly SyncScope[];
export type PullableScope = (typeof pullableScopes)[number];
