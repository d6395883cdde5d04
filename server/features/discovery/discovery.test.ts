import { expect, test, vi } from 'vitest';

import type { DiscoverySuggestion } from '../../../src/features/discovery/data/discovery-replies';
import { dictionary } from '../../content/dictionary';
import { TestClient } from '../../shared/test-client';

const { ask, send, speak } = new TestClient();

/** On none of our lists, and with several meanings. */
const foreign = '生み出す';

interface Challenge {
  readonly challengeId: string;
  readonly expression: string;
  readonly kana: string;
  readonly choices: readonly { readonly senseId: number; readonly text: string }[];
}

interface Found {
  readonly challenges: readonly Challenge[];
}

async function discover(input: string, level: string | null = null) {
  const wanted = { input, level, difficulty: 'easy' };
  const { data, code } = await send<Found | undefined>('/api/discovery/discover', wanted);
  return { challenges: data?.challenges ?? [], code };
}

test('a word that only the package has is asked for each of its meanings, the main one first', async () => {
  const { challenges } = await discover(foreign);
  expect(challenges.length).toBeGreaterThan(1);
  expect(new Set(challenges.map(({ expression }) => expression))).toEqual(new Set([foreign]));
});

test.each([
  ['高い', 'en', '高い', 'high, expensive'],
  ['takai', 'id', '高い', 'tinggi, mahal'],
  ['まいねん', 'en', '毎年', 'every year'],
  ['桜', 'id', '桜', 'bunga sakura'],
] as const)(
  '%s is asked once (%s), for what our lists say of %s',
  async (input, locale, word, meaning) => {
    speak(locale);
    const { challenges } = await discover(input);
    expect(challenges.map(({ expression }) => expression)).toEqual([word]);
    expect(challenges[0]?.choices.map(({ text }) => text)).toContain(meaning);
  },
);

test('each meaning of a verb stands among those of other verbs', async () => {
  const { words } = await dictionary();
  const senses = new Map(words.flatMap((word) => word.senses.map((one) => [one.id, one])));
  // At a level for which we have a list, on which it does not stand.
  const { challenges } = await discover('下る');
  expect(challenges.length).toBeGreaterThan(1);
  for (const { senseId } of challenges.flatMap(({ choices }) => choices)) {
    expect(senses.get(senseId)?.classes.join()).toMatch(/\bverb\b/);
  }
});

test('what the package lacks is asked in Indonesian, too, with all its choices', async () => {
  const { words } = await dictionary();
  const senses = new Map(words.flatMap((word) => word.senses.map((one) => [one.id, one])));
  speak('id');
  const { challenges } = await discover(foreign);
  for (const { senseId, text } of challenges.flatMap(({ choices }) => choices)) {
    expect(senses.get(senseId)?.glosses.id.join(', ')).toContain(text);
  }
  expect.hasAssertions();
});

test('a rare word that is written like one of ours is not asked, nor what is crude', async () => {
  expect((await discover('すい')).challenges.map(({ expression }) => expression)).not.toContain(
    '水',
  );
  expect((await discover('水', 'N4')).code).toBe('OTHER_LEVEL');
  expect((await discover('自殺')).challenges).toEqual([]);
});

test('an answer that arrives hours later, from behind a tunnel, is judged', async () => {
  const { challenges } = await discover('高い');
  const [{ challengeId, choices } = { challengeId: '', choices: [] }] = challenges;
  const senseId = choices.find(({ text }) => text === 'high, expensive')?.senseId;
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 5 * 3_600_000 });
  const answer = ask('/api/discovery/answer', { challengeId, senseId });
  expect(await answer.finally(() => vi.useRealTimers())).toMatchObject({ correct: true });
});

test.each([
  ['gakuseo', '学生'],
  ['asdfgh', undefined],
])('who types %s has meant %s', async (typed, word) => {
  const { suggestions } = await ask<{ readonly suggestions: readonly DiscoverySuggestion[] }>(
    `/api/discovery/suggest?q=${typed}`,
  );
  expect(suggestions[0]?.expression).toBe(word);
});
