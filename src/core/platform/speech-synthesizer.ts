import type { Duration } from '../records/time';
import { provider } from '../state/provider';
import { clockProvider, type Clock } from './clock';

/** The device's own voice. */
export interface SpeechSynthesizer {
  /** Ends with the text, or when it is stopped. False where nothing can read Japanese. */
  speak(text: string, rate: number, stopped: AbortSignal): Promise<boolean>;
}

/** For a browser without a voice. */
const mute: SpeechSynthesizer = { speak: () => Promise.resolve(false) };

/** How long a browser may take to list its voices (ms). */
const longestListing = 1000;

/** Some engines never say that they have come to the end. */
export const longestSpeech = (text: string, rate: number): Duration =>
  5000 + (text.length * 500) / rate;

/** Errors that do not mean that a voice is missing. */
const harmless = new Set(['interrupted', 'canceled', 'not-allowed']);

export class BrowserSynthesizer implements SpeechSynthesizer {
  private readonly ready: Promise<void>;

  constructor(
    private readonly engine: SpeechSynthesis,
    private readonly clock: Clock,
  ) {
    this.ready = new Promise((resolve) => {
      if (engine.getVoices().length > 0) return resolve();
      engine.addEventListener('voiceschanged', () => resolve(), { once: true });
      clock.after(longestListing, resolve);
    });
  }

  async speak(text: string, rate: number, stopped: AbortSignal): Promise<boolean> {
    await this.ready;
    if (stopped.aborted) return true;
    const voices = this.engine.getVoices();
    const voice = japaneseVoice(voices);
    if (!voice && voices.length > 0) return false;
    const utterance = new SpeechSynthesisUtterance(text);
    return this.utter(Object.assign(utterance, { lang: 'ja-JP', voice, rate }), stopped);
  }

  private utter(utterance: SpeechSynthesisUtterance, stopped: AbortSignal): Promise<boolean> {
    return new Promise((resolve) => {
      const longest = longestSpeech(utterance.text, utterance.rate);
      const stopWaiting = this.clock.after(longest, () => resolve(true));
      // Without any voice some engines hold the text, should one come, and tell nobody.
      const stopLooking = this.clock.after(longestListing, () => {
        if (!utterance.voice && this.engine.pending) giveUp(false);
      });
      const end = (isSpoken: boolean) => {
        stopWaiting();
        stopLooking();
        resolve(isSpoken);
      };
      const giveUp = (isSpoken: boolean) => {
        this.engine.cancel();
        end(isSpoken);
      };
      utterance.onend = () => end(true);
      utterance.onerror = ({ error }) => end(harmless.has(error));
      stopped.onabort = () => giveUp(true);
      this.engine.speak(utterance);
    });
  }
}

/** One on the device also speaks without a connection, and tells nobody what it reads. */
function japaneseVoice(voices: readonly SpeechSynthesisVoice[]): SpeechSynthesisVoice | null {
  const japanese = voices.filter(({ lang }) => /^ja\b/i.test(lang.replace('_', '-')));
  return japanese.find(({ localService }) => localService) ?? japanese[0] ?? null;
}

export const speechSynthesizerProvider = provider<SpeechSynthesizer>('speechSynthesizer', (ref) =>
  'speechSynthesis' in globalThis
    ? new BrowserSynthesizer(speechSynthesis, ref.read(clockProvider))
    : mute,
);
