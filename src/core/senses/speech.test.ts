import { expect, test } from 'vitest';

import { SfxName } from '../models/senses';
import { AudioDucker } from './speech';
import { sampleRate, samplesOf } from './wooden-sounds';

interface Sound {
  readonly text: string;
  readonly rate: number;
  readonly end: (isHeard: boolean) => void;
}

function speaker() {
  const sounds: Sound[] = [];
  const play = (text: string, rate: number, stopped: AbortSignal) =>
    new Promise<boolean>((end) => {
      stopped.onabort = () => end(true);
      sounds.push({ text, rate, end });
    });
  const player = { play, volume: 1 };
  return { sounds, player, ducker: new AudioDucker({ speak: play }, player, () => 1.2) };
}

test('a new text stops the old one, and each says how it ended', async () => {
  const { ducker, sounds } = speaker();
  const first = ducker.speak('は');
  const second = ducker.playClip('clip.mp3');
  expect(await first).toBe('stopped');
  sounds[1]?.end(true);
  expect(await second).toBe('spoken');
  const third = ducker.speak('水');
  sounds[2]?.end(false);
  expect(await third).toBe('unavailable');
  expect(sounds.map(({ text, rate }) => [text, rate])).toEqual([
    ['ハ', 1.2],
    ['clip.mp3', 1.2],
    ['水', 1.2],
  ]);
});

test('speech is softer behind another sound, and ends when the application is put aside', async () => {
  const { ducker, player } = speaker();
  const speech = ducker.speak('水');
  ducker.onFocusChange('ducked');
  expect(player.volume).toBe(0.35);
  ducker.onFocusChange('held');
  expect(player.volume).toBe(1);
  ducker.onFocusChange('lost');
  expect(await speech).toBe('stopped');
});

test.each(SfxName.members)(
  'the sound %s is short, begins and ends in silence, and is not harsh',
  (cue) => {
    const samples = samplesOf(cue);
    const loudnessIn = (from: number, to: number) => {
      const part = samples.slice(from * sampleRate, to * sampleRate);
      return Math.sqrt(part.reduce((sum, one) => sum + one ** 2, 0) / part.length);
    };
    const length = samples.length / sampleRate;
    expect(length).toBeLessThan(2);
    expect(samples.every((one) => Math.abs(one) <= 0.5)).toBe(true);
    expect(loudnessIn(0, 0.1)).toBeGreaterThan(0.05);
    expect([samples[0], loudnessIn(length - 0.02, length)]).toEqual([0, expect.closeTo(0, 2)]);
    // A click is a leap from one sample to the next.
    const leaps = samples.slice(1).map((one, index) => Math.abs(one - (samples[index] ?? 0)));
    expect(Math.max(...leaps)).toBeLessThan(0.25);
  },
);
