import { expect, test, vi } from 'vitest';

import { HeldClock } from '../held-clock';
import { PhoneEvents, type Phone, type PhoneEventKind } from './phone';
import { PhoneSynthesizer } from './phone-synthesizer';

/** A phone that tells what the test lets it tell. */
function openPhone() {
  let waiting: [PhoneEventKind, string][] = [];
  const takeEvents = () => {
    const taken = JSON.stringify(waiting);
    waiting = [];
    return taken;
  };
  const tell = (kind: PhoneEventKind, text: string) => {
    waiting.push([kind, text]);
    globalThis.hearPhone?.();
  };
  return { tell, takeEvents };
}

test('what the phone tells before somebody listens is heard once, by who listens then', async () => {
  const phone = openPhone();
  globalThis.hearPhone = undefined;
  phone.tell('share', '猫'); // the page is not there yet
  const events = new PhoneEvents(phone);
  phone.tell('tapped', 'link=%2Fplay');
  phone.tell('share', '犬');
  expect(events.take('tapped')).toBe('link=%2Fplay');
  expect(events.take('tapped')).toBeNull();

  const heard: string[] = [];
  events.listen('share', () => expect.unreachable())(); // a page that went at once
  const stop = events.listen('share', (text) => heard.push(text));
  await expect.poll(() => heard).toEqual(['猫', '犬']);
  stop();
  phone.tell('share', '魚');
  expect(heard).toHaveLength(2);
  expect(events.take('share')).toBe('魚');
});

test('only the end of the text that is being spoken counts', async () => {
  const phone = openPhone();
  const ids: string[] = [];
  const stopSpeaking = vi.fn();
  const shell = { speak: (id: string) => ids.push(id), stopSpeaking } as unknown as Phone;
  const voice = new PhoneSynthesizer(shell, new PhoneEvents(phone), new HeldClock());
  const first = new AbortController();
  const stopped = voice.speak('猫', 1, first.signal);
  first.abort();
  expect(await stopped).toBe(true);
  expect(stopSpeaking).toHaveBeenCalledOnce();
  const second = voice.speak('犬', 1, new AbortController().signal);
  phone.tell('spoken', ids[0] ?? '');
  phone.tell('unspeakable', ids[1] ?? '');
  expect(await second).toBe(false);
});
