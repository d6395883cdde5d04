import { expect, onTestFinished, test, vi } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { DrawAttempt } from './data/draw-records';
import { drawRepositoryProvider } from './data/draw-repository';
import { draw, knowStrokes, linesOf } from './test-pen';

const ways = /^(Review due|Learn new|Free practice)/;

test('what the learner has picked comes before what is new', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/draw');
  const first = () => screen.names('button').find((name) => ways.test(name));
  expect(first()).toMatch(/^Learn new/);
  await screen.press('き');
  expect(first()).toBe('Free practice. 1 selected, tap to start');
  await screen.press('き');
  expect(first()).toMatch(/^Learn new/);
  await screen.press('ぎ');
  await screen.press(/^Free practice/);
  expect(screen.location).toBe(`/draw/practice?chars=${encodeURIComponent('ぎ')}&intent=custom`);
});

test('each script has its characters, and kanji have them by level', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/draw');
  await screen.press('Katakana');
  await screen.press('キ');
  await screen.see('1 selected');
  expect(screen.names('button')).not.toContain('き');
  await screen.press('Kanji');
  await screen.press('日');
  await screen.press('N4');
  await screen.press('犬');
  await screen.see('3 selected');
  expect(screen.names('button')).not.toContain('日');
});

const practice = (characters: string) => `/draw/practice?chars=${characters}&intent=custom`;

test('a session leads from paper to paper, through mistakes and a tunnel, to its result', async () => {
  const learner = await TestLearner.signedIn(dewi);
  knowStrokes(learner);
  const screen = await openScreen(learner, '/draw');
  for (const character of ['あ', 'い', 'う']) await screen.press(character);
  await screen.press(/^Free practice/);
  const [first = [], second = []] = linesOf('あ');
  await draw(screen, second);
  await screen.see(/1 of 3 .* Preview 1 2 3 .* Stroke 1 of 3 Mistake count 1/);
  await draw(screen, first.toReversed());
  await screen.see(/Wrong direction Watch/);
  await draw(screen, second);
  await screen.see('Write bigger');
  expect(screen.names('button')).not.toContain('Next character');
  await draw(screen, second, ...linesOf('あ'));
  await screen.see(/4 mistakes, try again .* 0\/10 correct traces/);
  await screen.press('Try again');
  await draw(screen, ...linesOf('あ'));
  await screen.see(/Correct \(\+2 XP\) .* 1\/10 correct traces/);

  await screen.press('Next character');
  learner.goTo('none');
  await draw(screen, ...linesOf('い'));
  await screen.see('Correct, saved on this device');
  learner.goTo('wifi');
  await screen.see('Correct (+2 XP)');
  await screen.press('Next character');
  await screen.press('Skip');
  await screen.see(/2 of 3 correct 4 XP earned/);
  expect(await learner.device.sent('/api/draw/attempt')).toMatchObject([
    { character: 'あ', mistakes: 4 },
    { character: 'あ', mistakes: 0 },
    { character: 'い', mistakes: 0 },
  ]);
  await screen.press('Home');
  expect(screen.location).toBe('/');
});

test('what was said of a stroke is gone with the next one, or with its character', async () => {
  const learner = await TestLearner.signedIn(dewi);
  knowStrokes(learner);
  const screen = await openScreen(learner, practice('二一'));
  const spoken = () => screen.text.match(/Wrong direction/g)?.length ?? 0;
  const [first = []] = linesOf('二');
  await draw(screen, first.toReversed());
  expect(spoken()).toBe(2); // to read and to hear
  await draw(screen, first);
  expect(spoken()).toBe(0);
  await draw(screen, (linesOf('二')[1] ?? []).toReversed());
  await screen.press('Skip');
  await screen.see(/^2 of 2/);
  expect(spoken()).toBe(0);
});

test('one press of Tab leads past all characters, to where a practice begins', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/draw');
  const isReached = (character: string) => screen.find('button', character).tabIndex === 0;
  expect(['あ', 'い', 'き'].filter(isReached)).toEqual(['あ']);
  await screen.press('き');
  expect(['あ', 'い', 'き'].filter(isReached)).toEqual(['き']);
  await screen.press('Katakana');
  expect(['ア', 'イ', 'キ'].filter(isReached)).toEqual(['ア']);
});

test('a session can begin in a tunnel, and reaches the server behind it', async () => {
  const learner = await TestLearner.signedIn(dewi);
  knowStrokes(learner);
  const screen = await openScreen(learner, '/draw');
  learner.goTo('none');
  await screen.press(/^Learn new/);
  await screen.see(/1 of 10 あ a Preview .* Stroke 1 of 3/);
  expect(screen.text).not.toContain('correct traces'); // only the server knows how many there are
  await draw(screen, ...linesOf('あ'));
  await screen.see('Correct, saved on this device');
  learner.goTo('wifi');
  await screen.see(/Correct \(\+2 XP\) .* 1\/10 correct traces/);
});

test('who has skipped all characters gets no score, and may write the same ones again', async () => {
  const learner = await TestLearner.signedIn(dewi);
  knowStrokes(learner);
  const screen = await openScreen(learner, practice('一二'));
  await screen.press('Skip');
  await screen.press('Skip');
  await screen.see('No character finished this time');
  await screen.press('Try again');
  await draw(screen, ...linesOf('一'));
  await screen.press('Next character');
  await screen.press('Skip');
  await screen.see('1 of 1 correct');
});

test('who comes back from writing finds that counted, and other new characters', async () => {
  const learner = await TestLearner.signedIn(dewi);
  knowStrokes(learner);
  const screen = await openScreen(learner, '/draw');
  const learnNew = async () => {
    await screen.press(/^Learn new/);
    return new URLSearchParams(screen.location.split('?')[1]).get('chars') ?? '';
  };
  const [first = '', ...others] = await learnNew();
  await draw(screen, ...linesOf(first));
  await screen.back();
  await screen.see(/0 Due for review 1 In progress/);
  expect((await learnNew()).startsWith(others.join(''))).toBe(true);
});

test.each([
  ['カ', /^1 of 1 ka Katakana Blind/],
  ['か', /^1 of 1 ka Hiragana Blind/],
  ['木', /^1 of 1 tree, wood 音 ボク、モク訓 き、こ Blind/],
])('%s is mastered by who writes it from memory', async (character, asked) => {
  const learner = await TestLearner.signedIn(dewi);
  knowStrokes(learner);
  const repository = learner.container.read(drawRepositoryProvider);
  const attempt = new DrawAttempt({ character, mistakes: 0, totalStrokes: 2, duration: 900 });
  for (let pass = 1; pass < 10; pass++) {
    await (
      await repository.sendDrawAttempt(attempt, `pass ${pass}`, null)
    ).answer;
  }
  const screen = await openScreen(learner, practice(character));
  expect(screen.text).toMatch(asked);
  expect(screen.text).not.toMatch(/Stroke|1 2/);
  await screen.press('Watch');
  await screen.see('Stroke order, numbered');
  await draw(screen, ...linesOf(character)); // on paper that only shows how
  await screen.press('Start writing');
  await draw(screen, ...linesOf(character));
  await screen.see(
    new RegExp(`Mastered Draw .* Mastered! \\(\\+2 XP\\) Watch ${character} mastered\\.`),
  );
  await screen.visit('/draw');
  await screen.see(/1 Mastered 0 Due for review 0 In progress/);
});

test('a guest writes too, once there is a connection, and is told that nothing is kept', async () => {
  const learner = await TestLearner.begin();
  const strokes = knowStrokes(learner);
  learner.goTo('none');
  const screen = await openScreen(learner, practice('一二'));
  await screen.see("You're offline");
  learner.goTo('wifi');
  strokes.mockResolvedValueOnce(null);
  await screen.press('Try again');
  await screen.see("Couldn't reach Velunkora");
  await screen.press('Try again');
  await screen.see("You're trying Velunkora as a guest");
  await draw(screen, ...linesOf('一'));
  await screen.see(/Correct Watch/);
  expect(screen.text).not.toContain('correct traces'); // none of them is counted
  await screen.press('Next character');
  await draw(screen, ...linesOf('二'));
  await screen.press('Finish');
  await screen.see(/2 of 2 correct .* wasn't saved/);
  expect(screen.text).not.toContain('XP earned');
  expect(await learner.device.sent('/api/draw/attempt')).toEqual([]);
  await screen.press('Sign in to save');
  expect(screen.location).toBe('/auth/login');
});

test('a link without characters leads to where they are picked, ten at most', async () => {
  const screen = await openScreen(await TestLearner.begin(), practice(''));
  await screen.press('Writing practice');
  expect(screen.location).toBe('/draw');
  await screen.see('Sign in to keep a review schedule');
  for (const character of 'あいうえおかきくけこさ') await screen.press(character);
  await screen.see('10 selected');
  expect(screen.find('button', 'さ').getAttribute('aria-pressed')).toBe('false');
});

test('what went wrong yesterday comes first today', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const attempt = new DrawAttempt({ character: 'ぬ', mistakes: 9, totalStrokes: 2, duration: 900 });
  await (
    await learner.container.read(drawRepositoryProvider).sendDrawAttempt(attempt, 'one', null)
  ).answer;
  const tomorrow = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 25 * 60 * 60_000);
  onTestFinished(() => tomorrow.mockRestore());
  const screen = await openScreen(learner, '/draw');
  await screen.see(/0 Mastered 1 Due for review 1 In progress/);
  await screen.press(/^Review due \(1\)\. /);
  expect(screen.location).toBe(`/draw/practice?chars=${encodeURIComponent('ぬ')}&intent=review`);
});
