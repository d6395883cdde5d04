import { beforeEach, expect, test } from 'vitest';

import { TestLearner } from '../../core/account/test-learner';
import { currentItem } from '../../core/practice/session-figures';
import { readDiscoveryBatch, readDiscoveryVerdict } from './data/discovery-replies';
import { discoveryControllerProvider, type DiscoveryController } from './discovery-controller';
import { canAnswerNow } from './discovery-state';

let learner: TestLearner;
let discovery: DiscoveryController;

beforeEach(async () => {
  learner = await TestLearner.begin();
});

async function open(isGuest = false) {
  if (!isGuest) await learner.signIn();
  learner.container.listen(discoveryControllerProvider, () => {});
  discovery = learner.container.control(discoveryControllerProvider);
}

const search = (text: string) => learner.settle(discovery.searchWord(text));

function senseOf(meaning: RegExp): number {
  const { choices = [] } = currentItem(discovery.state.session) ?? {};
  return choices.find(({ text }) => meaning.test(text))?.senseId ?? 0;
}

test('a right answer pays and collects once, also when its reply was lost', async () => {
  await open();
  await search(' taberu ');
  expect(currentItem(discovery.state.session)).toMatchObject({ expression: '食べる' });
  learner.device.loseNextAnswer();
  await learner.settle(discovery.answerSense(senseOf(/to eat/)));
  expect(discovery.state).toMatchObject({ verdict: null, isWaiting: true });
  await learner.device.clock.pass(1000);
  const { verdict, ledger } = discovery.state;
  expect(verdict).toMatchObject({ correct: true, collected: true, persisted: true, xpEarned: 4 });
  expect(ledger).toMatchObject({ answered: 1, correct: 1, xpEarned: 4 });
  expect(ledger.collected.map(({ expression }) => expression)).toEqual(['食べる']);
});

test('an answer given in a tunnel is judged behind it, and cannot be changed until then', async () => {
  await open();
  await search('taberu');
  learner.goTo('none');
  await learner.settle(discovery.answerSense(senseOf(/to eat/)));
  expect(canAnswerNow(discovery.state)).toBe(false);
  discovery.expireChallenges();
  learner.goTo('wifi');
  await learner.settle();
  expect(discovery.state).toMatchObject({
    verdict: { correct: true },
    isWaiting: false,
    slot: { expired: false },
  });
});

test('a verdict that comes while another word is asked only counts', async () => {
  await open();
  await search('taberu');
  await learner.device.tellServer('faults', { path: '/api/discovery/answer', status: 500 });
  await learner.settle(discovery.answerSense(senseOf(/to eat/)));
  await search('水');
  await learner.device.clock.pass(1000);
  expect(discovery.state).toMatchObject({ verdict: null, ledger: { correct: 1, searches: 2 } });
  expect(canAnswerNow(discovery.state)).toBe(true);
});

test('another answer to a challenge that has one is refused', async () => {
  await open(true);
  await search('食べる');
  const right = senseOf(/to eat/);
  learner.device.loseNextAnswer();
  await learner.settle(discovery.answerSense(right));
  const { choices = [] } = currentItem(discovery.state.session) ?? {};
  const wrong = choices.find(({ senseId }) => senseId !== right)?.senseId ?? 0;
  await learner.settle(discovery.answerSense(wrong));
  expect(discovery.state).toMatchObject({
    slot: { expired: true },
    session: { status: { status: 'challengeUsed' } },
  });
  expect(canAnswerNow(discovery.state)).toBe(false);
});

test('a word that is not found brings others; one of another level offers all levels', async () => {
  await open();
  await search('taberuu');
  expect(discovery.state.slot).toMatchObject({
    is: 'suggestions',
    suggestions: expect.arrayContaining([expect.objectContaining({ expression: '食べる' })]),
  });
  discovery.setDiscoveryLevel('n1');
  await search('食べる');
  expect(discovery.state.session.status).toMatchObject({ recovery: 'widenRange' });
  await learner.settle(discovery.searchAllLevels());
  expect(discovery.state).toMatchObject({ level: null, session: { phase: 'running' } });
});

test('a guest looks up three words, and nothing of it is kept', async () => {
  await open(true);
  for (const word of ['食べる', 'zzzz', '水', '犬', '猫']) await search(word);
  expect(discovery.state).toMatchObject({ query: '犬', ledger: { searches: 3 } });
  await learner.settle(discovery.answerSense(senseOf(/dog/)));
  expect(discovery.state.verdict).toMatchObject({ correct: true, persisted: false, xpEarned: 0 });
  expect(discovery.state.ledger.collected).toEqual([]);
});

test('a reply with gaps reads', () => {
  expect(readDiscoveryBatch({ challenges: 'none' }).challenges).toEqual([]);
  const { challenges } = readDiscoveryBatch({ challenges: [{ choices: [{ senseId: '3' }] }] });
  expect(challenges[0]).toMatchObject({ kana: null, choices: [{ senseId: 3, text: '' }] });
  expect(readDiscoveryVerdict({ streak: { current: '4' }, persisted: null })).toMatchObject({
    persisted: true,
    streak: 4,
  });
});
