import { SfxName } from '../models/senses';
import { audioFocusMonitorProvider } from '../platform/audio-focus';
import { clockProvider, deviceClock } from '../platform/clock';
import { appLog } from '../platform/log';
import { preferences } from '../preferences/definitions';
import { preferencesProvider, preferenceValueOf } from '../preferences/preferences';
import type { Duration } from '../records/time';
import { provider } from '../state/provider';
import { sampleRate, samplesOf } from './wooden-sounds';

/** Between the cues of one event (s). */
const spacing = 0.25;

/**
 * How long the loudspeaker stays on for the next cue: it wakes the processor hundreds of times a second,
 * also in silence.
 */
const stay: Duration = 5000;

/** Short sounds for what happens in a session. A device that cannot play them stays silent. */
export class SoundCues {
  private context: AudioContext | null = null;
  private readonly buffers = new Map<SfxName, AudioBuffer>();
  private readonly pending = new Set<AudioBufferSourceNode>();
  private stopWaiting = () => {};

  /** The volume goes from 0 to 1. */
  constructor(
    private readonly volume: () => number,
    private readonly clock = deviceClock,
  ) {}

  playCues(cues: readonly SfxName[]): void {
    const volume = this.volume();
    // Before the first touch the browser holds sounds back, and would play them all at once later.
    if (volume === 0 || cues.length === 0 || !navigator.userActivation.hasBeenActive) return;
    try {
      this.schedule(cues, volume);
    } catch (error) {
      appLog.info('Could not play a cue', error);
    }
  }

  /** Also those that have not begun. */
  stop(): void {
    for (const source of this.pending) source.stop();
    this.rest();
  }

  /** Makes the sounds while nobody waits for them. Returns the way to leave it. */
  warmUp(): () => void {
    // Safari never says when it is idle. There each is made when it is first wanted.
    if (typeof requestIdleCallback === 'undefined') return () => {};
    const waiting = SfxName.members.map((cue) => requestIdleCallback(() => this.bufferOf(cue)));
    return () => waiting.forEach((one) => cancelIdleCallback(one));
  }

  private schedule(cues: readonly SfxName[], volume: number): void {
    const context = (this.context ??= new AudioContext());
    this.stopWaiting();
    context.resume().catch(() => {});
    const gain = new GainNode(context, { gain: volume ** 2 }); // as loudness is heard
    gain.connect(context.destination);
    const buffers = cues.map((cue) => this.bufferOf(cue));
    const begin = context.currentTime;
    for (const [index, buffer] of buffers.entries()) {
      const source = new AudioBufferSourceNode(context, { buffer });
      source.connect(gain);
      source.onended = () => this.ended(source);
      this.pending.add(source);
      source.start(begin + index * spacing);
    }
  }

  private ended(source: AudioBufferSourceNode): void {
    this.pending.delete(source);
    if (this.pending.size > 0) return;
    this.stopWaiting();
    this.stopWaiting = this.clock.after(stay, () => this.rest());
  }

  private rest(): void {
    this.context?.suspend().catch(() => {});
  }

  private bufferOf(cue: SfxName): AudioBuffer {
    const known = this.buffers.get(cue);
    if (known) return known;
    const samples = samplesOf(cue);
    const buffer = new AudioBuffer({ length: samples.length, sampleRate });
    buffer.copyToChannel(samples, 0);
    this.buffers.set(cue, buffer);
    return buffer;
  }
}

export const soundCuesProvider = provider('soundCuesProvider', (ref) => {
  const volume = () => {
    const chosen = ref.read(preferencesProvider);
    const isOn = preferenceValueOf(chosen, preferences.sfxEnabled);
    return isOn ? preferenceValueOf(chosen, preferences.sfxVolume) / 100 : 0;
  };
  const cues = new SoundCues(volume, ref.watch(clockProvider));
  ref.listen(audioFocusMonitorProvider, (state) => state === 'lost' && cues.stop());
  ref.onDispose(cues.warmUp());
  ref.onDispose(() => cues.stop());
  return cues;
});
