import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { preferences } from '../../core/preferences/definitions';
import { preferencesProvider } from '../../core/preferences/preferences';
import { PathLearner } from './test-learner';

const next = '/learn/lesson/station-and-tree';
const notHere = 'This lesson is not on this device yet';

test.each([
  ['comes over mobile data', false, 'Station and tree'],
  ['does not come for who saves data, and says so', true, notHere],
])('in a tunnel the next lesson is there: it %s', async (_, savesData, shown) => {
  const learner = await PathLearner.begin();
  learner.container
    .control(preferencesProvider)
    .applySettingValue(savesData, preferences.dataSaver);
  learner.goTo('cellular');
  await learner.path();
  learner.goTo('none');
  const screen = await openScreen(learner, next);
  await screen.see(shown);
  expect(screen.text).not.toContain('not found');
});

test('who comes back to a step begins its exercise anew', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/learn/lesson/im-sari');
  for (let step = 1; step < 5; step++) await screen.press('Continue');
  await screen.press('A は');
  await screen.press('Next');
  await screen.see('2 of 4');
  await screen.key('ArrowLeft');
  await screen.see('Step 4/8');
  await screen.key('ArrowRight');
  await screen.see('1 of 4');
  await screen.press('A は'); // it can be answered again
  await screen.see('Correct!');
});

test('a finished lesson shows its words, and leads to the next one', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/learn/lesson/after-work');
  while (screen.names('button').includes('Continue')) await screen.press('Continue');
  await screen.press('Finish');
  await screen.see(/Lesson complete.*掃除.*洗濯.*買い物/);
  await screen.press(/^Next lesson/);
  expect(screen.location).toBe('/learn/lesson/already-or-not-yet');
  await screen.see('Step 1/');
});

test('the path leads into the lesson where the learner is, after a look at it', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/learn');
  await screen.press(/^There's a bank You are here/);
  await screen.press('Resume');
  expect(screen.location).toBe('/learn/lesson/theres-a-bank');
});

test('an exercise tells what was right, and how much of it in the end', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/learn/lesson/im-sari');
  for (let step = 1; step < 4; step++) await screen.press('Continue');
  await screen.press('会社員');
  await screen.press(/^学生/);
  await screen.see(/私は学生です。 I · a student 2 of 9 combos tried/);

  await screen.press('Continue');
  await screen.press('C さん');
  await screen.see(/Right answer は .* Wrong さん Not quite/);
  for (const answer of [/です$/, /さん$/, /は$/]) {
    await screen.press('Next');
    await screen.press(answer);
    await screen.see('Correct!');
  }
  await screen.press('Next');
  await screen.see('All done, 3/4');
  await screen.press('Continue');

  await screen.fill('Your answer', 'ha', { beside: 'Sari answers.' });
  await screen.press('Check', { beside: 'Sari answers.' });
  await screen.press('サリ');
  await screen.press('インドネシア');
  await screen.press(/^留学生/);
  await screen.see(
    /Sari answers\. Correct! .*わたしはサリです。インドネシアじんです。留学生です。/,
  );
});

test('a worksheet is answered in the head, and a statement by a press', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/learn/lesson/im-sari');
  for (let step = 1; step < 7; step++) await screen.press('Continue');
  await screen.press('Next kanji');
  await screen.see(/book, origin .* もと 2 of 3/);
  expect(screen.text).not.toContain('本, ほん');
  await screen.press('Show answer');
  await screen.see('本, ほん book');
  await screen.press('Not yet');
  await screen.press('Show meaning');
  await screen.see('人 person Show answer');
  await screen.press('Show answer');
  await screen.press('I knew it');
  await screen.see(/You knew 1 of 2 .* ほん book Not yet .* ひと person I knew it/);
  await screen.press('Start over');
  await screen.see('Number 1 of 2');

  await screen.press('Continue');
  await screen.press('True');
  await screen.see(/Wrong True Right answer False Not quite “Sari is Japanese\.”/);
  for (let statement = 2; statement <= 3; statement++) {
    await screen.press('Continue');
    await screen.press('True');
    await screen.see('Correct!');
  }
  await screen.press('Continue');
  await screen.see('2 of 3 correct.');
  await screen.press('Try again');
  await screen.see('サリさんは日本人です。');
});

test('a line of a conversation tells its meaning, and what was heard is picked', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/learn/lesson/my-room');
  await screen.press('Continue');
  await screen.press('左は？');
  await screen.see('And on the left?');
  await screen.press('冷蔵庫の中は何ですか。');
  await screen.press('Continue');
  await screen.press('A まちがあります');
  await screen.see(/Wrong まちがあります Right answer まっちがあります/);
  await screen.press('Try again');
  await screen.press('B まっちがあります');
  await screen.see('Right まっちがあります Correct!');
});
