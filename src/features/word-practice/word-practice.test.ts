/*
 * Runs the word practice controller against a simulated learner with a device, a server and a
 * clock, and checks both the state and the requests that the server received. Each test gets a new
 * signed-in learner and an opened controller, kept in two shared variables that the helpers read
 * when they are called. A round goes in a fixed order: options and count first, then the start,
 * then an answer and an advance for each question, where the last advance ends the round. Faults
 * and scripted replies have to be set before the step whose request they are meant for. Queue,
 * sources and question reading are also tested directly, without a round.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { TestLearner } from '../../core/account/test-learner';
import { outboxEntries } from '../../core/data/tables/schema';
import { answerHash, matchesAnswerHash } from '../../core/text/answer-hash';
import { readWordQuestion, type WordChoiceQuestion } from './data/practice-question';
import { readWordPracticeSources } from './data/practice-replies';
import { gradeReading } from './grading';
import { missedWordsOf } from './missed-words';
import { freshQueue, requeueForRepeat, takeNext } from './question-queue';
import type { StationRequest } from './station-request';
import {
  wordPracticeControllerProvider,
  type WordPracticeController,
} from './word-practice-controller';
import {
  canAdvance,
  canStart,
  comesBack,
  currentQuestion,
  readingRevealFor,
  sourceAvailability,
} from './word-practice-state';

/**
 * Both are replaced before each test, and some tests replace them again midway. The helpers use
 * whichever learner and controller were set last.
 */
let learner: TestLearner;
let practice: WordPracticeController;

beforeEach(async () => {
  learner = await TestLearner.begin();
  await learner.signIn();
  await open();
});

// Some tests fake the date. Left in place, the moved time would reach into the next test.
afterEach(() => vi.useRealTimers());

/**
 * Puts the controller opened last into `practice`, so the helpers act on it from then on. Without
 * a ride it stops at the setup.
 */
async function open(ride: StationRequest | null = null) {
  const provider = wordPracticeControllerProvider(ride);
  learner.container.listen(provider, () => {});
  practice = learner.container.control(provider);
  await learner.settle(practice.open());
}

/**
 * It holds for one request, so the next one to the same path gets the server's ordinary answer.
 * With status 200 it serves to script a reply, such as a session with chosen questions.
 */
const refuse = (path: string, status: number, body: object = {}) =>
  learner.device.tellServer('faults', { path, status, body, times: 1 });

const expired = { ok: false, code: 'SESSION_EXPIRED' };

/** Right or wrong, as told. */
function answer(isRight = true): Promise<void> {
  // The cast holds only for choice questions that carry a hash of their answer. Tests in reading
  // mode or with scripted questions call the controller themselves.
  const question = currentQuestion(practice.state) as WordChoiceQuestion;
  const { nonce, answerToken: token, choices } = question;
  // The hash is made of the place written as text, not of the label. With the right choice at
  // place 2, `true` finds 2 and `false` finds 0, the first place that does not match.
  const isAnswer = (index: number) =>
    matchesAnswerHash({ nonce, token }, String(index)) === isRight;
  return practice.answerChoice(choices.findIndex((_, index) => isAnswer(index)));
}

/**
 * Each verdict also advances, so the one for the last question ends the round. Tests that change
 * something between the last answer and its submission give nine verdicts and then call `answer`
 * alone.
 */
async function answerAll(...verdicts: readonly boolean[]) {
  for (const isRight of verdicts) {
    await learner.settle(answer(isRight));
    await learner.settle(practice.advance());
  }
}

/**
 * Without repeats a round takes exactly as many answers as it has questions, even when some are
 * wrong. The check at the end makes a failed start show up here and not as a puzzling error later.
 */
async function start(count = 10) {
  practice.setOptions(practice.state.options.copy({ smartRepeat: false }));
  practice.setCount(count);
  await learner.settle(practice.startSession());
  expect(practice.state.session).toMatchObject({ phase: 'running', index: 0 });
}

const right = (count: number) => Array.from({ length: count }, () => true);

// A number is the place of a question, and each star stands for one more showing: `0**` is the
// third time that question 0 is asked. In the last row that third showing is missed too, yet
// nothing follows it.
test.each([
  ['after two others', 6, ['1'], '0 1 2 1* 3 4 5'],
  ['at the end one after the other', 5, ['3', '4'], '0 1 2 3 3* 4 4*'],
  ['twice at most', 2, ['0', '0*', '0**'], '0 1 0* 0**'],
])('what was missed comes back %s', (_, count, missed, expected) => {
  const order: string[] = [];
  let { queue, showing } = takeNext(freshQueue(count));
  while (showing) {
    const { index, attempt } = showing;
    const name = `${index}${'*'.repeat(attempt - 1)}`;
    order.push(name);
    // The missed showing has to go back in before the next one is taken. Otherwise the last
    // question would find an empty queue, and the loop would end without its repeat.
    if (missed.includes(name)) queue = requeueForRepeat(queue, showing);
    // The parentheses are needed: without them the brace would open a block instead of assigning
    // to the two variables.
    ({ queue, showing } = takeNext(queue));
  }
  expect(order.join(' ')).toBe(expected);
});

// Repeats stay on here, as they are by default, so ten questions take eleven answers: one wrong,
// two right, then eight right, of which the first goes to the repeat of question 0.
test('only first answers count; the server and the device count the same', async () => {
  practice.setCount(10);
  await learner.settle(practice.startSession());
  await answerAll(false, ...right(2));
  expect(practice.state).toMatchObject({ showing: { index: 0, attempt: 2 }, picked: null });
  await answerAll(...right(8));
  const { result, session } = practice.state;
  expect(session.phase).toBe('summary');
  // The right repeat does not make up for the first miss: 9 of 10 count, at 2 XP each.
  expect(result).toMatchObject({ correctCount: 9, total: 10, xpEarned: 18 });
  expect(missedWordsOf(practice.state)).toHaveLength(1);
  const wordIds = result?.collectible.map(({ wordId }) => wordId) ?? [];
  await learner.settle(practice.collectWords(wordIds));
  // Which words can be collected is up to the server, so the list may be empty, and then there is
  // no count to compare.
  if (wordIds.length > 0) {
    expect(practice.state.collectOutcome).toMatchObject({ collected: wordIds.length });
  }
  practice.replayMissed();
  await answerAll(true);
  expect(practice.state).toMatchObject({ isReplay: true, result: null });
  // The replay of the one missed word has ended by now, and the only submission is still that of
  // the first round.
  expect(await learner.device.received('/api/word-practice/submit')).toHaveLength(1);
});

test('what was missed can be chosen for the next session at once', async () => {
  const weakBefore = practice.state.sources?.weakCount ?? 0;
  await start();
  await answerAll(false, false, ...right(8));
  await learner.settle(practice.restart());
  expect(practice.state.session.phase).toBe('setup');
  // The two missed words are in the count only if the sources are read again after the submission.
  // The numbers from before the round would still show the old count.
  expect(practice.state.sources?.weakCount).toBe(weakBefore + 2);
});

test('a lost reply to the last answer loses nothing: the same is sent again and paid once', async () => {
  // The server tells its time to the second only: this near to it, the device dates both tries alike.
  vi.useFakeTimers({ toFake: ['Date'], now: Math.ceil(Date.now() / 1000) * 1000 });
  learner.device.clock.set(Date.now() - 500);
  await start();
  await answerAll(...right(9));
  await learner.settle(answer());
  // The server handles this request and only its reply is lost, so the second try meets a round
  // that is already counted.
  learner.device.loseNextAnswer();
  await learner.settle(practice.advance());
  expect(practice.state).toMatchObject({ isLate: true, result: null, session: { streak: 10 } });
  await learner.device.clock.pass(1000);
  expect(practice.state.result).toMatchObject({ correctCount: 10, xpEarned: 20 });
  const sent = await learner.device.received('/api/word-practice/submit');
  expect(sent).toHaveLength(2);
  // The repeated request must equal the first, so that the server can tell it is the same round.
  // Ten right answers then bring 20 XP once, not 40.
  expect(sent[0]).toEqual(sent[1]);
});

test('a round that ends in a tunnel is counted behind it', async () => {
  await start();
  await answerAll(...right(9));
  await learner.settle(answer());
  // The connection goes after the last answer but before the advance that submits, so only the
  // submission is hit. Nothing is called on the controller afterwards: the return of the network
  // alone has to bring the result.
  learner.goTo('none');
  await learner.settle(practice.advance());
  learner.goTo('wifi');
  await learner.settle();
  expect(practice.state).toMatchObject({
    result: { correctCount: 10 },
    session: { failure: null },
  });
});

test('who leaves without a connection has their answers sent later', async () => {
  await start();
  await answerAll(...right(9));
  await learner.settle(answer());
  learner.goTo('none');
  await learner.settle(practice.advance());
  practice.leaveSession();
  await learner.settle();
  // Reads the table anew on each call, so the same check works before and after the connection
  // returns.
  const waiting = () => outboxEntries.select(learner.db, { kind: 'wordPractice.submit' });
  expect(waiting()).toHaveLength(1);
  learner.goTo('wifi');
  await learner.settle();
  expect(waiting()).toHaveLength(0);
  const [sent] = await learner.device.received('/api/word-practice/submit');
  // The submission waits in the outbox once the learner has left, and it goes out with an id of
  // its own.
  expect(sent?.body).toMatchObject({ clientMutationId: expect.any(String) as string });
});

test('what a guest could not send is not left to whoever signs in next', async () => {
  // This learner is not signed in and replaces the one from the setup, so the controller has to be
  // opened again. Five answers end the round although `start` asks for ten, as a guest gets fewer
  // questions.
  learner = await TestLearner.begin();
  await open();
  await start();
  await answerAll(...right(4));
  await learner.settle(answer());
  learner.goTo('none');
  await learner.settle(practice.advance());
  expect(practice.state.session).toMatchObject({ phase: 'feedback', failure: { is: 'network' } });
  practice.leaveSession();
  await learner.settle();
  // No filter is given, so nothing of any kind may be waiting. A signed-in learner who leaves like
  // this has one entry there.
  expect(outboxEntries.select(learner.db, {})).toEqual([]);
});

test('when the server has forgotten the session, the device shows its own count', async () => {
  await start();
  await answerAll(...right(9));
  // Set before the last answer, because the advance inside `answerAll` submits at once.
  await refuse('/api/word-practice/submit', 404, expired);
  await answerAll(false);
  expect(practice.state).toMatchObject({ submitFailed: true, session: { phase: 'summary' } });
  // The list has to match in length too: one entry for the one wrong answer, taken from the
  // device's own verdicts as no result came.
  expect(missedWordsOf(practice.state)).toMatchObject([{ meaning: expect.any(String) as string }]);
});

/** On the device and on the server. */
async function wait(minutes: number) {
  // Both clocks move by the same span, and then the deadline is checked by hand. A fraction works
  // as well: 0.2 minutes are 12 seconds.
  vi.setSystemTime(Date.now() + minutes * 60_000);
  learner.device.clock.set(Date.now());
  practice.expireIfPastDeadline();
}

test('after half an hour without an answer all are still graded, and those before it count', async () => {
  await start();
  vi.useFakeTimers({ toFake: ['Date'] });
  // Four waits of 29 minutes make 116 in all, yet none reaches thirty by itself. The deadline
  // therefore runs from the last answer and not from the start.
  for (const _ of right(4)) {
    await wait(29);
    await answerAll(true);
  }
  expect(practice.state.trackingLost).toBe(false);
  await wait(32);
  expect(practice.state.trackingLost).toBe(true);
  await answerAll(...right(5), false);
  expect(practice.state.session).toMatchObject({ phase: 'summary', index: 9 });
  // Six more answers were graded after the deadline, five of them right, but only the four from
  // before it count, at 2 XP each.
  expect(practice.state.result).toMatchObject({ correctCount: 4, xpEarned: 8 });
  expect(missedWordsOf(practice.state)).toHaveLength(1);
});

test('an answer counts that is still being checked when the half hour ends', async () => {
  // These questions carry neither a hash nor answers, so the device cannot grade them alone and
  // has to ask the server.
  const questions = ['one', 'two'].map((qid) => ({ qid, mode: 'meaning', choices: ['a', 'b'] }));
  const data = { sessionId: 's', questions };
  await refuse('/api/word-practice/session', 200, { ok: true, data });
  await learner.settle(practice.startSession());
  vi.useFakeTimers({ toFake: ['Date'] });
  await wait(29.9);
  // Holds back the replies until the returned function is called. Within this test the name hides
  // the helper `answer`.
  const answer = learner.device.holdAnswers();
  await refuse('/api/word-practice/check', 200, { ok: true, data: { correct: true } });
  const given = practice.answerChoice(0);
  // 29.9 and 0.2 minutes make 30.1, so the deadline passes while the check is still under way. The
  // answer was given in time, so tracking must go on.
  await wait(0.2);
  answer();
  await learner.settle(given);
  expect(practice.state).toMatchObject({ trackingLost: false, showingCorrect: true });
  await learner.settle(practice.advance());
  expect(practice.state.showing?.index).toBe(1);
});

test('"Try again" after a failed check of the last word does not end the session', async () => {
  // With a single question nothing is left in the queue while it is shown. An empty queue alone
  // must therefore not be taken for the end of the session.
  const question = { qid: 'q', mode: 'meaning', prompt: '水', choices: ['water', 'fire'] };
  const data = { sessionId: 's', questions: [question] };
  await refuse('/api/word-practice/session', 200, { ok: true, data });
  await learner.settle(practice.startSession());
  await refuse('/api/word-practice/check', 400);
  await learner.settle(practice.answerChoice(0));
  expect(practice.state.session).toMatchObject({ phase: 'running', status: { recovery: 'retry' } });
  await learner.settle(practice.retryAfterFailure());
  expect(practice.state.session).toMatchObject({ phase: 'running', status: null });
  await refuse('/api/word-practice/check', 200, { ok: true, data: { correct: true } });
  // The failed check left no verdict behind, so the question is open again and another choice can
  // be picked.
  await learner.settle(practice.answerChoice(1));
  expect(practice.state).toMatchObject({ showingCorrect: true, picked: 1 });
});

test('a typed reading is graded at once, and what was expected comes after', async () => {
  practice.setMode('reading');
  await start();
  const question = currentQuestion(practice.state);
  // Not awaited on purpose: the verdict must be there at once, before any reply could come.
  const given = practice.answerReading('zzz');
  expect(practice.state.showingCorrect).toBe(false);
  expect(canAdvance(practice.state)).toBe(true);
  await learner.settle(given);
  const kana = practice.state.readingReveals.get(0)?.kana ?? '';
  // The reading that was revealed has to pass the grading of its own question. The test of the
  // kind also narrows the type for `gradeReading`.
  expect(question?.is === 'WordReadingQuestion' && gradeReading(question, kana)).toBe(true);
});

test('readings that were missed are told again when they are asked once more', async () => {
  practice.setMode('reading');
  await start(5);
  // An empty reading counts as missed, so all five words come up again in the replay.
  for (let word = 0; word < 5; word++) {
    await learner.settle(practice.answerReading(''));
    await learner.settle(practice.advance());
  }
  practice.replayMissed();
  await learner.settle(practice.answerReading(''));
  expect(readingRevealFor(practice.state)?.kana).toBeTruthy();
  expect(comesBack(practice.state)).toBe(false);
});

test('the next word comes by itself, but not before the expected reading could be read', async () => {
  practice.setMode('reading');
  practice.setOptions(practice.state.options.copy({ autoAdvance: true }));
  await start();
  const answer = learner.device.holdAnswers();
  const given = practice.answerReading('zzz');
  // The reply is still held back, so even three seconds do not move on to the next word.
  await learner.device.clock.pass(3000);
  expect(practice.state.showing?.index).toBe(0);
  answer();
  await given;
  // The two seconds run from the moment the reading is revealed: after 1900 ms it is still there,
  // and after 100 more the next word is shown.
  await learner.device.clock.pass(1900);
  expect(readingRevealFor(practice.state)).not.toBeNull();
  await learner.device.clock.pass(100);
  expect(practice.state.showing?.index).toBe(1);
});

test('a reading that the device knows is told in any case, any other only where it is wanted', async () => {
  // Only the first question brings its readings along. The second has none, so its reading could
  // come from the server alone.
  const key = { acceptedReadings: ['みず'], kana: 'みず', romaji: 'mizu' };
  const questions = [
    { qid: 'known', mode: 'reading', prompt: '水', answers: key },
    { qid: 'unknown', mode: 'reading', prompt: '火' },
  ];
  await refuse('/api/word-practice/session', 200, {
    ok: true,
    data: { sessionId: 's', questions },
  });
  practice.setOptions(practice.state.options.copy({ showAnswerWhenWrong: false }));
  await learner.settle(practice.startSession());
  await learner.settle(practice.answerReading(''));
  expect(readingRevealFor(practice.state)).toMatchObject({ kana: 'みず', romaji: 'mizu' });
  await learner.settle(practice.advance());
  await learner.settle(practice.answerReading(''));
  expect(readingRevealFor(practice.state)).toBeNull();
  // The first reading was known here and the second was not wanted, so the server was never asked
  // for either.
  expect(await learner.device.received('/api/word-practice/check')).toEqual([]);
});

test('a ride begins at once, also after a start without a connection', async () => {
  learner.goTo('none');
  await open({ station: 'jy-01', level: 'n5' });
  expect(practice.state).toMatchObject({ unreachable: { is: 'network' } });
  learner.goTo('wifi');
  // Opening the same controller again is enough to start: a ride needs no call of `startSession`.
  await learner.settle(practice.open());
  expect(practice.state.session).toMatchObject({ phase: 'running' });
  // 15 is the count that the state begins with, as no test step has set another.
  expect(practice.state.session.items).toHaveLength(15);
  await answerAll(false);
  practice.leaveSession();
  await learner.settle();
  // One answer of fifteen does not make a finished round, so leaving sends nothing.
  expect(await learner.device.received('/api/word-practice/submit')).toEqual([]);
});

test('what a source has to offer decides whether it can start', () => {
  // The level in capitals and the count as text are both understood. The empty `collection` counts
  // as 0 and is `empty`, while a missing one gives null below, which means locked.
  const sources = readWordPracticeSources({
    levels: [{ level: 'N5', wordCount: '700' }, { level: 'n4' }],
    collection: {},
    weak: { count: 4 },
  });
  const offerOf = (source: 'level' | 'collection' | 'weak') =>
    sourceAvailability(sources, source, 'n5');
  expect((['level', 'collection', 'weak'] as const).map(offerOf)).toEqual([
    'ready',
    'empty',
    'tooSmall',
  ]);
  expect(readWordPracticeSources({})).toMatchObject({
    collectionCount: null,
    guestMaxQuestions: 5,
  });
  // The session is still in its setup and the sources are there, so only the 4 weak words, one
  // fewer than needed, stand in the way.
  expect(canStart(practice.state.copy({ source: 'weak', sources }))).toBe(false);
});

test('choices keep their places, whatever the server sends', () => {
  // The hash names place 3. Dropping the number or the empty text would move the last choice to
  // another place, and a wrong one would be taken for right.
  const question = readWordQuestion({
    mode: 'word',
    jlptLevel: 'n4',
    nonce: 'n',
    answerToken: answerHash('n', '3'),
    choices: ['水', 7, '', '火'],
    choiceKana: ['みず', null],
  });
  expect(question).toMatchObject({
    is: 'WordChoiceQuestion',
    jlptLevel: 'n5',
    choices: ['水', '', '', '火'],
    choiceKana: ['みず', null],
    choiceSubtext: [],
  });
  // Tokens are not referred to by place, so unusable ones can simply go.
  const typed = readWordQuestion({ mode: 'reading', readingTokens: ['a', '', 7, 'b'] });
  expect(typed).toMatchObject({ is: 'WordReadingQuestion', readingTokens: ['a', 'b'] });
});
