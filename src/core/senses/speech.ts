import type { AudioFocusState } from '../models/senses';
import { audioFocusMonitorProvider } from '../platform/audio-focus';
import { appLog } from '../platform/log';
import { speechSynthesizerProvider, type SpeechSynthesizer } from '../platform/speech-synthesizer';
import { preferences } from '../preferences/definitions';
import { preferencesProvider, preferenceValueOf } from '../preferences/preferences';
import { provider } from '../state/provider';
import { hiraganaToKatakana } from '../text/kana';
import { PronunciationPlayer } from './pronunciation-player';

/** `unavailable`: the device has no voice for it, and the learner should be told. */
export type SpeechOutcome = 'spoken' | 'stopped' | 'unavailable';

/** Volumes while nothing else is heard, and while another sound is in front. */
const volumes = { held: 1, ducked: 0.35 };

/** Voices take these for particles and say wa and e. In katakana they are ha and he. */
const loneParticle = /^[はへ]$/;

/** Speaks Japanese, one text at a time: a new one stops the old one. Nothing here ever fails. */
export class AudioDucker {
  private current: AbortController | null = null;

  constructor(
    private readonly voice: SpeechSynthesizer,
    private readonly player: Pick<PronunciationPlayer, 'play' | 'volume'>,
    /** 1 is the usual speed. */
    private readonly rate: () => number,
  ) {}

  speak(text: string): Promise<SpeechOutcome> {
    const spoken = text.replace(loneParticle, hiraganaToKatakana);
    return this.outcomeOf((stopped) => this.voice.speak(spoken, this.rate(), stopped));
  }

  playClip(source: string): Promise<SpeechOutcome> {
    return this.outcomeOf((stopped) => this.player.play(source, this.rate(), stopped));
  }

  stopSpeech(): void {
    this.current?.abort();
    this.current = null;
  }

  onFocusChange(state: AudioFocusState): void {
    if (state === 'lost') this.stopSpeech();
    else this.player.volume = volumes[state];
  }

  private async outcomeOf(
    sound: (stopped: AbortSignal) => Promise<boolean>,
  ): Promise<SpeechOutcome> {
    this.stopSpeech();
    const { signal } = (this.current = new AbortController());
    const isHeard = await sound(signal).catch((error: unknown) => {
      appLog.info('Could not speak', error);
      return false;
    });
    if (signal.aborted) return 'stopped';
    return isHeard ? 'spoken' : 'unavailable';
  }
}

export const audioDuckerProvider = provider('audioDuckerProvider', (ref) => {
  const rate = () => preferenceValueOf(ref.read(preferencesProvider), preferences.ttsRate) / 100;
  const ducker = new AudioDucker(
    ref.read(speechSynthesizerProvider),
    new PronunciationPlayer(),
    rate,
  );
  ref.listen(audioFocusMonitorProvider, (state) => ducker.onFocusChange(state));
  ref.onDispose(() => ducker.stopSpeech());
  return ducker;
});
