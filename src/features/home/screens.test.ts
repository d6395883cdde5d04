import { expect, test } from 'vitest';

import { teacher } from '../../../server/shared/learners';
import { openScreen } from '../../app/open-screen';
import { budi, dewi, rina } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';

test('who hears the page is told where a press leads before how much waits there', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/');
  const buttons = screen.names('button').join('; ');
  expect(buttons).toMatch(/Flashcard Review ?, \d+ due;/);
  expect(buttons).toMatch(/Continue where you left off N5 \d+% Resume;/);
});

test('a first day of study is one day', async () => {
  const screen = await openScreen(await TestLearner.signedIn(budi), '/discovery');
  await screen.fill(/^e\.g\./, 'taberu');
  await screen.press('Search a Japanese word');
  await screen.press(/to eat/);
  await screen.see('Finish');
  await screen.visit('/');
  await screen.see(/Best: 1 day(?!s)/);
});

test('a bar tells how much of each level is in the collection', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/');
  const share = (name: string) => screen.find('progressbar', name).getAttribute('aria-valuetext');
  expect(['N5', 'N4'].map(share)).toEqual(['7%', '0%']);
});

test.each([
  ['Continue where you left off', "There's a bank"],
  ['Reviews due', 'Flashcards'],
  ['Daily Claim', 'Daily claim'],
  ['Lessons', 'Learn'],
  ['Flashcard Review', 'Flashcards'],
  ['Kana Practice', '0 of 9'],
  ['Word Practice', 'Words'],
  ['JLPT Quiz', 'Quiz'],
  ['Reading Practice', 'Reading practice'],
  ['Translate Practice', 'Translation practice'],
  ['Discover Words', 'Discover'],
  ['My Collection', 'My collection'],
  ['VelunkoPlay', 'Play hub'],
  ['Notifications', 'Notifications'],
])('from home "%s" leads to "%s"', async (entry, title) => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/');
  await screen.press(new RegExp(`^${entry}`));
  expect(screen.names('heading')[0]).toMatch(new RegExp(`^${title}`));
});

test('who has just begun is led to the first steps, until one is done', async () => {
  const learner = await TestLearner.signedIn();
  const screen = await openScreen(learner, '/');
  await screen.see('Getting started 0/4');
  await screen.press('Start the first lesson');
  await screen.press('Continue');
  await screen.visit('/');
  await screen.see('Continue where you left off');
  expect(screen.text).not.toContain('Getting started');
});

test('a student finds their class on home, and what is to be done for it', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, `/juku/join/${teacher.classCode}`);
  await screen.press('Join class');
  await screen.visit('/');
  await screen.press(/^Kelas N5 Malam 1 assignment due/);
  await screen.see('My tasks');
});

test.each([
  ['Quiz', 'Quiz'],
  ['Reading', 'Reading practice'],
  ['Translate', 'Translation practice'],
  ['Words', 'Words'],
  ['Discover', 'Discover'],
  ['Write', 'Writing practice'],
  ['Kana', 'Kana practice'],
])('from Practice "%s" leads to "%s"', async (entry, title) => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/practice');
  await screen.press(new RegExp(`^${entry}\\b`));
  expect(screen.names('heading')[0]).toMatch(new RegExp(`^${title}`));
});

test('a teacher comes from home to their classes', async () => {
  const screen = await openScreen(await TestLearner.signedIn(rina), '/');
  await screen.press(/^Teaching 1 class Manage classes/);
  await screen.see('Classes you teach');
});
