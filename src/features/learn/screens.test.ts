import { expect, test, vi } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { budi, dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { preferences } from '../../core/preferences/definitions';
import { preferencesProvider } from '../../core/preferences/preferences';
import { audioDuckerProvider } from '../../core/senses/speech';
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
  await screen.press('Jump to your spot');
  const spot = screen.find('button', /^There's a bank You are here/);
  await expect.poll(() => document.activeElement).toBe(spot);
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
  await screen.see('本, ほん Play 本 book');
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

const everyKind = '/learn/lesson/every-kind-of-block';

test('each thing that can be heard says what stands there', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const speak = vi.spyOn(learner.container.read(audioDuckerProvider), 'speak');
  speak.mockResolvedValue('spoken');
  const screen = await openScreen(learner, everyKind);
  await screen.press('Play い');
  await screen.press('Play audio for うえ');
  await screen.press('Play あお'); // to be said aloud
  await screen.press('Play');
  await screen.press('ブディ');
  await screen.press('Play sentence', { beside: 'わたしはブディです。' });
  await screen.press('Play this line', { beside: 'サリさん、どうぞ。石けんです。' });
  await screen.press('Play the question');
  await screen.press('Open the card for 人');
  await screen.press('Listen to ニン');
  await screen.press('Play the statement');
  expect(speak.mock.calls.map(([text]) => text)).toEqual([
    'い',
    'うえ',
    'あお',
    'いいえ',
    'わたしはブディです。',
    'サリさん、どうぞ。石けんです。',
    '私…サリです。',
    'ニン',
    'サリさんは日本人です。',
  ]);
  speak.mockClear();
  await screen.press('Play scene');
  expect(speak).toHaveBeenCalledTimes(5);
});

test('a bubble of a scene takes what is right, and tells it to who asks', async () => {
  let screen = await openScreen(await TestLearner.begin(), everyKind);
  const beside = "You're in a suit";
  await screen.fill('Your answer', 'いえ', { beside });
  await screen.press('Check', { beside });
  await screen.see(/What does he ask\? Check Show answer Not quite/);
  await screen.press('Show answer', { beside });
  const field = screen.find('textbox', 'Your answer', { beside }) as HTMLInputElement;
  expect(field.value).toBe('かいしゃ');
  expect(screen.text).toMatch(/What does he ask\? かいしゃ いいえ/); // for those who hear the page

  screen = await openScreen(await TestLearner.begin(), everyKind);
  await screen.fill('Your answer', 'kaisha', { beside });
  await screen.press('Check', { beside });
  await screen.see(/What does he ask\? Correct!/);
});

test('a drill opens the way once four of five are right', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/learn/lesson/five-vowels');
  const sounds = { あ: 'a', い: 'i', う: 'u', え: 'e', お: 'o' };
  /** Some are picked, some typed. */
  const answer = async (isRight: boolean) => {
    const [, kana] = /In a row (.) /.exec(screen.text) ?? [];
    const sound = sounds[kana as keyof typeof sounds];
    const choices = screen.names('button').filter((name) => /^[A-D] .$/.test(name));
    const choice = choices.find((name) => name.endsWith(sound) === isRight);
    if (choice) await screen.press(choice);
    else {
      await screen.fill(/./, isRight ? sound : 'x');
      await screen.press('Check');
    }
    await screen.see(isRight ? 'Correct!' : 'Not quite');
    await screen.press('Continue', { beside: isRight ? 'Correct!' : 'Not quite' });
  };
  await screen.press('Continue');
  await screen.press('Continue');
  await screen.see('Finish the exercise first');
  await screen.press('Start drill');
  for (const isRight of [true, false, true, false, true]) await answer(isRight);
  await screen.see(/60% Accuracy Not 80% yet\. .* Finish the exercise first/);
  await screen.press('Retry');
  for (const isRight of [true, false, true, true, true]) await answer(isRight);
  await screen.see('80% Accuracy');
  expect(screen.text).not.toContain('Finish the exercise first');
  await screen.press('Continue');
  await screen.see('4 of 6');
});

test('the path shows what is open, what comes first, and each track', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/learn');
  await screen.see(/On the desk 8 steps · 9 min ?Complete "There's a bank" first/);
  const looks: readonly (readonly [RegExp, RegExp])[] = [
    [/^I'm Sari/, /Nice to meet you I'm Sari 8 of 8 steps done .* Do it again$/],
    [/^There's a bank/, /Where is it\? There's a bank 3 of 8 steps done .* Resume$/],
    [
      /^Checkpoint/,
      /Checkpoint: Nice to meet you .* 10 questions · pass 70% · best score 90% Start$/,
    ],
  ];
  for (const [name, told] of looks) {
    await screen.press(name);
    await screen.see(told);
    await screen.press('Close the preview');
  }
  await screen.press('Foundation');
  await screen.see(/First hiragana Unit 1 Unit cleared Five vowels/);
  expect(screen.text).not.toContain('Nice to meet you');
  await screen.press('N5');
  await screen.press(/^Test out/);
  await screen.see(/15 questions · pass 80% Optional/);
  await screen.press('Start');
  expect(screen.location).toBe('/learn/assessment/test-out-where-is-it');
});

test('who said too much about what they know is told how to begin with the kana after all', async () => {
  const learner = await TestLearner.begin();
  await learner.device.tellServer('learner', { email: budi, settings: { level: 'N4' } });
  await learner.signIn(budi);
  const path = await openScreen(learner, '/learn');
  await path.see('All lessons are open to you.');
  await path.press(/Foundation/);
  await path.see(/To learn kana here, choose N5 in Settings\. .* Five vowels 6 steps · 7 min Done/);
  const settings = await openScreen(learner, '/settings/study');
  await settings.press(/^Your level/);
  await settings.press(/^N5/);
  const again = await openScreen(learner, '/learn');
  await again.see(/Five vowels You are here/);
});

test('who says another level is led on from there, also where the path was open before', async () => {
  const learner = await TestLearner.signedIn();
  const screen = await openScreen(learner, '/learn');
  await screen.see(/Five vowels You are here/);
  await screen.visit('/settings/study');
  for (const [level, spot] of [
    [/^N4/, /N5 exam You are here/],
    [/^N5/, /Five vowels You are here/],
  ] as const) {
    await screen.press(/^Your level/);
    await screen.press(level);
    await screen.pass(5000);
    await screen.back();
    await screen.see(spot);
    await screen.visit('/settings/study');
  }
});

test('the path is there once there is a connection', async () => {
  const learner = await TestLearner.begin();
  learner.goTo('none');
  const screen = await openScreen(learner, '/learn');
  await screen.see("This part of Learn didn't load");
  learner.device.isOnline = true;
  await screen.press('Try again');
  await screen.see(/Five vowels You are here/);
});

test('a lesson that did not come can be asked for again, left, and finished by a guest', async () => {
  const learner = await TestLearner.begin();
  learner.goTo('none');
  const screen = await openScreen(learner, '/learn/lesson/after-work');
  await screen.see(notHere);
  learner.device.isOnline = true;
  await screen.press('Try again');
  await screen.see('Step 1/');
  await screen.press('Close the lesson');
  expect(screen.location).toBe('/learn');
  await screen.visit('/learn/lesson/after-work');
  while (screen.names('button').includes('Continue')) await screen.press('Continue');
  await screen.press('Finish');
  await screen.see('This lesson is saved on this device. Sign in, and it moves to your account.');
  await screen.press('Sign in');
  expect(screen.location).toBe('/auth/login');
});

test('the cards of a list are turned one by one, and the others come when they are asked for', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const items = ['いぬ dog', 'ねこ cat', 'とり bird'].map((word) => {
    const [japanese, translation] = word.split(' ');
    return { japanese, translation };
  });
  const shape = { layout: 'grid', collapsible: true, previewCount: 2 };
  const content = [{ type: 'vocabulary_list', title: 'Animals', ...shape, items }];
  const steps = [{ blockStart: 0, blockEnd: 1, title: 'Words' }];
  const data = { id: 'x', slug: 'animals', title: 'Animals', content, steps };
  const path = '/api/learn/lessons/animals';
  await learner.device.tellServer('faults', { path, status: 200, body: { ok: true, data } });
  const screen = await openScreen(learner, '/learn/lesson/animals');
  expect(screen.text).not.toMatch(/cat|とり/);
  await screen.press('ねこ');
  await screen.see('cat');
  expect(screen.text).not.toContain('dog');
  await screen.press('Show all (3 words)');
  await screen.see('とり');
  await screen.press('Hide');
  expect(screen.text).not.toContain('とり');
});
