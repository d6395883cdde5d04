import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

/** Where a dictionary answer came from. */
export const ReadOrigin = enumeration('ReadOrigin', ['network', 'cache']);
export type ReadOrigin = OneOf<typeof ReadOrigin>;

export const SrsStage = enumeration('SrsStage', {
  new_: 'new',
  learning: 'learning',
  young: 'young',
  mature: 'mature',
  master: 'master',
});
export type SrsStage = OneOf<typeof SrsStage>;

export const CameraPermission = enumeration('CameraPermission', [
  'notAsked',
  'granted',
  'denied',
  'permanentlyDenied',
  'unavailable',
]);
export type CameraPermission = OneOf<typeof CameraPermission>;

export const CameraFrameFormat = enumeration('CameraFrameFormat', ['nv21']);
export type CameraFrameFormat = OneOf<typeof CameraFrameFormat>;
