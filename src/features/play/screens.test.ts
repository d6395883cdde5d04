import { expect, test, vi } from 'vitest';

import { createServer } from '../../../server/app';
import { openScreen } from '../../app/open-screen';
import { accountIdOf } from '../../core/account/account';
import { apiClientProvider } from '../../core/account/api';
import { sessionProvider } from '../../core/account/session';
import { budi, dewi, TestDevice } from '../../core/account/test-device';
import { TestLearner } from '../../core/account/test-learner';
import { hasDraft } from '../../core/data/draft';
import { noticeProvider } from '../../core/design/overlay/notices';
import { ignoreData } from '../../core/network/client';
import { ownPrefs } from '../../core/platform/prefs';
import { both } from '../../core/text/language';
import { activeTourProvider } from '../../core/tours/active-tour';
import { matchHistoryProvider } from './history/match-history-controller';

/** The live line; the test speaks for the server. */
const line = vi.hoisted(() => {
  const sent: string[] = [];
  /** By event, what was sent with it last. */
  const last: { [event: string]: unknown } = {};
  const hear = (_event: string, _payload: object): void => {};
  return { sent, last, isOpen: false, hear, lose: (_reason: string): void => {} };
});
vi.mock('socket.io-client', () => ({
  io: () => ({
    connected: true,
    io: { on: () => {}, off: () => {} },
    on(event: string, run: (reason?: string) => void) {
      if (event === 'connect') queueMicrotask(run);
      if (event === 'disconnect') line.lose = run;
    },
    onAny: (told: typeof line.hear) => Object.assign(line, { hear: told, isOpen: true }),
    emit: (event: string, payload: unknown) => {
      line.sent.push(event);
      line.last[event] = payload;
    },
    off: () => {},
    offAny: () => {},
    disconnect: () => (line.isOpen = false),
  }),
}));

const me = { userId: null, displayName: 'Guest', lives: 3 };
const ken = { userId: 'ken', displayName: 'Ken', lives: 3, ready: true };

/** What the server of the matches says while a page is open. */
const hearingOn =
  (screen: Awaited<ReturnType<typeof openScreen>>) => async (event: string, payload: object) => {
    line.hear(`versus:${event}`, payload);
    await screen.pass();
  };

async function openMatch(learner?: TestLearner, players: readonly object[] = [me, ken]) {
  const screen = await openScreen(learner ?? (await TestLearner.begin()), '/play/versus/m');
  const hear = hearingOn(screen);
  await hear('joined', { players });
  line.sent.length = 0;
  return { screen, hear };
}

/** Dewi has a rank, and perhaps matches that can be looked up. */
async function hasPlayed({ device }: TestLearner, matches: readonly object[] = []) {
  const career = { mmr: 1520, rankedPlayed: 7, quickPlayed: 10, matches, favourites: [] };
  const versus = { ...career, xpToday: { date: '', xp: 0 } };
  await device.tellServer('learner', { email: dewi, parts: { versus } });
}

test('who presses the way out of a waiting room is asked first', async () => {
  const { screen } = await openMatch();
  await screen.press('Leave');
  await screen.press('Stay');
  expect(line.sent).not.toContain('versus:forfeit');
  expect(screen.location).toBe('/play/versus/m');
  await screen.press('Leave');
  await screen.see('Leave the waiting room?');
  await screen.press('Leave');
  expect(line.sent).toContain('versus:forfeit');
  expect(screen.location).toBe('/play/versus');
});

test('a match that begins or ends while its learner thinks about leaving is not given up unawares', async () => {
  const { screen, hear } = await openMatch();
  await screen.press('Leave');
  await hear('countdown', { seconds: 3 });
  await screen.press('Leave');
  await screen.see(/It counts as a loss/);
  const players = [{ ...ken, score: 0 }, me];
  await hear('end', { match: { players, winnerId: null, isDraw: false } });
  await screen.press('Forfeit');
  await screen.see('Victory!');
  expect(line.sent).not.toContain('versus:forfeit');
});

test.each([
  ['has a new password', { tokenNumber: 2 }, /Sign in again now/],
  ['was banned', { block: { kind: 'BANNED', reason: 'Spam' } }, /This account is banned/],
])('who %s is told in their match, and tries no further', async (_, change, told) => {
  const learner = await TestLearner.signedIn(dewi);
  const { screen, hear } = await openMatch(learner);
  await hear('countdown', { seconds: 3 });
  await learner.device.tellServer('learner', { email: dewi, ...change });
  line.lose('io server disconnect');
  await screen.see(/You've been signed out/);
  await screen.see(told);
  await screen.pass(600_000);
  expect(line.isOpen).toBe(false);
});

test.each([
  ['answered', true, /Best: 55 days/],
  ['only looked on', false, /Study today to keep your 54-day streak/],
])('who has %s in a match finds that at home without a connection', async (_, answers, told) => {
  const learner = await TestLearner.signedIn(dewi);
  await openScreen(learner, '/');
  const { screen, hear } = await openMatch(learner);
  await hear('start', { questions: [{ sentence: 'ほん___よむ', choices: ['を', 'が'] }] });
  if (answers) await hear('answer:result', { correct: false, score: 0 });
  await hear('end', { match: { players: [me, ken], winnerId: 'ken', isDraw: false } });
  learner.goTo('none');
  await screen.visit('/');
  await screen.see(told);
});

test('nobody can be ready before they have their seat', async () => {
  const { screen, hear } = await openMatch(undefined, []);
  await expect(screen.press('Ready up')).rejects.toThrow('cannot be used now');
  await hear('joined', { players: [me, ken] });
  await screen.press('Ready up');
  expect(line.sent).toContain('versus:ready');
  await screen.see('Waiting for others...'); // before the server has heard it, too
});

test('who waits for somebody without a connection sees it', async () => {
  const { screen, hear } = await openMatch();
  await screen.see(/Ken Ready/);
  await hear('opponent:disconnected', { userId: 'ken' });
  await screen.see(/Ken Not connected/);
  await hear('joined', { players: [me, ken] });
  await screen.see(/Ken Ready/);
});

test('who is out of lives watches, and learns who won the round and the match', async () => {
  const { screen, hear } = await openMatch();
  const instruction = 'Choose what fits';
  const question = { instruction, sentence: 'ほん___よむ', choices: ['を', 'が'] };
  await hear('start', { questions: [question, question], totalQuestions: 2 });
  await screen.see('Question 1 of 2. Choose what fits');
  await hear('opponent:answered', { userId: 'ken', score: 120 });
  await screen.press(/が$/);
  await hear('answer:result', { correct: false, score: 0, lives: 0 });
  expect(screen.text).toContain('Wrong!');
  expect(screen.names('button')).toContain('Wrong が');
  await hear('question', { index: 1 });
  await screen.see("You're out of lives");
  expect(screen.names('button')).toEqual(['Leave']);

  await hear('custom:reset', { players: [me, ken] });
  await hear('countdown', { seconds: 3 });
  await screen.see('Ken won this round');
  const players = [{ ...ken, score: 340 }, me];
  await hear('end', { match: { players, winnerId: 'ken', isDraw: false } });
  await screen.see('Defeat Ken 340, Guest 0');
});

test('who comes back when the time for a question is over finds the match', async () => {
  const { screen, hear } = await openMatch();
  const questions = [{ sentence: 'ほん___よむ', choices: ['を', 'が'] }];
  const players = [me, ken];
  await hear('rejoined', { status: 'ACTIVE', players, questions, timePerQuestion: -200 });
  await screen.see(/ほん/);
});

test('an answer stays marked over a cut line as long as its question is open', async () => {
  const { screen, hear } = await openMatch();
  const question = { sentence: 'ほん___よむ', choices: ['を', 'が'] };
  const questions = [question, question];
  await hear('start', { questions });
  await screen.press(/が$/);
  const marks = [];
  for (const currentQuestion of [0, 1]) {
    await hear('rejoined', { status: 'ACTIVE', players: [me, ken], questions, currentQuestion });
    marks.push(screen.find('button', /が$/).getAttribute('aria-pressed'));
  }
  expect(marks).toEqual(['true', 'false']);
  await screen.see('Your last answer may have come too late.');
});

test('who comes to Play for the first time is shown around', async () => {
  const learner = await TestLearner.begin();
  const screen = await openScreen(learner, '/play');
  await screen.pass(1000);
  expect(learner.container.read(activeTourProvider)).toBe('play');
});

test.each([
  ['NOT_IN_MATCH', 'This match went on without you, or ended long ago.'],
  ['ALREADY_IN_MATCH', "You're still in another match or waiting room."],
])('a match that cannot be opened has a name and says why: %s', async (code, reason) => {
  const { screen, hear } = await openMatch(undefined, []);
  await hear('error', { code, event: 'versus:sync' });
  expect(screen.names('heading')).toEqual(['Match']);
  await screen.see(reason);
  await screen.press('Back to Versus');
});

test('who has waited for an absent opponent learns that they have won', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const { screen, hear } = await openMatch(learner);
  const userId = accountIdOf(learner.container.read(sessionProvider));
  await hear('end', { match: { players: [{ ...me, userId }], winnerId: userId } });
  await screen.see("Victory! Your opponent wasn't there.");
});

const [first, second] = [
  { ...me, score: 20 },
  { ...ken, score: 10 },
];
test.each([
  [{ players: [first, { ...second, hasLeft: true }] }, 'Victory! Ken left the match.'],
  [{ players: [first, second], tournamentId: 't' }, "Victory! You're in the next round."],
  [{ players: [first, second], tournamentId: 't', isFinal: true }, 'You won this tournament!'],
  [
    { players: [second, { ...first, hasLeft: false }], winnerId: 'ken', tournamentId: 't' },
    "Defeat You're out",
  ],
  [{ players: [second, first], winnerId: 'ken' }, 'Defeat You left the match.'],
  [{ players: [second, { ...first, lives: 0 }], winnerId: 'ken' }, 'Defeat Ken 10 Guest 20'],
  [{ players: [first, ken, { ...ken, userId: 'budi', score: 20 }], isDraw: true }, 'Draw!'],
  [{ players: [first, second], isSeries: true }, 'Victory! Rounds won: Guest 20, Ken 10.'],
  [{ players: [me, second, { ...second, userId: 'budi' }], isDraw: true }, 'Defeat'],
  [
    { players: [me, { ...me, userId: 'budi' }, { ...second, hasLeft: true }], isDraw: true },
    'Draw!',
  ],
])('after %j the result says "%s"', async (match, words) => {
  const { screen, hear } = await openMatch();
  await hear('end', { match: { winnerId: null, isDraw: false, ...match } });
  await screen.see(words);
  const isOfTournament = 'tournamentId' in match;
  await screen.press(isOfTournament ? 'To the bracket' : 'Back to Versus');
  expect(screen.location).toBe(isOfTournament ? '/play/tournament/t' : '/play/versus');
});

test('who looks elsewhere is called when somebody comes to their room, and when it begins', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/play/versus');
  const hear = hearingOn(screen);
  const room = { matchId: 'room' };
  await hear('created', { ...room, matchType: 'custom', inviteCode: 'ABC234' });
  await screen.back();
  await screen.visit('/dictionary');
  await hear('status:result', { status: 'in_match', ...room });
  await hear('player:joined', { player: ken });
  await screen.see('Ken is here to play');
  await hear('player:left', { userId: 'ken' });
  await screen.gone('Ken is here to play');
  await hear('player:joined', { player: ken });
  await screen.press('Close');
  await hear('player:joined', { player: { ...ken, userId: 'budi', displayName: 'Budi' } });
  await screen.see('Budi is here to play');
  await hear('countdown', { seconds: 3 });
  await screen.see('Your next match is ready!');
  await screen.press('Play your match now');
  expect(screen.location).toBe('/play/versus/room');
  await hear('countdown', { seconds: 2 });
  await screen.gone('Your next match is ready!');
});

test('who looks elsewhere before their match has opened is called to it', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/play/versus');
  for (const event of ['queue:matched', 'created']) line.hear(`versus:${event}`, { matchId: 'm' });
  await screen.visit('/dictionary');
  await screen.press('Play your match now');
  expect(screen.location).toBe('/play/versus/m');
  await screen.visit('/dictionary');
  expect(screen.text).not.toContain('Play your match now');
});

test('a tournament calls its player on every page but that of a match, as long as it waits', async () => {
  const learner = await TestLearner.signedIn(budi);
  const tell = (kind: string, title: string) =>
    learner.device.tellServer('notify', { email: budi, kind, title, link: '/play/tournament/t' });
  const screen = await openScreen(learner, '/play/versus/m', { calls: true });
  await tell('matchResult', 'You reached the semifinals');
  await tell('tournament', 'Your match is ready');
  await screen.pass(60_000);
  expect(screen.text).not.toContain('is ready');
  await screen.visit('/dictionary');
  await screen.see('Your match is ready');
  expect(screen.text).not.toContain('semifinals'); // that can wait
  learner.container.control(noticeProvider).show({ text: both('Saved', 'Tersimpan') });
  await screen.see('Saved');
  await screen.see('Your match is ready');
  await screen.press('Open');
  expect(screen.location).toBe('/play/tournament/t');
  expect(screen.text).not.toContain('is ready');
  await screen.visit('/dictionary');
  await screen.see('Your match is ready');
  await screen.pass(21 * 60_000);
  expect(screen.text).not.toContain('is ready');
});

test('who is waited for in a room is called to it also after a reload', async () => {
  const learner = await TestLearner.signedIn(budi);
  const notice = { kind: 'matchResult', title: 'Ken is here to play', link: '/play/versus/room' };
  await learner.device.tellServer('notify', { email: budi, ...notice });
  const screen = await openScreen(learner, '/dictionary', { calls: true });
  await screen.see('Ken is here to play');
  await screen.press('Open');
  expect(screen.location).toBe('/play/versus/room');
});

test('favourite modes chosen in a tunnel are there when the sheet is opened again', async () => {
  const learner = await TestLearner.signedIn(dewi);
  await hasPlayed(learner);
  const screen = await openScreen(learner, '/play/versus');
  await screen.press('Choose a mode');
  learner.goTo('none');
  await screen.press('Kana Blitz');
  await screen.press('Save');
  await screen.see('Saved on this device.');
  await screen.press('Choose a mode');
  await screen.see('1/3 pinned');
  learner.goTo('wifi');
  await screen.pass();
  const saved = await learner.device.sent('/api/versus/mode-preferences');
  expect(saved).toMatchObject([{ modes: ['KANA_BLITZ'] }]);
});

test('a challenge is sent before the next one can be chosen', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/play/challenge');
  await screen.press('Send a challenge');
  const release = learner.device.holdAnswers();
  await screen.press('Open to anyone');
  const isResting = () =>
    screen.find('button', 'Send a challenge').getAttribute('aria-disabled') === 'true';
  expect(isResting()).toBe(true);
  release();
  await screen.pass();
  expect(isResting()).toBe(false);
  expect(await learner.device.sent('/api/versus/challenge')).toHaveLength(1);
});

test('who is too late for a challenge learns it, and who has no connection is not told so', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/play/challenge');
  const body = { ok: false, error: 'NOT_FOUND', code: 'NOT_FOUND' };
  const path = '/api/versus/challenge/';
  await learner.device.tellServer('faults', { path, method: 'POST', status: 410, body });
  await screen.press(/Open to anyone/);
  await screen.see(/Somebody else was faster/);
  learner.goTo('none');
  await screen.press('Send a challenge');
  await screen.press('Open to anyone');
  await screen.see(/It goes out as soon as Velunkora can be reached/);
});

test('a challenge whose answer is lost is there once', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/play/challenge');
  await screen.press('Send a challenge');
  await screen.press('Sentence Builder');
  learner.device.loseNextAnswer();
  await screen.press('Open to anyone');
  await screen.see(/It goes out as soon as Velunkora can be reached/);
  await screen.pass(1000);
  expect(await learner.device.sent('/api/versus/challenge')).toHaveLength(2);
  expect(screen.names('button').filter((name) => /Sentence Builder/.test(name))).toHaveLength(1);
});

test('a challenge that does not load can be left', async () => {
  const learner = await TestLearner.signedIn(dewi);
  learner.goTo('none');
  const screen = await openScreen(learner, '/play/challenge/x');
  await screen.see('Try again');
  await screen.press('Close');
  expect(screen.location).toBe('/play/challenge');
});

test('a challenge that is answered in a tunnel counts behind it, and is not asked again', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/play/challenge');
  await screen.press(/Open to anyone/);
  learner.goTo('none');
  while (!screen.names('button').includes('Submit')) await screen.press('Next');
  await screen.press('Submit');
  await screen.see(/Saved on this device [A-Z]/);
  expect(screen.names('button')).toEqual(['Back', 'Send a challenge']);
  learner.goTo('wifi');
  await screen.see(/(Loss|Draw) [A-Z]/);
});

test('a learner reads in a tournament how it stands for them', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const me = accountIdOf(learner.container.read(sessionProvider));
  const final = (winnerId: string | null) => ({
    matchups: [
      { player1Id: me, player1Name: 'Dewi', player2Id: 'ken', player2Name: 'Ken', winnerId },
    ],
  });
  const texts = [
    ['active', null, 'No match for you right now'],
    ['active', 'ken', "You're out of this tournament."],
    ['completed', 'ken', 'Ken won this tournament.'],
    ['completed', me, 'You won this tournament!'],
  ] as const;
  for (const [at, [status, winnerId, text]] of texts.entries()) {
    const rounds = [final(winnerId)];
    const path = `/api/versus/tournament/t${at}`;
    const body = { ok: true, data: { id: `t${at}`, status, rounds, isRegistered: true } };
    const asked = { times: 9, status: 200 };
    const none = { ok: true, data: null };
    await learner.device.tellServer('faults', { ...asked, path: `${path}/my-match`, body: none });
    await learner.device.tellServer('faults', { ...asked, path, body });
    const screen = await openScreen(learner, `/play/tournament/t${at}`);
    await screen.see(text);
  }
});

test('a match of a tournament leads back to its bracket, also after a reload and where no server names it', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const path = '/api/versus/tournament/t';
  const answers = { [`${path}/my-match`]: { matchId: 'm' }, [path]: { id: 't', status: 'active' } };
  for (const [place, data] of Object.entries(answers)) {
    const fault = { path: place, status: 200, body: { ok: true, data }, times: 9 };
    await learner.device.tellServer('faults', fault);
  }
  const screen = await openScreen(learner, '/play/tournament/t');
  await screen.press('Play your match now');
  expect(screen.location).toBe('/play/versus/m');
  const { screen: reloaded } = await openMatch(learner);
  await reloaded.press('Leave');
  expect(reloaded.location).toBe('/play/tournament/t');
});

test('the history expects no page after the last match', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const matches = Array.from({ length: 10 }, (_, index) => ({
    matchId: `m${index}`,
    mode: 'SPEED_QUIZ',
    players: [],
  }));
  await hasPlayed(learner, matches);
  await openScreen(learner, '/play/versus/history');
  const { items, hasMore } = learner.container.read(matchHistoryProvider);
  expect([items.length, hasMore]).toEqual([10, false]);
});

test('a ranked match goes from the waiting room to a new rating', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const userId = accountIdOf(learner.container.read(sessionProvider));
  const dewiPlays = { userId, displayName: 'Dewi' };
  const { screen, hear } = await openMatch(learner, [dewiPlays, ken]);
  await hear('created', { matchType: 'ranked' });
  expect(screen.text).toMatch(/Dewi Not ready Ken Ready/);
  await screen.press('Ready up');
  expect(line.sent).toContain('versus:ready');
  await hear('player:ready', { userId });
  expect(screen.text).toMatch(/Dewi Ready .* Waiting for others/);

  const sentence = { type: 'sentence_builder', instruction: 'I am a student.' };
  const fragments = ['学生です', '私は'];
  const particle = { sentence: 'ほん___よむ', choices: ['を', 'が'] };
  await hear('start', { questions: [{ ...sentence, fragments }, particle] });
  for (const piece of ['学生です', '学生です', '私は', '学生です']) await screen.press(piece);
  await screen.press('Submit');
  expect(line.last['versus:answer']).toMatchObject({ answer: ['私は', '学生です'] });
  await hear('answer:result', { correct: true, score: 120, speedBonus: 20 });
  expect(screen.text).toMatch(/Correct! You 120 Ken 0 .* Correct! \+20/); // first for who hears it

  await hear('question', { index: 1 });
  await screen.see('Question 2 of 2');
  await hear('answer:timeout', { penalty: 10, score: 110 });
  expect(screen.text).toMatch(/Time's up! You 110 .* Time's up! -10/);
  await screen.press('Leave');
  await screen.see('this match gives you no XP');
  await screen.press('Cancel');
  expect(line.sent).not.toContain('versus:forfeit');

  await hear('end', { match: { players: [{ ...dewiPlays, score: 110 }, ken], winnerId: userId } });
  const change = { userId, oldMmr: 1500, newMmr: 1524, delta: 24, newTier: 12 };
  await hear('mmr:result', { players: [change, { ...change, userId: 'ken', delta: -24 }] });
  await screen.see(/^Match Victory! .* 1524 \+24 Platinum II Back to Versus$/);
  expect(screen.names('progressbar')).toEqual(['To the next tier']);
  await screen.press('Back to Versus');
  expect(screen.location).toBe('/play/versus');
});

test('the history tells how each match went, by mode', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const userId = accountIdOf(learner.container.read(sessionProvider));
  const players = [{ userId, displayName: 'Dewi', score: 300 }, ken];
  const matches = [
    { matchId: 'a', mode: 'SPEED_QUIZ', players, winnerId: userId },
    {
      matchId: 'b',
      mode: 'KANA_BLITZ',
      players: [ken, { ...players[0], hasLeft: true }],
      winnerId: 'ken',
    },
    { matchId: 'c', mode: 'KANA_BLITZ', players, isDraw: true, isSeries: true },
  ];
  await hasPlayed(learner, matches);
  const screen = await openScreen(learner, '/play/versus/history');
  await screen.see(
    /Win Speed Quiz Dewi 300 Ken 0 Loss Kana Blitz .* \(left\) Draw Kana Blitz Rounds won: Dewi/,
  );
  await screen.press('Kana Blitz');
  await screen.gone('Win Speed Quiz');
  expect(screen.text).toMatch(/Loss Kana Blitz .* Draw Kana Blitz/);
  await screen.press('Vocab Showdown');
  await screen.see('No matches in this mode yet');
});

test('a score reads alike in its match and wherever it is told later', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const userId = accountIdOf(learner.container.read(sessionProvider));
  const players = [{ userId, displayName: 'Dewi', score: 1067 }, ken];
  await hasPlayed(learner, [{ matchId: 'm', mode: 'SPEED_QUIZ', players, winnerId: userId }]);
  const matchup = { player1Id: userId, player1Name: 'Dewi', player1Score: 1067 };
  const data = { id: 't', status: 'active', rounds: [{ matchups: [matchup] }] };
  const path = '/api/versus/tournament/t';
  const told = { path, status: 200, body: { ok: true, data }, times: 9 };
  await learner.device.tellServer('faults', told);
  const { screen, hear } = await openMatch(learner, players);
  await hear('start', { questions: [{ sentence: 'ほん___よむ', choices: ['を', 'が'] }] });
  await hear('answer:result', { correct: true, score: 1067 });
  await screen.see(/You 1,067/);
  await hear('end', { match: { players, winnerId: userId } });
  await screen.see(/Victory! Dewi 1,067, Ken 0\. .* Dewi 1,067 Ken 0/); // first for who hears it
  for (const [place, score] of [
    ['/play', /1,067 - 0/],
    ['/play/versus/history', /Dewi 1,067/],
    ['/play/tournament/t', /Dewi 1,067/],
  ] as const) {
    await screen.visit(place);
    await screen.see(score);
  }
});

test('who was placed sees where they stand, and plays on', async () => {
  const learner = await TestLearner.signedIn(dewi);
  await hasPlayed(learner);
  const screen = await openScreen(learner, '/play');
  await screen.see(/Platinum IV 1520 .* Top of the leaderboard Dewi 1520/);
  await screen.press('Dewi 1520');
  await screen.see('1 Dewi Platinum IV 1520');
  await screen.visit('/play/calibration');
  await screen.see('Placed in Platinum IV');
  await screen.press('Go to Ranked');
  await screen.press('N4');
  await screen.press(/^Ranked/);
  expect(line.last['versus:queue:join']).toEqual({ matchType: 'ranked', jlptLevel: 'N4' });
  line.hear('versus:queue:waiting', { position: 2 });
  await screen.see(/Searching for an opponent\.\.\. Number 2 in line/);
  await screen.press('Stop searching');
  expect(line.sent).toContain('versus:queue:leave');
  expect(screen.names('button')).toContain('Choose a mode');
});

test('who begins is told what ranked matches ask for', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/play');
  await screen.see(/Ranked opens after 10 Quick Matches\..* Friends Tiara Lestari/);
  await screen.visit('/play/calibration');
  await screen.see(/0 of 7 matches 7 matches to go .* Ranked opens after 10 Quick Matches/);
  await screen.press('Go to Versus');
  await screen.see('Ranked opens after 10 Quick Matches.');
  await screen.press('Kana Blitz');
  await screen.press('N4');
  await screen.press(/^Bot Match/);
  const wanted = { vsBot: true, mode: 'KANA_BLITZ', jlptLevel: 'N4' };
  expect(line.last['versus:create']).toMatchObject(wanted);
  line.hear('versus:created', { matchId: 'with-a-bot', matchType: 'bot' });
  await screen.pass();
  expect(screen.location).toBe('/play/versus/with-a-bot');
});

test('of hundreds of friends Play shows a few, those first who are online, and leads to the others', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const friends = Array.from({ length: 300 }, (_, index) => ({
    displayName: `Friend ${index}`,
    online: index >= 298,
  }));
  const body = { ok: true, data: { authenticated: true, friends } };
  const told = { path: '/api/play/dashboard', status: 200, body, times: 9 };
  await learner.device.tellServer('faults', told);
  const screen = await openScreen(learner, '/play');
  await screen.see(/Friend 298 .* Friend 299 Friend 0 .* Friend 5 All friends/);
  await screen.press('All friends');
  expect(screen.location).toBe('/friends');
});

test('a learner joins a tournament, and withdraws', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/play/tournament');
  await screen.press(/^N5 .* Room for 4 more/);
  await screen.press('Register');
  await screen.see('Participants 5 / 8');
  await screen.press('Withdraw');
  await screen.see('Participants 4 / 8');
  expect(screen.names('button')).toContain('Register');
});

test('who comes too late to withdraw from a tournament, or to join, is not asked to try again', async () => {
  const server = createServer();
  const other = await TestLearner.signedIn(budi, new TestDevice(server));
  const screen = await openScreen(
    await TestLearner.signedIn(dewi, new TestDevice(server)),
    '/play',
  );
  const find = async () => {
    await screen.visit('/play/tournament');
    await screen.press(/^N5 .* Room for 4 more/);
    await screen.see('Register');
  };
  await find();
  await screen.press('Register');
  await screen.see('Withdraw');
  vi.setSystemTime(Date.now() + 20_000);
  await screen.press('Withdraw');
  await screen.see("This tournament has begun, so you can't withdraw anymore.");

  await find();
  const api = other.container.read(apiClientProvider);
  await api.postJson(
    `/api/versus/tournament/${screen.location.split('/').at(-1)}/register`,
    ignoreData,
  );
  vi.setSystemTime(Date.now() + 20_000);
  await screen.press('Register');
  await screen.see('Registration for this tournament has closed.');
  await screen.see("You're not in this tournament.");
});

test.each([
  ['Versus', 'Versus mode'],
  ['Leaderboard', 'Leaderboard'],
  ['Tournament', 'Tournaments'],
  ['Challenges', 'Challenges'],
  ['History', 'History'],
])('from Play "%s" leads to "%s"', async (entry, title) => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/play');
  await screen.press(entry);
  expect(screen.names('heading')[0]).toMatch(new RegExp(`^${title}`));
});

/** Budi has gone through a challenge that Dewi has opened to anyone, and can hand it in. */
async function takeUpChallenge() {
  const server = createServer();
  const sender = await TestLearner.signedIn(dewi, new TestDevice(server));
  let screen = await openScreen(sender, '/play/challenge');
  await screen.press('Send a challenge');
  await screen.press('Vocab Showdown');
  await screen.press('Open to anyone');
  const learner = await TestLearner.signedIn(budi, new TestDevice(server));
  screen = await openScreen(learner, '/play/challenge');
  await screen.press(/Vocab Showdown/);
  while (!screen.names('button').includes('Submit')) await screen.press('Next');
  return { learner, screen };
}

test('who answers a challenge before its sender has nothing left to do with it', async () => {
  const { screen } = await takeUpChallenge();
  await screen.press('Submit');
  await screen.see(/Dewi .* Vocab Showdown/);
  expect(screen.names('button')).not.toContainEqual(expect.stringContaining('Vocab Showdown'));
});

test('who answers a challenge whose sender has gone meanwhile learns it, and is led back', async () => {
  const { learner, screen } = await takeUpChallenge();
  const block = { kind: 'BANNED', expiresAt: null, reason: '' };
  await learner.device.tellServer('learner', { email: dewi, block });
  await screen.press('Submit');
  await screen.see('This challenge is no longer there.');
  expect(screen.location).toBe('/play/challenge');
});

test('the questions of a challenge can be left open and looked at again', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/play/challenge');
  await screen.press(/Open to anyone/);
  await screen.see('Question 1 of 10');
  await screen.press('Next');
  await screen.see('Question 2 of 10');
  await screen.press('Back');
  await screen.see('Question 1 of 10');
});

test('kana are typed in a race, each sent by the enter key', async () => {
  const { screen, hear } = await openMatch();
  const questions = ['あ', 'い'].map((kana) => ({ type: 'kana_blitz', kana }));
  await hear('start', { questions });
  await screen.see('あ');
  await screen.key('Enter'); // nothing is no answer
  expect(line.sent).not.toContain('versus:answer');
  await screen.fill('Type romaji...', ' a ');
  await screen.key('Enter');
  expect(line.last['versus:answer']).toMatchObject({ questionIndex: 0, answer: 'a' });
  expect(screen.value('Type romaji...')).toBe('');
  await screen.fill('Type romaji...', 'a'); // nothing was heard of the first
  await hear('answer:result', { correct: true, score: 130, speedBonus: 20, streakBonus: 10 });
  await hear('question', { index: 1 });
  expect(screen.value('Type romaji...')).toBe('');
  await screen.see(/Question 2 of 2 Guest 130 3 lives Ken 0 3 lives い/);
  const players = [{ ...me, score: 130 }, ken];
  await hear('end', { match: { players, winnerId: null, isDraw: true } });
  await screen.see(/Draw! Guest 130 Ken 0/);
});

test.each([
  [/^Quick Match/, 'versus:queue:join', { matchType: 'quick', jlptLevel: 'N3' }],
  [/^Custom Room/, 'versus:create', { mode: 'SENTENCE_BUILDER', jlptLevel: 'N3' }],
])('%s begins with what was chosen', async (way, event, terms) => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/play/versus');
  await screen.press('Sentence Builder');
  await screen.press('N3');
  await screen.press(way);
  expect(line.last[event]).toMatchObject(terms);
});

test('a code leads into the room of a friend', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/play/versus');
  line.sent.length = 0;
  await screen.press('Join');
  expect(line.sent).not.toContain('versus:join');
  await screen.fill('Type the 6-character invite code', ' ABC234 ');
  await screen.press('Join');
  expect(line.last['versus:join']).toEqual({ inviteCode: 'ABC234' });
});

test('who is only known after the page has opened is led into their match, too', async () => {
  const learner = await TestLearner.begin();
  const screen = await openScreen(learner, '/play/versus');
  await learner.signIn(dewi);
  await screen.pass();
  line.hear('versus:created', { matchId: 'room', matchType: 'custom' });
  await screen.pass();
  expect(screen.location).toBe('/play/versus/room');
});

test('the line ends some time after its page, but for who still waits for an opponent', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/play/versus');
  line.hear('versus:queue:waiting', { position: 1 });
  await screen.visit('/');
  await screen.pass(600_000);
  expect(line.isOpen).toBe(true);
  line.hear('versus:queue:timeout', {});
  await screen.pass(50_000);
  expect(line.isOpen).toBe(true);
  await screen.pass(50_000);
  expect(line.isOpen).toBe(false);
  await screen.visit('/play/versus');
  expect(line.isOpen).toBe(true);
  line.sent.length = 0;
  await screen.press(/^Quick Match/);
  expect(line.sent).toContain('versus:queue:join');
});

test('three modes can be pinned, and one given up for another', async () => {
  const learner = await TestLearner.signedIn(dewi);
  await hasPlayed(learner);
  const screen = await openScreen(learner, '/play/versus');
  await screen.press('Choose a mode');
  expect(screen.find('button', 'Save').matches(':disabled, [aria-disabled=true]')).toBe(true);
  for (const mode of ['Kana Blitz', 'Speed Quiz', 'Particle War', 'Reading Sprint']) {
    await screen.press(mode);
  }
  await screen.see('3/3 pinned');
  await screen.press('Speed Quiz');
  await screen.press('Reading Sprint');
  await screen.press('Save');
  const saved = await learner.device.sent('/api/versus/mode-preferences');
  expect(saved).toMatchObject([{ modes: ['KANA_BLITZ', 'PARTICLE_WAR', 'READING_SPRINT'] }]);
  await screen.see(/Kana Blitz/);
  expect(screen.names('button')).not.toContain('Save');
});

test('a challenge goes out in the mode and level that were chosen', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/play/challenge');
  await screen.press('Send a challenge');
  await screen.press('N4');
  await screen.press('Sentence Builder');
  await screen.press('Open to anyone');
  const terms = { mode: 'SENTENCE_BUILDER', jlptLevel: 'N4' };
  expect(await learner.device.sent('/api/versus/challenge')).toMatchObject([terms]);
  await screen.see(/Open to anyone Sentence Builder/);
});

test.each([
  ['/play', 'Versus XP'],
  ['/play/leaderboard', 'No rankings yet'],
  ['/play/tournament', 'Room for'],
  ['/play/challenge', 'Open to anyone'],
  ['/play/versus/history', 'No matches yet'],
  ['/play/calibration', '0 of 7 matches'],
])('%s is there once there is a connection', async (path, words) => {
  const learner = await TestLearner.signedIn(dewi);
  learner.goTo('none');
  const screen = await openScreen(learner, path);
  expect(screen.text).not.toContain(words);
  learner.device.isOnline = true; // which the device has not noticed
  await screen.press('Try again');
  await screen.see(words);
});

test('what stands in the way of a match is told, and how to go round it', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/play/versus');
  const hear = hearingOn(screen);
  expect(screen.text).not.toMatch(/reopens|in progress|searching/);
  await hear('penalty:status', { penalized: true, retryAfter: 90 });
  await screen.see('Matchmaking reopens in 2 min');
  await screen.pass(91_000);
  expect(screen.text).not.toContain('reopens');
  await hear('queue:waiting', { position: 1 });
  await hear('queue:timeout', {});
  await screen.see('Nobody else was searching for 5 minutes');
  await hear('error', { code: 'INVALID_CODE', event: 'versus:join' });
  await screen.see("That didn't go through");
  await hear('rejoin:available', { matchId: 'left' });
  await screen.see('You have a match in progress');
  await screen.press('Rejoin');
  expect(screen.location).toBe('/play/versus/left');
});

test('who waits alone in a room is not told to hurry, nor to finish what has not begun', async () => {
  const screen = await openScreen(await TestLearner.signedIn(dewi), '/play/versus');
  const hurry = "If you don't come back soon, you're out of the match.";
  const hear = async (room: object) => {
    line.hear('versus:status:result', { status: 'in_match', matchId: 'm', ...room });
    await screen.pass();
  };
  for (const room of [{ inviteCode: 'ABC234' }, { tournamentId: 't' }]) {
    await hear(room);
    await screen.see("Nobody else is here yet. Feel free to look around. We'll call you.");
    expect(screen.text).not.toContain(hurry);
    line.hear('versus:error', { code: 'ALREADY_IN_MATCH', event: 'versus:join' });
    await screen.see('Leave your waiting room first.');
    await hear({}); // somebody has come
    await screen.see(hurry);
    await screen.see('Finish that one first.');
  }
});

test('an answer of a challenge can be changed until all are sent', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const screen = await openScreen(learner, '/play/challenge');
  await screen.press(/Open to anyone/);
  for (let question = 1; question <= 10; question++) {
    await screen.see(`Question ${question} of 10`);
    await screen.press(/^A /);
    if (question === 1) {
      await screen.press('Back');
      await screen.press(/^B /);
    }
  }
  await screen.press('Submit');
  await screen.see(/(Win|Loss|Draw) /);
  const sent = (await learner.device.sent('/api/versus/challenge')).at(-1);
  expect(sent).toMatchObject({ answers: [1, ...Array<number>(9).fill(0)] });
  const own = learner.container.read(ownPrefs);
  expect(hasDraft(own, learner.device.clock.now())).toBe(false);
});

test('a call or a reload takes nothing of what was answered in a challenge', async () => {
  const learner = await TestLearner.signedIn(dewi);
  const question = { type: 'sentence_builder', fragments: ['学生です', '私は'] };
  const path = '/api/versus/challenge/c';
  const body = { ok: true, data: { id: 'c', questions: [question, question] } };
  await learner.device.tellServer('faults', { path, status: 200, body, times: 9 });
  const screen = await openScreen(learner, '/play/challenge/c');
  for (const name of ['私は', '学生です', 'Submit']) await screen.press(name);
  await screen.see('Question 2 of 2');
  await screen.visit('/play/versus/m');
  await screen.visit('/play/challenge/c');
  await screen.see('Question 2 of 2');
  const again = await openScreen(learner, '/play/challenge/c');
  await again.see('Question 2 of 2');
  await again.press('Back');
  await again.see('私は 学生です');
});

test('a guest signs in for their history, and a learner compares with others near and far', async () => {
  const screen = await openScreen(await TestLearner.begin(), '/play/versus/history');
  await screen.press('Sign in');
  expect(screen.location).toBe('/auth/login');
  const learner = await TestLearner.signedIn(dewi);
  await hasPlayed(learner);
  const ranking = await openScreen(learner, '/play/leaderboard');
  await ranking.see('Dewi');
  for (const scope of ['Region', 'Country', 'Friends']) {
    await ranking.press(scope);
    await ranking.see('1 Dewi Platinum IV 1520');
  }
  expect(await learner.device.received('/api/versus/leaderboard')).toHaveLength(4);
  await ranking.visit('/play/calibration');
  const before = (await learner.device.received('/api/versus/calibration')).length;
  await ranking.press('Refresh placement status');
  expect(await learner.device.received('/api/versus/calibration')).toHaveLength(before + 1);
  await ranking.press('Back');
  expect(ranking.location).toBe('/play/leaderboard');
});
