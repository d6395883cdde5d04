import { expect, test } from 'vitest';

import { createServer } from '../../../server/app';
import { openScreen } from '../../app/open-screen';
import { budi, dewi, TestDevice } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { appDatabaseProvider } from '../../core/data/database/provider';
import { StorageError } from '../../core/data/database/storage-error';
import { outboxProvider } from '../../core/data/sync/providers';
import { ReviewDeck } from '../../core/models/card-kinds';
import { isoText } from '../../core/records/time';

test('a kana card asks for its sound, tells it, and makes way for the next', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/kana');
  await screen.press('Kana. Start review');
  expect(screen.text).toMatch(/^0 of \d+ [ぁ-ヶ]+ Again/);
  await screen.press('Tap to see the answer');
  expect(screen.text).toMatch(/ [ぁ-ヶ]+ [a-z]+ (Hiragana|Katakana) Again/);
  await screen.press(/^Good, back in \d/);
  expect(screen.text).toMatch(/^1 of \d+ [ぁ-ヶ]+ Again/);
});

test('a guest goes from the kana straight into the first lesson, and later on with it', async () => {
  const learner = await TestLearner.begin();
  const answer = learner.device.holdAnswers(); // nobody waits for the path before they press
  const screen = await openScreen(learner, '/kana');
  await screen.press('Start the first lesson');
  expect(screen.location).toBe('/kana');
  answer();
  await screen.see('Step 1/6');
  await screen.press('Continue');
  await screen.visit('/kana');
  await screen.press('Continue lesson');
  await screen.see('Step 2/6');
});

test('a sentence that was filled in wrongly is shown with both answers', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/flashcard?deck=grammar');
  await screen.press('B で');
  await screen.see('Wrong で Right answer に');
  await screen.see('Not quite. Choose Again and this point comes back soon.');
});

test('the sheet at the end says that the new cards of the day are spent', async () => {
  const learner = await TestLearner.signedIn(budi);
  const settings = { learningGoal: 'casual' };
  await learner.device.tellServer('learner', { email: budi, settings });
  const screen = await openScreen(learner, '/flashcard');
  await screen.press('Review all decks');
  while (!screen.text.includes('Session complete')) {
    await screen.press('Tap to see the answer');
    await screen.press(/^Easy/);
  }
  await screen.pass(5000); // a notice would be gone
  expect(screen.text).toMatch(/あ.*い.*today's last new card\. Back to decks Review more/);
  await screen.press('Review more');
  await screen.see(/You're all caught up New cards come back at/);
});

test('a cram takes the cards of one level, and says when it has none', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/flashcard');
  await screen.press('Start cram');
  await screen.press('One JLPT level');
  await screen.press('N4');
  await screen.press('Start N4');
  expect(screen.text).toMatch(/^You're all caught up/);
  expect(screen.names('button')).toEqual(['Back to decks']);
  await screen.press('Back to decks');
  await screen.press('Start cram');
  await screen.press('One JLPT level');
  await screen.press('N5');
  await screen.press('Start N5');
  await screen.see(/^0 of 50 Cram session\. .* N5 /);
});

test('the statistics tell of each day, and of words and grammar apart', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/flashcard/stats');
  await screen.see(/Vocabulary Grammar .*姉/);
  await screen.press('Grammar');
  await screen.see(/Vocabulary Grammar .*も/);
  expect(screen.text).not.toContain('姉');
  const days = () => screen.names('button').filter((name) => / on \w+ \d+, \d+$/.test(name));
  const [day = ''] = days();
  await screen.press(day);
  expect(screen.text).toContain(day);
  const thisWeek = screen.names('button').findLast((name) => name.startsWith('Week of'));
  await screen.press(thisWeek ?? '');
  expect(days()).toEqual([]);
});

test('the reverse deck asks for the Japanese word, from the day it is wanted', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/flashcard');
  await screen.press('Enable reverse deck');
  await screen.press('Reverse deck. Start review');
  await screen.see(/^0 of 10 \(my\) older sister/);
  expect(screen.text).not.toContain('あね');
  await screen.press('Tap to see the answer');
  await screen.see('あね');
});

test('a session that was left has counted what was answered, and nothing more', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/flashcard');
  await screen.press('Vocabulary. Start review');
  const due = Number(/^0 of (\d+) /.exec(screen.text)?.[1]);
  expect(screen.text).not.toContain('sister');
  await screen.press('Tap to see the answer');
  await screen.see(
    /姉 \(あね\) Play あね \(my\) older sister noun N5 .* Hold the card to open its dictionary entry/,
  );
  await screen.press(/^Easy/);
  await screen.press('Tap to see the answer');
  await screen.press(/^Easy/);
  await screen.press('Undo');
  await screen.press('End session');
  await screen.press('Keep going');
  await screen.see(`1 of ${due}`);
  await screen.press('End session');
  await screen.press('Leave');
  await screen.see(`Vocabulary ${due - 1} due`);
});

test('who leaves finds all that they answered counted, though the store was busy', async () => {
  const { screen, due, goOn } = await endBusySession();
  await screen.press('Leave');
  goOn();
  await screen.see(`Vocabulary ${due - 2} due`);
});

test('a store that does not answer holds nobody, and counts all that was answered once it does', async () => {
  const { learner, screen, due, goOn } = await endBusySession();
  await screen.press('Leave');
  await screen.see('Review all decks');
  goOn();
  await screen.pass();
  const later = await openScreen(learner, '/flashcard');
  await later.see(`Vocabulary ${due - 2} due`);
});

test('who is asked whether to leave while an answer cannot be kept finds its card back, and may go then', async () => {
  const { learner, screen, due, goOn } = await endBusySession();
  const full = new StorageError({ problem: 'full', text: '' });
  learner.broken.storeScheduledGrade = () => Promise.reject(full); // the first one is being stored
  goOn();
  await screen.pass();
  await screen.press('Leave');
  await screen.see(`1 of ${due}`);
  await screen.press('End session');
  await screen.press('Leave');
  await screen.see(`Vocabulary ${due - 1} due`);
});

/** Answers two cards that the store keeps only when it may go on, and is asked whether to leave. */
async function endBusySession() {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/flashcard');
  await screen.press('Vocabulary. Start review');
  const due = Number(/^0 of (\d+) /.exec(screen.text)?.[1]);
  const { storeScheduledGrade } = learner.container.read(appDatabaseProvider);
  let goOn = () => {};
  const isBusy = new Promise<void>((resolve) => (goOn = resolve));
  learner.broken.storeScheduledGrade = (...given) =>
    isBusy.then(() => storeScheduledGrade(...given));
  for (let card = 1; card <= 2; card++) {
    await screen.press('Tap to see the answer');
    await screen.press(/^Easy/);
  }
  await screen.press('End session');
  return { learner, screen, due, goOn };
}

test('who leaves while the last answer is being kept is asked nothing, and finds it counted', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/flashcard?deck=words');
  const due = Number(/^0 of (\d+) /.exec(screen.text)?.[1]);
  for (let reviewed = 1; reviewed < due; reviewed++) {
    await screen.press('Tap to see the answer');
    await screen.press(/^Easy/);
  }
  const { storeScheduledGrade } = learner.container.read(appDatabaseProvider);
  let goOn = () => {};
  const isBusy = new Promise<void>((resolve) => (goOn = resolve));
  learner.broken.storeScheduledGrade = (...given) =>
    isBusy.then(() => storeScheduledGrade(...given));
  await screen.press('Tap to see the answer');
  await screen.press(/^Easy/);
  await screen.press('End session');
  expect(screen.text).toMatch(`${due - 1} of ${due}`);
  goOn();
  await screen.see(/^Flashcards .* the words you collected due 0/);
});

test('once the last card has left, all are counted, and no hint tells what to do with it', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/flashcard?deck=grammar');
  for (const left of [2, 1, 0]) {
    await screen.press('Show answer');
    await screen.see('Hold the card');
    if (left === 0) learner.broken.selectDueCards = () => new Promise(() => {}); // a slow phone
    await screen.press(/^Easy/);
    expect(screen.text).toMatch(`${3 - left} of 3`);
  }
  expect(screen.text).not.toContain('Hold the card');
});

test('who waits for the next card sees when it has come', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/flashcard');
  const nextDueAt = isoText(learner.device.clock.now() + 180_000);
  const decks = Object.fromEntries(ReviewDeck.members.map((deck) => [deck, { due: 0 }]));
  const body = { ok: true, data: { decks, queue: { nextDueAt } } };
  await learner.device.tellServer('faults', { path: '/api/flashcard/hub', status: 200, body });
  await screen.pull();
  await screen.see('Next review in 2 min');
  await screen.pass(60_000);
  await screen.see('Next review in 1 min');
  await screen.pass(120_000);
  await screen.see(/Vocabulary [1-9]\d* due/);
});

test.each([
  ['reviews and new words', { words: { due: 3, newAvailable: 2 } }, /9 new-card slots left today/],
  ['only reviews', { words: { due: 3 } }, /^(?!.*slots left).*each time you collect a word/],
  ['new grammar', { grammar: { due: 1, newAvailable: 1 } }, /each time you collect a word/],
  ['a paused new word', { words: { newAvailable: 1 } }, /each time you collect a word/],
])('the decks say whether new cards come, where there are %s', async (_, decks, says) => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/flashcard');
  const none = Object.fromEntries(ReviewDeck.members.map((deck) => [deck, { due: 0 }]));
  const queue = { newPerDay: 20, newRemainingToday: 9 };
  const body = { ok: true, data: { decks: { ...none, ...decks }, queue } };
  await learner.device.tellServer('faults', { path: '/api/flashcard/hub', status: 200, body });
  await screen.pull();
  await screen.see(says);
});

test('the words of a level can be looked through, and stay the same when a tunnel ends', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/flashcard');
  await screen.press('Browse by level');
  await screen.see(/N1 .*\S+ \(\S+\) \w+/); // a word, its reading and its meaning
  const words = screen.text;
  learner.goTo('none');
  const change = { kind: 'notifications', path: '/api/notifications/mark-read', body: { ids: [] } };
  await learner.container.read(outboxProvider).enqueue(change);
  learner.goTo('wifi');
  await expect.poll(() => learner.device.sent(change.path)).toHaveLength(1);
  await learner.settle();
  expect(screen.text).toBe(words);
});

test('sentences are filled in and graded, and summed up at the end', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/flashcard?deck=grammar');
  await screen.see(
    /^0 of 3 Fill the blank 母は台所、なになに、います。 My mother is in the kitchen\./,
  );
  await screen.press('C に');
  await screen.see(/母は台所にいます。 .* Correct\. Grade how well you knew it\. に \(place\)/);
  await screen.see('Hold the card to look up the words of its sentence');
  await screen.press(/^Easy/);
  await screen.press('Show answer');
  await screen.see('Choose Again and this point comes back soon.');
  expect(screen.text).not.toMatch(/Wrong|Not quite/);
  await screen.press(/^Good/);
  await screen.press('Show answer');
  await screen.press(/^Hard/);
  await screen.see(
    /^Session complete Your schedule is updated\. にをです 3 Reviewed 100% Recalled/,
  );
  await screen.press('Statistics');
  expect(screen.location).toBe('/flashcard/stats');
  await screen.press('Back to flashcards');
  expect(screen.location).toBe('/flashcard');
  await screen.see(/Grammar Sentence patterns/); // and nothing due
});

test('reviews without a connection are counted, and sent behind the tunnel', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/flashcard');
  learner.goTo('none');
  await screen.press('Vocabulary. Start review');
  await screen.see('Working from what is stored on this device.');
  for (const words of ['1 review is waiting', '2 reviews are waiting']) {
    await screen.press('Tap to see the answer');
    await screen.press(/^Good/);
    await screen.see(words);
  }
  await screen.press('End session');
  await screen.press('Leave');
  await screen.see(/^Flashcards 札 2 reviews are waiting for a connection/);
  learner.goTo('wifi');
  await screen.gone('waiting for a connection');
  expect(await learner.device.sent('/api/sync/push')).not.toEqual([]);
});

test('who reviews on a slow line hears nothing of a missing one, until it is', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/flashcard');
  const answer = learner.device.holdAnswers();
  await screen.press('Vocabulary. Start review');
  await screen.press('Tap to see the answer');
  await screen.press(/^Good/);
  await screen.pass(3000); // the review is still on its way
  await screen.see('Tap to see the answer');
  expect(screen.text).not.toMatch(/stored on this device|waiting for a connection/);
  answer();
  await screen.pass();
  learner.goTo('none');
  await screen.press('Tap to see the answer');
  await screen.press(/^Good/);
  expect(screen.text).toContain('1 review is waiting for a connection');
});

test('praise for a row of right answers is gone when the next page has its heading there', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/flashcard?deck=words');
  for (let right = 0; right < 5; right++) {
    await screen.press('Tap to see the answer');
    await screen.press(/^Good/);
  }
  await screen.see('5 correct in a row');
  await screen.press('End session');
  await screen.press('Leave');
  expect(screen.text).toMatch(/^Flashcards/);
  expect(screen.text).not.toContain('in a row');
});

test('the statistics say what is not known yet, and come at the next try', async () => {
  const learner = await TestLearner.signedIn(budi);
  await learner.device.tellServer('faults', { path: '/api/flashcard/stats', status: 400 });
  await learner.device.tellServer('faults', { path: '/api/user/mastery', status: 400 });
  const screen = await openScreen(learner, '/flashcard/stats');
  await screen.see(/Couldn't load statistics\. .*Couldn't load this part\./);
  await screen.press('Try again', { beside: "Couldn't load statistics" });
  await screen.see(/-- Last 7 days no reviews yet .* Nothing scheduled yet\./);
  expect(screen.text).not.toMatch(/-day run|Card intervals/);
  await screen.press('Try again');
  await screen.see('Nothing measured yet.');
});

test('a first day of reviews stands in the statistics', async () => {
  const learner = await TestLearner.signedIn(budi);
  const date = new Date().toISOString().slice(0, 10);
  const data = {
    streak: 2,
    retention: { d7: 50 },
    forecast: [{ date, due: 1 }],
    heatmap: [{ date, count: 3 }],
    intervals: [{ bucket: '1-3', count: 7 }],
    totals: { words: 9, new: 2, learning: 3, review: 4 },
  };
  const body = { ok: true, data };
  await learner.device.tellServer('faults', { path: '/api/flashcard/stats', status: 200, body });
  const screen = await openScreen(learner, '/flashcard/stats');
  await screen.see(/50% Last 7 days -- Last 30 days no reviews yet/);
  await screen.see(/2-day run .* 3 reviews on .* 1 card due in the next 30 days/);
  await screen.see(/1-3 7 Your cards \(9 total\) 2 New 3 Learning 4 Review 0 Mastered/);
});

test('new learners see which cards they get, and guests what for', async () => {
  const guest = await openScreen(await TestLearner.begin(), '/flashcard');
  await guest.see("Sign in to review the words you've collected.");
  const screen = await openScreen(await TestLearner.signedIn(budi), '/flashcard');
  await screen.see(/20 Due for review 20 new-card slots left today Review all decks/);
  await screen.see(/Vocabulary [1-9]\d* due .* Kana [1-9]\d* due .* Grammar Sentence patterns/);
  const due = Array.from(screen.text.matchAll(/(\d+) due [A-Z]/g), ([, count]) => Number(count));
  expect(due.reduce((sum, count) => sum + count)).toBe(20);
  expect(screen.names('button')).not.toContain('Grammar. Start review');
  await screen.press('Enable reverse deck');
  expect(screen.find('button', 'Enable reverse deck').getAttribute('aria-pressed')).toBe('true');
  await screen.press('Enable reverse deck');
  await screen.see(/Reverse deck .* Enable reverse deck/);
  await screen.press('Start cram');
  await screen.press('Difficult cards (leeches)');
  await screen.press('Start cram');
  await screen.see('New cards arrive here each time you collect a word.');
});

test('cards that are on their way are not called missing', async () => {
  const learner = await TestLearner.begin();
  await learner.device.tellServer('faults', { path: '/api/sync/pull', status: 503, times: 99 });
  await learner.signIn();
  learner.goTo('none');
  const screen = await openScreen(learner, '/flashcard');
  await screen.see("Your cards haven't arrived yet");
  const arrive = learner.device.holdAnswers();
  learner.goTo('wifi');
  await screen.pass();
  expect(screen.text).not.toContain('arrived yet');
  arrive();
  await screen.see('20 Due for review');
});

test('who has a connection is not told to go online, but can ask again for their cards', async () => {
  const server = createServer();
  const learner = await TestLearner.begin(new TestDevice(server));
  const fail = (path: string) =>
    learner.device.tellServer('faults', { path, status: 500, times: 999 });
  await learner.signIn();
  await fail('/api/');
  const screen = await openScreen(learner, '/flashcard');
  await screen.see("Your cards haven't arrived yet Velunkora couldn't send them.");
  await server.request('/test', { method: 'DELETE' });
  for (const path of ['/api/sync', '/api/flashcard/queue', '/api/grammar/queue']) await fail(path);
  await screen.press('Try again');
  await screen.press('Review all decks');
  await screen.see("Your cards haven't reached this device yet. Try again in a moment.");
  await server.request('/test', { method: 'DELETE' });
  await screen.press('Back to decks');
  await screen.press('Review all decks');
  await screen.see('0 of ');
});

test('who could read from the start has no kana to review, and all lessons to choose from', async () => {
  const screen = await openScreen(await TestLearner.signedIn(budi), '/kana');
  await screen.see(/Kana [1-9]\d* due/);
  expect(screen.names('button')).not.toContain('Start the first lesson');

  const learner = await TestLearner.begin();
  await learner.device.tellServer('learner', { email: budi, settings: { level: 'N4' } });
  await learner.signIn(budi);
  const reader = await openScreen(learner, '/kana');
  await reader.see('No kana are due right now.');
  await reader.press('Open lessons');
  await reader.see(/^Learn .* N5 exam You are here .* Go on with N4/);
});
