import { afterEach, expect, test, vi } from 'vitest';

import { HeldClock } from './held-clock';
import { BrowserSynthesizer } from './speech-synthesizer';

afterEach(() => vi.unstubAllGlobals());

/** A browser that lists its voices late, as they all do. */
class Engine extends EventTarget {
  readonly spoken: SpeechSynthesisUtterance[] = [];
  pending = false;
  private voices: object[] = [];

  getVoices = () => this.voices;
  cancel = vi.fn<() => void>();
  speak = (utterance: SpeechSynthesisUtterance) => void this.spoken.push(utterance);

  list(...voices: readonly (readonly [lang: string, localService: boolean])[]): void {
    this.voices = voices.map(([lang, localService]) => ({ lang, localService }));
    this.dispatchEvent(new Event('voiceschanged'));
  }
}

function device() {
  // A real utterance takes only real voices.
  vi.stubGlobal(
    'SpeechSynthesisUtterance',
    class {
      constructor(readonly text: string) {}
    },
  );
  const [engine, clock] = [new Engine(), new HeldClock()];
  const voice = new BrowserSynthesizer(engine as unknown as SpeechSynthesis, clock);
  return { engine, clock, voice };
}

const never = () => new AbortController().signal;

test('Japanese is read by a voice of the device', async () => {
  const { engine, voice } = device();
  const speech = voice.speak('水', 0.8, never());
  engine.list(['en-US', true], ['ja-JP', false], ['ja_JP', true]);
  await expect.poll(() => engine.spoken.length).toBe(1);
  const [utterance] = engine.spoken;
  expect(utterance).toMatchObject({ text: '水', rate: 0.8, voice: { lang: 'ja_JP' } });
  utterance?.onend?.({} as SpeechSynthesisEvent);
  expect(await speech).toBe(true);
});

test('a device that reads only other languages says so', async () => {
  const { engine, voice } = device();
  engine.list(['en-US', true], ['jav-ID', true]);
  expect(await voice.speak('水', 1, never())).toBe(false);
  expect(engine.spoken).toEqual([]);
});

test('a text that an engine without voices holds for ever counts as not read', async () => {
  const { engine, clock, voice } = device();
  engine.pending = true;
  const speech = voice.speak('水', 1, never());
  await clock.pass(2000);
  expect(await speech).toBe(false);
  expect(engine.cancel).toHaveBeenCalledOnce(); // else it would be heard when a voice comes
});

test('what is stopped before it begins is never heard, and an end that is not told is not awaited', async () => {
  const { engine, clock, voice } = device();
  const stopped = new AbortController();
  const [first, second] = [voice.speak('水', 1, stopped.signal), voice.speak('火', 1, never())];
  stopped.abort();
  await clock.pass(60_000);
  expect(await first).toBe(true);
  expect(engine.spoken.map(({ text }) => text)).toEqual(['火']);
  await clock.pass(60_000);
  expect(await second).toBe(true);
});
