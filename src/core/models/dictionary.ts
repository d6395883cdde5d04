/*
 * Names the stages a word passes through on its way to being mastered, and the answers a device
 * can give about its camera.
 */
import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

/**
 * Runs from the newest to the best known. Code says 'new_' where the wire text is 'new'; the other
 * stages read the same in both.
 */
export const SrsStage = enumeration('SrsStage', {
  new_: 'new',
  learning: 'learning',
  young: 'young',
  mature: 'mature',
  master: 'master',
});
export type SrsStage = OneOf<typeof SrsStage>;

/**
 * The two refusals are kept apart because a phone stops showing its own prompt after a lasting
 * one, and asking again then brings nothing.
 */
export const CameraPermission = enumeration('CameraPermission', [
  'notAsked',
  'granted',
  'denied',
  'permanentlyDenied',
  'unavailable',
]);
export type CameraPermission = OneOf<typeof CameraPermission>;
