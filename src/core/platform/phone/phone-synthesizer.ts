import type { Clock } from '../clock';
import { longestSpeech, type SpeechSynthesizer } from '../speech-synthesizer';
import type { Phone, PhoneEvents } from './phone';

/** The phone's own voice: a web view has none. */
export class PhoneSynthesizer implements SpeechSynthesizer {
  private count = 0;
  private ended: (id: string, isSpoken: boolean) => void = () => {};

  constructor(
    private readonly phone: Phone,
    events: PhoneEvents,
    private readonly clock: Clock,
  ) {
    events.listen('spoken', (id) => this.ended(id, true));
    events.listen('unspeakable', (id) => this.ended(id, false));
  }

  speak(text: string, rate: number, stopped: AbortSignal): Promise<boolean> {
    const spokenId = String((this.count += 1));
    return new Promise((resolve) => {
      const stopWaiting = this.clock.after(longestSpeech(text, rate), () => resolve(true));
      const end = (isSpoken: boolean) => {
        stopWaiting();
        resolve(isSpoken);
      };
      this.ended = (id, isSpoken) => id === spokenId && end(isSpoken);
      stopped.onabort = () => {
        this.phone.stopSpeaking();
        end(true);
      };
      this.phone.speak(spokenId, text, rate);
    });
  }
}
