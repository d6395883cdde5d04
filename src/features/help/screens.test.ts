import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { TestLearner } from '../../core/account/test-learner';

test('a word with a slip leads to an article, and what the reader thinks of it arrives', async () => {
  const reader = await TestLearner.begin();
  const screen = await openScreen(reader, '/help');
  await screen.press('Search');
  await screen.fill('Search the guide', 'flascard');
  await screen.press(/^Flashcards and spaced repetition/);
  await screen.see('1 min read Flashcards bring a word back');
  await screen.press('Not really');
  expect(screen.names('button')).not.toContain('Yes');
  expect(await reader.device.sent('/api/help/stat')).toEqual([
    { articleId: 'flashcards-srs', kind: 'view' },
    { articleId: 'flashcards-srs', kind: 'helpful-no' },
  ]);
  await screen.press('Next: The practice hub');
  await screen.press('Practice tools');
  expect(screen.location).toBe('/help/practice');
});

test('the glossary is narrowed by what a term is called or means', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/help/glossary');
  await screen.fill('Filter terms', ' Kanji ');
  expect(screen.text).toContain('2 terms');
  await screen.press('Read more', { beside: 'Furigana' });
  await screen.see('min read');
});

test('a topic leads to its articles, and an article back to its topic', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/help');
  await screen.press(/^Juku classes 8 articles/);
  await screen.press(/^Your one class/);
  await screen.see('min read');
  await screen.press('Juku classes');
  expect(screen.names('button').slice(1)).toHaveLength(8);
});

test.each([
  ["What's new", 'What is new'],
  ['Usage manuals', 'Usage manuals'],
  ['Glossary', 'Glossary'],
  ['FAQ', 'FAQ'],
  ['Your first ten minutes', 'Your first ten minutes'],
])('from the help "%s" leads to "%s", and back', async (entry, title) => {
  const screen = await openScreen(await TestLearner.begin(), '/help');
  await screen.press(new RegExp(`^${entry}`));
  expect(screen.names('heading')[0]).toMatch(new RegExp(`^${title}`));
  await screen.press(/^(Back to help|Help)$/);
  expect(screen.location).toBe('/help');
});

test('who looks for what is not there is led to the topics, by search and by address', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/help/nowhere');
  await screen.see('Page not found');
  await screen.press('Search');
  expect(screen.text).not.toContain('No results');
  await screen.fill(screen.names('searchbox')[0] ?? '', 'qqqq');
  await screen.see('No results for "qqqq". Try another word.');
  await screen.press(/^Juku classes/);
  expect(screen.location).toBe('/help/juku');
  await screen.visit('/help/juku/nothing');
  await screen.press(/^Account and settings/);
  expect(screen.location).toBe('/help/account');
  await screen.visit('/help/juku/nothing');
  await screen.press('Back to Help');
  expect(screen.location).toBe('/help');
});

test.each([
  ['Getting started', /^Getting started/],
  ['The learning path', /^The learning path/],
  ['The home dashboard', /^The home dashboard/],
  ['Previous: Install the Android app', /^Install the Android app/],
  ['Next: The home dashboard', /^The home dashboard/],
])('"%s" leads on from the first article', async (name, title) => {
  const start = '/help/getting-started/first-ten-minutes';
  const screen = await openScreen(await TestLearner.begin(), start);
  await screen.press(name);
  expect(screen.names('heading')[0]).toMatch(title);
});

test('who still has questions looks them up, and learns what is new and what comes', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/help/faq');
  await screen.press('Open the glossary');
  const [field = ''] = screen.names('searchbox');
  await screen.fill(field, 'furigana');
  await screen.see(/1 term Japanese and the dictionary Furigana .* Read more$/);
  await screen.fill(field, 'qqqq');
  await screen.see(/No terms No terms match "qqqq"\./);
  await screen.visit('/roadmap');
  await screen.press('See everything that changed');
  expect(screen.location).toBe('/help/whats-new');
  await screen.back();
  await screen.press('Send a request');
  expect(screen.location).toBe('/feedback');
});

test.each([
  ['Privacy Policy', '/legal/privacy'],
  ['Terms of Service', '/legal/terms'],
  ['Refund Policy', '/legal/refund'],
  ['Open-source licenses', '/about/licences'],
  [/Where Velunkora goes next$/, '/roadmap'],
])('"%s" stands on the page about the application', async (name, place) => {
  const screen = await openScreen(await TestLearner.begin(), '/about');
  await screen.press(name);
  expect(screen.location).toBe(place);
  await screen.press(/^(Back|About Velunkora)$/);
  expect(screen.location).toBe('/about');
});

test('an article leads to the thing that it explains', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/help/learning/learning-kana');
  await screen.press(/^Try it now/);
  expect(screen.location).toBe('/kana');
});

test('the sections of a long document are listed above it, and in a sheet', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/legal/privacy');
  const sections = () => screen.names('button').filter((name) => name.startsWith('Section '));
  const all = sections();
  expect(all.length).toBeGreaterThan(5);
  await screen.press('Hide the list');
  expect(sections()).toEqual([]);
  await screen.press('Jump to a section');
  expect(sections()).toEqual(all);
  await screen.press(/^Section 2,/);
  const heading = screen.find('heading', all[1] ?? '');
  await expect.poll(() => document.activeElement).toBe(heading);
  await screen.press('Show every section'); // the sheet has closed
  await screen.press('Send feedback');
  expect(screen.location).toBe('/feedback');
});
