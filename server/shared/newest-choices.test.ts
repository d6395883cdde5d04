import { expect, test } from 'vitest';

import { choiceId } from '../../src/core/account/choice-id';
import { allGrammarPoints } from '../content/grammar';
import { careerOf } from '../versus/career';
import type { Json } from './reply';
import { dewi, TestClient } from './test-client';

const client = new TestClient(dewi);

const settings = 'PATCH /api/user/settings';
const beginning = 'POST /api/user/onboarding';
const reverse = 'POST /api/flashcard/reverse';
const favourites = 'PUT /api/versus/mode-preferences';
const wordId = 712105444; // the first in the collection
const grammarPointId = allGrammarPoints.find(({ level }) => level === 'N5')?.id;

// Two choices, the older one first, and where the one that holds is to be seen.
test.each<[string, Json, string, Json, string, string]>([
  [settings, { theme: 'dark' }, settings, { theme: 'light' }, '/api/settings/bootstrap', 'theme'],
  [beginning, { level: 'N4' }, beginning, { level: 'N3' }, '/api/settings/bootstrap', 'level'],
  [reverse, { enabled: false }, reverse, { enabled: true }, '/api/flashcard/hub', 'reverseEnabled'],
  [
    'POST /api/grammar/remove',
    { grammarPointId },
    'POST /api/grammar/collect',
    { grammarPointId },
    '/api/grammar/browse?level=N5&pageSize=1',
    'collected',
  ],
  [
    `DELETE /api/collection/${wordId}`,
    { wordId },
    'POST /api/collection',
    { wordId },
    '/api/collection?pageSize=1',
    'suspendedAt',
  ],
  [
    favourites,
    { modes: [] },
    favourites,
    { modes: ['SPEED_QUIZ'] },
    '/api/versus/mode-preferences',
    'preferredModes',
  ],
])('%s %j that comes late does not undo %s %j', async (...row) => {
  const [earlier, older, later, newer, place, name] = row;
  const { ask, learner, world } = client;
  Object.assign(careerOf(world, learner(dewi)), { mmr: 2500, rankedPlayed: 7 });
  const choose = (request: string, choice: Json, device: string, at: number) => {
    const times = Object.fromEntries(Object.keys(choice).map((one) => [one, at]));
    const clientMutationId = choiceId({ device, times });
    return ask(request, { ...choice, clientMutationId });
  };
  const seen = async () =>
    new RegExp(`"${name}":([^,}]+)`).exec(JSON.stringify(await ask(place)))?.[1];
  await choose(later, newer, 'phone', 2);
  const chosen = await seen();
  await choose(earlier, older, 'phone', 1);
  expect(await seen()).toBe(chosen);
  // Another device has an order of its own.
  await choose(earlier, older, 'tablet', 1);
  expect(await seen()).not.toBe(chosen);
});
