import { expect, test } from 'vitest';

import { budi, dewi } from '../../../core/account/test-device';
import { PathLearner } from '../test-learner';
import { fetchPathAhead } from './path-ahead';

const day = 86_400_000;

test.each([
  ['has just begun', budi],
  ['is through with the first track', dewi],
])(
  'who %s finds the path and its next three lessons in the train, having opened neither',
  async (_, email) => {
    const learner = await PathLearner.begin();
    await learner.signIn(email);
    await fetchPathAhead(learner.container);
    learner.goTo('none');
    await learner.open();
    const nodes = (await learner.path()).map((node) => node.split(' '));
    const here = nodes.findIndex(([, status]) => status === 'active');
    const next = nodes.slice(here, here + 3).map(([slug]) => slug ?? '');
    expect(next).toHaveLength(3);
    for (const slug of next) expect((await learner.play(slug)).state.lesson?.slug).toBe(slug);
  },
);

test.each([
  ['wifi', true],
  ['cellular', false],
] as const)('by %s more than the next three lessons come ahead: %s', async (network, isThere) => {
  const learner = await PathLearner.begin();
  await learner.signIn(budi);
  learner.goTo(network);
  await fetchPathAhead(learner.container);
  learner.goTo('none');
  await learner.open();
  const nodes = (await learner.path()).map((node) => node.split(' '));
  const here = nodes.findIndex(([, status]) => status === 'active');
  const { state } = await learner.play(nodes[here + 3]?.[0] ?? '');
  expect(state.lesson !== null).toBe(isThere);
});

test.each([2, 13])(
  'the next lesson is there for two weeks without a connection, also when its copy was made %s days before',
  async (daysBefore) => {
    const learner = await PathLearner.begin();
    const { clock } = learner.device;
    await learner.signIn(budi);
    await fetchPathAhead(learner.container);
    clock.set(clock.now() + daysBefore * day);
    await learner.open();
    await fetchPathAhead(learner.container);
    clock.set(clock.now() + 13.9 * day);
    learner.goTo('none');
    await learner.open();
    const next = (await learner.path()).find((node) => node.endsWith(' active'));
    const slug = next?.split(' ')[0] ?? '';
    expect((await learner.play(slug)).state.lesson?.slug).toBe(slug);
  },
);
