import { expect, it } from 'vitest';

import { guideSearchIndexFor } from './guide-index';
import { searchGuide } from './search-guide';

const found = (text: string, locale: 'en' | 'id' = 'en') =>
  searchGuide(guideSearchIndexFor(locale), text).map(({ id }) => id);

it('puts titles that begin with the word first', () => {
  const ids = found('kana');
  expect(ids.slice(0, 2).toSorted()).toEqual(['kana', 'kana-trainer']);
  expect(found(' KANA ')).toEqual(ids);
  expect(ids.length).toBeLessThanOrEqual(20);
});

it('finds only what holds every word', () => {
  expect(found('streak freeze')).toContain('xp-streaks-goal');
  expect(found('streak freeze')).not.toContain('friends');
  expect(found('streak zeppelin')).toEqual([]);
});

it.each([
  ['flashcrad', 'en', 'flashcards-srs'],
  ['tournment', 'en', 'tournaments'],
  ['pengaturran', 'id', 'settings-overview'],
  ['kemus', 'id', 'dictionary'],
  ['sensi', 'en', 'sensei'], // as in "sensible", which an article happens to say
  ['forgot pasword', 'en', 'signin'],
] as const)('forgives a slip: %s', (text, locale, id) => {
  expect(found(text, locale)).toContain(id);
});

it.each([
  ['lupa kata sandi', 'signin'],
  ['luring', 'install-android-app'],
  ['pengingat', 'settings-overview'],
  ['mode gelap', 'appearance'],
  ['tengah malam', 'xp-streaks-goal'],
])('knows the words of those who look for help: %s', (text, id) => {
  expect(found(text, 'id')).toContain(id);
});

it.each(['', '  \n', '?!', '((', '\\', '~'])('finds nothing for "%s"', (text) => {
  expect(found(text)).toEqual([]);
});
