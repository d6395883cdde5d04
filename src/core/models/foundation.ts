/*
 * Names what the app shares with the device it runs on: sound, touch, notifications, incoming
 * text, and how capable the device is. The types are derived from the lists, so a name outside
 * them does not compile.
 */
import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

/**
 * Three states and not two, since a ducked sound goes on more quietly while a lost focus means
 * another application has the sound.
 */
export const AudioFocusState = enumeration('AudioFocusState', ['held', 'ducked', 'lost']);
export type AudioFocusState = OneOf<typeof AudioFocusState>;

/**
 * These are names of occasions and not of files, so the sound behind one can change without
 * touching its callers.
 */
export const SfxName = enumeration('SfxName', ['correct', 'wrong', 'streak', 'collect', 'unlock']);
export type SfxName = OneOf<typeof SfxName>;

/** Where a loaded client configuration came from. */
export const ClientConfigSource = enumeration('ClientConfigSource', ['network', 'fallback']);
export type ClientConfigSource = OneOf<typeof ClientConfigSource>;

export const DeviceClass = enumeration('DeviceClass', ['low', 'standard', 'high']);
export type DeviceClass = OneOf<typeof DeviceClass>;

/**
 * 'selection' is a kind of its own; the other three rise in strength.
 */
export const HapticCue = enumeration('HapticCue', ['selection', 'light', 'medium', 'heavy']);
export type HapticCue = OneOf<typeof HapticCue>;

/** How text from another application arrived. */
export const IncomingTextSource = enumeration('IncomingTextSource', ['share', 'selection']);
export type IncomingTextSource = OneOf<typeof IncomingTextSource>;

/** How a phone sorts notifications: learners can silence each channel by itself. */
export const PushChannel = enumeration('PushChannel', {
  study: 'study_reminders',
  social: 'social',
  classroom: 'classroom',
  competitive: 'competitive',
  system: 'system',
});
/**
 * In code a channel goes by its member name. For 'study' that differs from the text
 * 'study_reminders'; the other four read the same in both.
 */
export type PushChannel = OneOf<typeof PushChannel>;
