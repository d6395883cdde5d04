import { beforeEach, expect, test } from 'vitest';

import { seed } from '../../../server/shared/learners';
import { textDraft } from '../data/draft';
import { MemoryStorage } from '../platform/memory-storage';
import { ownPrefs, Prefs } from '../platform/prefs';
import { typedTexts } from '../practice/typed-texts';
import { accountIdOf } from './account';
import { keepApart } from './keep-apart';
import { sessionProvider } from './session';
import { budi, TestDevice, type TestWindow } from './test-device';

const letter = textDraft('letter')('to a friend');

let device: TestDevice;
let app: TestWindow;
beforeEach(async () => {
  device = new TestDevice();
  app = await device.open();
});

const written = () => app.container.read(letter).text;
const write = (text: string) => app.container.control(letter).write({ text });
const typed = (about = 'a text') => app.container.read(typedTexts('reading')).read(about).text;
const type = (text: string, about = 'a text') =>
  app.container.read(typedTexts('reading')).write(about, text);

test('each learner finds at the next sign-in what they had begun, whoever was here meanwhile', async () => {
  await app.signIn();
  write('from Dewi');
  type('dewi');
  await app.session.signOut();
  expect([written(), typed()]).toEqual(['', '']);
  write('from a guest');
  await app.signIn(budi);
  expect([written(), typed()]).toEqual(['', '']);
  write('from Budi');
  type('budi');
  await app.session.signOut();
  expect(written()).toBe('from a guest');
  await app.signIn();
  expect([written(), typed()]).toEqual(['from Dewi', 'dewi']);
});

test('what a guest has typed is there after the sign-in, and costs the learner nothing', async () => {
  await app.signIn();
  type('not finished');
  await app.session.signOut();
  type('of the guest');
  type('also of the guest', 'another text');
  await app.signIn();
  expect([typed(), typed('another text')]).toEqual(['not finished', 'also of the guest']);
  await app.session.signOut();
  expect([typed(), typed('another text')]).toEqual(['of the guest', '']);
});

test('a text that leaves while the device is full has the same id after a new start', async () => {
  await app.signIn();
  write('hello');
  type('こんにちは');
  const sealed = ({ container } = app) => [
    container.control(letter).seal().id,
    container.read(typedTexts('reading')).seal('a text', 'こんにちは'),
  ];
  device.storage.setItem = () => {
    throw new Error('full');
  };
  const sent = sealed();
  expect(sealed(await device.open())).toEqual(sent);
});

test('a controller of the last learner writes nothing into the drafts of the next', async () => {
  await app.signIn();
  const ofDewi = app.container.control(letter);
  await app.signIn(budi);
  ofDewi.write({ text: 'late' });
  expect([written(), app.container.read(ownPrefs).keys]).toEqual(['', []]);
});

test('what an earlier version kept in one place for all goes to who has written it', () => {
  const prefs = new Prefs(new MemoryStorage());
  const stored = {
    velunkora_home: { ownerId: 'dewi', data: 1 },
    velunkora_translate_drafts: { owner: 'budi', 'a:id': { text: 'x' } },
    velunkora_assessment_answers: { owner: 'budi', answers: { q: 1 } },
    'velunkora_draft letter to:dewi': { text: 'y' },
    'velunkora_draft letter to': { text: 'of a guest' },
  };
  for (const [key, value] of Object.entries(stored)) prefs.writeJson(key, value);
  prefs.write('velunkora_theme', 'dark');
  prefs.write('velunkora_haptics_enabled', 'off');
  for (let start = 1; start <= 2; start++) keepApart(prefs, 'dewi');
  expect(prefs.keys).toEqual(['velunkora_draft letter to', 'velunkora_haptics_enabled']);
  expect(prefs.of('dewi').keys.toSorted()).toEqual([
    'velunkora_draft letter to',
    'velunkora_home',
    'velunkora_theme',
  ]);
  expect(prefs.of('budi').keys.toSorted()).toEqual([
    'velunkora_draft assessment answers',
    'velunkora_translate_drafts',
  ]);
});

test('who is signed in stays so, with what they have chosen, when the device starts without a line', async () => {
  await app.signIn();
  const id = accountIdOf(app.container.read(sessionProvider));
  new Prefs(device.storage).of(id).write('velunkora_theme', 'dark');
  device.isOnline = false;
  app = await device.open();
  expect([app.who, app.container.read(ownPrefs).read('velunkora_theme')]).toEqual([
    seed.email,
    'dark',
  ]);
});
