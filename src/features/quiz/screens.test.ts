import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { apiClientProvider } from '../../core/account/api';
import { sessionProvider } from '../../core/account/session';
import { budi, dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { currentItem } from '../../core/practice/session-figures';
import { mapOrEmpty } from '../../core/records/json/values';
import { canCheckLocally, isRightChoice } from './grading';
import { quizControllerProvider } from './quiz-controller';

let learner: TestLearner;
let screen: Awaited<ReturnType<typeof openScreen>>;
beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['Date'] }); // the server's clock
  learner = await TestLearner.signedIn(budi);
  screen = await openScreen(learner, '/quiz');
  await screen.press('5');
  await screen.press(/^Particles/);
  await screen.press('Start quiz');
});
afterEach(() => vi.useRealTimers());

/** Answers so many questions, all of them right. */
async function answer(count: number) {
  for (let left = count; left > 0; left--) {
    const question = currentItem(learner.container.read(quizControllerProvider).session);
    if (!question || !canCheckLocally(question)) throw new Error('Only for choices.');
    const right = question.choices.findIndex((_, at) => isRightChoice(question, at));
    await screen.press(`${'ABCD'[right]} ${question.choices[right]}`);
    if (left > 1) await screen.press('Next');
  }
}

/** On the device and on the server. */
async function wait(minutes: number) {
  vi.setSystemTime(Date.now() + minutes * 60_000);
  learner.device.clock.set(Date.now());
  await screen.pass(1000);
}

/** As the server has counted it. */
async function xp() {
  const { progress } = await learner.container
    .read(apiClientProvider)
    .getFresh('/api/user/home', mapOrEmpty)
    .then((reply) => (reply.is === 'Ok' ? reply.value : {}));
  return mapOrEmpty(progress).xp;
}

const saved = 'Saved on this device. Its XP comes as soon as Velunkora can be reached.';

test('a quiz that ends in a tunnel counts behind it', async () => {
  await answer(2);
  await screen.press('Next');
  learner.goTo('none');
  await answer(3);
  await screen.press('See results');
  await screen.see(saved);
  expect(screen.text).toContain('5 of 5 questions correct');
  expect(screen.text).not.toContain('XP earned');
  await wait(10 * 60);
  learner.goTo('wifi');
  await screen.see('Your result has arrived. It earned 10 XP.');
  expect(screen.text).toContain('XP earned');
  expect(await xp()).toBe(10);
});

test('a result that takes its time on a slow line is on its way', async () => {
  await answer(5);
  const arrive = learner.device.holdAnswers();
  await screen.press('See results');
  await screen.pass(3000);
  await screen.see('Saved on this device. Its XP comes in a moment.');
  arrive();
  await screen.see('Your result has arrived. It earned 10 XP.');
});

test('a result counts once when its reply is lost', async () => {
  await answer(5);
  const now = Math.ceil(learner.device.clock.now() / 1000) * 1000;
  learner.device.clock.set(now);
  vi.setSystemTime(now);
  expect(await xp()).toBe(0); // from here on the device knows the server's clock, and dates both tries alike
  learner.device.loseNextAnswer();
  await screen.press('See results');
  await screen.see('It earned 10 XP.');
  const [lost, again, ...more] = await learner.device.sent('/api/quiz/submit');
  expect([again, more]).toEqual([lost, []]);
  expect(await xp()).toBe(10);
});

test('a result that waits stays with whose it is', async () => {
  await answer(5);
  learner.goTo('none');
  await screen.press('See results');
  await screen.see(saved);
  await screen.close();
  await learner.container.control(sessionProvider).signOut();
  learner.goTo('wifi');
  await learner.signIn(dewi);
  expect(await learner.device.sent('/api/quiz/submit')).toEqual([]);
  await learner.container.control(sessionProvider).signOut();
  await learner.signIn(budi);
  expect(await xp()).toBe(10);
});

test('who takes their time has half an hour for each answer', async () => {
  for (let question = 1; question < 5; question++) {
    await wait(29);
    await answer(1);
    expect(screen.text).toMatch(/ 30:00 | 29:5/);
    await screen.press('Next');
  }
  await answer(1);
  await screen.press('See results');
  await screen.see('XP earned');
  expect(await xp()).toBe(10);
});

test('after half an hour without an answer those before it count', async () => {
  await answer(2);
  await wait(31);
  await screen.see('Half an hour went by without an answer, so the quiz ended here.');
  await screen.see('XP earned');
  expect(screen.text).toContain('2 of 5 questions correct');
  expect(await xp()).toBe(4);
});

test('the results of the device are shown when the server has forgotten the quiz', async () => {
  await answer(4);
  const body = { ok: false, code: 'SESSION_EXPIRED' };
  await learner.device.tellServer('faults', { path: '/api/quiz', status: 404, body, times: 9 });
  await screen.press('Next');
  await answer(1);
  await screen.press('See results');
  await screen.see("This result wasn't saved, so it earned no XP.");
  expect(screen.text).toContain('5 of 5 questions correct');
});

test('mistakes are shown with the right answers, and another quiz begins', async () => {
  await answer(3);
  for (let left = 2; left > 0; left--) {
    await screen.press('Next');
    const question = currentItem(learner.container.read(quizControllerProvider).session);
    const isFirstRight = question && canCheckLocally(question) && isRightChoice(question, 0);
    await screen.press(isFirstRight ? /^B / : /^A /);
  }
  await screen.press('See results');
  await screen.see(/3 of 5 questions correct 6 XP earned .* Review your mistakes/);
  expect(screen.text.match(/You answered \S+ Right answer \S+/g)).toHaveLength(2);
  await screen.press('Try again');
  await screen.see('53 questions available'); // of the type that was chosen before
});

test('a level without questions says so', async () => {
  screen = await openScreen(learner, '/quiz');
  await screen.press('N1');
  await screen.see('No questions at this level yet');
  expect(screen.names('button')).not.toContain('Start quiz');
  await screen.press('N5');
  await screen.see('questions available');
});

test('a guest orders sentences, answers for others, and keeps nothing', async () => {
  learner = await TestLearner.begin();
  screen = await openScreen(learner, '/quiz');
  await screen.see("You're trying Velunkora as a guest");
  for (const kind of [/^Sentence order/, /^Conversation/, /^Vocabulary match/]) {
    await screen.press(kind);
  }
  await screen.press('Start quiz');
  const rightOrders: (string | undefined)[] = [];
  for (let question = 1; question <= 4; question++) {
    await screen.see(`${question} of 4`);
    const words = screen.names('button').filter((name) => name.startsWith('Add '));
    if (words.length === 0) await answer(1);
    else {
      expect(screen.find('button', 'Submit answer').matches(':disabled')).toBe(true);
      // No sentence begins with its end.
      const end = words.find((word) => /(ます|です) to/.test(word)) ?? '';
      for (const word of [end, ...words.filter((one) => one !== end)]) await screen.press(word);
      await screen.press('Submit answer');
      await screen.see(/Incorrect In the right order: /);
      rightOrders.push(/right order: (\S+(です|ます))/.exec(screen.text)?.[1]);
    }
    await screen.press(question < 4 ? 'Next' : 'See results');
  }
  await screen.see(/2 of 4 questions correct .* wasn't saved .* Wrong You answered (です|.*ます)/);
  for (const order of rightOrders) expect(screen.text).toContain(`Right answer ${order}`);
  expect(screen.names('button').join()).not.toContain('answer'); // the keyboard passes them by
  expect(screen.text).not.toMatch(/^Quiz (Correct!|Incorrect)/); // what was said of the last one
  expect(screen.text).not.toContain('XP earned');
  await screen.press('Home');
  expect(screen.location).toBe('/');
});

test('who cannot begin a quiz without a connection is led to their cards', async () => {
  learner = await TestLearner.signedIn(dewi);
  learner.goTo('none');
  screen = await openScreen(learner, '/quiz');
  await screen.press('Open your review deck');
  expect(screen.location).toBe('/flashcard');

  learner.goTo('wifi');
  screen = await openScreen(learner, '/quiz');
  await screen.see('Start quiz');
  learner.goTo('none'); // while they choose
  await screen.press('Start quiz');
  await screen.press('Open your review deck');
  expect(screen.location).toBe('/flashcard');
});

test('a quiz is chosen once there is a connection, by level and length, and can be left', async () => {
  learner = await TestLearner.signedIn(dewi);
  learner.goTo('none');
  screen = await openScreen(learner, '/quiz');
  await screen.see("You're offline");
  expect(screen.names('button')).not.toContain('Start quiz');
  learner.device.isOnline = true;
  await screen.press('Try again');
  await screen.press('N4');
  await screen.press('10');
  await screen.press(/^Particles/);
  await screen.press(/^Particles/); // not only these after all
  await screen.press('Start quiz');
  await screen.see('1 of 10');
  await screen.press('Leave this session?');
  expect(screen.location).toBe('/'); // nothing would be lost
});
