import { beforeAll, expect, test } from 'vitest';

import { dictionary } from '../../../server/content/dictionary';
import { openScreen } from '../../app/open-screen';
import { localeControllerProvider } from '../../core/account/locale';
import { TestLearner } from '../../core/account/test-learner';

let cat: number | undefined;
let go: number | undefined;
beforeAll(async () => {
  // Takes real time, while the learner's clock is held.
  go = (await dictionary()).words.find(({ writing }) => writing === '行く')?.id;
  cat = (await dictionary()).words.find(({ writing }) => writing === '猫')?.id;
});

test('a sentence with the word is translated into the language of the learner', async () => {
  const learner = await TestLearner.begin();
  const screen = await openScreen(learner, `/dictionary/${cat}`);
  await screen.see('There is a black cat in the street.');
  learner.container.control(localeControllerProvider).setUiLocale('id');
  await screen.see('Ada kucing hitam di jalan.');
  expect(screen.text).not.toContain('black cat');
});

test('a kanji shows only the readings that it has, and can be written from there', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/dictionary/kanji/曜');
  expect(screen.text).toMatch(/18 strokes .*On'yomi ヨウ Radicals 日 Practice writing/);
  await screen.press('Practice writing');
  expect(screen.location).toBe(`/draw/practice?chars=${encodeURIComponent('曜')}`);
});

test('who hears the page learns what a search has found', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/dictionary');
  const field = screen.names('searchbox')[0] ?? '';
  await screen.fill(field, 'taberu');
  await screen.see('1 word found');
  await screen.fill(field, 'qqqq');
  await screen.see('No matching words No matching words'); // once heard, once read
});

test('who has no Japanese keyboard finds a word with the keys of the page', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/dictionary');
  await screen.press('Show the kana keyboard');
  for (const key of ['ね', 'こ', 'と', 'Delete a character']) await screen.press(key);
  await screen.see(/猫 .*cat/);
  await screen.press('Katakana');
  await screen.press('ネ');
  expect(screen.value(/^Kanji, kana/)).toBe('ねこネ');
});

test('back leads from entry to entry as the learner came, and then to the search', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/dictionary');
  await screen.fill(/^Kanji, kana/, 'neko');
  await screen.press(/^Open 猫$/);
  await screen.press('猫舌');
  await screen.press(/^舌 tongue/);
  await screen.see('Words with 舌');
  await screen.back();
  await screen.see(/\(ねこじた\) Not in your collection/);
  await screen.back();
  await screen.see(/\(ねこ\) Not in your collection/);
  await screen.back();
  expect(screen.value(/^Kanji, kana/)).toBe('neko');
});

test('a word with many sentences has them on pages', async () => {
  const learner = await TestLearner.begin();
  const screen = await openScreen(learner, `/dictionary/${cat}`);
  expect(screen.names('button')).not.toContain('Next');
  await screen.visit(`/dictionary/${go}`);
  await screen.see('明日、京都へ行きます。');
  await screen.press('Next');
  await screen.see('2 / 2');
  expect(screen.text).not.toContain('明日、京都へ行きます。');
  await screen.press('Previous');
  await screen.see('明日、京都へ行きます。');
  learner.container.control(localeControllerProvider).setUiLocale('id');
  await screen.press('Lanjut');
  const names = screen.names('button');
  expect(names, 'no two buttons with one name').toEqual([...new Set(names)]);
});

test('what was found can be looked for again, until that is forgotten', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/dictionary');
  const field = /^Kanji, kana/;
  await screen.fill(field, 'neko');
  await screen.press('Open 猫');
  await screen.back();
  await screen.fill(field, '');
  await screen.press('neko');
  expect(screen.value(field)).toBe('neko');
  await screen.see('cat');
  await screen.fill(field, 'n');
  await screen.see('Type two letters or one Japanese character');
  await screen.fill(field, 'qqqq');
  await screen.see('No matching words');
  await screen.fill(field, '');
  await screen.press('Clear history');
  expect(screen.names('button')).not.toContain('neko');
});

test('a word is collected from its page', async () => {
  const learner = await TestLearner.signedIn();
  const screen = await openScreen(learner, `/dictionary/${cat}`);
  await screen.press('Add to collection');
  await screen.see(/In your collection, \d\/\d meanings unlocked/);
  expect(screen.text).not.toContain('Not in your collection yet');
});

test('a guest who would collect a word is told why they come to the sign-in', async () => {
  const screen = await openScreen(await TestLearner.begin(), `/dictionary/${cat}`);
  await screen.press('Add to collection');
  expect(screen.location).toBe('/auth/login');
  await screen.see('Sign in to add words to your collection.');
});

test('a word in a list is collected there, once, and its page knows it', async () => {
  const learner = await TestLearner.signedIn();
  const screen = await openScreen(learner, '/dictionary?q=猫背');
  await screen.press('Add to collection');
  await screen.see('1 word found');
  expect(screen.names('button')).not.toContain('Add to collection');
  const collected = screen.find('button', 'In your collection');
  expect(collected.getAttribute('aria-disabled')).toBe('true');
  expect(await learner.device.sent('/api/collection')).toHaveLength(1);
  await screen.press('Open 猫背');
  await screen.see(/In your collection, \d\/\d meanings unlocked/);
});

test('a search is narrowed to a level, and widened where that has nothing', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/dictionary');
  const field = /^Kanji, kana/;
  await screen.fill(field, '猫');
  await screen.see('(ねこ) cat N5');
  await screen.press('N1');
  await screen.gone('(ねこ) cat N5');
  await screen.see('(ねこぜ)');
  await screen.press('N4');
  await screen.see('No matching words');
  await screen.press('Search all levels');
  await screen.see('(ねこ) cat N5');
  await screen.press('Kanji: 猫');
  expect(screen.location).toBe(`/dictionary/kanji/${encodeURIComponent('猫')}`);
  await screen.press('Open 猫舌');
  await screen.see(/^Back N1 .*ねこじた/);
  await screen.back();
  await screen.back();
  await screen.fill(field, 'あ'.repeat(101));
  await screen.see('Search with 100 characters or fewer');
});

test('a word that is no longer taught stays readable, with the meanings that were earned', async () => {
  const word = {
    id: 7,
    expression: '外す',
    kana: 'はずす',
    altKana: ['ハズス'],
    senses: [
      { id: 1, glossTexts: ['to remove', 'to take off'], partOfSpeech: ['verb'] },
      { id: 2, glossTexts: ['to miss'] },
    ],
    related: [{ expression: '外' }],
    retiredAt: '2026-01-01T00:00:00Z',
  };
  const openWith = async (collection: object) => {
    const learner = await TestLearner.signedIn();
    const body = { ok: true, data: { word, collection } };
    await learner.device.tellServer('faults', { path: '/api/dictionary/', status: 200, body });
    return openScreen(learner, '/dictionary/7');
  };
  let screen = await openWith({ collected: true, unlockedSenseIds: [1] });
  await screen.see(/Archived .* In your collection, 1\/2 meanings unlocked/);
  await screen.see(
    /to remove to take off verb Opens as you study this word One more meaning to unlock Related 外/,
  );
  await screen.see(/Kana readings ハズス Example sentences No example sentences/);
  expect(screen.text).not.toMatch(/to miss|Kanji forms|Kanji in this word/);
  screen = await openWith({ suspended: true });
  await screen.see('This card is paused.');
  expect(screen.text).toContain('to miss');
  expect(screen.find('button', 'Add to collection')).toHaveProperty('disabled', true);
});

test('a long list goes on, and a search without a connection begins behind the tunnel', async () => {
  const learner = await TestLearner.begin();
  const screen = await openScreen(learner, '/dictionary?q=人');
  await screen.see('More than 20 words found');
  await screen.press('Load more');
  await screen.see(/More than 40 words found/);
  learner.goTo('none');
  await screen.fill(/^Kanji, kana/, '猫');
  await screen.see("You're offline");
  learner.goTo('wifi');
  await screen.press('Try again');
  await screen.see('(ねこ) cat');
});
