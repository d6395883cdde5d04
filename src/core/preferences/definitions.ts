/*
 * Holds the table of preferences, each with its name, its place on the device, its default and,
 * where it has one, its name on the account. Most entries come from the builders for choices,
 * switches and ranges; those whose values need a reading of their own are written out as objects.
 * The lists at the end are derived from the table, so a new entry reaches them by itself.
 * `keepAgreedChoices` walks the synced ones, using `accountKey` to find a value in the account's
 * answer and `storageKey` to compare it with the device.
 */
import { ContrastPreference, CopyDensity, MotionPreference, PaletteScheme } from '../models/design';
import { FuriganaPreference } from '../models/lesson';
import { MascotIntensity } from '../models/mascot';
import { colorPresetByName, defaultPalette } from '../models/palettes';
import {
  GrammarInputMode,
  PrefetchPolicy,
  ReadingDisplayMode,
  ReadingTextSize,
  ThemeChoice,
} from '../models/settings';
import { customPalettePreference } from './custom-palette';
import {
  boolPreference,
  choicePreference,
  rangedIntPreference,
  type Preference,
} from './preference';

/**
 * The account knows only high contrast or not, while the device stores a named choice, so the two
 * sides need different encodings.
 */
const contrast: Preference<ContrastPreference> = {
  name: 'contrast',
  storageKey: 'velunkora_contrast',
  defaultValue: 'system',
  accountKey: 'highContrast',
  // Reads both forms: the account's true is 'high' and its false 'system'. A text of 'normal' also
  // counts as 'system', and other values are left to `fromWire`.
  decode: (value) => {
    if (typeof value === 'boolean') return value ? 'high' : 'system';
    return value === 'normal' ? 'system' : ContrastPreference.fromWire(value);
  },
  encode: (choice) => choice,
  // This loses detail: each choice but 'high' goes out as false, and false is read back as
  // 'system'.
  accountEncode: (choice) => choice === 'high',
};

const colorPreset: Preference<string> = {
  name: 'colorPreset',
  storageKey: 'velunkora_color_theme',
  defaultValue: defaultPalette.id,
  accountKey: 'colorTheme',
  // What results is the id of the preset that was found, not the text that came in. A name that
  // finds none gives null, which `keepAgreedChoices` passes over.
  decode: (value) => (typeof value === 'string' ? (colorPresetByName(value)?.id ?? null) : null),
  encode: (id) => id,
};

const mascot: Preference<string> = {
  name: 'mascot',
  storageKey: 'velunkora_preferred_mascot',
  defaultValue: 'karasu',
  accountKey: 'preferredMascot',
  // Checked only for being a text that is not blank, not against a list of mascots. It is handed
  // on untrimmed, so ' karasu ' keeps its spaces.
  decode: (value) => (typeof value === 'string' && value.trim() !== '' ? value : null),
  encode: (id) => id,
};

/** Everything that a learner can choose, in the order in which it is reconciled and saved. */
export const preferences = {
  copyDensity: choicePreference(
    'copyDensity',
    'velunkora_copy_density',
    'standard',
    CopyDensity,
    'copyDensity',
  ),
  contrast,
  furigana: choicePreference(
    'furigana',
    'velunkora_furigana',
    'always',
    FuriganaPreference,
    'furiganaMode',
  ),
  colorScheme: choicePreference(
    'colorScheme',
    'velunkora_color_scheme',
    'trio',
    PaletteScheme,
    'colorScheme',
  ),
  colorPreset,
  customPalette: customPalettePreference,
  theme: choicePreference('theme', 'velunkora_theme', 'system', ThemeChoice, 'theme'),
  celebrations: boolPreference(
    'celebrations',
    'velunkora_celebrations',
    true,
    'celebrationsEnabled',
  ),
  motion: choicePreference(
    'motion',
    'velunkora_motion',
    'system',
    MotionPreference,
    'motionPreference',
  ),
  mascot,
  mascotEnabled: boolPreference('mascotEnabled', 'velunkora_mascot_enabled', true, 'mascotEnabled'),
  mascotIntensity: choicePreference(
    'mascotIntensity',
    'velunkora_mascot_intensity',
    'hype',
    MascotIntensity,
    'mascotIntensity',
  ),
  mascotMemes: boolPreference('mascotMemes', 'velunkora_mascot_memes', true, 'mascotMemesEnabled'),
  sfxEnabled: boolPreference('sfxEnabled', 'velunkora_sfx', true, 'sfxEnabled'),
  sfxVolume: rangedIntPreference('sfxVolume', 'velunkora_sfx_volume', 'sfxVolume', 0, 100),
  audioAutoplay: boolPreference('audioAutoplay', 'velunkora_audio_autoplay', true, 'audioAutoplay'),
  ttsRate: rangedIntPreference('ttsRate', 'velunkora_tts_rate', 'ttsRate', 50, 150),
  audioRecall: boolPreference(
    'audioRecall',
    'velunkora_audio_recall_mode',
    false,
    'audioRecallMode',
  ),
  readingDisplay: choicePreference(
    'readingDisplay',
    'velunkora_reading_display_mode',
    'furigana',
    ReadingDisplayMode,
    'readingDisplayMode',
  ),
  grammarInput: choicePreference(
    'grammarInput',
    'velunkora_grammar_input_mode',
    'choose',
    GrammarInputMode,
    'grammarInputMode',
  ),
  readingTextSize: choicePreference(
    'readingTextSize',
    'velunkora_reading_text_size',
    'medium',
    ReadingTextSize,
  ),
  syncOverCellular: choicePreference(
    'syncOverCellular',
    'velunkora_sync_over_cellular',
    'wifiOnly',
    PrefetchPolicy,
  ),
  dataSaver: boolPreference('dataSaver', 'velunkora_data_saver', false),
  hapticsEnabled: boolPreference('hapticsEnabled', 'velunkora_haptics_enabled', true),
  keepScreenOnInSession: boolPreference('keepScreenOnInSession', 'velunkora_keep_screen_on', true),
  pushAskEarned: boolPreference('pushAskEarned', 'velunkora_push_ask_earned', false),
  pushPrimed: boolPreference('pushPrimed', 'velunkora_notification_prompt_shown', false),
} as const;

/**
 * `Object.values` follows the order in which the keys are written above, so moving an entry there
 * also moves it here and in `syncedPreferences`.
 */
export const allPreferences: readonly Preference<unknown>[] = Object.values(preferences);

/**
 * With the null ruled out by the filter below, `accountKey` can index the account's answer
 * directly, as in `told[of.accountKey]`.
 */
type SyncedPreference = Preference<unknown> & { readonly accountKey: string };

/** Those that are kept on the account as well. */
export const syncedPreferences = allPreferences.filter(
  (one): one is SyncedPreference => one.accountKey !== null,
);
