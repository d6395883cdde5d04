import { expect, onTestFinished, test, vi } from 'vitest';

import { teacher } from '../../../server/shared/learners';
import { openScreen } from '../../app/open-screen';
import { apiClientProvider } from '../../core/account/api';
import { sessionProvider } from '../../core/account/session';
import { budi, dewi, rina } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { countCards } from '../../core/data/stores/cards-to-study';
import { syncStatus } from '../../core/data/sync/providers';
import { waitingIn } from '../../core/data/sync/sync-status';
import { cards } from '../../core/data/tables/schema';
import { homeControllerProvider } from './data/home-controller';
import { homeFlagsProvider } from './data/home-flags';

test('who hears the page is told where a press leads before how much waits there', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/');
  const buttons = screen.names('button').join('; ');
  expect(buttons).toMatch(/Flashcard Review ?, \d+ due;/);
  expect(buttons).toMatch(/Continue where you left off There's a bank N5 \d+% Resume;/);
});

test('who comes back in the morning is not wished the good night of the evening before', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const { clock } = learner.device;
  const at = (hour: number) => clock.set(new Date(clock.now()).setHours(hour, 0));
  at(23);
  const screen = await openScreen(learner, '/');
  await screen.see('おやすみ');
  at(24 + 7);
  document.dispatchEvent(new Event('visibilitychange')); // back to the application
  await screen.see('おはよう');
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

const day = 24 * 3_600_000;

async function reviewKana(screen: Awaited<ReturnType<typeof openScreen>>): Promise<void> {
  await screen.visit('/flashcard');
  await screen.press('Kana. Start review');
  await screen.press('Tap to see the answer');
  await screen.press(/^Good/);
}

/** The device rests, and nothing runs on it: awake it would ask for news thousands of times. */
function sleepFor({ device: { clock } }: TestLearner, time: number): void {
  clock.set(clock.now() + time);
}

test('who studies without a connection finds at home what is left to do', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/learn');
  await screen.visit('/flashcard');
  await screen.visit('/');
  learner.goTo('none');
  await screen.visit('/learn/lesson/theres-a-bank');
  while (screen.names('button').includes('Continue')) await screen.press('Continue');
  await screen.press('Finish');
  await screen.visit('/');
  await screen.see(/On the desk N5 14% Resume .* Best: 55 days/);

  sleepFor(learner, day);
  await screen.visit('/flashcard');
  await screen.visit('/');
  await screen.see(/ 11 kana .* Study today to keep your 55-day streak/);
  await reviewKana(screen);
  await screen.visit('/');
  await screen.see(/ 10 kana .* Best: 56 days/);
});

test('after a long pause the lesson is first again when all reviews are done, also in flight mode', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const learner = await TestLearner.signedIn(dewi);
  vi.setSystemTime(Date.now() + 21 * day);
  sleepFor(learner, 21 * day);
  const screen = await openScreen(learner, '/flashcard');
  await screen.visit('/');
  await screen.see("First, what you've learned before");
  learner.goTo('none');
  await screen.visit('/flashcard');
  await screen.visit('/');
  await screen.see("First, what you've learned before");
  cards.update(learner.db, { state: 'review' }, { due: Date.now() + day });
  await screen.visit('/flashcard');
  await screen.visit('/');
  await screen.see('Continue where you left off');
  await screen.gone("First, what you've learned before"); // though new cards are left
});

test('after a long pause reviews also come first where the server does not tell', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/flashcard');
  const reviews = { vocabDue: 40 };
  const body = { ok: true, data: { reviews, learn: resume('lesson') } };
  await learner.device.tellServer('faults', {
    path: '/api/user/home',
    status: 200,
    times: 9,
    body,
  });
  await screen.visit('/');
  await screen.see('Continue where you left off');
  vi.setSystemTime(Date.now() + 21 * day);
  sleepFor(learner, 21 * day);
  await screen.visit('/flashcard');
  await screen.visit('/');
  await screen.see("First, what you've learned before");
});

test.each([0, 3, -3])(
  'a day of cards without a connection keeps the streak, by a clock that is %i days ahead',
  async (ahead) => {
    const learner = await TestLearner.signedIn(dewi);
    sleepFor(learner, ahead * day);
    learner.container.read(apiClientProvider).skew.offset = -ahead * day;
    const screen = await openScreen(learner, '/flashcard');
    await screen.visit('/');
    learner.goTo('none');
    await reviewKana(screen);
    sleepFor(learner, day);
    await screen.visit('/');
    await screen.see(/Study today to keep your 55-day streak/);
  },
);

test('what brings no XP keeps no streak without a connection either', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/');
  await screen.visit('/learn/lesson/theres-a-bank');
  await screen.see('Picking up at step 4');
  await screen.visit('/flashcard');
  learner.goTo('none');
  await screen.press('Start cram');
  await screen.press('Start cram');
  await screen.press('Tap to see the answer');
  await screen.press(/^Good/);
  await screen.visit('/learn/lesson/theres-a-bank');
  await screen.press('Start over');
  await screen.press('Continue');
  await screen.visit('/');
  await screen.see(/Study today to keep your 54-day streak/);
});

test('a streak stays where the connection lasts only to send the work', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/learn');
  await screen.visit('/');
  learner.goTo('none');
  for (const days of [55, 56, 57]) {
    await screen.visit('/learn/lesson/theres-a-bank');
    await screen.press('Continue');
    await screen.visit('/');
    await screen.see(new RegExp(`Best: ${days} days`));
    sleepFor(learner, day);
  }
  vi.useFakeTimers({ toFake: ['Date'], now: learner.device.clock.now() }); // the server's days went by, too
  onTestFinished(() => void vi.useRealTimers());
  await learner.device.tellServer('faults', { path: '/api/user/home', status: 502, times: 99 });
  learner.goTo('wifi');
  await expect.poll(() => waitingIn(learner.container.read(syncStatus))).toBe(0);
  await screen.visit('/flashcard');
  await screen.visit('/');
  await screen.see(/Study today to keep your 57-day streak/);
});

test('who has translated a text has studied, though the connection ends before home is read again', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/');
  await screen.see(/Study today to keep your 54-day streak/);
  await screen.visit('/translate/nice-to-meet-you');
  await screen.fill('Your Japanese translation', '私はサリです。');
  await screen.press('Check');
  await screen.see('New best');
  learner.goTo('none');
  await screen.visit('/');
  await screen.see(/You're offline.* Best: 55 days/);
});

test.each([
  ['tells no figure before this device has counted', 5 * day, 'Streak – Waiting for a connection'],
  ['has at once what the server told today, as long as nothing was done since', 0, '54 day streak'],
])('in flight mode home %s', async (_, away, streak) => {
  const learner = await TestLearner.signedIn(dewi);
  const before = await openScreen(learner, '/flashcard');
  await before.visit('/');
  const figures = / day streak| vocab| reviewed|\d+ cards to review|There's a bank/;
  expect(before.text).toMatch(figures);
  learner.container.dispose();
  learner.goTo('none');
  sleepFor(learner, away);
  let count = () => {};
  const isTime = new Promise<void>((done) => (count = done));
  learner.broken.countCards = async (...asked) => {
    await isTime;
    return countCards(learner.db, ...asked);
  };
  await learner.open();
  const screen = await openScreen(learner, '/');
  await screen.see(/You're offline.* Reviews due .* Lessons/);
  expect(figures.test(screen.text)).toBe(away === 0);
  count();
  await screen.see(/There's a bank .* Reviews due [1-9]/);
  expect(screen.text).toContain(streak);
});

test('where the store never answers, home still leads to the lessons', async () => {
  const learner = await TestLearner.signedIn(dewi);
  await openScreen(learner, '/');
  learner.container.dispose();
  learner.goTo('none');
  sleepFor(learner, 5 * day);
  learner.broken.hasCards = () => new Promise(() => {});
  await learner.open();
  const screen = await openScreen(learner, '/');
  await learner.device.clock.pass(10_000);
  await screen.see('Open your learning path');
});

test('who comes back from there is never told of less than they have done', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/flashcard');
  await screen.visit('/');
  learner.goTo('none');
  await reviewKana(screen);
  await screen.visit('/');
  const due: (number | undefined)[] = [];
  const tell = (now: number | undefined) => due.push(now);
  learner.container.listen(homeControllerProvider, tell, (home) => home.summary?.reviews?.kanaDue);
  await learner.device.tellServer('faults', { path: '/api/sync/push', delay: 300 });
  learner.goTo('wifi');
  await screen.see(/^(?!.*You're offline).* 8 kana/);
  expect(due).toEqual([]);
});

/** Reviews a card without a connection, and then begins anew with this one. Gives each warning at home. */
async function warningsAfter(network: 'none' | 'wifi', before?: (of: TestLearner) => void) {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/flashcard');
  await screen.visit('/');
  learner.goTo('none');
  await reviewKana(screen);
  learner.container.dispose();
  learner.goTo(network);
  before?.(learner);
  await learner.open();
  const { container } = learner;
  const warnings = [container.read(homeFlagsProvider).streakAtRisk];
  const tell = (isWarned: boolean) => warnings.push(isWarned);
  container.listen(homeFlagsProvider, tell, (flags) => flags.streakAtRisk);
  const isKnown = () => container.read(homeControllerProvider).hasStudied !== null;
  await expect.poll(() => learner.settle().then(isKnown)).toBe(true);
  return warnings;
}

test.each(['none', 'wifi'] as const)(
  'who has studied in a tunnel is not asked to after a new start, with the line %s',
  async (network) => expect(await warningsAfter(network)).toEqual([false]),
);

test('who has studied is not asked to by figures that are older than their work', async () => {
  const warnings = await warningsAfter('wifi', ({ device: { server } }) => {
    const { fetch } = server;
    let tell = () => {};
    let send = () => {};
    const isTold = new Promise<void>((done) => (tell = done));
    const isSent = new Promise<void>((done) => (send = done));
    server.fetch = async (request, ...rest) => {
      const { pathname } = new URL(request.url);
      if (pathname === '/api/sync/push') await isTold;
      const answer = await fetch(request, ...rest);
      if (pathname === '/api/sync/push') send();
      if (pathname !== '/api/user/home') return answer;
      tell();
      await isSent;
      await new Promise((done) => setTimeout(done, 200)); // the device has heard of the one before
      return answer;
    };
  });
  expect(warnings).toEqual([false]);
});

test('a bar tells how much of each level is in the collection', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/');
  const share = (name: string) => screen.find('progressbar', name).getAttribute('aria-valuetext');
  expect(['N5', 'N4'].map(share)).toEqual(['8%', '0%']);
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
  await screen.press(/^Kelas N5 Malam 4 assignments waiting/);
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

/** Home as it is with these figures. */
async function homeWith(data: object) {
  const learner = await TestLearner.signedIn(dewi);
  const body = { ok: true, data };
  await learner.device.tellServer('faults', {
    path: '/api/user/home',
    status: 200,
    times: 9,
    body,
  });
  return openScreen(learner, '/');
}

const nothingDue = { vocabDue: 0, kanaDue: 0, grammarDue: 0 };
const studied = { xp: 350, dailyGoal: 5, today: { wordsCollected: 5, xpEarned: 9 } };
const resume = (type: string) => ({
  continue: { activeNode: { type, ref: 'ichi' }, track: { title: 'Jalur N5', progressPct: 40 } },
});

test.each([
  {
    who: 'has studied today',
    figures: {
      progress: { ...studied, freezes: 1, streak: { currentStreak: 3, longestStreak: 1 } },
      reviews: { ...nothingDue, vocabDue: 2, kanaDue: 1, grammarDue: 1 },
      learn: resume('lesson'),
      kana: { hiragana: { mastered: 3, total: 46 }, katakana: {} },
      play: { mmr: { rating: 1200, calibrated: true } },
    },
    seen: [
      'Level 3 350 XP 3 day streak 1 streak freeze 250 XP to Level 4',
      'Reviews due 4 2 vocab · 1 kana · 1 grammar',
      /Best: 1 day(?!s)/,
      'Hiragana 3/46 mastered Katakana 0/0 mastered',
      /· 1200 MMR$/,
    ],
    ways: [
      ['Reviews due', '/flashcard'],
      ['Continue where you left off Jalur N5', '/learn/lesson/ichi'],
    ],
  },
  {
    who: 'has a streak to lose',
    figures: {
      progress: { xp: 350, freezes: 2, streak: { currentStreak: 3 } },
      reviews: { ...nothingDue, kanaDue: 1 },
      dailyClaim: { remaining: 1 },
      learn: resume('checkpoint'),
      kana: {},
      classroom: { teaching: 2, student: { classId: 'a', className: 'Kelas A' } },
      play: { mmr: { rating: 1200 } },
      social: { friendCount: 4 },
    },
    seen: [
      '2 streak freezes',
      /vocab · 1 kana (?!·)/,
      'Study today, or a streak freeze is used',
      /pack left today/,
      'Kelas A No assignments waiting Teaching 2 classes',
      /VelunkoPlay Placement matches in progress Friends 4$/,
    ],
    ways: [
      ['Reviews due', '/flashcard?deck=kana'],
      ['Kana Practice', '/flashcard?deck=kana'],
      ['Continue where you left off Jalur N5', '/learn'],
      ['Kana Progress', '/kana'],
    ],
  },
  {
    who: 'has a streak to lose, and no freeze',
    figures: { progress: { xp: 350, streak: { currentStreak: 3 } } },
    seen: ['Study today to keep your 3-day streak'],
    ways: [],
  },
  {
    who: 'was away for long',
    figures: {
      progress: { xp: 350 },
      reviews: { ...nothingDue, grammarDue: 1 },
      dailyClaim: { remaining: 2 },
      learn: {},
      play: {},
    },
    seen: [
      '350 XP 250 XP to Level 4',
      'Earn XP to start a streak',
      'packs left today',
      /VelunkoPlay No rank yet$/,
    ],
    ways: [
      ['Reviews due', '/learn/grammar'],
      ['All lessons done .* Open Practice$', '/practice'],
    ],
  },
  {
    who: 'comes back to a large pile',
    figures: {
      progress: { xp: 350 },
      reviews: { ...nothingDue, vocabDue: 307, comeFirst: true },
      learn: resume('lesson'),
    },
    seen: [/First, what you've learned before 307 cards to review .* Today .* Continue where you/],
    ways: [["First, what you've learned before", '/flashcard?deck=all']],
  },
  {
    who: 'has done all there is',
    figures: { progress: studied, reviews: nothingDue, dailyClaim: { remaining: 0 } },
    seen: [/Today You're all caught up/],
    ways: [
      ["You're all caught up", '/reading'],
      ['Open your learning path', '/learn'],
    ],
  },
])('home tells a learner who $who how things stand, and leads on', async (one) => {
  const screen = await homeWith(one.figures);
  for (const words of one.seen) await screen.see(words);
  for (const [name, place] of one.ways) {
    await screen.press(new RegExp(`^${name}`));
    expect(screen.location).toBe(place);
    await screen.visit('/');
  }
});

test('home without its figures still leads to all tools, and has them at the next try', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const { server } = learner.device;
  await learner.device.tellServer('faults', { path: '/api/user/home', status: 500, times: 99 });
  const screen = await openScreen(learner, '/');
  await screen.see(/Your dashboard didn't load.* Jump back in Lessons/);
  await server.request('/test', { method: 'DELETE' }); // it is well again
  await screen.press('Try again');
  await screen.see('Reviews due');
  expect(screen.text).not.toContain("didn't load");

  learner.goTo('none');
  await screen.visit('/help');
  await screen.back();
  await screen.see(/offline.* Reviews due/i);
  learner.goTo('wifi');
  await screen.gone(/offline/i);
});

test('a guest begins without an account, and then goes on from where they were', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/');
  expect(screen.text).not.toContain('Continue lesson');
  for (const [name, place] of [
    ['Try without an account', '/kana'],
    ['Have an account? Sign in', '/auth/login'],
    [/^Kana Practice/, '/kana'],
    [/^Structured Lessons/, '/learn'],
    [/^JLPT Quiz/, '/quiz'],
    [/^Flashcards & SRS/, '/dictionary'],
    ['Sign in with email', '/auth/login'],
  ] as const) {
    await screen.press(name);
    expect(screen.location).toBe(place);
    await screen.visit('/');
  }
  expect(screen.text).toMatch(/Create a free account Five steps/);
  await screen.visit('/kana');
  await screen.press('Start the first lesson');
  await screen.press('Continue');
  await screen.visit('/');
  await screen.see(/Create a free account So far your progress is saved on this device only/);
  await screen.press('Continue lesson');
  await screen.see('Step 2/6');
});

test.each([
  [
    'signs out',
    async (learner: TestLearner) => learner.container.control(sessionProvider).signOut(),
  ],
  [
    'stays away until the session is over',
    async ({ device }: TestLearner) =>
      device.tellServer('learner', { email: dewi, tokenNumber: 9 }),
  ],
])('who %s is no stranger on this device', async (_, leave) => {
  const learner = await TestLearner.signedIn(dewi);
  await leave(learner);
  await learner.container.control(sessionProvider).refreshAccount();
  const screen = await openScreen(learner, '/');
  await screen.see("You're signed out What you saved is still safe.");
  expect(screen.names('button')).toContain('Try without an account'); // for somebody else
  await screen.press('Sign in');
  expect(screen.location).toBe('/auth/login');
});

test('a streak is praised from its first week on, once and for a while', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const { server } = learner.device;
  const openWith = async (days: number, freezes: number) => {
    const data = { progress: { xp: 90, freezes, streak: { currentStreak: days } } };
    await server.request('/test', { method: 'DELETE' });
    const fault = { path: '/api/user/home', status: 200, times: 9, body: { ok: true, data } };
    await learner.device.tellServer('faults', fault);
    const screen = await openScreen(learner, '/');
    await screen.see(`${days} day streak`);
    return screen;
  };
  await openWith(6, 0);
  for (const [days, freezes, praise] of [
    [7, 1, '7 days in a row! You have 1 streak freeze.'],
    [14, 0, '14 days in a row!'],
  ] as const) {
    const screen = await openWith(days, freezes);
    await screen.see(praise);
    await screen.pass(6000);
    expect(screen.text).not.toContain('in a row');
  }
});

test('the practice hub counts what is open to guests and to learners, level by level', async () => {
  const guest = await openScreen(await TestLearner.begin(), '/practice');
  await guest.see(/Guests get a small slice of N5.* Quiz , 10 questions ready/);
  await guest.press('Sign in to save');
  expect(guest.location).toBe('/auth/login');
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/practice');
  await screen.see(/Quiz , 1,\d+ questions ready .* Reading , 16 of 16 open/);
  expect(screen.text).not.toContain('Guests get');
  await screen.press('N2');
  await screen.see(/Quiz , 0 questions ready .* Reading , 0 of 0 open/);
});
