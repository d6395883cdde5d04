import { expect, onTestFinished, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';

import { HeldClock } from '../platform/held-clock';
import { SoundCues } from './sound-cues';

test('cues wait for the first touch, follow each other, and can be switched off', async () => {
  const start = vi.spyOn(AudioBufferSourceNode.prototype, 'start');
  const times = () => start.mock.calls.map(([time = 0]) => time);
  let volume = 1;
  const sounds = new SoundCues(() => volume);
  const button = document.body.appendChild(document.createElement('button'));
  button.onclick = () => sounds.playCues(['correct', 'streak']);
  if (!navigator.userActivation.hasBeenActive) button.click();
  expect(times()).toEqual([]);
  await userEvent.click(button);
  const [first = 0, second = 0] = times();
  expect(second - first).toBeCloseTo(0.25);
  sounds.stop();
  volume = 0;
  await userEvent.click(button);
  expect(times()).toHaveLength(2);
});

test('the loudspeaker rests when nothing was heard for a while, and is on for the next cue', async () => {
  const start = vi.spyOn(AudioBufferSourceNode.prototype, 'start');
  const clock = new HeldClock();
  const sounds = new SoundCues(() => 1, clock);
  const button = document.body.appendChild(document.createElement('button'));
  button.onclick = () => sounds.playCues(['correct']);
  const state = () => (start.mock.contexts.at(-1) as AudioBufferSourceNode).context.state;
  const stateLater = () => clock.pass(5000).then(state);
  await userEvent.click(button);
  await expect.poll(stateLater).toBe('suspended');
  await userEvent.click(button);
  await expect.poll(state).toBe('running');
  await expect.poll(stateLater).toBe('suspended');
});

test('an engine that never says when it is idle has them too', () => {
  vi.stubGlobal('requestIdleCallback', undefined);
  onTestFinished(() => void vi.unstubAllGlobals());
  expect(() => new SoundCues(() => 1).warmUp()()).not.toThrow();
});
