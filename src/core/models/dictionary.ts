import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

/** Whether the text typed into the dictionary search can be searched. */
export const QueryKind = enumeration('QueryKind', ['empty', 'tooShort', 'ready', 'tooLong']);
export type QueryKind = OneOf<typeof QueryKind>;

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

export const CollectionSort = enumeration('CollectionSort', ['recent', 'due', 'level', 'mastered']);
export type CollectionSort = OneOf<typeof CollectionSort>;

export const CollectionFlag = enumeration('CollectionFlag', ['leech', 'suspended', 'buried']);
export type CollectionFlag = OneOf<typeof CollectionFlag>;

export const CardAction = enumeration('CardAction', ['remove', 'reset', 'resume']);
export type CardAction = OneOf<typeof CardAction>;

/** Why collecting a word was refused. */
export const CollectRefusal = enumeration('CollectRefusal', ['archived', 'other']);
export type CollectRefusal = OneOf<typeof CollectRefusal>;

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

export const OcrStage = enumeration('OcrStage', [
  'permissionNotAsked',
  'permissionDenied',
  'permissionBlocked',
  'noCamera',
  'unsupported',
  'modelMissing',
  'modelPreparing',
  'modelFailed',
  'cameraFailed',
  'live',
  'checking',
  'analysing',
  'frozen',
  'frozenEmpty',
  'frozenNoJapanese',
]);
export type OcrStage = OneOf<typeof OcrStage>;
