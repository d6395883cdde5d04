/*
 * Checks which drafts `TypedTexts` gives up once more than forty are stored, and that one owner's
 * drafts do not show up for another or for a guest. The clock moves between writes because age is
 * judged by `updatedAt`.
 */
import { beforeEach, expect, test } from 'vitest';

import { TestDevice } from '../account/test-device';
import { TypedText } from '../models/typed-text';
import { Prefs } from '../platform/prefs';
import { TypedTexts } from './typed-texts';

let device: TestDevice;
beforeEach(() => {
  device = new TestDevice();
});

const drafts = (owner: string | null) =>
  new TypedTexts(new Prefs(device.storage).of(owner), device.clock, 'drafts');

test('the last forty drafts are kept, and only for their learner', async () => {
  const own = drafts('a');
  // One write more than there is room for: 'text 0' is the oldest and falls out, 'text 1' just
  // stays.
  for (let index = 0; index < 41; index++) {
    own.write(`text ${index}`, 'はい');
    await device.clock.pass(1);
  }
  expect([own.read('text 0').text, own.read('text 1').text]).toEqual(['', 'はい']);
  expect(drafts('b').read('text 1').text).toBe('');
  expect(drafts(null).read('text 1').text).toBe('');
});

test('a draft that nobody has checked does not make room for those that were', async () => {
  const own = drafts('a');
  own.write('unfinished', 'はい');
  // The unfinished draft is the oldest but holds one of the forty places. That leaves 39 for the
  // checked ones: 'text 2' to 'text 40'.
  for (let index = 0; index < 41; index++) {
    await device.clock.pass(1);
    own.save(`text ${index}`, new TypedText({ text: 'はい', lastText: 'はい', lastScore: 1 }));
  }
  expect([own.read('unfinished').text, own.read('text 1').text]).toEqual(['はい', '']);
});
