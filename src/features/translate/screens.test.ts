import { expect, test } from 'vitest';

import { openScreen } from '../../app/open-screen';
import { dewi } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { typedTexts } from '../../core/practice/typed-texts';

const translation = 'Your Japanese translation';

test('a second attempt is compared with the first, and the shelf keeps the better one', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/translate');
  await screen.press(/^Nice to meet you/);
  await screen.fill(translation, '私はサリです。');
  await screen.press('Check');
  await screen.see(/Fewer than half correct New best Best 24% 1 attempt /);
  expect(screen.text).toContain('Scored 24 percent'); // for who hears the page
  expect(screen.text).not.toContain('previous attempt');
  await screen.press('Write it again');
  expect(screen.value(translation)).toBe('私はサリです。');
  await screen.fill(
    translation,
    '私はインドネシア人です。名前はサリです。これは私の傘ではありません。友達の傘です。',
  );
  await screen.press('Check');
  await screen.see(
    /All correct New best Best 100% 2 attempts .* Phonetic match 100% .* Up 76 points/,
  );
  await screen.press('Try again');
  await screen.fill(translation, '私はサリです。');
  await screen.press('Check');
  await screen.see(/Best 100% 3 attempts .* Down 76 points/);
  expect(screen.text).not.toContain('New best');
  await screen.back();
  await screen.see(
    /Nice to meet you Mastered .* Best 100% 3 attempts Where is it\? N5 .* Not attempted/,
  );
});

test('who is right among friends reads how it is said to others, as long as that is new', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/translate/where-is-it');
  await screen.fill(translation, '鍵はかばんの中にある。駅の前に子供がいるよ。');
  await screen.press('Check');
  await screen.see(/100% .* Casual style, for friends. To others: あります。います。/);
  await screen.press('Write it again');
  await screen.fill(translation, '鍵はかばんの中にあります。駅の前に子供がいます。');
  await screen.press('Check');
  await screen.see(/All correct .* 2 attempts/);
  expect(screen.text).not.toContain('Casual');
  const later = await openScreen(learner, '/translate/moving-house');
  await later.fill(translation, '兄が手伝いに来てくれた。');
  await later.press('Check');
  await later.see('Phonetic match');
  expect(later.text).not.toContain('Casual');
});

test('an answer in romaji can still be read after it was checked', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/translate/nice-to-meet-you');
  await screen.fill(translation, 'Watashi wa Indonesia-jin desu. Namae wa Sari desu.');
  await screen.press('Check');
  await screen.see('Watashi wa Indonesia-jin desu. Namae wa Sari desu.');
});

test('the reference is shown once the learner has agreed to its price', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/translate/nice-to-meet-you');
  await screen.fill(translation, '私');
  await screen.press('Check');
  await screen.press('Reveal reference');
  await screen.press('Cancel');
  expect(screen.text).not.toContain('インドネシア人');
  await screen.press('Reveal reference');
  await screen.press('Reveal anyway');
  await screen.see('インドネシア人');
  expect(screen.names('button')).not.toContain('Reveal reference');
});

test('texts are in the language of the interface, or in that of what was begun, until one is chosen', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const sees = async (text: string) => (await openScreen(learner, '/translate')).see(text);
  await sees("I'm Indonesian.");
  learner.container.read(typedTexts('translate')).write('nice-to-meet-you:id', '私');
  await learner.open();
  await sees('Saya orang Indonesia.');
  await (await openScreen(learner, '/translate')).press('English');
  await learner.open();
  await sees("I'm Indonesian.");
});

test('a draft waits for its learner, and is thrown away by them alone', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/translate');
  await screen.press('Indonesian');
  await screen.press(/^Nice to meet you N5 Saya orang Indonesia/);
  expect(screen.text).toContain('0 characters');
  expect(screen.find('button', 'Check').matches(':disabled, [aria-disabled=true]')).toBe(true);
  await screen.press('Hide source text');
  await screen.press('Show source text');
  expect(screen.names('button')).toContain('Hide source text');
  await screen.fill(translation, '私');
  await screen.see('1 character');
  await screen.back();
  await screen.press(/^Nice to meet you/);
  await screen.see('Your unsent translation is still here.');
  expect(screen.value(translation)).toBe('私');
  await screen.press('Clear draft');
  expect(screen.value(translation)).toBe('');
  await screen.back();
  await screen.press(/^Nice to meet you/);
  expect(screen.text).not.toContain('unsent');
});

test('the same once more says so, and what was written before can be read', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/translate/nice-to-meet-you');
  await screen.fill(translation, ' 私はサリです。\n');
  await screen.press('Check');
  await screen.press('Write it again');
  await screen.press('Check');
  await screen.see('Same score as last time');
  await screen.press('See last attempt');
  await screen.see(/See last attempt 私はサリです。 Try again/);
  const attempt = { lang: 'en', userInput: '私はサリです。' };
  expect(await learner.device.sent('/api/translate/check')).toMatchObject([attempt, attempt]);
});
