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
